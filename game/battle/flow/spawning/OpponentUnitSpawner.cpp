#include "game/battle/flow/spawning/OpponentUnitSpawner.h"

#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/ai/commanders/OpponentController.h"
#include "game/state/player/UserData.h"

namespace Olvex::Game {

float OpponentUnitSpawner::smartFactor() const { return object().Need<OpponentController>().smartFactor(); }

float OpponentUnitSpawner::GetAutoSelectDelay() {
    const float slowness = std::clamp(1 - smartFactor(), 0.0f, 1.0f);
    return Engine::Random::Range(2 + 2 * slowness, 5.5f + 2.5f * slowness);
}

int OpponentUnitSpawner::maxGroupSize() const {
    const int byRank = object().Need<OpponentController>().data().rank() / 10 + 1;
    return std::max(byRank, smartFactor() > 0.6f ? 3 : smartFactor() > 0.3f ? 2 : 1);
}

void OpponentUnitSpawner::FrameStep() {
    AutoUnitSpawner::FrameStep();
    if (!checkWatch_.isOver()) return;
    checkWatch_.Begin(1);
    if (mayChoose_) AnswerPlayersUnits();
}

void OpponentUnitSpawner::AnswerPlayersUnits() {
    const std::vector<UnitActor*> units = ActorManager::GetPlayerFriends<UnitActor>(true);
    const auto count = [&](UnitFightMode mode) {
        return std::ranges::count_if(units, [mode](UnitActor* unit) { return Intersect(unit->fightMode(), mode); });
    };
    const auto soldiers = count(UnitFightMode::Soldier);
    const auto rushers = std::ranges::count_if(units, [](UnitActor* unit) { return unit->IsOf(UnitCategory::Rusher); });

    if (soldiers <= 3 && count(UnitFightMode::Vehicle) > 0) Choose(UnitCategory::Explosive);
    if (soldiers < 3 && count(UnitFightMode::Mechanical) > 0) Choose(UnitCategory::Explosive);
    if (count(UnitFightMode::InAir) > 0) Choose(soldiers < 4 ? UnitCategory::Explosive : UnitCategory::Defender);
    if (rushers > 1) Choose(UnitCategory::Defender);
}

void OpponentUnitSpawner::Choose(UnitCategory category) {
    const auto found = std::ranges::find_if(candidates(), [category](const UnitCandidate& candidate) {
        return candidate.isSelectable && candidate.entity->category == category;
    });
    if (found != candidates().end()) SelectUnit(static_cast<int>(found - candidates().begin()));
}

} // namespace Olvex::Game
