/*
 * Times how a commander rises and shoots, through watches that callers poll. BeginLooking settles
 * how long he looks and whether he waits for his target to show itself, and isGoodMomentToRise
 * applies that choice. Begin then sets up a burst, isReadyToShoot tells when PullTrigger may
 * follow, and GoesOn is asked again and again until it returns false and End releases the trigger.
 * GoesOn and Snipe dereference the weapon, so he must hold one throughout the burst.
 */
#include "game/battle/ai/commanders/OpponentFire.h"

#include "engine/objects/Object.h"
#include "engine/physics/Physics.h"
#include "engine/time/Random.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/ai/Foes.h"
#include "game/battle/ai/commanders/Glance.h"
#include "game/battle/ai/commanders/SmartCommander.h"
#include "game/database/equipment/WeaponClass.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Random;

namespace {

constexpr MinMax BurstLength{2.5f, 4}; // seconds
constexpr float Patience = 2;          // seconds for which he waits until his target stands still and shows itself
constexpr float PointBlank = 4;        // metres within which he fires at any unit until it is dead

// Units that are too dangerous to be left alive, at any distance.
constexpr std::array ForceKillUnits{
    UnitNames::ExplosiveGrenadeSoldier,
    UnitNames::ExplosiveGrenadeLauncher,
    UnitNames::ExplosiveRpgSoldier,
    UnitNames::GreateGrenader,
    UnitNames::MrBigRocket,
    UnitNames::RusherDoubleRevolver,
    UnitNames::RusherFlamer,
    UnitNames::RusherWheely,
    UnitNames::RusherParatrooper,
    UnitNames::RusherShield,
    UnitNames::RusherShotgun,
    UnitNames::ShooterSniperSoldier,
    UnitNames::VeteranFlamable,
    UnitNames::VeteranParatrooper,
    UnitNames::VeteranSniper,
    UnitNames::VeteranSWAT,
};

// Compares the squared length, so 0.5 stands for a speed of about 0.7. Slower shifts count as
// standing still.
bool IsMoving(const Actor* actor) { return actor && actor->velocity().squaredLength() > 0.5f; }

bool WasJustHit(const Actor& actor) {
    const HitEventArgs* hit = actor.health() ? actor.health()->lastHit() : nullptr;
    return hit && hit->elapsedTime() <= 1;
}

bool IsPrimary(const GameWeapon& weapon) {
    return weapon.entity && weapon.entity->weaponClass().type == WeaponClassType::Primary;
}

bool HasLineOfFire(const GameWeapon& weapon, const Engine::Vector3& target) {
    // The line starts one forward vector ahead of the muzzle, so whatever lies closer than that
    // doesn't block it.
    const Engine::Vector3 ahead = weapon.spawnPosition() + weapon.selectedProjectile().spawnPoint->place().forward();
    return !Engine::Physics::CastLine(ahead, target, Layers::GroundAndCollision);
}

} // namespace

// ---- Rising ----

float OpponentFire::BeginLooking() {
    // If the interpolated chance is 0.7, he waits for his target in about seven of ten looks. He
    // then needs no delay of his own, as isGoodMomentToRise does the waiting.
    waitsForTarget_ = Random::value() < commander_->smartFire.Lerp(commander_->smartFactor());
    patienceWatch_.Begin(Patience);
    return waitsForTarget_ ? 0 : commander_->coverFireDelay.Random();
}

bool OpponentFire::isGoodMomentToRise() const {
    if (patienceWatch_.isOver()) return true; // a flyer never stands still
    const UnitActor* unit = commander_->targetUnit();
    if (unit && unit->IsOf(UnitCategory::Rusher)) return true; // a rusher stands still only beside his victim
    // A moving target holds him back even if he doesn't wait for it to show itself, but only until
    // his patience runs out.
    if (IsMoving(commander_->target())) return false;
    const WalkerLocomotion* walker = commander_->targetWalker();
    if (!waitsForTarget_ || !walker) return true;
    const BodyState& body = walker->bodyState();
    return body.posture == Posture::Standing || body.isAim || (unit && unit->isAboutFiring());
}

// ---- A burst ----

// Heavy weapons fire after a delay, which gives the player time to duck.
void OpponentFire::Begin() {
    stayUpWatch_.End();
    hitsTaken_ = 0;
    // The hit after the drawn number is the one too many: with a draw of 2 he bears two hits, and
    // the third makes isHitTooOften true.
    hitsToBear_ = Random::Range(0, 4);
    burstWatch_.Begin(BurstLength.Random());
    const GameWeapon* weapon = commander_->weapon();
    if (Glance::Is(weapon, WeaponType::SniperRifle) || Glance::IsLauncher(weapon)) {
        // With an inverse factor of 0.4 the delay lies between 0.79 and 1 second, while an invader
        // takes 1.5.
        const float shortest = 0.65f + 0.35f * commander_->inverseSmartFactor();
        delayWatch_.Begin(commander_->isInvader() ? 1.5f : Random::Range(shortest, 1.0f));
    } else {
        // A delay of zero is begun rather than left out, because isReadyToShoot asks for a watch
        // that is both enabled and over.
        delayWatch_.Begin(0);
    }
    commander_->input().setIsFiring(false);
}

bool OpponentFire::GoesOn() {
    // Set anew by each call, so hasToGoOn() is only as recent as the last GoesOn.
    hasToGoOn_ = FiresToKill() || !stayUpWatch_.isOver();
    const Actor* target = commander_->target();
    const GameWeapon& weapon = *commander_->weapon();
    if ((target && !Foes::IsAlive(target)) || weapon.selectedProjectile().clipAmmo() == 0) return false;
    // Once 60 percent of the burst has passed, 1.8 of 3 seconds, the target of a primary weapon
    // must have been hit within the last second, by whomever. Otherwise the burst ends, even if he
    // fires to kill.
    const bool isMissing = IsPrimary(weapon) && target && burstWatch_.percent() > 0.6f && !WasJustHit(*target);
    return !isMissing && (hasToGoOn_ || !burstWatch_.isOver());
}

bool OpponentFire::FiresToKill() {
    const UnitActor* unit = commander_->targetUnit();
    if (!commander_->fireToKill() || !unit) return false;
    if (commander_->targetWalker() && commander_->targetWalker()->bodyState().isInCover) {
        if (!coveredTargetWatch_.isEnabled()) coveredTargetWatch_.Begin(0.7f);
        if (coveredTargetWatch_.isOver()) return false;
    }
    // A listed unit counts at 30 metres, any other only when nearer than 4.
    return std::ranges::count(ForceKillUnits, unit->unitId()) > 0 || commander_->distanceToTarget() < PointBlank;
}

// PullTrigger leaves the trigger held down, and within this class only End and the next Begin
// release it.
void OpponentFire::End() {
    burstWatch_.End();
    commander_->input().setIsFiring(false);
    commander_->input().setWeaponLaser(false);
}

// Holds even without aiming once 30 percent of the burst has passed, 0.9 of 3 seconds.
bool OpponentFire::isThrowing() const {
    return Glance::Is(commander_->weapon(), WeaponType::Grenade) &&
           (Glance::IsAiming(commander_.get()) || burstWatch_.percent() > 0.3f);
}

// Snipe begins burstWatch_ anew, so the span counts again from the shot. While this holds,
// OpponentDangers::GetHit disregards hits; with an inverse factor of 0.5 the span is 2 seconds.
bool OpponentFire::isSniping() const {
    return commander_->input().isAim() && Glance::Is(commander_->weapon(), WeaponType::SniperRifle) &&
           burstWatch_.elapsedTime() < 1.5f + commander_->inverseSmartFactor();
}

// ---- A shot ----

// A smart sniper fires after half of his delay.
bool OpponentFire::isReadyToShoot() const {
    if (commander_->input().isFiring()) return false;
    if (delayWatch_.isEnabledAndOver()) return true;
    if (commander_->isInvader() || Glance::IsLauncher(commander_->weapon())) return false;
    // With an inverse factor of 0.4 he may fire after 70 percent of the delay. Invaders and
    // launchers never get here and wait for the whole of it.
    return delayWatch_.percent() > 0.5f + 0.5f * commander_->inverseSmartFactor();
}

void OpponentFire::PullTrigger() {
    if (!commander_->isInvader() && Glance::Is(commander_->weapon(), WeaponType::SniperRifle)) return Snipe();
    commander_->input().setIsFiring(true);
    delayWatch_.End();
    stayUpWatch_.End();
}

// A sniper doesn't fire at targets that run or hide. After his shot he stays up for a while, so that the player can
// answer.
void OpponentFire::Snipe() {
    WalkerInput& input = commander_->input();
    // Returning without touching the watches keeps him ready, so a later call can try the shot
    // again.
    if (IsMoving(commander_->target()) || !HasLineOfFire(*commander_->weapon(), input.target())) return;
    input.setIsFiring(true);
    input.setWeaponLaser(false);
    delayWatch_.End();
    // The burst is cut to 1 second, but stayUpWatch_ lets GoesOn hold him up for longer, 1.9
    // seconds at an inverse factor of 0.4, if nothing else ends the burst.
    burstWatch_.Begin(1);
    stayUpWatch_.Begin(1.5f + commander_->inverseSmartFactor());
}

} // namespace Olvex::Game
