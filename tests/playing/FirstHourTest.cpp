// Tests the first hour as a whole. Each test plays a sample; with OLVEX_SWEEP set (./test --sweep) it plays all its
// cases.
#include "tests/player/FirstHour.h"

#include <fstream>
#include <set>

#include "engine/objects/Scene.h"
#include "engine/storage/Files.h"
#include "engine/time/Random.h"
#include "framework/core/battle/Health.h"
#include "framework/io/SaveUtil.h"
#include "game/app/startup/Lessons.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/database/GameDatabase.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"
#include "servers/web/Database.h"

using namespace Engine;
using namespace Olvex;
using namespace Olvex::Game;
using namespace Olvex::Testing;

namespace {

// Needs a loaded SaveGame, because the profile and the player pointer are used without a check.
// The object is looked up again for each use, so no test holds on to one from before a restart.
UserData& Own() { return *SaveGame::profile().player(); }
int64_t Cash() { return GameDatabase::instance()->GetCurrencyCount(CurrencyType::Cash); }
std::string OpenScene() { return Scenes::active().name(); }

// Opens the service's own file, so the checks compare the game with what the service has stored
// and not with what it has answered.
Servers::Database ServiceStore() { return Servers::Database(Files::persistentFolder() + "/WebService.db"); }
// Selects this player's row and picks one column from it. Each use runs a new query and so sees
// the state of that moment.
int64_t AtService(const std::string& column) {
    return ServiceStore().AskOne("SELECT * FROM players WHERE id = ?", {Own().userId()})[column];
}

// The player has finished the boot camp. The game and the service must agree on the reward for one ranked battle, and
// must have counted it only once.
void ExpectOneRankedBattle() {
    // The outcome is read from GameBoard, so this has to run while the board of that battle still
    // exists.
    const bool won = GameBoard::instance()->results.isLocalPlayerWon;
    const int medals = won ? GameBoard::battleWinMedalReward : GameBoard::battleLoseMedalReward;
    EXPECT_GE(SaveGame::profile().bootcamp(), BootcampState::Completed);
    // A new player starts without medals and can't fall below zero. A reward of 30 must leave 30,
    // while one of -8 must leave 0.
    EXPECT_EQ(Own().medals(), std::max(medals, 0));
    EXPECT_EQ(Own().info->stats.totalBattles(), 1);
    EXPECT_EQ(AtService("medals"), Own().medals());
    EXPECT_EQ(AtService("xp"), Own().xp());
    // The bools are compared as numbers: a victory must give (1, 0, 0) and a defeat (0, 1, 0). The
    // last zero means that the service no longer counts him as fighting.
    EXPECT_EQ(std::tuple(AtService("wins"), AtService("losses"), AtService("in_battle")), std::tuple(won, !won, 0));
    EXPECT_GE(Dogtags::instance()->count(), 4);
}

// The base supplies the game and the player. As it depends on the template parameter, its members
// have to be reached through "this->".
template <class Base>
class Beginning : public Base {
protected:
    // Runs a case in a process of its own. If it fails, the other cases still run.
    std::string Case(const std::string& name, const std::function<std::string()>& script) {
        SCOPED_TRACE(name);
        try {
            return this->game.InAnotherWorld(script);
        } catch (const Stuck& failure) {
            // Being stuck becomes an ordinary test failure and an empty result. A caller that
            // compares results must therefore check for the empty one itself.
            ADD_FAILURE() << failure.what();
            return "";
        }
    }

    FirstHour hour{this->game, this->player};
};

using FirstHourTour = Beginning<GameTour>;
using FirstHourTest = Beginning<GameTest>;

// English with a finger, Persian with the mouse.
std::vector<Outing> TwoOutings() {
    const std::vector<Outing> all = Outing::All();
    // The fourth outing exists only in a list of more than three. A shorter list is played whole,
    // which keeps the index in range.
    return all.size() > 3 ? std::vector{all[0], all[3]} : all;
}
INSTANTIATE_TEST_SUITE_P(Tour, FirstHourTour, testing::ValuesIn(TwoOutings()));

} // namespace

TEST_P(FirstHourTour, FromTheSplashToTheFirstRankedResult) {
    hour.looks = true;
    hour.Play();
    ExpectOneRankedBattle();
    EXPECT_EQ(hour.retries(), 0);
    // The order counts too, as the vectors are compared element by element.
    EXPECT_EQ(hour.tutorials(), (std::vector<std::string>{"First grenade", "First unit", "Own name", "Invitation"}));
}

// Plays the same seed in two separate processes and compares the saved profiles as XML text.
// Anything in the profile that depends on something other than the seed and the outing shows up as
// a difference.
TEST_F(FirstHourTest, EachSeedComesToAnEndAndTwiceToTheSameRecord) {
    const std::vector<Outing> outings = Outing::All();
    hour.looks = Sweeps();
    hour.isHasty = !Sweeps();
    // A plain run plays seed 2 alone, a sweep the seeds 2 to 19. The remainder below spreads them
    // over the outings: with four of them, seed 5 would take the one at index 1.
    for (size_t seed = 2; seed < (Sweeps() ? 20 : 3); ++seed) {
        const auto play = [&] {
            SetOut(outings[seed % outings.size()]);
            // Seeded right before the play, so that both runs start from the same point in the
            // random sequence.
            Random::Seed(seed);
            hour.Play();
            ExpectOneRankedBattle();
            return Framework::IO::SaveUtil::SaveToXmlContent(SaveGame::profile());
        };
        const std::string name = "seed " + std::to_string(seed);
        const std::string record = Case(name, play);
        // Two runs that both got stuck would return equal empty records and pass the comparison
        // below.
        EXPECT_NE(record, "");
        EXPECT_EQ(Case(name + " again", play), record);
    }
}

TEST_F(FirstHourTest, WhoStopsRightAfterTheBootCampIsAskedForAFriendsCodeTheNextDay) {
    hour.isHasty = true;
    // Marks the moment at which the earlier run stops: the boot camp is completed, and the result
    // page waits in the main menu for its button.
    const auto readsLastResult = [&] {
        return OpenScene() == "MainMenu" && SaveGame::profile().bootcamp() == BootcampState::Completed &&
               player.CanTap("Result page/Continue");
    };
    game.InAnEarlierRun([&] { hour.Play(); }, readsLastResult);
    player.clock.Advance(20 * 3'600);
    hour.StartUp();
    hour.GoHome();
    // These are the last two of the four tutorials that an uninterrupted first hour shows. The two
    // before them must not come again.
    EXPECT_EQ(hour.tutorials(), (std::vector<std::string>{"Own name", "Invitation"}));
}

TEST_F(FirstHourTest, WhoBeginsTheLessonsAnewHasTheMoneyForThemAndKeepsWhatHeHasBought) {
    for (const uint32_t cash : {78, 96'200}) {
        Case(std::to_string(cash) + " cash", [&] {
            game.InAnEarlierRun([&] {
                hour.StartUp();
                Lessons::PassTutorials(); // he has bought what the lessons offer
                // Set after the tutorials have been passed, so that nothing they do to the cash
                // can change the amount under test. The save then carries it into the next start.
                GameDatabase::instance()->SetCurrencyCount(CurrencyType::Cash, cash);
                SaveGame::myInstance()->Save(false);
            });
            hour.StartUp();
            // The start fills the cash up to 2,000 and takes nothing away: 78 becomes 2,000, and
            // 96,200 stays as it is.
            EXPECT_EQ(Cash(), std::max(cash, 2'000u));
            return "";
        });
    }
}

// ---- A service that fails ----

namespace {

enum class Mishap { Failing, Late, Unanswered };
void PrintTo(Mishap mishap, std::ostream* out) {
    // Indexed by the enum's value, so the order must match that of Mishap. The names also become
    // part of the test names, where only letters, digits and underscores are allowed.
    const char* const names[] = {"Failing", "Late", "Unanswered"};
    *out << names[static_cast<size_t>(mishap)];
}

// Plays the whole first hour while chosen calls to the service go wrong in the way that the
// parameter says. Whatever happens on the way, the end must be the same as without a mishap.
class FirstHourWithMishaps : public FirstHourTest, public testing::WithParamInterface<Mishap> {
protected:
    // Calls are named with the stage and the scene in which they are made, such as "ranked/Village/BattleFinished".
    // Returns the names of all calls.
    std::string PlayWithMishapIn(const std::function<bool(const std::string& call)>& isHit) {
        std::set<std::string> made;
        game.beforeCall = [&](const std::string& name) {
            // Calls can be made before a save exists, hence the check of the instance before the
            // profile is read.
            const bool isTrained = SaveGame::myInstance() && SaveGame::profile().bootcamp() > BootcampState::Camp3;
            const bool isStaked = game.CountOf("BattleStarted") > 0;
            // The later stage is tested first, because a player in a ranked battle is trained as
            // well.
            const std::string call = (isStaked    ? "ranked/"
                                      : isTrained ? "trained/"
                                                  : "new/") +
                                     OpenScene() + "/" + name;
            // A call is noted before isHit is asked, so the returned list also holds those that
            // were spared. A repetition in the same stage and scene is let through, which gives a
            // retry the chance to succeed.
            if (!made.insert(call).second || !isHit(call)) return;
            if (GetParam() == Mishap::Failing) game.Fail(name);
            if (GetParam() == Mishap::Late) game.Delay(name, 3);
            // The service carries the call out, but the answer never comes.
            if (GetParam() == Mishap::Unanswered) game.Delay(name, 1e6);
        };
        Random::Seed(GetParam() == Mishap::Late ? 30 : 31);
        hour.isHasty = true;
        hour.Play();
        ExpectOneRankedBattle();
        // Binds late answers alone. For the other mishaps the left side is false, and retries are
        // allowed.
        EXPECT_FALSE(GetParam() == Mishap::Late && hour.retries() > 0) << "a late answer is no failure";
        // The hook refers to local variables of this method, so it has to go before they do.
        game.beforeCall = {};

        std::string all;
        for (const std::string& call : made) all += call + "\n";
        return all;
    }
};
INSTANTIATE_TEST_SUITE_P(Calls, FirstHourWithMishaps,
                         testing::Values(Mishap::Failing, Mishap::Late, Mishap::Unanswered),
                         testing::PrintToStringParamName());

} // namespace

TEST_P(FirstHourWithMishaps, EachCallOnce) {
    // Some calls are left out. Without GetPlayerInfo there is no battle, because the game uses it when the search has
    // failed. And the calls of the search have forty seconds together, so they can't all stay unanswered.
    const std::set<std::string> search{"ConnectServer", "FindOpponent", "GetPlayerDataNew", "IsFriends"};
    const auto all = [&](const std::string& call) {
        // In "trained/MainMenu/FindOpponent" the part after the last slash is "FindOpponent",
        // which belongs to the search. That call is spared when answers stay out, but it can still
        // fail or come late.
        const bool isLeftOut = GetParam() == Mishap::Unanswered && call.starts_with("trained/MainMenu/") &&
                               search.contains(call.substr(call.rfind('/') + 1));
        return !call.ends_with("GetPlayerInfo") && !isLeftOut;
    };
    std::istringstream calls(Case("all", [&] { return PlayWithMishapIn(all); }));
    // A sweep then hits the noted calls one at a time, including those left out above. If the
    // first case got stuck, its list is empty and nothing follows.
    for (std::string only; Sweeps() && std::getline(calls, only);) {
        std::puts(only.c_str());
        Case(only, [&] { return PlayWithMishapIn([&](const std::string& call) { return call == only; }); });
    }
}

// ---- A game that is killed ----

TEST_F(FirstHourTest, KilledInTheBootCampHeBeginsItAgainWithTheSameAccount) {
    std::vector<std::pair<std::string, double>> moments{{"InitGame", 4}, {"MainMenu", 1}};
    if (Sweeps()) {
        moments.insert(moments.end(),
                       {{"Start", 0.5}, {"Village", 5}, {"BackToMainMenu", 1}, {"MainMenu", 8}, {"Loading", 1}});
        // The fine steps cover the first scene, where the account is created.
        for (double seconds = 0; seconds < 4.8; seconds += 0.2) moments.emplace_back("InitGame", seconds);
    }
    for (const auto& [scene, seconds] : moments) {
        Case(scene + " after " + std::to_string(seconds), [&] {
            double spent = 0; // seconds since this scene was opened
            hour.isHasty = true;
            const auto isTime = [&] {
                // Once the scene has been seen, time runs on even if another scene opens. With a
                // limit of 0 the first frame in the scene already ends the run.
                if (spent > 0 || OpenScene() == scene) spent += Player::FrameSeconds;
                return spent > seconds;
            };
            game.InAnEarlierRun([&] { hour.Play(); }, isTime);
            hour.StartUp();
            EXPECT_EQ(OpenScene(), "Village");
            EXPECT_EQ(std::pair(SaveGame::profile().bootcamp(), Own().xp()), std::pair(BootcampState::Camp1, 0L));
            // A second start that registered the player again would leave two real accounts here.
            EXPECT_EQ(ServiceStore().AskOne("SELECT count(*) n FROM players WHERE NOT made_up")["n"].As<int>(), 1);
            EXPECT_EQ(hour.retries(), 0);
            return "";
        });
    }
}

namespace {

struct Round {
    const char* name;
    bool wins = false;
    bool isUnheard = false;      // whether no report of the battle's end reaches the service
    std::vector<double> seconds; // the moments at which the sample kills the game
};
void PrintTo(const Round& round, std::ostream* out) { *out << round.name; }

// Kills the game at a given moment of a ranked round and starts it again. The stake may be settled
// or not, depending on the moment, but it must not be settled twice.
class FirstHourKilled : public FirstHourTest, public testing::WithParamInterface<Round> {
protected:
    static constexpr int Medals = 20, Savings = 1'000;
    static constexpr int LeastStake = 6; // the least number of medals that a player loses by leaving a battle

    // The player has lost a battle before, because the first loss costs nothing.
    void PlayARound() {
        game.Prepare({.rank = 5, .cash = Savings});
        SaveGame::profile().playerInfo()->winstreakBug = 1;
        SaveGame::myInstance()->Save(false);
        // The medals are set at the service and before the menu opens. Both columns take the same
        // value through ?1.
        ServiceStore().Run("UPDATE players SET medals = ?1, all_medals = ?1 WHERE id = ?2", {Medals, Own().userId()});
        game.OpenMenu();
        // So many failures that repeated reports within the round are lost too.
        if (GetParam().isUnheard) game.Fail("BattleFinished", 1'000);
        // From here on the moments are counted. Until it is set, the condition in
        // KillAndStartTwice stays false.
        start_ = player.clock.runningSeconds;
        hour.GoToBattle();
        player.patience = 30;
        player.WaitUntil([] { return BattleManager::battleEnable; }, "the fight is on");
        player.Wait(5);
        Actor& loser = *(GetParam().wins ? ActorManager::mainEnemy() : ActorManager::mainPlayer());
        loser.health()->invincible = false;
        loser.health()->Kill();
        // Longer than the latest moment of a sweep, 53 seconds, so the round is still running when
        // the game is killed.
        player.Wait(60);
    }

    void KillAndStartTwice(double seconds) {
        const std::string lastWords = Files::persistentFolder() + "/Last words";
        const auto isTime = [&] {
            if (!start_ || player.clock.runningSeconds < *start_ + seconds) return false;
            // The file carries the scene and both rewards over to the checks after the restart.
            // The stream is a temporary, so it is written and closed before the run ends. The
            // order must match the reading below, and the scene's name must not contain spaces.
            std::ofstream(lastWords) << OpenScene() << " " << GameBoard::battleLoseMedalReward << " "
                                     << GameBoard::battleWinMedalReward;
            return true;
        };
        game.InAnEarlierRun([&] { PlayARound(); }, isTime);
        std::string scene;
        int loss = 0, gain = 0;
        std::ifstream(lastWords) >> scene >> loss >> gain;
        SCOPED_TRACE("in " + scene);

        game.OpenMenu();
        const auto standing = [] { return std::tuple(Own().medals(), Own().info->stats.totalBattles(), Cash()); };
        const auto [medals, battles, cash] = standing();
        // The fair changes are nothing, the price of leaving and the true result. With a loss of
        // -4 leaving costs 6, with a loss of -9 it costs 9. A victory allows the gain in place of
        // the plain loss.
        const std::set<int> fair{0, std::min(loss, -LeastStake), GetParam().wins ? gain : loss};
        EXPECT_TRUE(fair.contains(medals - Medals)) << medals << " medals";
        EXPECT_LE(battles, 1);
        EXPECT_GE(cash, Savings);
        EXPECT_GE(Dogtags::instance()->count(), 4);
        EXPECT_EQ(std::pair(AtService("medals"), AtService("in_battle")), std::pair(int64_t{medals}, int64_t{0}));
        game.OpenMenu();
        // The second start must find nothing left to settle. A penalty or reward that is applied
        // at every start would show here.
        EXPECT_EQ(standing(), std::tuple(medals, battles, cash));
    }

private:
    std::optional<double> start_; // in running seconds of the player's clock
};
INSTANTIATE_TEST_SUITE_P(Rounds, FirstHourKilled,
                         testing::Values(Round{"Lost", false, false, {15, 25}}, Round{"Won", true, false, {38}},

                                         Round{"WonUnheard", true, true, {48}}));

} // namespace

TEST_P(FirstHourKilled, InARankedRoundHeIsChargedAtMostOnce) {
    std::vector<double> moments = GetParam().seconds;
    for (int seconds = 1; Sweeps() && seconds < 54; ++seconds) moments.push_back(seconds);
    for (const double seconds : moments) {
        // The comma expression runs the round and then yields the string that Case expects.
        Case("after " + std::to_string(seconds) + " s", [&] { return KillAndStartTwice(seconds), ""; });
    }
}
