#include "game/battle/flow/spawning/AutoUnitSpawner.h"

#include "engine/base/Log.h"
#include "engine/objects/Routine.h"
#include "framework/core/Utility.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/spawning/SceneSpawners.h"
#include "game/battle/flow/spawning/SceneUnitState.h"
#include "game/battle/flow/spawning/UnitSpawner.h"
#include "game/net/Relay.h"

namespace Olvex::Game {

using Engine::NextFrame;
using Engine::Routine;
using Engine::Seconds;

// ---- The offer ----

UnitEntity* AutoUnitSpawner::GetUnitCandidate(int index) const {
    return index >= 0 && index < std::ssize(candidates_) ? candidates_[size_t(index)].entity.get() : nullptr;
}

bool AutoUnitSpawner::IsAnySelectable() const { return std::ranges::any_of(candidates_, &UnitCandidate::isSelectable); }

bool AutoUnitSpawner::IsAllSelectable() const { return std::ranges::all_of(candidates_, &UnitCandidate::isSelectable); }

void AutoUnitSpawner::CheckCandidateSelectibility() {
    const int energy = SceneUnitState::instnace()->FreeEnergyOf(fightForPlayer());
    for (UnitCandidate& candidate : candidates_) candidate.CheckSelectibility(energy);
}

std::vector<int> AutoUnitSpawner::CheckedSelectables() {
    CheckCandidateSelectibility();
    std::vector<int> indices;
    for (size_t i = 0; i < candidates_.size(); ++i) {
        if (candidates_[i].isSelectable) indices.push_back(static_cast<int>(i));
    }
    return indices;
}

void AutoUnitSpawner::SelectUnit(int index) {
    if (!selectEnable() || isSelected()) return;
    selectedIndex_ = index;
    OnCandidateSelected(index);
}

// ---- The battle ----

void AutoUnitSpawner::Started() {
    GameEvents::battleStarted.Add(this, &AutoUnitSpawner::OnBattleStarted);
    GameEvents::battleEnded.Add(this, &AutoUnitSpawner::OnBattleEnded);
    GameEvents::unitKilled.Add(this, &AutoUnitSpawner::OnUnitKilled);
    GameEvents::unitSpawn.Add(this, &AutoUnitSpawner::OnUnitSpawn);
    if (BattleManager::battleEnable) OnBattleStarted(); // this component was enabled late
}

void AutoUnitSpawner::OnBattleStarted() {
    unitCandidator_.emplace(fightForPlayer(), maxGroupSize());
    StopRoutines();
    state_ = State::Respawn;
}

void AutoUnitSpawner::OnBattleEnded() {
    StopRoutines();
    setEnabled(false);
}

// The side has gained energy, and may be able to pay for more candidates.
void AutoUnitSpawner::OnUnitKilled(UnitActor& unit) {
    if (unit.playerSide() != fightForPlayer() && state_ == State::Spawning && !isSelected() && enabled()) {
        CheckCandidateSelectibility();
    }
}

void AutoUnitSpawner::FrameStep() {
    if (state_ != State::Respawn || !unitCandidator_) return;
    state_ = State::Spawning;
    Start(Cycle());
}

// ---- A cycle ----

Routine AutoUnitSpawner::Cycle() {
    co_await Draw();
    if (candidates_.empty()) co_return; // an empty offer was forced
    selectedIndex_ = -1;
    OnCandidated(candidates_);
    CheckCandidateSelectibility();
    co_await AwaitChoice();

    OnAutoSelectUnit(-1, 0);
    selected_ = candidates_[size_t(std::clamp(selectedIndex_, 0, static_cast<int>(candidates_.size()) - 1))];
    state_ = State::ReadyToSpawn;
    SpawnReady();
    while (state_ != State::Spawned) co_await NextFrame();
    co_await Seconds(selected_.entity->cooldown * selected_.count + 0.5);
    state_ = State::Respawn;
}

Routine AutoUnitSpawner::Draw() {
    if (forcedNextCandidates_) {
        candidates_ = *std::exchange(forcedNextCandidates_, std::nullopt);
        co_return;
    }
    co_await Seconds(std::exchange(interval_, Interval));
    while ((candidates_ = unitCandidator_->GetCandidates(3)).empty()) co_await Seconds(1);
}

// Chance doesn't choose for the player while he saves up for something.
Routine AutoUnitSpawner::AwaitChoice() {
    do {
        co_await Seconds(1);
    } while (!isSelected() && !(fightForPlayer() ? IsAllSelectable() : IsAnySelectable()));

    if (autoDeploy_) {
        co_await ChooseByChance();
    } else {
        while (!isSelected()) co_await NextFrame();
    }
}

Routine AutoUnitSpawner::ChooseByChance() {
    Framework::TimeWatch delay;
    delay.Begin(GetAutoSelectDelay());
    std::vector<int> selectables;
    while (!isSelected() && (selectables = CheckedSelectables()).empty()) co_await Seconds(1);
    if (isSelected()) co_return;

    const int index = Framework::Utility::Random(selectables);
    OnAutoSelectUnit(index, delay.length());
    while (!isSelected() && !delay.isOver()) co_await NextFrame();
    if (!isSelected()) SelectUnit(index);
}

// ---- Spawning ----

void AutoUnitSpawner::Spawn() {
    if (!isReadyToSpawn()) {
        return Engine::Log::Warning("You must call spawn when selected unit candidate ready to spawn", this);
    }
    if (Engine::RoutineEnd{group_.number()}.done()) group_ = Start(SpawnGroup());
}

Routine AutoUnitSpawner::SpawnGroup() {
    float wait = 1;
    for (int spawned = 0; spawned < selected_.count; ++spawned) {
        if (spawned > 0) co_await Seconds(wait + 0.1f);
        wait = SpawnOne().value_or(wait);
    }
    state_ = State::Spawned;
}

std::optional<float> AutoUnitSpawner::SpawnOne() {
    UnitEntity& unit = *selected_.entity;
    if (!BattleManager::isServer()) {
        if (Relay::current) Relay::current->SpawnUnit(unit.unitId, 1);
        return {};
    }
    UnitSpawner* spawner = SceneSpawners::instance()->GetSpawner(unit.unitId, fightForPlayer());
    if (!spawner) {
        Engine::Log::Warning("Player UnitSpawners does not support unit type: " + unit.uiName(), this);
        return {};
    }
    spawner->SpawnUnit(unit, fightForPlayer() ? ActorType::PlayerFriend : ActorType::EnemyFriend, 1);
    return spawner->interval;
}

} // namespace Olvex::Game
