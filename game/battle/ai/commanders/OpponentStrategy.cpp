/*
 * Settles what a commander goes for next and leaves the answer in type_ and travelMode_ until the
 * next decision. Think sets a plain default first, then looks for something better in a fixed
 * order: an urgent threat from FindUrgent, revenge on the unit that hit him, and last a weighted
 * draw. Adopt stores the result and derives the way he changes covers. The smart factor shifts the
 * distances, chances and weights on the way, so the same situation can lead two commanders to
 * different choices.
 */
#include "game/battle/ai/commanders/OpponentStrategy.h"

#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "framework/core/Utility.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/ai/Foes.h"
#include "game/battle/ai/commanders/Glance.h"
#include "game/battle/ai/commanders/OpponentSensor.h"
#include "game/battle/ai/commanders/SmartCommander.h"
#include "game/battle/flow/spawning/SceneUnitState.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Random;
using Strategy = OpponentStrategy::StrategyType;
using enum OpponentStrategy::StrategyType;

namespace {

constexpr float ThinkInterval = 1; // seconds
constexpr float FreshInsult = 1;   // seconds after a hit in which he takes revenge

// From the dullest commander to the smartest one.
constexpr MinMax RusherAlarm{15, 40};          // metres from which he turns to a rusher
constexpr MinMax CloseCombat{8, 15};           // metres from which he turns to the other commander
constexpr MinMax ChanceOfSurprise{0.1f, 0.6f}; // to fire at a commander who aims at somebody else
constexpr MinMax WeightOfHunter{1, 4};         // of the commander who has picked him as his target
constexpr float WeightOfCommander = 2;         // of one who hasn't
constexpr float WeightOfClosingIn = 0.5f;      // with the shotgun
constexpr float ChanceToStayAway = 0.7f;       // if he fights the commander

// How much each enemy unit of a kind attracts him.
constexpr float WeightOfExplosive = 6, WeightOfRusher = 4, WeightOfShooter = 2, WeightOfDefender = 1;

// The weapon must be both a shotgun and ready; one that isn't ready counts as none.
bool HasReadyShotgun(const HumanControllerBase& commander) {
    return Glance::IsReady(Glance::WeaponOf(&commander, WeaponClassType::Special), WeaponType::Shotgun);
}

// How much energy a side has on the field: 0 up to half of what is possible, 1 with all of it.
float Superiority(bool player) {
    // Without a scene state the count is 0. With 9 living units the result is (9 - 6) / (12 - 6) =
    // 0.5.
    const SceneUnitState* state = SceneUnitState::instnace();
    const int alive = !state ? 0 : player ? state->playerUnitsAlive() : state->opponentUnitsAlive();
    return MinMax{6, 12}.InverseLerp(static_cast<float>(alive));
}

// A weighted draw. The two vectors run in parallel: the index drawn from weights_ picks the entry
// in strategies_, so they must grow together.
class Lots {
public:
    void Add(Strategy strategy, float weight) {
        // A kind with no units left has weight 0 and stays out, so it can't be drawn.
        if (weight <= 0) return;
        strategies_.push_back(strategy);
        weights_.push_back(weight);
    }

    std::optional<Strategy> Draw() const {
        // Nothing to draw from gives no strategy, and Think then keeps its default.
        if (strategies_.empty()) return {};
        return strategies_.at(static_cast<size_t>(Utility::RandomByChance(weights_)));
    }

private:
    std::vector<Strategy> strategies_;
    std::vector<float> weights_;
};

} // namespace

// Each decision overwrites the last one, so a Revenge lasts until the next decision at the latest.
void OpponentStrategy::Think(bool isPlayerDangerous) {
    if (!thinkWatch_.isOver()) return;
    thinkWatch_.Begin(ThinkInterval);

    // This default also stands when he lacks a weapon or nothing is chosen below. It doesn't pass
    // through Adopt, so travelMode_ keeps its earlier value.
    type_ = Foes::IsAlive(commander_->rival()) ? AttackPlayerDistance : AttackShooters;
    // Draw dereferences the explosive weapon without a check, so it may run only after this test.
    const bool isFullyArmed = Glance::WeaponOf(commander_.get(), WeaponClassType::Special) &&
                              Glance::WeaponOf(commander_.get(), WeaponClassType::Explosive);
    if (!isFullyArmed) return;

    std::optional<Strategy> chosen = FindUrgent(isPlayerDangerous);
    // TakeRevenge starts its own pause when it succeeds, so it is asked only once nothing urgent
    // has come up; otherwise a turn would be used up for nothing.
    if (!chosen) chosen = TakeRevenge() ? Revenge : Draw();
    if (chosen) Adopt(*chosen);
}

// The order is the priority: a dangerous player who is aiming comes before a close rusher, and a
// rusher before the remaining reasons to fight the rival.
std::optional<Strategy> OpponentStrategy::FindUrgent(bool isPlayerDangerous) const {
    const HumanControllerBase* rival = commander_->rival();
    const bool isRivalAlive = Foes::IsAlive(rival);
    const bool isPlayerUp = isRivalAlive && Glance::IsAiming(GameActorManager::player());
    if (isPlayerUp && isPlayerDangerous) return AttackPlayerDistance;

    const float wits = commander_->smartFactor();
    const OpponentSensor::Units rushers = commander_->sensor().GetEnemies(UnitCategory::Rusher, true);
    // Only the front rusher is measured, so this relies on the order in which the sensor returns
    // them. With a smart factor of 0.5 the alarm distance is 15 + 0.5 * 25 = 27.5 metres.
    if (!rushers.empty() && rushers.front()->distance < RusherAlarm.Lerp(wits)) return AttackRushers;
    // All the cases below end in an attack on the rival, so they need him alive.
    if (!isRivalAlive) return {};

    const bool isPlayerBusy = isPlayerUp && !commander_->isPickedByPlayer();
    // With a smart factor of 0.5 the chance is 0.35 at each decision.
    if (isPlayerBusy && Random::value() < ChanceOfSurprise.Lerp(wits)) return AttackPlayerDistance;
    // At a smart factor of 0.5 this begins below 11.5 metres. Without a ready shotgun he fights
    // from where he is instead of closing in.
    if (commander_->sensor().distanceToOpponent() < CloseCombat.Lerp(wits)) {
        return HasReadyShotgun(*commander_) ? AttackPlayerNear : AttackPlayerDistance;
    }
    if (Random::value() < wits && Glance::IsAiming(rival)) return AttackPlayerDistance;
    return {};
}

bool OpponentStrategy::TakeRevenge() {
    const HitEventArgs* hit = commander_->health()->lastHit();
    // A hit stays known after it has grown old, so its age is checked to keep him from avenging it
    // much later.
    if (!revengeWatch_.isOver() || !hit || hit->elapsedTime() >= FreshInsult) return false;
    if (!hit->hitter || !Foes::IsAlive(hit->hitter->Find<UnitActor>())) return false;
    // The inverse factor gives the smarter commander the shorter pause: 3 seconds at 1, 5.5 at 0.5
    // and 8 at 0.
    revengeWatch_.Begin(commander_->revengeInterval.Lerp(commander_->inverseSmartFactor()));
    return true;
}

// The more enemy units there are, the less often he attacks their commander.
std::optional<Strategy> OpponentStrategy::Draw() const {
    const OpponentSensor& sensor = commander_->sensor();
    // Grows with the number of living enemy units. With a smart factor of 0.5 and 9 of them it is
    // 1 + 1.5 * 0.5 = 1.75, so two shooters weigh 2 * 2 * 1.75 = 7, against 2 for a commander who
    // hasn't picked him.
    const float pressure = 1 + (commander_->smartFactor() + 1) * Superiority(!commander_->playerSide());
    const auto weightOf = [&](int count, float each) { return static_cast<float>(count) * each * pressure; };

    Lots lots;
    if (Glance::WeaponOf(commander_.get(), WeaponClassType::Explosive)->hasAmmo()) {
        lots.Add(AttackExplosives, weightOf(sensor.GetExpWeaponTargetCount(), WeightOfExplosive));
    }
    lots.Add(AttackRushers, weightOf(sensor.GetEnemyCount(UnitCategory::Rusher), WeightOfRusher));
    lots.Add(AttackShooters, weightOf(sensor.GetEnemyCount(UnitCategory::Shooter), WeightOfShooter));
    lots.Add(AttackDefenders, weightOf(sensor.GetEnemyCount(UnitCategory::Defender), WeightOfDefender));
    if (HasReadyShotgun(*commander_)) lots.Add(AttackPlayerNear, WeightOfClosingIn);
    if (Foes::IsAlive(GameActorManager::player())) {
        // Only one of the two duels enters the lots, so the commander's weight isn't counted
        // twice.
        const Strategy duel = Random::value() < ChanceToStayAway ? AttackPlayerDistance : AttackPlayerNear;
        // A hunter weighs 1 + 3 * smart factor, so below a factor of one third he attracts less
        // than a commander who has picked somebody else.
        lots.Add(duel,
                 commander_->isPickedByPlayer() ? WeightOfHunter.Lerp(commander_->smartFactor()) : WeightOfCommander);
    }
    return lots.Draw();
}

void OpponentStrategy::Adopt(Strategy chosen) {
    // The switch must see the replaced type, so that a commander who seeks close combat also gets
    // the travel mode for it.
    type_ = chosen == AttackPlayerDistance && commander_->seeksCloseCombat() ? AttackPlayerNear : chosen;
    switch (type_) {
        case AttackPlayerDistance:
        case AttackRushers:
            travelMode_ = CoverTravelMode::Backward;
            break;
        case AttackExplosives:
        case AttackShooters:
            travelMode_ = CoverTravelMode::Near;
            break;
        case AttackPlayerNear: {
            // Moving forward makes no sense once the rival stands behind the line of his cover, so
            // he falls back. An invader skips this test.
            const bool isOutflanked = !commander_->isInvader() && commander_->IsOutflankedBy(commander_->rival());
            travelMode_ = isOutflanked ? CoverTravelMode::Backward : CoverTravelMode::Forward;
            break;
        }
        // These two leave the travel mode as the last decision set it.
        case AttackDefenders:
        case Revenge:
            break;
    }
}

} // namespace Olvex::Game
