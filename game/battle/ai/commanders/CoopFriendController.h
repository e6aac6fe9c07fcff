// The partner's commander in a mission for two.
#pragma once

#include "game/battle/ai/commanders/OtherCommander.h"

namespace Olvex::Game {

// Makes no decisions: the other device's messages set the WalkerInput of the figure.
class CoopFriendController : public OtherCommander {
public:
    ActorType actorType() const override { return ActorType::Player; }
    const UserData& data() const override;
    Cover* startCover() const override;

    void Started() override;

protected:
    void HandleDie(Framework::EventManager::Sender sender) override;
};

} // namespace Olvex::Game
