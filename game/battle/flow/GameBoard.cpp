/*
 * Keeps the score of a battle from its preparation to the return to the menu. Game events drive
 * it: preparation and start open a fresh record, kills and hits fill the accolades of both sides,
 * and the end of the battle turns the record into a result. That last step runs in a fixed order,
 * because the victory decides the time left and the medals, and these go into the result that is
 * paid and saved. Assignments and league are filled in later, by events of their own.
 */
#include "game/battle/flow/GameBoard.h"

#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/ai/commanders/OpponentController.h"
#include "game/battle/flow/BattleTimer.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/battle/flow/modes/DailyMissionManager.h"
#include "game/battle/flow/modes/InvasionReport.h"
#include "game/database/GameDatabase.h"
#include "game/database/goals/assignments/AssignmentEntity.h"
#include "game/database/goals/assignments/Assignments.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/net/FriendCalls.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "game/state/saving/ServiceState.h"

namespace Olvex::Game {

namespace {

constexpr int32_t LeastMedalLoss = 6; // for a player who leaves the battle

} // namespace

// Keeps the address of the card, not a copy. The next BeginRecord drops it again.
void GameBoard::AddWarcad(WarcardEntity& card) { factors_.warcards.push_back(&card); }

std::shared_ptr<UserData> GameBoard::RecordOf(bool player) { return player ? SaveGame::profile().player() : opponent_; }

// The object has to survive the change of scene, since NoteAssignments still compares with
// preState when the way back to the menu begins.
void GameBoard::Created() {
    instance_ = this;
    object().SurviveSceneChanges();
}

void GameBoard::Started() {
    GameEvents::prepareBattle.Add(this, &GameBoard::OnPrepareBattle);
    GameEvents::battleStarted.Add(this, &GameBoard::BeginRecord);
    GameEvents::unitKilled.Add(this, &GameBoard::OnUnitKilled);
    GameEvents::unitBulletHit.Add(this, &GameBoard::OnUnitBulletHit);
    GameEvents::playerHit.Add(this, &GameBoard::OnPlayerHit);
    GameEvents::opponentHit.Add(this, &GameBoard::OnOpponentHit);
    GameEvents::battleEnded.Add(this, &GameBoard::OnBattleEnded);
    GameEvents::backToMainMenu.Add(this, &GameBoard::NoteAssignments);
    // Without a loader at this moment, OnLeagueLoaded is not connected, and currentState.league is
    // not updated from here.
    if (PlayerLeagueLoader* league = LeagueManager::player()) {
        league->leagueLoaded.Add(this, &GameBoard::OnLeagueLoaded);
    }
}

// ---- While it runs ----

// Also begins a new record, or a player who gives up during the intro would be paid for the battle before.
void GameBoard::OnPrepareBattle() {
    battleStatus = BattleStatus::Normal;
    BeginRecord();
}

// Runs twice for a normal battle, at its preparation and again when the intro is over, so whatever
// was counted during the intro is dropped. It leaves battleStatus alone: a forfeit during the
// intro must outlast the second call.
void GameBoard::BeginRecord() {
    factors_ = {};
    // Replaces the whole state, so the loop below appends to a new list and not to that of the
    // last battle.
    preState = {SaveGame::profile().player()->xp(), GameDatabase::instance()->rank(),
                LeagueManager::player()->leagueId()};
    for (int slot = 0; slot < Assignments::SlotCount; ++slot) {
        const AssignmentEntity* active = Assignments::instance()->GetActive(slot);
        // An empty slot gets a default state, which keeps the index in the list equal to the slot.
        preState.assignmentStates.push_back(active ? active->GetState() : AssignmentState{});
    }
}

void GameBoard::OnUnitKilled(UnitActor& unit) {
    const Framework::HitEventArgs* hit = unit.lastHit();
    // Up to and including Camp3, a death by a hit without a source earns nobody an accolade. A
    // unit that has no last hit at all is still counted.
    const bool isLesson = SaveGame::profile().bootcamp() <= BootcampState::Camp3;
    if (isLesson && hit && hit->source == Framework::HitSource::None) return; // the boot camp clears the field
    (unit.playerSide() ? factors_.enemyAccolads : factors_.playerAccolads).CountDeath(unit);
}

// Both sides are told of each hit, whichever side the unit is on; telling them apart is left to
// CountBulletHit.
void GameBoard::OnUnitBulletHit(UnitActor& unit) {
    factors_.playerAccolads.CountBulletHit(unit);
    factors_.enemyAccolads.CountBulletHit(unit);
}

void GameBoard::OnPlayerHit(PlayerController& commander) { factors_.enemyAccolads.CountHit(commander); }

void GameBoard::OnOpponentHit(OpponentController& commander) { factors_.playerAccolads.CountHit(commander); }

// ---- When it ends ----

void GameBoard::OnBattleEnded() {
    // Must come first: the friend report, the time left and the medals all read the two flags that
    // it sets.
    DecideVictory();
    const GameMode mode = BattleManager::gameMode;
    // False when neither side has won, as after a rejected battle. Such a friend battle is not
    // reported.
    const bool isDecided = factors_.isLocalPlayerWon != factors_.isOpponentWon;
    if (mode == GameMode::FriendBattle && BattleManager::isServer() && isDecided && opponent_) {
        Start(SendBattleResult(factors_.isOpponentWon, opponent_->userId()));
    }
    if (mode == GameMode::Invasion) Start(InvasionReport::SendAtOnce());
    const BattleTimer* timer = BattleTimer::instance();
    // Time left counts only for a ranked battle that the player has won; otherwise it is 0.
    factors_.timeLeft = mode == GameMode::RankedBattle && factors_.isLocalPlayerWon && timer ? timer->timeLeft() : 0;
    factors_.medals = MedalsEarned();

    BuildResult();
    // Can only be read after BuildResult has filled the results. SimulateBattle takes these two
    // values as its model.
    PrefsData::lastBattleXP = results.gaindedXP;
    PrefsData::lastBattleCash = results.gaindedCash;
    SaveGame::myInstance()->Save(false); // saves what was won, with the preferences that the battle has changed
}

// Both flags may stay false, which means that nobody has won. The checks go from the strongest
// reason to the weakest: an aborted battle first, then the daily mission, then the state of the
// commanders.
void GameBoard::DecideVictory() {
    factors_.isLocalPlayerWon = factors_.isOpponentWon = false;
    if (battleStatus != BattleStatus::Normal || !ServiceState::isConnectionFine) {
        // Only a forfeit gives the opponent the victory. A rejected battle or a bad connection
        // leaves both flags false.
        factors_.isOpponentWon = battleStatus == BattleStatus::Forfeit;
    } else if (BattleManager::isDailyMission()) {
        // A lost mission sets neither flag, so it does not count as a victory of the opponent.
        factors_.isLocalPlayerWon = DailyMissionManager::isPlayerWon;
    } else if (const Actor* enemy = GameActorManager::opponent(); enemy && GameActorManager::player()) {
        // Only the enemy's death is looked at: if both commanders are dead, the player has won. If
        // either of them is missing, nobody has.
        factors_.isLocalPlayerWon = enemy->isDead();
        factors_.isOpponentWon = !enemy->isDead();
    }
}

// The reward is negative, hence the absolute value. At -2 the stake is max(2, 6) = 6, so leaving
// costs more than losing.
int32_t GameBoard::MedalsAtStake() { return std::max(std::abs(battleLoseMedalReward), LeastMedalLoss); }

// A defeat takes no more medals than he has.
int32_t GameBoard::MedalsEarned() const {
    if (BattleManager::gameMode != GameMode::RankedBattle) return 0;
    const Profile& profile = SaveGame::profile();
    // Victories bring medals only once the boot camp is completed; defeats have no such condition.
    if (factors_.isLocalPlayerWon) return profile.bootcamp() >= BootcampState::Completed ? battleWinMedalReward : 0;
    // Both values are 0 or below, so max picks the smaller loss. With a reward of -2 and 1 medal
    // left, max(-2, -1) takes 1; with no medals it takes none.
    return factors_.isOpponentWon ? std::max(battleLoseMedalReward, std::min(-profile.player()->medals(), 0)) : 0;
}

void GameBoard::BuildResult() {
    Profile& profile = SaveGame::profile();
    GameDatabase& database = *GameDatabase::instance();
    const PlayerLeagueLoader& standings = *LeagueManager::player();
    // Null as long as the league table has not been loaded.
    const League* league = standings.hasTable() ? standings.league() : nullptr;
    results = GameBoardResults::Build(profile, factors_, preState, currentState,
                                      {BattleManager::gameMode, battleStatus, league, database.rank()});

    const bool isVip = profile.playerInfo()->vip().enable();
    const int32_t cash = isVip ? results.totalCashRewardVIP() : results.totalCashReward();
    const int32_t gold = isVip ? results.battleGoldRewardsVIP() : results.battleGoldRewards();
    database.AddCurrency(CurrencyType::Cash, cash);
    database.AddCurrency(CurrencyType::Gold, gold);
    for (const Engine::Ref<WarcardEntity>& card : results.warcards) card->Add(1);

    PrefsData::looseReward = 0; // saved with the result: whoever leaves the game from now on has not left the battle
    GameSaver::SaveNow(false);
    // Raised last, so that listeners find the results complete and the rewards granted.
    GameEvents::RaiseBattleResult();
}

// Only now, since some of them count after the result.
void GameBoard::NoteAssignments() {
    currentState.assignmentStates = preState.assignmentStates;
    for (AssignmentState& state : currentState.assignmentStates) {
        if (const auto* assignment = Assignments::instance()->GetAssignment(state.assignmentId))
            state = assignment->GetState();
    }
}

// The id is taken by value because the routine outlives the call that starts it; a reference could
// dangle while it waits for the answer.
Engine::Routine GameBoard::SendBattleResult(bool isOpponentWon, std::string friendId) {
    ZubClient::RegisterFriendsBattle call(friendId, isOpponentWon);
    co_await Answered(call);
}

void GameBoard::OnLeagueLoaded() {
    currentState.league = LeagueManager::player()->leagueId();
    Saved<uint8_t>& best = SaveGame::profile().playerInfo()->stats.bestLeagueId;
    // Only ever raises the best league: a best of 5 stays 5 when league 3 is loaded.
    best = std::max(best(), static_cast<uint8_t>(currentState.league));
}

} // namespace Olvex::Game
