/*
 * Picks targets for foot shooters, keeps their aim on one point of the body, and times how long
 * the weapon stays up. SelectTarget draws the number that bodyPoint uses, so Steer does not redraw
 * neck or chest on every call. Each Fire starts with a begin step that clears the shot flag, and
 * OnShot sets it again.
 */
#include "game/battle/ai/soldiers/ShooterSoldier.h"

#include "engine/time/Random.h"
#include "framework/gameplay/ai/Action.h"
#include "game/battle/actors/ActorHelper.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/ai/Foes.h"

namespace Olvex::Game {

namespace {

// Seconds.
constexpr float EntryWithoutAim = 2;
constexpr float WeaponDown = 1;
constexpr float WeaponDownWhenEmpty = 0.2f;

} // namespace

// ---- All shooters ----

ShooterSoldier::Result ShooterSoldier::SelectTarget() {
    Actor* commander = Foes::RandomCommander(playerSide());
    setTargetActor(commander ? commander : Foes::RandomUnit(playerSide()));
    neckChance_ = Engine::Random::value();
    return Result::Success;
}

const Actor::ActorTarget* ShooterSoldier::bodyPoint() const {
    return targetActor() ? ActorHelper::GetNeckButChest(*targetActor(), neckChance_) : nullptr;
}

void ShooterSoldier::Steer() {
    if (const ActorTarget* point = bodyPoint()) input().setTarget(point->position());
}

// Once a shot is out, later steps no longer renew the order to aim, until the next begin.
void ShooterSoldier::AimUntilShot(bool begin) {
    if (begin) hasShot_ = false;
    if (!hasShot_) input().setIsAim(true);
}

// ---- Bursts ----

void BurstShooter::Enabled() {
    ShooterSoldier::Enabled();
    walker().DisableAim(EntryWithoutAim);
}

BurstShooter::Result BurstShooter::StopLockingTarget(Framework::AI::Action& sender, bool begin) {
    // An empty clip shortens the node from 1 second to 0.2.
    if (begin) sender.minDuration = clipAmmo() > 0 ? WeaponDown : WeaponDownWhenEmpty;
    return ShooterSoldier::StopLockingTarget(sender, begin);
}

BurstShooter::Result BurstShooter::Fire(bool begin) {
    AimUntilShot(begin);
    return begin ? BeginBurst(DrawBurst(fireTime)) : ContinueBurst();
}

} // namespace Olvex::Game
