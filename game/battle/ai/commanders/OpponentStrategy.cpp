// Chooses whom a computer-led commander attacks, and in which direction he changes covers for that.
#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "framework/core/Utility.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/ai/Foes.h"
#include "game/battle/ai/commanders/Glance.h"
#include "game/battle/ai/commanders/OpponentController.h"
#include "game/battle/ai/commanders/OpponentSensor.h"
#include "game/battle/flow/spawning/SceneUnitState.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Random;
using Strategy = OpponentController::StrategyType;
using enum OpponentController::StrategyType;

namespace {

constexpr float ThinkInterval = 1; // seconds
constexpr float FreshInsult = 1;   // seconds after a hit in which he takes revenge

bool HasReadyShotgun(const HumanControllerBase& commander) {
    return Glance::IsReady(Glance::WeaponOf(&commander, WeaponClassType::Special), WeaponType::Shotgun);
}

// How much energy a side has on the field: 0 up to half of what is possible, 1 with all of it.
float Superiority(bool player) {
    const SceneUnitState* state = SceneUnitState::instnace();
    const int alive = !state ? 0 : player ? state->playerUnitsAlive() : state->opponentUnitsAlive();
    return MinMax{6, 12}.InverseLerp(static_cast<float>(alive));
}

class Lots {
public:
    void Add(Strategy strategy, float weight) {
        if (weight <= 0) return;
        strategies_.push_back(strategy);
        weights_.push_back(weight);
    }

    std::optional<Strategy> Draw() const {
        if (strategies_.empty()) return {};
        return strategies_.at(static_cast<size_t>(Utility::RandomByChance(weights_)));
    }

private:
    std::vector<Strategy> strategies_;
    std::vector<float> weights_;
};

} // namespace

OpponentController::Result OpponentController::ThinkStrategy() {
    if (!thinkWatch_.isOver()) return Result::Failure;
    thinkWatch_.Begin(ThinkInterval);

    strategy_ = Foes::IsAlive(rival()) ? AttackPlayerDistance : AttackShooters;
    const bool isFullyArmed =
        Glance::WeaponOf(this, WeaponClassType::Special) && Glance::WeaponOf(this, WeaponClassType::Explosive);
    if (!isFullyArmed) return Result::Failure;

    std::optional<Strategy> chosen = FindUrgentStrategy();
    if (!chosen) chosen = TakeRevenge() ? Revenge : DrawStrategy();
    if (chosen) Adopt(*chosen);
    return Result::Failure;
}

std::optional<Strategy> OpponentController::FindUrgentStrategy() const {
    const bool isRivalAlive = Foes::IsAlive(rival());
    const bool isPlayerUp = isRivalAlive && Glance::IsAiming(GameActorManager::player());
    if (isPlayerUp && !focusPlayerWatch_.isOver()) return AttackPlayerDistance;

    const OpponentSensor::Units rushers = sensor_->GetEnemies(UnitCategory::Rusher, true);
    if (!rushers.empty() && rushers.front()->distance < 15 + 25 * smartFactor_) return AttackRushers;
    if (!isRivalAlive) return {};

    // The player is busy with somebody else.
    if (isPlayerUp && !isPickedByPlayer() && Random::value() < 0.1f + 0.5f * smartFactor_) return AttackPlayerDistance;
    if (sensor_->distanceToOpponent() < 8 + 7 * smartFactor_) {
        return HasReadyShotgun(*this) ? AttackPlayerNear : AttackPlayerDistance;
    }
    if (Random::value() < smartFactor_ && Glance::IsAiming(rival())) return AttackPlayerDistance;
    return {};
}

bool OpponentController::TakeRevenge() {
    const HitEventArgs* hit = health()->lastHit();
    if (!revengeWatch_.isOver() || !hit || hit->elapsedTime() >= FreshInsult) return false;
    if (!hit->hitter || !Foes::IsAlive(hit->hitter->Find<UnitActor>())) return false;
    revengeWatch_.Begin(revengeInterval.Lerp(inverseSmartFactor()));
    return true;
}

// The more enemy units there are, the less often he attacks their commander.
std::optional<Strategy> OpponentController::DrawStrategy() const {
    const float pressure = 1 + (smartFactor_ + 1) * Superiority(!playerSide());
    const auto weightOf = [&](int count) { return static_cast<float>(count) * pressure; };

    Lots lots;
    if (Glance::WeaponOf(this, WeaponClassType::Explosive)->hasAmmo()) {
        lots.Add(AttackExplosives, 6 * weightOf(sensor_->GetExpWeaponTargetCount()));
    }
    lots.Add(AttackRushers, 4 * weightOf(sensor_->GetEnemyCount(UnitCategory::Rusher)));
    lots.Add(AttackShooters, 2 * weightOf(sensor_->GetEnemyCount(UnitCategory::Shooter)));
    lots.Add(AttackDefenders, weightOf(sensor_->GetEnemyCount(UnitCategory::Defender)));
    if (HasReadyShotgun(*this)) lots.Add(AttackPlayerNear, 0.5f);
    if (Foes::IsAlive(GameActorManager::player())) {
        const Strategy duel = Random::value() < 0.7f ? AttackPlayerDistance : AttackPlayerNear;
        lots.Add(duel, isPickedByPlayer() ? 1 + 3 * smartFactor_ : 2);
    }
    return lots.Draw();
}

void OpponentController::Adopt(Strategy chosen) {
    strategy_ = chosen == AttackPlayerDistance && seeksCloseCombat() ? AttackPlayerNear : chosen;
    switch (strategy_) {
        case AttackPlayerDistance:
        case AttackRushers:
            coverTravelMode_ = CoverTravelMode::Backward;
            break;
        case AttackExplosives:
        case AttackShooters:
            coverTravelMode_ = CoverTravelMode::Near;
            break;
        case AttackPlayerNear:
            coverTravelMode_ =
                !isInvader() && IsOutflankedBy(rival()) ? CoverTravelMode::Backward : CoverTravelMode::Forward;
            break;
        case AttackDefenders:
        case Revenge:
            break;
    }
}

} // namespace Olvex::Game
