/*
 * Keeps the weapon in a commander's hand in step with his input and with the disarming of his
 * side. Changes of weapon run through Equip, whether they come from the input or from the disarm
 * and rearm events, so its rules hold for all of them. He counts as fighting once battleStarted
 * has reached him, and until then, as after his death or the battle's end, FrameStep keeps his
 * weapon silent.
 */
#include "game/battle/ai/commanders/OtherCommander.h"

#include "framework/core/battle/Health.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/ai/commanders/Glance.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/cards/TimedCards.h"

namespace Olvex::Game {

const UserData& OtherCommander::Required(const std::shared_ptr<UserData>& record) {
    if (!record) throw Engine::NullReference("The commander has no record");
    return *record;
}

WalkerInput& OtherCommander::input() const { return walker().input(); }

GameWeapon* OtherCommander::weapon() const { return Glance::WeaponOf(this); }

// All three are needed: battleEnable alone would let him fight before he has joined.
bool OtherCommander::isFighting() const { return !isDead() && hasJoined_ && BattleManager::battleEnable; }

void OtherCommander::HookEvents() {
    HumanControllerBase::HookEvents();
    GameEvents::battleStarted.Add(this, &OtherCommander::JoinBattle);
    GameEvents::playerKilled.Add(this, &OtherCommander::OnPlayerKilled);
    GameEvents::disarm.Add(this, &OtherCommander::OnDisarm);
    GameEvents::rearm.Add(this, &OtherCommander::OnRearm);
    input().weaponChanged.Add(this, &OtherCommander::Equip);
}

void OtherCommander::Started() {
    HumanControllerBase::Started();
    JoinSide(playerSide());
}

void OtherCommander::FrameStep() {
    if (!isFighting() && weapon()) weapon()->StopFire();
}

void OtherCommander::HandleDie(Framework::EventManager::Sender sender) {
    input().setWeaponLaser(false);
    HumanControllerBase::HandleDie(sender);
}

void OtherCommander::Equip(WeaponClassType type) {
    if (isDead()) return; // he has dropped his weapon
    // Overrides whatever the caller asks for, so a choice made while disarmed can't bring another
    // weapon into his hand.
    if (Disarmed::IsOn(playerSide())) type = WeaponClassType::Handgun;
    // Without an inventory or an item of this class he keeps what he holds.
    if (auto* item = inventory() ? inventory()->GetWeaponItem(type) : nullptr) inventory()->Equip(item);
}

void OtherCommander::OnDisarm(bool player) {
    // The event is raised with a side, so he ignores the other one's. The input's selected weapon
    // stays as it is, for OnRearm to return to.
    if (player == playerSide()) Equip(WeaponClassType::Handgun);
}

void OtherCommander::OnRearm(bool player) {
    // Disarmed::IsOn must already be false for his side at this point, or Equip would give him the
    // handgun again.
    if (player == playerSide()) Equip(input().selectedWeapon());
}

// The first death decides the battle, so the survivor can't die any more.
void OtherCommander::OnPlayerKilled(PlayerController&) {
    if (!isDead()) health()->invincible = true;
}

} // namespace Olvex::Game
