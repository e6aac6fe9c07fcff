// What drives a computer-led commander from his cover, and what makes him duck.
#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "framework/core/battle/Health.h"
#include "framework/gameplay/ai/BehaviorTree.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/Hud.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/weapons/bullets/GrenadeBullet.h"
#include "game/battle/ai/Foes.h"
#include "game/battle/ai/commanders/Glance.h"
#include "game/battle/ai/commanders/OpponentController.h"
#include "game/battle/ai/commanders/OpponentSensor.h"
#include "game/battle/flow/cards/TimedCards.h"

namespace Olvex::Game {

using namespace Framework;

namespace {

constexpr float BlastReach = 1.5f; // metres around the point at which the player aims a launcher
constexpr float RocketWarning = 2; // seconds before a soldier fires his RPG
constexpr float FreshHit = 0.2f;   // seconds

const GameWeapon* PlayersWeapon() { return Glance::WeaponOf(GameActorManager::player()); }

bool IsVehicleAboutToFire(const UnitActor& unit) {
    return unit.entity()->isVehicle && unit.isAboutFiring() && !unit.isDead();
}

} // namespace

// ---- Leaving ----

bool OpponentController::NeedChangeCover() {
    if (isInvader() && isInStartCover()) return true;
    const bool hasDuckedToLeave = std::exchange(forceChangeCover_, false);
    if (!playerSide() && Freeze::isOpponentFreezed()) return false;
    if (hasDuckedToLeave || DodgesPlayersLock()) return true;
    if (grenadeCheckWatch_.isOver()) grenadeCheckWatch_.Begin(4 + 6 * inverseSmartFactor());
    if (avoidsGrenade_ && FindGrenadeAtFeet()) return true;

    const BodyState& body = walker().bodyState();
    if (GetHit() && body.isInCover && !body.isAim && stayWatch_.percent() > 0.4f) return true;
    if (IsOutflankedBy(rival()) || isUnderThreat()) return true;
    const bool waitsForTheMoment = avoidsHit_ && isAimedAtByPlayer();
    if (!input().isAim() && stayWatch_.isOver() && !waitsForTheMoment) return true;
    // While he runs he picks no other target, so a dead one behind him must not keep him running.
    return targetWalker_ && Foes::IsAlive(target()) && IsOutflankedBy(target());
}

bool OpponentController::DodgesPlayersLock() {
    if (!avoidsRpg_ || !isAimedAtByPlayer()) return false;
    const bool isLauncher = Glance::IsLauncher(PlayersWeapon());
    const bool isGrenade = Glance::Is(PlayersWeapon(), WeaponType::Grenade) && grenadeCheckWatch_.isOver();
    if (!isLauncher && !isGrenade) return false;

    focusPlayerWatch_.Begin(2);
    const MinMax noticedFrom = isLauncher ? MinMax{0.4f, 0.7f} : MinMax{0.5f, 0.9f};
    if (Hud::Get().lockPercent() <= noticedFrom.Lerp(inverseSmartFactor())) return false;
    if (isGrenade) Engine::Log::Plain("Grenade Avoided");
    return true;
}

bool OpponentController::IsOutflankedBy(const Actor* enemy) const {
    const Cover* cover = walker().currentCover();
    return enemy && cover && cover->frontPlane().isInFront(enemy->place().position());
}

bool OpponentController::isUnderThreat() const {
    if (playerSide() || !avoidsRpg_ || !Foes::IsAlive(GameActorManager::player())) return false;
    return isInPlayersBlast() || (breathWatch_.isOver() && isHunted());
}

// Whether a unit that is worth running from has locked on to him.
bool OpponentController::isHunted() const {
    if (sensor_->GetHunter(IsVehicleAboutToFire)) return true;
    const UnitActor* rocketeer = sensor_->GetHunter(&UnitActor::timeToFireRocket);
    if (rocketeer && *rocketeer->timeToFireRocket() < RocketWarning) return true;

    const AI::BehaviorTreeState* state = behavior() ? behavior()->currentState() : nullptr;
    return state && state->name() == "GetCover" && huntingSniper() && waitInCoverWatch_.isOver();
}

// Whether the player aims a launcher at somebody next to him.
bool OpponentController::isInPlayersBlast() const {
    return Glance::IsLauncher(PlayersWeapon()) && !isPickedByPlayer() &&
           DistanceTo(GameActorManager::player()->walker().input().target()) < BlastReach;
}

const UnitActor* OpponentController::huntingSniper() const { return sensor_->GetHunter(&UnitActor::isSniper); }

// ---- Ducking ----

bool OpponentController::NeedGetCover() {
    const bool isThrowing =
        Glance::Is(weapon(), WeaponType::Grenade) && (Glance::IsAiming(this) || burstWatch_.percent() > 0.3f);
    if (isThrowing) return false;
    if (NeedChangeCover()) {
        forceChangeCover_ = true;
        return true;
    }
    return fearsHeadShot() || (!isInvader() && !playerSide() && DucksFromPlayersFire());
}

bool OpponentController::fearsHeadShot() const {
    if (avoidsRpg_) {
        const UnitActor* sniper = huntingSniper();
        if (!headHitWatch_.isOver() || (sniper && sniper->isAboutFiring())) return true;
    }
    return !snipedWatch_.isOver() && isAimedAtByPlayer() && Glance::Is(PlayersWeapon(), WeaponType::SniperRifle);
}

// The commander notices a launcher at once, and any other weapon only at his next check.
bool OpponentController::DucksFromPlayersFire() {
    if (isAimedAtByPlayer() && Glance::IsLauncher(PlayersWeapon())) return true;
    if (!checkHuntersWatch_.isOver()) return false;
    checkHuntersWatch_.Begin(checkHuntersInterval.Lerp(inverseSmartFactor()));

    if (!isPickedByPlayer()) return false;
    if (PlayersWeapon() && PlayersWeapon()->isFiring()) return true;
    if (isAimedAtByPlayer()) focusPlayerWatch_.Begin(3);
    return false;
}

bool OpponentController::GetHit() {
    if (!avoidsHit_ || !hitWatch_.isOver()) return false;
    const bool isTakingHisShot = input().isAim() && Glance::Is(weapon(), WeaponType::SniperRifle) &&
                                 burstWatch_.elapsedTime() < 1.5f + inverseSmartFactor();
    if (isTakingHisShot) return false;

    const HitEventArgs* hit = health()->lastHit();
    if (!hit || hit->hitType() == HitType::None || hit->elapsedTime() >= FreshHit) return false;
    hitWatch_.Begin(Engine::Random::Range(1.0f, 3.0f));
    return true;
}

} // namespace Olvex::Game
