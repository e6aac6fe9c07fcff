// Battles that developers make up.
#include "engine/math/Round.h"
#include "engine/time/Random.h"
#include "game/battle/flow/GameBoard.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/state/saving/PrefsData.h"

namespace Olvex::Game {

namespace Round = Engine::Round;

namespace {

// A random number from `least` to `most`, both included; 0 if that is negative.
int Draw(int least, int most) { return std::max(Engine::Random::Range(least, most + 1), 0); }

// Rookies get fixed numbers. Otherwise the draw is cut to -50 to 50 and becomes a share from 0 to
// 1, so about a quarter of the draws land on each end. A draw of 25 gives 0.75: 11 medals for a
// victory, or -7 for a defeat. The limits are 8 to 12 and -6 to -10.
int32_t DrawMedals(bool won, LeagueId league) {
    if (league <= LeagueId::Rookie1) return won ? 10 : -2;
    const double share = (std::clamp(Engine::Random::Range(-100, 100), -50, 50) + 50) / 100.0;
    return won ? Round::HalfToEven(8 + 4 * share) : -Round::HalfToEven(6 + 4 * (1 - share));
}

void DrawAccolades(AccoladsState& accolades) {
    using enum AccoladParameter;
    // A negative lower limit makes an accolade rare, since Draw turns negative numbers into 0.
    // TankDestroyed has 18 possible draws, and only 1 and 2 count.
    constexpr std::tuple<AccoladParameter, int, int> Counts[] = {
        {ArmyKill, 3, 11},    {ArmyPlayerHit, 8, 24}, {EnemyPlayerHit, 10, 29}, {Headshot, 12, 39},
        {Kill, 10, 19},       {Longshot, 8, 11},      {OneHitKill, 2, 7},       {OnTheMove, 0, 2},
        {RevengeKill, -5, 2}, {Runner, -5, 1},        {TankDestroyed, -15, 2},  {VehicleDestroyed, -10, 2},
    };
    for (const auto& [accolade, least, most] : Counts) accolades.Add(accolade, Draw(least, most));
}

} // namespace

// Goes around OnBattleEnded, so the flags stay as given and the last battle's XP and cash are not
// replaced by invented ones.
void GameBoard::SimulateABattle(bool isPlayerWon) {
    OnPrepareBattle();
    SimulateBattle(factors_, isPlayerWon, LeagueManager::player()->leagueId());
    BuildResult();
}

void GameBoard::SimulateBattle(BattleFactors& factors, bool isPlayerWon, LeagueId league) {
    factors.isLocalPlayerWon = isPlayerWon;
    factors.isOpponentWon = !isPlayerWon;
    factors.timeLeft = Draw(10, 59);
    // Without a league, the medals stay as the caller left them.
    if (league != LeagueId::None) factors.medals = DrawMedals(isPlayerWon, league);
    factors.scoreboxGoldRewards = Draw(-6, 5);

    // About as much as the last real one brought, if there was one.
    if (PrefsData::lastBattleCash() > 10) {
        // One factor for both values keeps cash and XP in proportion. At 1.02, a last cash of 1000
        // becomes 1020.
        const double factor = Engine::Random::Range(0.95f, 1.05f);
        factors.scoreboxCashRewards = Round::HalfToEven(factor * PrefsData::lastBattleCash());
        // Replaces the time drawn above with one that stands for the last battle's XP. No
        // accolades are drawn in this branch.
        factors.timeLeft = Round::HalfToEven(factor * PrefsData::lastBattleXP() / GameBoardResults::BattleXpTimeFactor);
    } else {
        // 2001 of the 4600 possible draws are 0 or below, so the boxes often bring no cash.
        factors.scoreboxCashRewards = Draw(-2000, 2599);
        DrawAccolades(factors.playerAccolads);
    }
}

} // namespace Olvex::Game
