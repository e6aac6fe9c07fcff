// The commander of the player on this device.
#pragma once

#include "game/battle/actors/commanders/HumanControllerBase.h"

namespace Olvex::Game {

class OpponentController;

// Makes no decisions: the player's controls set the WalkerInput of the figure.
class PlayerController : public HumanControllerBase {
public:
    float smartFactor = 1; // 0 to 1, from his rank: how well his side aims

    ActorType actorType() const override { return ActorType::Player; }
    const UserData& data() const override;
    Cover* startCover() const override;

    void Started() override;

protected:
    void HookEvents() override;
    void HandleDie(Framework::EventManager::Sender sender) override;
    void HandleHit(Framework::EventManager::Sender sender, Framework::HitEventArgs& hit) override;

private:
    void OnOpponentKilled(OpponentController&);
    void OnPlayerKilled(PlayerController&);
};

} // namespace Olvex::Game
