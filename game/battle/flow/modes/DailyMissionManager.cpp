/*
 * Runs a mission from its first update to its result. Created deactivates the object outside a
 * daily mission, and otherwise takes the mission and sets up the stream. FrameStep and counted
 * kills both lead to Update, which does nothing before the battle runs or after the end, and hands
 * over to the rules of the battle type. These refresh the display, call End on victory or timeout,
 * and call Spawn while units are wanted. The wave rules share killCount_ and spawnedCount_ and
 * start them anew for each wave.
 */
#include "game/battle/flow/modes/DailyMissionManager.h"

#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/text/Format.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/flow/BattleTimer.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/GameDatabase.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using namespace Framework;
using enum DailyMissionBattleType;

namespace {

// Seconds.
constexpr float UpdateInterval = 0.2f;
constexpr float SoloSpawnInterval = 5;
constexpr float CoopSpawnInterval = 3;
constexpr int GuestPatience = 1;

// The guest's time ends a little later, so that reports of what the host saw in time can still arrive.
int Grace() { return BattleManager::isMultiplayer() && !BattleManager::isServer() ? GuestPatience : 0; }

} // namespace

void DailyMissionManager::Created() {
    if (!BattleManager::isDailyMission() || !BattleManager::dailyMission) return object().setActive(false);
    instance_ = this;
    mission_ = BattleManager::dailyMission;
    isPlayerWon = false;
    waveUnitCount_ = mission_->unitCount();
    GameEvents::unitKilled.Add(this, &DailyMissionManager::OnUnitKilled);

    const int rank = GameDatabase::instance()->rank();
    stream_.SetKinds(mission_->units());
    // Integer division: rank 14 gives 2 units at a time, rank 15 gives 3.
    stream_.maxAlive = std::clamp(rank / 5, 2, 3);
    if (mission_->battleType() == SurviveWaves) stream_.maxMechanical = 1;
    if (mission_->battleType() == SurviveDuration) {
        // Replaces the limit above: rank 31 still gives 3, rank 32 gives 4, and from rank 40 on it
        // is 5.
        stream_.maxAlive = std::clamp(rank / 8, 3, 5);
        stream_.grenadier = UnitNames::ExplosiveGrenadeSoldier;
        display_.fill = Display::Fill::White;
    }
}

void DailyMissionManager::FrameStep() {
    if (!updateWatch_.isOver()) return;
    updateWatch_.Begin(UpdateInterval);
    Update();
}

// The boss's death is noticed here, since a machine may be back in its pool before the next update. It counts only
// while the battle runs: if a late grenade kills the boss after the commander's death, the mission is still lost.
void DailyMissionManager::OnUnitKilled(UnitActor& unit) {
    if (unit.playerSide()) return;
    // Comes before the check of the energy cost, so the boss ends the mission whatever he costs.
    if (IsBoss(unit) && BattleManager::battleEnable) return End(true);
    if (unit.entity()->energyCost <= 0) return;
    ++killCount_;
    // Done at once, so that the last kill needn't wait for the next interval.
    Update();
}

void DailyMissionManager::Update() {
    if (ended_ || !BattleManager::battleEnable) return;
    switch (mission_->battleType()) {
        case EliminateUnits:
            return UpdateElimination();
        case SurviveDuration:
            return UpdateSurvival();
        case SurviveWaves:
        case SurviveWavesAndBoss:
            return UpdateWaves();
    }
}

void DailyMissionManager::UpdateElimination() {
    const int left = waveUnitCount_ - killCount_;
    // Checked before the time, so a last kill still wins when the time has run out as well.
    if (left < 1) return End(true);
    display_.state = Engine::NumberText::Format(Texts::UnitsLeftFormat(), Format::Convert(left));
    display_.bar = static_cast<float>(left) / static_cast<float>(waveUnitCount_);
    if (BattleTimer::instance()->timeFought() > mission_->duration() + Grace()) return End(false);
    Spawn();
}

void DailyMissionManager::UpdateSurvival() {
    const int left = mission_->duration() - BattleTimer::instance()->timeFought();
    // The host wins with 0 seconds left, a guest at -1.
    if (left + Grace() < 1) return End(true);
    display_.state = Engine::NumberText::Format(Texts::SurviveFormat(), Format::TimeSeconds(left));
    display_.bar = static_cast<float>(left) / static_cast<float>(mission_->duration());
    Spawn();
}

void DailyMissionManager::Spawn() {
    if (!BattleManager::isServer() || !spawnWatch_.isOver() || !stream_.hasRoom()) return;
    const UnitStream::Outcome outcome = stream_.SendNext();
    // The watch isn't begun here, so the next update tries again. Without a spawner the full
    // interval passes, but nothing is counted.
    if (outcome == UnitStream::Outcome::NoKind) return;
    if (outcome == UnitStream::Outcome::Queued) ++spawnedCount_;
    spawnWatch_.Begin(BattleManager::gameMode == GameMode::CoopDaily ? CoopSpawnInterval : SoloSpawnInterval);
}

void DailyMissionManager::End(bool won) {
    // Set before BreakBattle, so that a further call, even one from within it, can't change the
    // result.
    if (std::exchange(ended_, true)) return;
    display_.bar = 0;
    display_.state.clear();
    isPlayerWon = won;
    mission_->state = won ? DailyMissionState::Played : DailyMissionState::Open;
    BattleManager::instance()->BreakBattle();
}

} // namespace Olvex::Game
