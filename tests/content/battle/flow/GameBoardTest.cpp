// Tests the rewards of a battle: money, experience, medals, cards and streaks.
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/leagues/League.h"
#include "game/database/offers/VIPData.h"
#include "game/state/player/WarcardDeckData.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/ServiceState.h"
#include "tests/content/battle/flow/Directed.h"

using namespace Duelling;
using Results = GameBoardResults;

namespace {

// These battles have no director: the test begins and ends them itself.
class GameBoardTest : public Directed {
protected:
    // The flat curve keeps the cash factor at its full height, and the empty purse lets cash() and
    // gold() be compared directly with what the battles paid. A test of other factors has to
    // replace the curve first.
    GameBoardTest() {
        database().scoreCurve = {{.time = 0, .value = 1}, {.time = 1, .value = 1}};
        database().vip->rewardFactor = 1.5f;
        SetMoney(0, 0);
        OpenForHandlers();
    }

    // The fighters are reset because Play runs battles in a row, and the one before has killed one
    // of them. Prepare comes before Started; a forfeit between the two is a case of its own below.
    void Begin() {
        hero->health()->Reset(1);
        opponent->health()->Reset(1);
        hero->health()->invincible = opponent->health()->invincible = false;
        GameEvents::RaisePrepareBattle();
        GameEvents::RaiseBattleStarted();
    }
    // No director is there to notice the death, so the end is raised by hand after it. The kill
    // alone doesn't settle who won: after Forfeit() or with a lost connection the same call yields
    // no victory.
    void Win() {
        opponent->health()->Kill();
        GameEvents::RaiseBattleEnded();
    }
    void Lose() {
        hero->health()->Kill();
        GameEvents::RaiseBattleEnded();
    }
    void Play(std::string_view outcomes) {
        for (const char outcome : outcomes) {
            Begin();
            outcome == 'W' ? Win() : Lose();
        }
    }

    // The opponent is taken away and set again only after the league is loaded, so that anything
    // the board derives on being given an opponent is derived with the new league.
    void JoinLeague(LeagueId id) {
        Load(league(), Zub::Service::LeagueData{id, true, InHours(2), {{.userId = "me"}}});
        GameBoard::setOpponent(nullptr);
        GameBoard::setOpponent(opponentRecord);
    }
    static const Results& results() { return board().results; }
};

} // namespace

// ---- Formulas ----

TEST_F(GameBoardTest, RewardsAreBoostedByModeAndOutcome) {
    // A won ranked battle gives 49 times the points as experience and a lost one 14 times; a daily
    // mission gives 21 and 6 times. An invasion gives none, yet its cash is the same 15 or 5
    // times.
    const std::tuple<GameMode, int, int> xpOf100[] = {
        {GameMode::RankedBattle, 4'900, 1'400}, {GameMode::SoloDaily, 2'100, 600}, {GameMode::Invasion, 0, 0}};
    for (const auto& [mode, won, lost] : xpOf100) {
        BattleManager::gameMode = mode;
        EXPECT_EQ(Results::CalcBoostedXp(true, 100, 5), won);
        EXPECT_EQ(Results::CalcBoostedXp(false, 100, 5), lost);
        EXPECT_EQ(Results::CalcBoostedCash(true, 100, 5), 1'500);
        EXPECT_EQ(Results::CalcBoostedCash(false, 100, 5), 500);
    }

    // The curve value is clamped to 0..1 and leads from a factor of 1 up to the full 15 or 5. So
    // -1 still pays 100 * 1, and 3 pays no more than 100 * 15. For a loss at 0.125 the factor is 1
    // + 4 * 0.125 = 1.5, which makes 4.5 out of 3 points.
    database().scoreCurve = {{.time = 0, .value = -1}, {.time = 0.5f, .value = 0.125f}, {.time = 1, .value = 3}};
    EXPECT_EQ(Results::CalcBoostedCash(true, 100, 0), 100);
    EXPECT_EQ(Results::CalcBoostedCash(false, 3, 35), 4) << "4.5 goes to the even neighbour";
    EXPECT_EQ(Results::CalcBoostedCash(true, 100, 70), 1'500);
}

TEST_F(GameBoardTest, AStreakPaysUpToItsTenthWin) {
    SetRank(0);
    // The sums below are those of rank 0, so the test stops here at any other rank.
    ASSERT_EQ(database().rank(), 0);
    const std::pair<int, int> rewards[] = {{1, 0}, {2, 508}, {3, 726}, {4, 1'016}, {10, 2'901}, {25, 2'901}};
    for (const auto& [streak, reward] : rewards) EXPECT_EQ(Results::CalcWinStreakReward(streak), reward) << streak;
}

// ---- What is paid ----

TEST_F(GameBoardTest, AWinPaysForFeatsBoxesAndLeague) {
    JoinLeague(LeagueId::Gold1);
    const League& gold1 = *league().league();
    WarcardEntity& card = *Warcards::instance()->allCards().front();
    const int cards = card.count();
    Begin();
    // Read before the strike, which adds its experience at once; Win adds only the bonus.
    const int64_t xp = player().xp();
    Strike(*opponent, {.damage = 10, .bone = HitBone::Head}); // worth 16 points
    const int64_t dealt = player().xp() - xp;
    board().AddCashcore(70);
    board().AddGoldScore(3);
    board().AddWarcad(card);
    PrefsData::looseReward = 8;
    Win();
    EXPECT_EQ(PrefsData::looseReward(), 0) << "whoever leaves the game now has not fled from the battle";

    // Only the 16 points are multiplied by 15 for the win; the 70 and the league's reward are
    // added as they are.
    EXPECT_EQ(cash(), 16u * 15 + 70 + gold1.battleCashReward());
    EXPECT_EQ(gold(), 3u);
    EXPECT_EQ(card.count(), cards + 1);
    // The total already holds the strike's experience once, and the bonus is 49 times as much,
    // which makes 50.
    EXPECT_EQ(player().xp(), xp + dealt * 50);
    EXPECT_EQ(std::pair(PrefsData::lastBattleXP(), PrefsData::lastBattleCash()), std::pair(int(dealt), 16));
    EXPECT_EQ(std::tuple(player().medals(), player().allTimeMedals(), info().stats.bestMedals()),
              std::tuple(10, 10, 10));
    EXPECT_EQ(player().squadPoints(), gold1.squadPointReward());
    EXPECT_EQ(std::pair(board().preState.xp, board().currentState.xp), std::pair(xp, player().xp()));
    EXPECT_EQ(info().stats.bestLeagueId(), static_cast<int>(LeagueId::Gold1));
}

TEST_F(GameBoardTest, AVipGetsHalfAsMuchAgain) {
    info().vip.Edit().enable = true;
    Begin();
    const int64_t xp = player().xp();
    profile().AddXp(10);
    board().AddCashcore(101);
    board().AddGoldScore(3);
    Lose();
    // 101 * 1.5 = 151.5 and 3 * 1.5 = 4.5; the fractions are dropped.
    EXPECT_EQ(std::pair(cash(), gold()), std::pair(151u, 4u));
    // The 10 points from the battle stay as they are. For the bonus they first grow to 15 and are
    // then multiplied by 14 for the defeat.
    EXPECT_EQ(player().xp(), xp + 10 + 15 * 14);
}

TEST_F(GameBoardTest, MedalsFollowTheLeagueAndTheOutcome) {
    // Exactly what the three defeats take: 2 in Rookie1, 8 for the forfeit in Bronze3, and the 3
    // that are left.
    player().medals = 2 + 8 + 3;
    JoinLeague(LeagueId::Rookie1);
    Play("L");
    EXPECT_EQ(results().medals, -2);

    JoinLeague(LeagueId::Bronze3);
    Begin();
    board().Forfeit();
    Win();
    EXPECT_EQ(results().medals, -8);
    Play("L");
    EXPECT_EQ(results().medals, -3); // he had only 3 medals left

    Begin();
    // A broken connection leaves no winner and costs no medals, but still counts as the fourth
    // lost battle. The friend battle after it isn't added to the total.
    ServiceState::isConnectionFine = false;
    Win();
    EXPECT_EQ(results().medals, 0);
    EXPECT_FALSE(results().isLocalPlayerWon || results().isOpponentWon);
    EXPECT_EQ(info().stats.totalLoses(), 4);

    ServiceState::isConnectionFine = true;
    BattleManager::gameMode = GameMode::FriendBattle;
    Play("W");
    EXPECT_EQ(std::tuple(results().medals, results().leagueCashRewards, info().stats.totalBattles()),
              std::tuple(0, 0, 4));
}

TEST_F(GameBoardTest, AForfeitBeforeTheStartDoesNotPayTheLastBattleAgain) {
    Begin();
    profile().AddXp(10);
    board().AddCashcore(100);
    Win();
    const std::pair before(cash(), player().xp());

    // This battle is prepared but never started, so its end must not pay out the results of the
    // one before.
    GameEvents::RaisePrepareBattle();
    board().Forfeit();
    GameEvents::RaiseBattleEnded();
    EXPECT_EQ(std::pair(cash(), player().xp()), before);
}

TEST_F(GameBoardTest, EachEarlyBattleOfTheBootCampIsWorthOneRankAndNoMore) {
    JoinLeague(LeagueId::Rookie3);
    database().scoreCurve = {{.time = 0, .value = 0}};
    for (const BootcampState camp : {BootcampState::Camp1, BootcampState::Camp2}) {
        profile().bootcamp = camp;
        Play("W");
        // preState is from before the battle. A win lifts the rank from camp + 1 to camp + 2, so
        // the second round starts where the first ended.
        EXPECT_EQ(database().RankOfXp(board().preState.xp), static_cast<int>(camp) + 1);
        EXPECT_EQ(database().rank(), static_cast<int>(camp) + 2);
    }
    EXPECT_EQ(std::tuple(cash(), player().medals(), player().winstreak(), info().stats.totalBattles()),
              std::tuple(0u, 0, 0, 0));
}

TEST_F(GameBoardTest, AHostageEarnsHisSquadNothing) {
    JoinLeague(LeagueId::Gold1);
    player().squadId = "ours";
    Zub::Service::DivisionData division{.isEnabled = true};
    // He is a hostage because the end time in his own entry is still an hour away.
    division.playerSquad = {.squadId = "ours", .members = {{.userId = "me", .hostageEndTime = InHours(1)}}};
    Load(squad(), division);
    Play("W");
    EXPECT_EQ(results().squadPoints, 0);
    EXPECT_GT(results().leagueCashRewards, 0);
}

TEST_F(GameBoardTest, CardsAreFoundFromRankSixOn) {
    const auto shareWithCard = [&](int rank, const char* outcome) {
        SetRank(rank);
        // The draw is random: over 300 battles with a chance of 0.5 the share strays by about
        // 0.03, so a margin of 0.1 is more than three times that.
        return ShareOf(300, [&] {
            Play(outcome);
            return !results().warcards.empty();
        });
    };
    EXPECT_EQ(shareWithCard(5, "W"), 0);
    EXPECT_NEAR(shareWithCard(6, "W"), 0.5, 0.1);
    EXPECT_NEAR(shareWithCard(6, "L"), 0.15, 0.07);
}

// ---- From battle to battle ----

TEST_F(GameBoardTest, AStreakGrowsShrinksAndRunsOut) {
    profile().streakFailes = std::vector<int32_t>{3, 2};
    const auto streak = [] { return std::tuple(player().winstreak(), player().absWinstreak(), info().winstreakBug()); };
    Play("WWWW");
    EXPECT_EQ(streak(), std::tuple(4, 4, 0));
    EXPECT_EQ(results().winStreakCashReward, Results::CalcWinStreakReward(4));
    Play("L");
    // A defeat takes absWinstreak to 0 but winstreak only from 4 down to 2, and winstreakBug notes
    // it.
    EXPECT_EQ(streak(), std::tuple(2, 0, 1));
    Play("W");
    EXPECT_EQ(streak(), std::tuple(3, 1, 0)) << "every third win makes up for a loss";

    // After 601 seconds the streak has run out, so the next win counts as the first. A defeat
    // after such a break leaves three zeros instead of 2, 0 and 1.
    device.Advance(601);
    Pass(0);
    Play("W");
    EXPECT_EQ(streak(), std::tuple(1, 1, 0));
    Play("WWW");
    Pass(601);
    Play("L");
    EXPECT_EQ(streak(), std::tuple(0, 0, 0));
}

TEST_F(GameBoardTest, BattlesThatAreFoughtOutBringLootBoxesAndSmarterOpponents) {
    Play("LWW");
    // Two wins after a defeat have raised the factor. The forfeit below leaves it alone, while a
    // defeat that is fought out takes it back to 0.
    EXPECT_FLOAT_EQ(profile().extraSmartFactor(), 0.19f);
    Begin();
    board().Forfeit();
    GameEvents::RaiseBattleEnded();
    EXPECT_FLOAT_EQ(profile().extraSmartFactor(), 0.19f);
    EXPECT_FALSE(PrefsData::rewardLootBoxe());

    Play("L");
    EXPECT_EQ(profile().extraSmartFactor(), 0);
    EXPECT_TRUE(PrefsData::rewardLootBoxe());
    EXPECT_FALSE(PrefsData::vipLootBoxe());
    info().vip.Edit().enable = true;
    Play("LLLL");
    EXPECT_TRUE(PrefsData::vipLootBoxe());
}

TEST_F(GameBoardTest, ASimulatedBattleIsPaidLikeAnother) {
    JoinLeague(LeagueId::Gold1);
    board().SimulateABattle(true);
    EXPECT_TRUE(results().medals >= 8 && results().medals <= 12) << results().medals;
    EXPECT_GT(results().accoladScore, 0);
    EXPECT_EQ(static_cast<int>(cash()), results().totalCashReward());
    board().SimulateABattle(false);
    // The win before has brought at least 8 medals, so even a loss limited to what he owns stays
    // within this range.
    EXPECT_TRUE(results().medals >= -10 && results().medals <= -6) << results().medals;
}

// ---- The opponent ----

TEST_F(GameBoardTest, WithoutAnOpponentThePlayerMeetsHisTwin) {
    player().warcardDeck = WarcardDeckData::CreateWarcardDeckData();
    player().warcardDeck()->Add(4);
    // A weapon of 0 becomes 31 in the twin. The twin's deck and info must be his own, or removing
    // card 4 would take it from the player too.
    player().specialWeapon = 0;
    GameBoard::setOpponent(nullptr);
    GameBoard::ValidateOpponent();

    UserData& twin = *GameBoard::opponent();
    EXPECT_EQ(twin.specialWeapon(), 31);
    EXPECT_TRUE(twin.info && twin.info != player().info);
    twin.warcardDeck()->Remove(4);
    EXPECT_EQ(std::ranges::count(player().warcardDeck()->warcards(), 4), 1);
}

TEST_F(GameBoardTest, InTheBootCampHeMeetsTheTrainer) {
    profile().bootcamp = BootcampState::Camp3;
    // Set beforehand to show that ValidateOpponent overwrites a record that is already there.
    opponentRecord->selectedHelmet = 3;
    GameBoard::ValidateOpponent();
    EXPECT_EQ(std::tuple(opponentRecord->rank(), opponentRecord->selectedCharacter(), opponentRecord->selectedHelmet()),
              std::tuple(3, 2, 0));
    EXPECT_EQ(opponentRecord->selectedUnits(), std::vector<uint8_t>({1, 0, 0, 0, 0, 0, 0, 0}));
}
