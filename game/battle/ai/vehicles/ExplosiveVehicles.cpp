/*
 * Runs the attack of the rocket truck and the tank: choose a target, lock on to a point, fire a
 * whole salvo, reload. The point is stored in the input during the lock, and there is no Steer
 * here to move it along with the target. The two kinds differ in lock time, salvo time, spread,
 * damage and the point they aim at.
 */
#include "game/battle/ai/vehicles/ExplosiveVehicles.h"

#include "engine/time/Random.h"
#include "framework/gameplay/weapons/Weapon.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Vector3;

namespace {

constexpr float RocketDamageFactor = 0.75f;
constexpr Engine::Vector2 RocketSpread{0, 30}; // degrees of pitch and yaw
constexpr float BelowChest = 0.4f;             // metres

struct ExplosiveKatyushaBTree : ParkedVehicleBTree {
    // The 1 is the lock time in seconds, and the text names the node that runs Rest.
    ExplosiveKatyushaBTree() : ParkedVehicleBTree("ExplosiveKatyushaBTree", 1, "Reload") {}
};

struct ExplosiveTankBTree : ParkedVehicleBTree {
    ExplosiveTankBTree() : ParkedVehicleBTree("ExplosiveTankBTree", 2, "Reload") {}
};

} // namespace

// ---- Both kinds ----

void ExplosiveVehicle::Reboot() {
    ParkedVehicle::Reboot();
    weapon->directBullets = Weapons::Weapon::BulletDirectType::SpawnDirection;
    Weapons::WeaponProjectile& slot = weapon->selectedProjectile();
    // A share of 0.2 turns a reload of 10 seconds into 8. Rest reads the shortened time, so the
    // pause shrinks with it.
    slot.reloadTime *= 1 - abilityShare();
    slot.completeReloadTime *= 1 - abilityShare();
}

ExplosiveVehicle::Result ExplosiveVehicle::SelectTarget() {
    setTargetActor(nullptr); // tells the last target that it is let go, even if it is chosen again
    setTargetActor(NearestMachineOrFoe());
    return Result::Success;
}

Vector3 ExplosiveVehicle::PointOn(const Actor& target) const { return target.GetTargetPosition(HitBone::Chest); }

ExplosiveVehicle::Result ExplosiveVehicle::LockAtTarget(AI::Action& sender, bool begin) {
    if (begin) BeginLock(sender);
    Actor* target = targetActor();
    // The target may be gone since SelectTarget; failing here keeps the null pointer from being
    // used below.
    if (!target) return Result::Failure;
    const Vector3 point = PointOn(*target);
    // The higher smartFactor is, the more often the shot goes to the point from GetTargetCover
    // instead of the target itself.
    firingInput().setTarget(Engine::Random::value() < info().smartFactor ? GetTargetCover(point) : point);
    target->TargetOn(*this, true);
    return Result::Success;
}

ExplosiveVehicle::Result ExplosiveVehicle::Rest(AI::Action& sender, bool begin) {
    if (!begin) return Result::Success;
    firingInput().setIsFiring(false);
    if (!weapon->isReloading()) weapon->RequestReload(); // a second reload would still run when the next salvo is due
    // Later steps return Success at once, so this duration alone keeps the node open until the
    // reload is due to end.
    sender.minDuration = weapon->selectedProjectile().completeReloadTime;
    return Result::Running;
}

// ---- The rocket truck ----

ExplosiveKatyusha::Tree ExplosiveKatyusha::TakeTree() { return TreePool<ExplosiveKatyushaBTree>::Create(*this); }

void ExplosiveKatyusha::Reboot() {
    weapon->damageFactor = RocketDamageFactor; // first, so that it also counts for the explosions
    ExplosiveVehicle::Reboot();
    weapon->selectedProjectile().spread = RocketSpread;
}

// ---- The tank ----

ExplosiveTank::Tree ExplosiveTank::TakeTree() { return TreePool<ExplosiveTankBTree>::Create(*this); }

// A target without a walker, such as a machine, gets no offset. For an aiming soldier with his
// chest at 1.5 metres, the point lies at 1.1.
Vector3 ExplosiveTank::PointOn(const Actor& target) const {
    const WalkerLocomotion* walker = targetWalkerLocomotion();
    const bool aims = walker && walker->input().isAim();
    return ExplosiveVehicle::PointOn(target) + Vector3::Down * (aims ? BelowChest : 0);
}

} // namespace Olvex::Game
