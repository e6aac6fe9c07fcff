// What the driver of a figure or a machine asks of it.
#pragma once

#include <optional>

#include "engine/objects/Component.h"
#include "game/wire/relay/InputMessages.h"

namespace Olvex::Game {

class Actor;

// The player's controls, a unit's tree or the other device set it; whatever moves and fires reads only this. In a
// battle of two devices its changes can be sent to its twin over there.
class ActorInput : public Engine::Component {
public:
    Actor* actor() const; // that it drives, or none

    void SendToServer();
    void DoNotSendToServer(); // for good: the other device drives it

    virtual void ResetParams() = 0;
    virtual void ReadFrom(const Zub::MPServer::AnyInputMSG& message) = 0; // through the setters
    virtual std::optional<Zub::MPServer::AnyInputMSG> GetMessage() = 0;   // what has changed since the last one
};

} // namespace Olvex::Game
