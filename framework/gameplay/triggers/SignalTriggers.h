// Triggers that cause something at once: a camera shake, slow motion, a message.
#pragma once

#include "framework/core/sequences/SlowMotionController.h"
#include "framework/gameplay/cameras/CameraShakeParams.h"
#include "framework/gameplay/triggers/Message.h"
#include "framework/gameplay/triggers/Trigger.h"

namespace Olvex::Framework {

// Shakes all cameras, with the trigger as the source.
class CameraShakeTrigger : public Trigger {
public:
    CameraShakeParams shake;

    void ValuesEdited() override { shake.Validate(); }

protected:
    bool OnEnter(Engine::Collider& other) override;
};

class SlowMotionTrigger : public Trigger {
public:
    SlowMotionInfo motion;

protected:
    bool OnEnter(Engine::Collider& other) override;
};

class SendMessageTrigger : public Trigger {
public:
    Message message;

protected:
    bool OnEnter(Engine::Collider& other) override;
};

} // namespace Olvex::Framework
