// A commander whom the player of this device does not lead.
#pragma once

#include <memory>

#include "game/battle/actors/commanders/HumanControllerBase.h"
#include "game/database/equipment/WeaponType.h"

namespace Olvex::Game {

class GameWeapon;
class PlayerController;
class WalkerInput;

// He takes the weapon that his input names, and holds his fire outside the battle.
class OtherCommander : public HumanControllerBase {
public:
    bool playerSide() const { return actorType() == ActorType::Player; }

    void Started() override;
    void FrameStep() override;

protected:
    void HookEvents() override;
    void HandleDie(Framework::EventManager::Sender sender) override;

    static const UserData& Required(const std::shared_ptr<UserData>& record); // NullReference for none

    WalkerInput& input() const;
    GameWeapon* weapon() const; // in hand, or none
    bool isFighting() const;
    void JoinBattle() { hasJoined_ = true; }

private:
    void Equip(WeaponClassType type);
    void OnDisarm(bool player);
    void OnPlayerKilled(PlayerController&);

    bool hasJoined_ = false;
};

} // namespace Olvex::Game
