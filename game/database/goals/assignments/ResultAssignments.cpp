/*
 * Judges a battle once it is over, from the board, the timer and the profile. Two kinds react to
 * battleEnded; the rest derive from ResultAssignment, which hooks battleResult once and calls
 * their OnBattleResult. The helpers at the top decide whether a battle counts as ranked, fought
 * out and won. Results are then added up, kept as a best value, or complete the assignment
 * outright.
 */
#include "game/database/goals/assignments/ResultAssignments.h"

#include "game/app/SceneLoader.h"
#include "game/battle/flow/BattleTimer.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/modes/DailyMissionManager.h"
#include "game/database/GameDatabase.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

namespace {

const GameBoard& Board() { return *Engine::Ref(GameBoard::instance()); }

// Both the mode and a normal end are required, so a ranked battle with another status counts
// neither as played nor as won.
bool WasFoughtOut(GameMode mode) {
    return BattleManager::gameMode == mode && Board().battleStatus == BattleStatus::Normal;
}

bool IsRankedWin() { return WasFoughtOut(GameMode::RankedBattle) && Board().results.isLocalPlayerWon; }

} // namespace

// ---- Counted when the battle ends ----

void Ass_PlayMatchOnMap::Listen(bool on) { Hook(on, GameEvents::battleEnded, &Ass_PlayMatchOnMap::OnBattleEnded); }

void Ass_PlayMatchOnMap::OnBattleEnded() {
    if (WasFoughtOut(GameMode::RankedBattle) && SceneLoader::battleScene() == map) Add(1);
}

void ASS_CompleteDailyMission::Listen(bool on) {
    Hook(on, GameEvents::battleEnded, &ASS_CompleteDailyMission::OnBattleEnded);
}

void ASS_CompleteDailyMission::OnBattleEnded() {
    if (WasFoughtOut(GameMode::SoloDaily) && DailyMissionManager::isPlayerWon) Add(1);
}

// ---- Counted when the battle's rewards have been granted ----

void ResultAssignment::Listen(bool on) { Hook(on, GameEvents::battleResult, &ResultAssignment::OnBattleResult); }

void ASS_PlayRankedBattle::OnBattleResult() {
    if (WasFoughtOut(GameMode::RankedBattle)) Add(1);
}

void ASS_WinRankedBattle::OnBattleResult() {
    if (IsRankedWin() && SaveGame::profile().bootcamp() >= BootcampState::Completed) Add(1);
}

void Ass_WinABattleUnderSeconds::OnBattleResult() {
    const BattleTimer* timer = BattleTimer::instance();
    // The target serves as a time limit here, and the comparison is strict: with a target of 180,
    // a win after 179 seconds completes it, one after 180 doesn't.
    if (IsRankedWin() && timer && timer->timePassed() < conditionCount()) Complete();
}

void Ass_WinBattleDuringOvertime::OnBattleResult() {
    const BattleTimer* timer = BattleTimer::instance();
    if (IsRankedWin() && timer && timer->timeLeft() < 1) Complete();
}

// Offers the current streak after each battle; a streak that has dropped can't lower the best one.
void Ass_ReachWinStreak::OnBattleResult() { KeepBest(SaveGame::profile().player()->winstreak()); }

void Ass_ScorePoints::OnBattleResult() { Add(Board().results.battleCashRewards()); }

void Ass_ScorePointsDuringOneBattle::OnBattleResult() { KeepBest(Board().results.battleCashRewards()); }

void ASS_GainWeeklyMedals::OnBattleResult() {
    // A result of -12 medals adds 0, so progress never shrinks.
    if (IsActiveStarter()) Add(std::max(Board().results.medals, 0));
}

void ASS_JoinOrCrearteSquad::OnBattleResult() {
    const SquadLeagueLoader* squad = LeagueManager::squad();
    if (IsActiveStarter() && squad && squad->hasTable()) Add(std::max(Board().results.squadPoints, 0));
}

// Sets the count to the rank instead of adding to it, so it can run any number of times.
void ASS_ReachPlayerRankLevel::Recheck() { setCount(GameDatabase::instance()->rank()); }

} // namespace Olvex::Game
