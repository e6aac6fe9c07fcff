#include "game/battle/flow/results/GameBoardResults.h"

#include "engine/math/Round.h"
#include "engine/time/Random.h"
#include "framework/core/UniversalTime.h"
#include "game/app/GlobalSettings.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/database/leagues/League.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/database/offers/VIPData.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/PrefsData.h"

namespace Olvex::Game {

namespace Round = Engine::Round;
using Battle = GameBoardResults::Battle;

namespace {

constexpr int LongestPaidStreak = 10;

const GameDatabase& Database() { return *GameDatabase::instance(); }

template <class T>
void Raise(Saved<T>& value, std::type_identity_t<T> by = 1) {
    value = value() + by;
}

int32_t Boosted(int32_t amount, int boost, int rank) {
    const float curve = std::clamp(Database().scoreCurve.at(GameDatabase::GetRankFactor(rank)), 0.0f, 1.0f);
    return Round::HalfToEven((static_cast<float>(boost) * curve + 1) * static_cast<float>(amount));
}

int64_t MiddleOfRank(int rank) {
    const auto begin = static_cast<int64_t>(Database().MaxXpOfRank(rank - 1));
    return begin + (static_cast<int64_t>(Database().MaxXpOfRank(rank)) - begin) / 2;
}

void GiveExperience(Profile& profile, GameBoardResults& results, GameBoardState& preState, const Battle& battle) {
    UserData& player = *profile.player();
    Raise(player.xp, std::max(results.timeXpReward, 0));
    // Each of the first two battles of the boot camp is worth one rank.
    if (battle.mode == GameMode::RankedBattle && profile.bootcamp() <= BootcampState::Camp2) {
        const int camp = static_cast<int>(profile.bootcamp());
        preState.xp = MiddleOfRank(camp + 1);
        player.xp = MiddleOfRank(camp + 2);
    }
    results.gaindedXP = static_cast<int32_t>(std::clamp<int64_t>(player.xp() - preState.xp, 0, INT32_MAX));
    if (profile.playerInfo()->vip().enable()) results.gaindedXP = GameBoardResults::GetVIP(results.gaindedXP);
    Raise(player.xp, GameBoardResults::CalcBoostedXp(results.isLocalPlayerWon, results.gaindedXP, battle.rank));
}

void CountWin(Profile& profile) {
    UserData& player = *profile.player();
    if (profile.isWinstreakOver()) {
        player.winstreak = 1;
        player.absWinstreak = 1;
        return;
    }
    Raise(player.winstreak);
    Raise(player.absWinstreak);
    // `makeUp` wins in a row cancel one loss.
    const int makeUp = profile.streakFailes().empty() ? 0 : profile.streakFailes().front();
    Saved<int32_t>& losses = profile.playerInfo()->winstreakBug;
    if (makeUp >= 1 && player.winstreak() % makeUp == 0) losses = std::max(losses() - 1, 0);
}

void CountLoss(Profile& profile) {
    UserInfo& info = *profile.playerInfo();
    if (profile.isWinstreakOver()) {
        profile.player()->winstreak = 0;
        profile.player()->absWinstreak = 0;
        info.winstreakBug = 0;
    } else {
        profile.WinStreakLost(true);
    }
    Raise(info.stats.leagueLoses);
    Raise(info.stats.totalLoses);
}

// Loot boxes and smarter opponents come only after battles that were fought to the end.
void CountFoughtOut(Profile& profile, const GameBoardResults& results) {
    Raise(profile.battleCounter);
    const int battlesPerBox = Database().lootBoxBattleCount;
    if (GlobalSettings::lootBox() && battlesPerBox != 0 && profile.battleCounter() % battlesPerBox == 0) {
        if (profile.playerInfo()->vip().enable()) PrefsData::vipLootBoxe = true;
        PrefsData::rewardLootBoxe = true;
    }
    float smart = profile.extraSmartFactor();
    if (results.isLocalPlayerWon) {
        smart += (1 - smart) * 0.1f;
    } else if (results.isOpponentWon) {
        smart = 0;
    }
    profile.extraSmartFactor = std::clamp(smart, 0.0f, 1.0f);
}

void CountRankedBattle(Profile& profile, const GameBoardResults& results, BattleStatus status) {
    Raise(profile.playerInfo()->stats.totalBattles);
    Raise(profile.playerInfo()->stats.leagueBattles);
    if (results.isLocalPlayerWon) {
        CountWin(profile);
    } else {
        CountLoss(profile);
    }
    if (status == BattleStatus::Normal) CountFoughtOut(profile, results);
}

void DrawWarcards(GameBoardResults& results, int rank, float above, int count) {
    if (rank < Warcards::UnlockAtRank || Engine::Random::Range(0.0f, 1.0f) <= above) return;
    for (int i = 0; i < count; ++i) {
        if (WarcardEntity* card = Warcards::instance()->GetRandomWarcard()) results.warcards.push_back(card);
    }
}

void RewardRankedWin(const Profile& profile, GameBoardResults& results, const Battle& battle) {
    if (battle.league) {
        results.squadPoints = battle.league->squadPointReward();
        results.leagueCashRewards = battle.league->battleCashReward();
    }
    results.winStreakCashReward = GameBoardResults::CalcWinStreakReward(profile.player()->winstreak());
    DrawWarcards(results, battle.rank, 0.5f, profile.playerInfo()->vip().enable() ? 2 : 1);
}

bool IsPlayerHostage() {
    const SquadLeagueLoader* squad = LeagueManager::squad();
    return squad && squad->hasTable() && squad->player() && squad->player()->isHostaged();
}

void GiveStandings(Profile& profile, const GameBoardResults& results) {
    UserData& player = *profile.player();
    Statistics& stats = profile.playerInfo()->stats;
    Raise(player.allTimeMedals, results.medals);
    Raise(player.medals, results.medals);
    Raise(player.squadPoints, results.squadPoints);
    Raise(stats.allTimeSquadPoints, results.squadPoints);
    stats.bestMedals = std::max(stats.bestMedals(), player.allTimeMedals());
}

} // namespace

GameBoardResults GameBoardResults::Build(Profile& profile, const BattleFactors& factors, GameBoardState& preState,
                                         GameBoardState& currentState, const Battle& battle) {
    const bool won = factors.isLocalPlayerWon;
    GameBoardResults results{.isLocalPlayerWon = won,
                             .isOpponentWon = factors.isOpponentWon,
                             .accoladScore = CalcBoostedCash(won, factors.playerAccolads.score(), battle.rank),
                             .scoreboxCashRewards = factors.scoreboxCashRewards,
                             .scoreboxGoldRewards = factors.scoreboxGoldRewards,
                             .medals = factors.medals,
                             .timeXpReward = factors.timeLeft * BattleXpTimeFactor,
                             .warcards = factors.warcards,
                             .playerAccolads = factors.playerAccolads,
                             .enemyAccolads = factors.enemyAccolads,
                             .gaindedCash = factors.playerAccolads.score()};

    GiveExperience(profile, results, preState, battle);
    currentState.xp = profile.player()->xp();
    currentState.rank = battle.rank;

    const bool ranked = battle.mode == GameMode::RankedBattle;
    const bool counts = ranked && profile.bootcamp() >= BootcampState::Completed;
    if (counts) CountRankedBattle(profile, results, battle.status);
    profile.winstreakTimeL = Framework::UniversalTime::now().toBinary();

    if (counts && won) RewardRankedWin(profile, results, battle);
    if (ranked && !won) DrawWarcards(results, battle.rank, 0.85f, 1);
    if (IsPlayerHostage()) results.squadPoints = 0;
    GiveStandings(profile, results);
    return results;
}

int32_t GameBoardResults::GetVIP(int32_t value) {
    return Round::Down(Database().vip->rewardFactor * static_cast<float>(value));
}

int32_t GameBoardResults::CalcBoostedXp(bool win, int32_t deltaXp, int rank) {
    if (BattleManager::isInvasion()) return 0;
    const int boost = BattleManager::isDailyMission() ? (win ? 21 : 6) : (win ? 49 : 14);
    return std::max(Boosted(deltaXp, boost, rank) - deltaXp, 0);
}

int32_t GameBoardResults::CalcBoostedCash(bool win, int32_t deltaCash, int rank) {
    return Boosted(deltaCash, win ? 14 : 4, rank);
}

int32_t GameBoardResults::CalcWinStreakReward(int winStreak) {
    if (winStreak < 2) return 0;
    const int base = Database().rank() * 20 + 290;
    int32_t reward = base;
    for (int win = 2; win <= std::min(winStreak, LongestPaidStreak); ++win) {
        reward += Round::HalfToEven(base * (win < 4 ? 0.75 : win < LongestPaidStreak ? 1 : 1.5));
    }
    return reward;
}

} // namespace Olvex::Game
