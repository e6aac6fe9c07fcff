// The base class of commanders whom the player of this device does not lead.
#pragma once

#include <memory>

#include "game/battle/actors/commanders/HumanControllerBase.h"
#include "game/database/equipment/WeaponType.h"

namespace Olvex::Game {

class GameWeapon;
class PlayerController;
class WalkerInput;

// Takes the weapon that his WalkerInput names, or his handgun while he is disarmed. Doesn't fire outside the battle.
class OtherCommander : public HumanControllerBase {
public:
    bool playerSide() const { return actorType() == ActorType::Player; }

    void Started() override;
    void FrameStep() override;

protected:
    void HookEvents() override;
    void HandleDie(Framework::EventManager::Sender sender) override;

    static const UserData& Required(const std::shared_ptr<UserData>& record); // throws NullReference if there is none

    WalkerInput& input() const;
    GameWeapon* weapon() const; // in hand, or none
    bool isFighting() const;
    void JoinBattle() { hasJoined_ = true; }

private:
    void Equip(WeaponClassType type);
    void OnDisarm(bool player);
    void OnRearm(bool player);
    void OnPlayerKilled(PlayerController&);

    bool hasJoined_ = false;
};

} // namespace Olvex::Game
