// Keys that shake cameras, slow time down, call operations of objects or write to the log.
#pragma once

#include <string>

#include "engine/objects/Object.h"
#include "framework/core/sequences/SlowMotionController.h"
#include "framework/gameplay/cameras/CameraShakeParams.h"
#include "framework/gameplay/triggers/Message.h"
#include "framework/presentation/tracks/EventOrientedKey.h"

namespace Olvex::Framework::Sequence {

// Shakes all cameras.
class CameraShake : public EventKey {
public:
    explicit CameraShake(Engine::Object* source, CameraShakeParams shake = {})
        : source(source), shake(std::move(shake)) {}

    Engine::Ref<Engine::Object> source; // none: the origin
    CameraShakeParams shake;

    void FireEvent() override;
};

// Passes its settings to SlowMotionController at each firing, with itself as the first argument.
class CameraSlowMotion : public EventKey {
public:
    explicit CameraSlowMotion(const SlowMotionInfo& slowMotion = {}) : slowMotion(slowMotion) {}

    SlowMotionInfo slowMotion;

    void FireEvent() override { SlowMotionController::RaiseSlowAll(this, slowMotion); }
};

// Holds a complete call. Receiver, function name and parameter are joined into one Message by the
// constructor, and each firing sends that same message, so a key that fires twice sends it twice.
class SendMessage : public EventKey {
public:
    SendMessage(Engine::Object* receiver, std::string functionName, Message::Parameter parameter = {})
        : message{receiver, std::move(functionName), std::move(parameter)} {}

    // Public and read only on firing, so changes made before then take effect.
    Message message;

    void FireEvent() override { message.Send(); }
};

// Writes a fixed text to the log when it fires. With an empty text it does nothing.
class LogMessage : public EventKey {
public:
    explicit LogMessage(std::string message) : message(std::move(message)) {}

    std::string message;

    void FireEvent() override;
};

} // namespace Olvex::Framework::Sequence
