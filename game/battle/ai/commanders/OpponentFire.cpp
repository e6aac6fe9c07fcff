// When a computer-led commander rises from his cover, and how long he fires.
#include "engine/objects/Object.h"
#include "engine/physics/Physics.h"
#include "engine/time/Random.h"
#include "framework/core/battle/Health.h"
#include "framework/gameplay/ai/Action.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/ai/Foes.h"
#include "game/battle/ai/commanders/Glance.h"
#include "game/battle/ai/commanders/OpponentController.h"
#include "game/database/equipment/WeaponClass.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Random;
using enum AI::BehaviorResult;

namespace {

constexpr MinMax BurstLength{2.5f, 4}; // seconds
constexpr float Patience = 2;          // seconds for which he waits until his target stands still and shows itself
constexpr float PointBlank = 4;        // metres within which he fires at any unit until it is dead
constexpr float RusherAlarm = 10;      // metres within which a rusher matters more than being hit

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

bool IsMoving(const Actor* actor) { return actor && actor->velocity().squaredLength() > 0.5f; }

bool WasJustHit(const Actor& actor) {
    const HitEventArgs* hit = actor.health() ? actor.health()->lastHit() : nullptr;
    return hit && hit->elapsedTime() <= 1;
}

bool IsPrimary(const GameWeapon& weapon) {
    return weapon.entity && weapon.entity->weaponClass().type == WeaponClassType::Primary;
}

bool HasLineOfFire(const GameWeapon& weapon, const Engine::Vector3& target) {
    const Engine::Vector3 ahead = weapon.spawnPosition() + weapon.selectedProjectile().spawnPoint->place().forward();
    return !Engine::Physics::CastLine(ahead, target, Layers::GroundAndCollision);
}

} // namespace

// ---- Rising ----

bool OpponentController::NeedFireTarget() const {
    if ((isInvader() || playerSide()) && isInStartCover()) return false;
    return waitInCoverWatch_.isOver() && !(avoidsHit_ && huntingSniper());
}

OpponentController::Result OpponentController::LookTargetInCover(AI::Action& sender, bool begin) {
    if (!begin) return isGoodMomentToRise() ? Success : Running;
    waitsForTarget_ = Random::value() < smartFire.Lerp(smartFactor_);
    patienceWatch_.Begin(Patience);
    sender.minDuration = waitsForTarget_ ? 0 : coverFireDelay.Random();
    return Running;
}

bool OpponentController::isGoodMomentToRise() const {
    if (patienceWatch_.isOver()) return true; // a flyer never stands still
    if (IsMoving(target())) return false;
    if (!waitsForTarget_ || !targetWalker_) return true;
    const BodyState& body = targetWalker_->bodyState();
    return body.posture == Posture::Standing || body.isAim || (targetUnit_ && targetUnit_->isAboutFiring());
}

OpponentController::Result OpponentController::Aim(bool up, bool begin) {
    input().setIsAim(up);
    if (!begin) return Success;
    input().setWeaponLaser(up);
    return Running;
}

// ---- A burst ----

OpponentController::Result OpponentController::Fire(bool begin) {
    if (!weapon()) return Failure;
    if (begin) {
        BeginBurst();
        return Running;
    }
    if (KeepsFiring()) {
        if (!input().isFiring() && isReadyToShoot()) PullTrigger();
        return Running;
    }
    burstWatch_.End();
    input().setIsFiring(false);
    input().setWeaponLaser(false);
    return Success;
}

// Heavy weapons fire after a delay, which gives the player time to duck.
void OpponentController::BeginBurst() {
    stayUpWatch_.End();
    hitsWhileFiring_ = 0;
    hitsToBear_ = Random::Range(0, 4);
    burstWatch_.Begin(BurstLength.Random());
    if (Glance::Is(weapon(), WeaponType::SniperRifle) || Glance::IsLauncher(weapon())) {
        fireDelayWatch_.Begin(isInvader() ? 1.5f : Random::Range(0.65f + 0.35f * inverseSmartFactor(), 1.0f));
    } else {
        fireDelayWatch_.Begin(0);
    }
    input().setIsFiring(false);
}

bool OpponentController::KeepsFiring() {
    const bool insists = FiresToKill();
    if ((target_ && !Foes::IsAlive(target())) || weapon()->selectedProjectile().clipAmmo() == 0) return false;
    const bool isMissing = IsPrimary(*weapon()) && target_ && burstWatch_.percent() > 0.6f && !WasJustHit(*target_);
    if (isMissing) return false;
    return insists || !stayUpWatch_.isOver() || (!burstWatch_.isOver() && !IsHitWhileFire());
}

bool OpponentController::FiresToKill() {
    if (!fireToKill_ || !targetUnit_) return false;
    if (targetWalker_ && targetWalker_->bodyState().isInCover) {
        if (!coveredTargetWatch_.isEnabled()) coveredTargetWatch_.Begin(0.7f);
        if (coveredTargetWatch_.isOver()) return false;
    }
    return std::ranges::count(ForceKillUnits, targetUnit_->unitId()) > 0 || distanceToTarget() < PointBlank;
}

bool OpponentController::IsHitWhileFire() {
    if (targetUnit_ && targetUnit_->IsOf(UnitCategory::Rusher) && distanceToTarget() < RusherAlarm) return false;
    return GetHit() && hitsWhileFiring_ > hitsToBear_;
}

// A smart sniper fires after half of his delay.
bool OpponentController::isReadyToShoot() const {
    if (fireDelayWatch_.isEnabledAndOver()) return true;
    if (isInvader() || Glance::IsLauncher(weapon())) return false;
    return fireDelayWatch_.percent() > 0.5f + 0.5f * inverseSmartFactor();
}

// Restarts the check for the player's fire, or he would often duck before his first shot.
void OpponentController::PullTrigger() {
    checkHuntersWatch_.Begin(checkHuntersInterval.Lerp(inverseSmartFactor()));
    if (!isInvader() && Glance::Is(weapon(), WeaponType::SniperRifle)) return Snipe();
    input().setIsFiring(true);
    fireDelayWatch_.End();
    stayUpWatch_.End();
}

// A sniper doesn't fire at targets that run or hide. After his shot he stays up for a while, so that the player can
// answer.
void OpponentController::Snipe() {
    if (IsMoving(target()) || !HasLineOfFire(*weapon(), input().target())) return;
    input().setIsFiring(true);
    input().setWeaponLaser(false);
    fireDelayWatch_.End();
    burstWatch_.Begin(1);
    stayUpWatch_.Begin(1.5f + inverseSmartFactor());
}

} // namespace Olvex::Game
