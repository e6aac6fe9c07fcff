/*
 * Steers a gun that follows its target's head with a smoothed aim and fires bursts of random
 * length. Steer moves the aim point towards the head, and LockAtTarget waits until the gun has
 * caught up. Commanders come before other units.
 */
#include "game/battle/ai/vehicles/ShooterPredator.h"

#include "framework/gameplay/weapons/Weapon.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/ai/Foes.h"

namespace Olvex::Game {

namespace {

constexpr float OnTarget = 5; // degrees within which its gun counts as pointing at the target

struct ShooterPredatorBTree : ParkedVehicleBTree {
    ShooterPredatorBTree() : ParkedVehicleBTree("ShooterPredatorBTree", 1, "Wait") {}
};

} // namespace

ShooterPredator::Tree ShooterPredator::TakeTree() { return TreePool<ShooterPredatorBTree>::Create(*this); }

void ShooterPredator::Reboot() {
    ParkedVehicle::Reboot();
    // A share of 0.5 halves the time between shots.
    weapon->selectedProjectile().fireInterval *= 1 - abilityShare();
    // Starts the smoothing at the input's present point, not at one left from the last life.
    aim_.Reset(firingInput().target());
}

ShooterPredator::Result ShooterPredator::SelectTarget() {
    Actor* commander = SelectNearestTarget(Foes::Commanders(playerSide()));
    setTargetActor(commander ? commander : SelectNearestTarget(Foes::Units(playerSide())));
    if (targetActor()) targetActor()->TargetOn(*this, true);
    return Result::Success;
}

void ShooterPredator::Steer() {
    if (!targetActor()) return;
    aim_.target = targetActor()->GetTargetPosition(Framework::HitBone::Head);
    firingInput().setTarget(aim_.Update(targetSmoothing));
}

ShooterPredator::Result ShooterPredator::LockAtTarget(Framework::AI::Action& sender, bool begin) {
    if (begin) BeginLock(sender);
    // The node lasts at least its lock time, and longer while the gun is 5 degrees or more off.
    return deltaAngle() < OnTarget ? Result::Success : Result::Running;
}

ShooterPredator::Result ShooterPredator::Fire(bool begin) {
    return begin ? BeginBurst(fireTime.Random()) : ContinueBurst();
}

} // namespace Olvex::Game
