#include "game/battle/ai/soldiers/FootSoldier.h"

#include "framework/gameplay/ai/Action.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/WalkerInventory.h"
#include "game/battle/ai/Foes.h"
#include "game/presentation/sounds/HumanSoundManager.h"

namespace Olvex::Game {

using namespace Framework;
using enum AI::BehaviorResult;

WalkerInput& FootSoldier::input() const { return walker().input(); }

GameWeapon* FootSoldier::weapon() const { return inventory() ? inventory()->equippedWeapon() : nullptr; }

int FootSoldier::clipAmmo() const { return weapon() ? weapon()->selectedProjectile().clipAmmo() : 0; }

void FootSoldier::Say(HumanSoundType line) {
    if (humanSound()) humanSound()->Play(line);
}

void FootSoldier::Reboot() {
    TreeUnit::Reboot();
    lockWatch_ = burstWatch_ = pauseWatch_ = reloadWatch_ = {};
}

FootSoldier::Result FootSoldier::WaitReachCover(bool begin) {
    return !begin && walker().bodyState().isInCover ? Success : Running;
}

FootSoldier::Result FootSoldier::StayIdle() {
    input().ResetParams();
    return Success;
}

// ---- Aiming ----

FootSoldier::Result FootSoldier::SelectTarget() {
    setTargetActor(NearestFoe());
    return Success;
}

bool FootSoldier::NoTarget() const { return !isTargetAlive() || !Foes::AnybodyAlive(playerSide()); }

FootSoldier::Result FootSoldier::LockAtTarget(AI::Action& sender, bool begin) {
    if (begin) {
        Say(HumanSoundType::StartFire);
        lockWatch_.Begin(sender.minDuration);
    }
    input().setIsAim(true);
    return Success;
}

FootSoldier::Result FootSoldier::StopLockingTarget() {
    input().setIsAim(false);
    return Success;
}

void FootSoldier::Steer() {
    if (const ActorTarget* point = PickBestTarget()) input().setTarget(point->position());
}

// ---- Firing ----

bool FootSoldier::isAboutFiring() const {
    return !burstWatch_.isOver() || (!lockWatch_.isOver() && lockWatch_.percent() > 0.8f);
}

FootSoldier::Result FootSoldier::BeginBurst(float seconds) {
    burstWatch_.Begin(seconds);
    input().setIsFiring(true);
    return Running;
}

FootSoldier::Result FootSoldier::ContinueBurst() {
    if (!burstWatch_.isOver() && clipAmmo() > 0 && isTargetAlive()) return Running;
    burstWatch_.End();
    input().setIsFiring(false);
    return Success;
}

FootSoldier::Result FootSoldier::BeginPause(float seconds) {
    pauseWatch_.Begin(seconds);
    return Running;
}

FootSoldier::Result FootSoldier::ContinuePause() {
    if (!pauseWatch_.isOver()) return Running;
    pauseWatch_.End();
    return Success;
}

FootSoldier::Result FootSoldier::ReloadWeapon(bool begin) {
    const GameWeapon* held = weapon();
    if (!held) return Failure;
    if (!begin) return !held->isReloading() && reloadWatch_.isOver() ? Success : Running;

    Say(HumanSoundType::Reload);
    reloadWatch_.Begin(held->selectedProjectile().reloadTime);
    input().setReload(true);
    return Running;
}

} // namespace Olvex::Game
