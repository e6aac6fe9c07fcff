// What a computer-led commander fires at, and where on it he aims.
#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "framework/core/Utility.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/ai/Foes.h"
#include "game/battle/ai/commanders/Glance.h"
#include "game/battle/ai/commanders/OpponentController.h"
#include "game/battle/ai/commanders/OpponentSensor.h"
#include "game/battle/flow/cards/TimedCards.h"
#include "game/battle/flow/crates/ScoreBox.h"
#include "game/hud/controls/TargetPicker.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Random;

namespace {

bool IsScoreBox(const Actor& actor) { return actor.actorTypeVariation() == ScoreBox::Variation; }

} // namespace

OpponentController::Result OpponentController::SelectTarget(bool begin) {
    if (!begin) return Result::Success;
    Actor* chosen = FindScoreBox();
    if (!chosen) chosen = FindTargetOfStrategy();
    setTarget(chosen ? chosen : rival());
    return Result::Running;
}

void OpponentController::setTarget(Actor* actor) {
    if (actor == target()) return;
    target_ = actor;
    targetUnit_ = actor ? actor->Find<UnitActor>() : nullptr;
    targetWalker_ = actor ? actor->Find<WalkerLocomotion>() : nullptr;
    aimPoint_.reset();
    if (!actor) return;

    if (const ActorTarget* point = SelectActorTarget()) aimPoint_ = *point;
    fireToKill_ = Random::value() < smartFactor_;
}

// ---- Score boxes ----

// The commander shoots at his own boxes sooner than at the player's.
void OpponentController::OnBoxAnnounced(bool player) {
    const float least = shootScoreBoxDelay.Lerp(inverseSmartFactor());
    scoreBoxWatch_.Begin(Random::Range(least, least + 2) * (player ? 1 : 0.7f));
}

Actor* OpponentController::FindScoreBox() {
    if (isInvader() || playerSide() || strategy_ == StrategyType::AttackRushers) return nullptr;
    if (!scoreBoxWatch_.isEnabledAndOver() || CrateBlocker::isOpponentBlocked()) return nullptr;
    for (const Engine::Ref<Actor>& other : ActorManager::OthersAlive()) {
        if (!IsScoreBox(*other)) continue;
        scoreBoxWatch_.Begin(shootScoreBoxDelay.max);
        return other.get();
    }
    scoreBoxWatch_.End();
    return nullptr;
}

bool OpponentController::isTargetAScoreBox() const { return target_ && IsScoreBox(*target_); }

// ---- Units ----

Actor* OpponentController::FindTargetOfStrategy() {
    switch (strategy_) {
        case StrategyType::AttackRushers: {
            const OpponentSensor::Units rushers = sensor_->GetEnemies(UnitCategory::Rusher, true);
            return rushers.empty() ? nullptr : rushers.front();
        }
        case StrategyType::AttackExplosives:
            return PickTarget(sensor_->GetExpWeaponTargetUnits(false));
        case StrategyType::AttackShooters: {
            Actor* hitter = FindLastShooter();
            return hitter ? hitter : PickTarget(UnitCategory::Shooter, UnitCategory::Defender);
        }
        case StrategyType::AttackDefenders:
            return PickTarget(UnitCategory::Defender, UnitCategory::Shooter);
        case StrategyType::Revenge:
            return FindOffender();
        default:
            return nullptr;
    }
}

Actor* OpponentController::FindLastShooter() const {
    const HitEventArgs* hit = health()->lastHit();
    if (!hit || Random::value() >= 0.6f) return nullptr;
    auto* unit = dynamic_cast<UnitActor*>(FindHitter(hit));
    return Foes::IsAlive(unit) && (unit->IsOf(UnitCategory::Shooter) || unit->IsOf(UnitCategory::Defender)) ? unit
                                                                                                            : nullptr;
}

Actor* OpponentController::FindOffender() {
    const HitEventArgs* hit = health()->lastHit();
    if (!hit || !hit->hitter) return nullptr;
    Actor* offender = hit->hitter->Find<Actor>();
    if (Foes::IsAlive(offender)) return offender;
    strategy_ = StrategyType::AttackPlayerDistance;
    return nullptr;
}

UnitActor* OpponentController::PickTarget(UnitCategory wanted, UnitCategory otherwise) const {
    UnitActor* unit = PickTarget(sensor_->GetEnemies(wanted, false));
    return unit ? unit : PickTarget(sensor_->GetEnemies(otherwise, false));
}

UnitActor* OpponentController::PickTarget(const std::vector<UnitActor*>& units) {
    if (units.empty()) return nullptr;
    const auto dangerous = std::ranges::find_if(units, &UnitActor::isAboutFiring);
    return dangerous != units.end() ? *dangerous : Utility::Random(units);
}

// ---- The point on it ----

const Actor::ActorTarget* OpponentController::SelectActorTarget() const {
    const GameWeapon* held = weapon();
    if (!inventory() || Glance::Is(held, WeaponType::Grenade) || Glance::IsLauncher(held)) {
        return target_->GetTargetOrAny(HitBone::Chest);
    }
    const bool isInsured = held && !playerSide() && HeadshotInsurance::isEnabledForOpponent();
    if (isInsured || Glance::Is(held, WeaponType::SniperRifle) || Glance::Is(held, WeaponType::Handgun)) {
        return target_->GetTargetOrAny(HitBone::Head);
    }

    const float draw = Random::value();
    if (draw < headShotFactor.Lerp(smartFactor_) || (draw < 0.75f && target() != rival())) {
        return target_->GetTargetOrAny(HitBone::Head);
    }
    const ActorTarget* neck = draw < 0.8f * smartFactor_ ? target_->GetTarget(HitBone::Neck) : nullptr;
    return neck ? neck : target_->GetTargetOrAny(HitBone::Chest);
}

void OpponentController::AimAtTarget() {
    if (!target_ || !aimPoint_ || !weapon()) return;
    const float bulletSpeed = weapon()->selectedProjectile().initialSpeed;
    input().setTarget(aimPoint_->position() + TargetPicker::GetOffset(*this, *target_, *aimPoint_, bulletSpeed));
}

} // namespace Olvex::Game
