/*
 * Turns the current strategy into an actor to shoot at. A score box whose time has come goes
 * before the strategy's own target, and a null result stands for the other side's commander.
 * scoreBoxWatch_ carries the box hunt: AnnounceBox starts the delay, FindScoreBox looks once it
 * has run out and starts it again for the time spent on the box, and isShootingBox reads that
 * second run. The strategy is passed in changeable because a revenge that has lost its offender is
 * given up here.
 */
#include "game/battle/ai/commanders/OpponentTargets.h"

#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "framework/core/battle/Health.h"
#include "game/battle/ai/Foes.h"
#include "game/battle/ai/commanders/OpponentSensor.h"
#include "game/battle/ai/commanders/OpponentStrategy.h"
#include "game/battle/ai/commanders/SmartCommander.h"
#include "game/battle/flow/cards/TimedCards.h"
#include "game/battle/flow/crates/ScoreBox.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Random;
using enum OpponentStrategy::StrategyType;

namespace {

bool IsScoreBox(const Actor& actor) { return actor.actorTypeVariation() == ScoreBox::Variation; }

} // namespace

Actor* OpponentTargets::Find(OpponentStrategy& strategy) {
    Actor* box = FindScoreBox(strategy);
    return box ? box : FindFor(strategy);
}

// ---- Score boxes ----

// The commander shoots at his own boxes sooner than at the player's.
void OpponentTargets::AnnounceBox(bool player) {
    // At a smart factor of 0.5 the least delay is 2 seconds, so the draw lies between 2 and 4, and
    // between 1.4 and 2.8 for his own box.
    const float least = commander_->shootScoreBoxDelay.Lerp(commander_->inverseSmartFactor());
    scoreBoxWatch_.Begin(Random::Range(least, least + 2) * (player ? 1 : 0.7f));
}

Actor* OpponentTargets::FindScoreBox(const OpponentStrategy& strategy) {
    // These returns leave the watch as it is, so a box passed over because of rushers is looked
    // for again when the strategy changes.
    if (commander_->isInvader() || commander_->playerSide() || strategy.type() == AttackRushers) return nullptr;
    if (!scoreBoxWatch_.isEnabledAndOver() || CrateBlocker::isOpponentBlocked()) return nullptr;
    for (const Engine::Ref<Actor>& other : ActorManager::OthersAlive()) {
        if (!IsScoreBox(*other)) continue;
        // Gives him 3 seconds by default for this box. While they run, isShootingBox holds as long
        // as the box is his target, and no other box is sought.
        scoreBoxWatch_.Begin(commander_->shootScoreBoxDelay.max);
        return other.get();
    }
    // With no box left the watch is ended, not begun, so the search rests until the next
    // announcement.
    scoreBoxWatch_.End();
    return nullptr;
}

bool OpponentTargets::isShootingBox() const {
    return !scoreBoxWatch_.isOver() && commander_->target() && IsScoreBox(*commander_->target());
}

// ---- Units ----

Actor* OpponentTargets::FindFor(OpponentStrategy& strategy) const {
    switch (strategy.type()) {
        case AttackRushers: {
            const OpponentSensor::Units rushers = commander_->sensor().GetEnemies(UnitCategory::Rusher, true);
            // The same front rusher whose distance FindUrgent has measured.
            return rushers.empty() ? nullptr : rushers.front();
        }
        case AttackExplosives:
            return SmartCommander::PickTarget(commander_->sensor().GetExpWeaponTargetUnits(false));
        case AttackShooters: {
            Actor* hitter = FindLastShooter();
            return hitter ? hitter : PickTarget(UnitCategory::Shooter, UnitCategory::Defender);
        }
        case AttackDefenders:
            return PickTarget(UnitCategory::Defender, UnitCategory::Shooter);
        case Revenge:
            return FindOffender(strategy);
        // Both ways of attacking the commander end here, as null already means him.
        default:
            return nullptr;
    }
}

// In about 6 of 10 calls he answers the last hit, however old it is, provided a living shooter or
// defender dealt it.
Actor* OpponentTargets::FindLastShooter() const {
    const HitEventArgs* hit = commander_->health()->lastHit();
    if (!hit || Random::value() >= 0.6f) return nullptr;
    auto* unit = dynamic_cast<UnitActor*>(Actor::FindHitter(hit));
    if (!Foes::IsAlive(unit)) return nullptr;
    return unit->IsOf(UnitCategory::Shooter) || unit->IsOf(UnitCategory::Defender) ? unit : nullptr;
}

Actor* OpponentTargets::FindOffender(OpponentStrategy& strategy) const {
    // Reads the latest hit anew, so the offender may be another one than at the time of the
    // decision.
    const HitEventArgs* hit = commander_->health()->lastHit();
    if (!hit || !hit->hitter) return nullptr;
    Actor* offender = hit->hitter->Find<Actor>();
    if (Foes::IsAlive(offender)) return offender;
    // Without this he would go on with a revenge on somebody who is already dead.
    strategy.GiveUpRevenge();
    return nullptr;
}

// Falls back to the second kind when the first has no units; null if both are empty.
UnitActor* OpponentTargets::PickTarget(UnitCategory wanted, UnitCategory otherwise) const {
    UnitActor* unit = SmartCommander::PickTarget(commander_->sensor().GetEnemies(wanted, false));
    return unit ? unit : SmartCommander::PickTarget(commander_->sensor().GetEnemies(otherwise, false));
}

} // namespace Olvex::Game
