// Tests the way from the end of a battle back to the main page.
#include "content/catalogue/Ids.h"
#include "content/catalogue/MadeUpArmies.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "engine/storage/Files.h"
#include "engine/text/Text.h"
#include "framework/core/UniversalTime.h"
#include "framework/core/battle/Health.h"
#include "framework/io/SaveUtil.h"
#include "framework/text/Format.h"
#include "framework/ui/pages/Dialog.h"
#include "framework/ui/values/Fills.h"
#include "game/app/SceneLoader.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/database/goals/assignments/Assignments.h"
#include "game/database/goals/missions/MissionGenerator.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/menus/results/EnterLeagueDialog.h"
#include "game/menus/results/ResultScreenPage.h"
#include "game/menus/rewards/AssignmentsDialog.h"
#include "game/menus/search/FindOpponentPage.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/store/StorePage.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "game/state/saving/ServiceState.h"
#include "game/text/Texts.h"
#include "servers/web/Database.h"
#include "tests/player/TestGame.h"
#include "tests/playing/Mates.h"

using namespace Engine;
using namespace Olvex;
using namespace Olvex::Game;
using namespace Olvex::Testing;
using Framework::Format::ConvertSigned;

namespace {

// Asks the profile again on each call, so no test holds a reference to the player across a scene
// load or a restart.
UserData& Own() { return *SaveGame::profile().player(); }
GameBoard& Board() { return *GameBoard::instance(); }
// What the running game counts as his. The player's own record, `Own().info`, is checked apart
// from it where both must agree.
int64_t Owned(CurrencyType currency) { return GameDatabase::instance()->GetCurrencyCount(currency); }
// The last experience that still belongs to a rank. A player set to TopOf(5) + 30 therefore stands
// 30 points into rank 6.
int64_t TopOf(int rank) { return static_cast<int64_t>(GameDatabase::instance()->MaxXpOfRank(rank)); }

// Opens the service's own file, past the game, so that a check sees what was really stored there.
Servers::Database ServiceStore() { return Servers::Database(Files::persistentFolder() + "/WebService.db"); }
// Asks afresh each time. The row is a snapshot, so a test that waits for an upload has to call
// this again afterwards.
Servers::Database::Row RowAtService() {
    return ServiceStore().AskOne("SELECT * FROM players WHERE id = ?", {Own().userId()});
}
int64_t AtService(const std::string& column) { return RowAtService()[column]; }

// Shared by the tours and the plain tests, which differ only in their base. Since that base
// depends on the template argument, its members `game` and `player` must be named with using, or
// the bare names would not be found.
template <class Base>
class Returning : public Base {
protected:
    using Base::game;
    using Base::player;

    Returning() { player.patience = 30; }

    // Gives the test a player of known rank, league and medals. Prepare has to come first, because
    // the update below changes only a row that already exists. The 20 medals by default are what
    // later checks count from, as in 20 + medals.
    void Enlist(const Veteran& veteran, LeagueId league = LeagueId::Rookie3, int medals = 20) {
        game.Prepare(veteran);
        ServiceStore().Run("UPDATE players SET league = ?, medals = ?, all_medals = ? WHERE id = ?",
                           {league, medals, medals, Own().userId()});
        // The total is set in the game by hand, next to what is written at the service. The league
        // is then read again from there, and the test may go on only once that has arrived.
        Own().allTimeMedals = medals;
        LeagueManager::player()->Reload();
        player.WaitUntil([] { return LeagueManager::player()->isLoaded(); }, "his league is loaded");
    }

    // Makes the result of a battle without fighting it. The player has this much experience afterwards, and gets no
    // warcards.
    void MakeUpBattle(bool won, int64_t xpAfter) {
        // The opponent must be there before the battle is simulated. A test that wants none takes
        // him away after this method.
        GameBoard::setOpponent(Content::MadeUpArmies().Make("Night Owl", 24, 5));
        Board().SimulateABattle(won);
        // Done after the simulation, so that no card page comes before the one a test waits for. A
        // test that wants a card puts it in afterwards.
        Board().results.warcards.clear();
        // Overwrites whatever the simulation has added, in the player and in the battle's state
        // alike. Tests can then name the exact experience, and with it the rank, that the page has
        // to arrive at.
        Own().xp = Board().currentState.xp = xpAfter;
        MainMenu::startUpPage = MainMenu::StartUpPage::Results;
    }

    // Shows what a player is told who has just come into this league. The menu must be open.
    void Enter(LeagueId league) {
        // The league is changed at the service first and then fetched, so the game learns of it
        // the usual way. The dialog is opened only when the game knows the new league, since
        // otherwise it could tell the rules of the old one.
        ServiceStore().Run("UPDATE players SET league = ? WHERE id = ?", {league, Own().userId()});
        LeagueManager::player()->Reload();
        player.WaitUntil([&] { return LeagueManager::player()->leagueId() == league; }, "he is in the league");
        GameMainMenu::instance()->object().FindBelow<EnterLeagueDialog>(true)->ShowDialog();
        WaitToSee("New league/Rules");
    }

    // Returns as soon as the menu's scene is there, which may be before the result page or a
    // celebration is seen. Tests therefore wait for the thing they need next.
    void ComeBack() {
        Scenes::Load("BackToMainMenu");
        game.WaitForScene("MainMenu");
    }

    void WaitToSee(const std::string& what) {
        player.WaitUntil([&] { return player.Sees(what); }, what + " is seen");
    }
};

using ResultsTour = Returning<GameTour>;
TOUR(ResultsTour);
using ResultPage = Returning<GameTest>;

} // namespace

TEST_P(ResultsTour, AVictoryWithAllThatItCanBring) {
    Enlist({.rank = 6, .hasArmy = true}, LeagueId::Rookie1, 145);
    Own().winstreak = 3;
    Own().absWinstreak = 3;
    SaveGame::profile().winstreakTimeL = Framework::UniversalTime::now().toBinary();
    // Halfway between the tops of ranks 6 and 7, so he has just come to rank 7: one new rank, with
    // its bar half full.
    MakeUpBattle(true, (TopOf(6) + TopOf(7)) / 2);
    // These are filled in only now because MakeUpBattle simulates a battle and clears the
    // warcards.
    GameBoardResults& results = Board().results;
    results.scoreboxGoldRewards = 4;
    results.enemyAccolads.Add(AccoladParameter::Runner, 5);
    results.enemyAccolads.Add(AccoladParameter::Kill, 9);
    results.warcards = {Warcards::instance()->GetRandomWarcard()};
    ComeBack();

    // The waits fix the order in which things are told: the card, then the rank, then the league,
    // and the result page last. Each has to be dismissed before the next comes.
    WaitToSee("Gained card");
    player.Look("Card");
    player.PressBack();
    WaitToSee("Rank up/Foot");
    player.Wait(0.4);
    player.Look("RankUp");
    player.Tap("Rank up/Awesome");
    WaitToSee("New league");
    player.Look("League");
    player.Tap("New league/Awesome");
    player.Look("Victory");
    player.Tap("WarCards");
    player.Wait(0.5);
    player.Look("Warcards");
    player.Tap("Accolads");
    player.Wait(3.5);
    player.Look("Accolades");
    // In all languages the player is on the left, and so is his star for more headshots.
    const float middle = player.Find("Rivals").value().x;
    EXPECT_GT(player.Find("Rivals/Opponent").value().x, middle);
    EXPECT_LT(player.Find("Headshot/Scores/Picture").value().x, middle);
    EXPECT_FALSE(player.Sees("Continue"));
    player.Tap("Enemy");
    player.Wait(2);
    player.Look("Enemy");
    player.Tap("Result page/Assignments");
    player.Look("Assignments");
    player.Tap("Result page/Back");
    WaitToSee("TopBar");
}

TEST_P(ResultsTour, LeaguesOfWhichNobodyLeavesOneSide) {
    Enlist({.rank = 30});
    game.OpenMenu();
    Enter(LeagueId::Gold3);
    player.Look("Gold league");
    player.Tap("New league/Awesome");
    player.Wait(0.5);
    Enter(LeagueId::Champion);
    player.Look("Highest league");
}

TEST_P(ResultsTour, ADefeatInASquad) {
    Enlist({.rank = 3});
    MakeUpBattle(false, Own().xp() + 40);
    ComeBack();
    // Joined only after the menu's scene has loaded, but before the page has come as far as its
    // Continue button.
    Own().squadId = "squad";
    WaitToSee("Continue");
    player.Look("Defeat");
    EXPECT_FALSE(player.Sees("Another battle"));
    player.Tap("WarCards");
    player.Look("NoWarcards");
}

TEST_F(ResultPage, AFreeLootBoxComesBeforeAllElse) {
    Enlist({.rank = 3});
    MakeUpBattle(true, Own().xp() + 40);
    // Set after the made-up battle, so that this is the count the page finds. Eight is twice four,
    // and the page below shows it as 0/4, a new round just begun.
    SaveGame::profile().battleCounter = 8;
    PrefsData::rewardLootBoxe = true;
    ComeBack();
    WaitToSee("Swipe prompt");
    // Time alone must not carry the player past the loot box. Only the swipe below opens it.
    player.Wait(3);
    EXPECT_FALSE(player.Sees("Result page"));
    player.Swipe(Vector2(300, 150), Vector2(600, 150));
    player.Tap("Loot box page/Continue");

    WaitToSee("Result page/Continue");
    // The result page hides the gold in the top bar. It returns with the main page, which is how
    // the end of this test knows that Continue has worked.
    EXPECT_FALSE(player.Sees("Top bar/Gold"));
    EXPECT_TRUE(player.Read("Next loot box").starts_with("0/4"));
    player.Tap("Continue");
    WaitToSee("Top bar/Gold");
}

TEST_F(ResultPage, TheBackKeyIsNotHeardBeforeIt) {
    Enlist({.rank = 3});
    MakeUpBattle(true, Own().xp() + 40);
    ComeBack();
    // Presses all through the time in which the page is still on its way. None of them may dismiss
    // it before the player has seen it.
    for (int press = 0; press < 40; ++press) player.PressBack();
    WaitToSee("Result page/Continue");
}

// ---- Real battles ----

namespace {

enum class Ending { Won, Lost, Forfeited };

// Runs the same checks for each ending. A forfeited battle counts as lost throughout, since `won`
// is true for Ending::Won alone.
class RankedBattle : public ResultPage, public testing::WithParamInterface<Ending> {
protected:
    // Starts from the menu's battle button, as a player would, and returns only when the fight is
    // on. Killing a commander or forfeiting before that would not test the end of a running
    // battle.
    void Begin() {
        game.OpenMenu();
        game.TapBattle();
        game.WaitForScene("Loading");
        player.WaitUntil([] { return BattleManager::battleEnable; }, "the fight is on");
    }

    // Invincibility is lifted first so that it cannot stand in the way of the kill.
    static void Kill(Actor& commander) {
        commander.health()->invincible = false;
        commander.health()->Kill();
    }
};

INSTANTIATE_TEST_SUITE_P(Endings, RankedBattle, testing::Values(Ending::Won, Ending::Lost, Ending::Forfeited));

} // namespace

TEST_P(RankedBattle, PageSaveAndServiceAgree) {
    const bool won = GetParam() == Ending::Won;
    Enlist({.rank = 5, .cash = 1'000});
    const int64_t xpBefore = Own().xp();
    Begin();
    // Cash picked up during the fight is kept after a defeat, too. The page must therefore show at
    // least 250, and at least 650 after a victory.
    Board().AddCashcore(250);
    if (GetParam() == Ending::Forfeited) {
        player.Tap("Pause");
        player.Tap("Forfeit");
    } else {
        Kill(won ? *ActorManager::mainEnemy() : *ActorManager::mainPlayer());
    }
    game.WaitForScene("MainMenu");
    WaitToSee("Continue");
    player.Wait(1); // the sums on the page are counted up

    EXPECT_TRUE(player.Sees(won ? "Victory" : "Defeat"));
    const int medals = won ? GameBoard::battleWinMedalReward : GameBoard::battleLoseMedalReward;
    // Checks the constants themselves: a victory must pay medals and a defeat must not. Without
    // this, the comparisons below would also hold for rewards of zero.
    EXPECT_EQ(medals > 0, won);
    EXPECT_EQ(player.Read("Medals won"), ConvertSigned(medals));
    EXPECT_EQ(Own().medals(), 20 + medals);
    EXPECT_EQ(AtService("medals"), 20 + medals);

    // Turns a figure on the page into a number. The commas must go first because stoi stops at the
    // first character that is no digit: "+1,250" would give 1, while "+1250" gives 1250. A leading
    // plus is accepted.
    const auto count = [&](const char* name) {
        std::string text = player.Read(name);
        std::erase(text, ',');
        return std::stoi(text);
    };
    const int64_t cash = count("TotalEarnings/Earned");
    // Only a lower limit, since the fight itself may bring more. The three lines below then hold
    // the exact sum on the page against the game, the player's record and the service.
    EXPECT_GE(cash, won ? 250 + 400 : 250);
    EXPECT_EQ(Owned(CurrencyType::Cash), 1'000 + cash);
    EXPECT_EQ(Own().info->cash(), 1'000 + cash);
    EXPECT_EQ(AtService("cash"), 1'000 + cash);

    const int64_t xp = count("XP gained");
    EXPECT_EQ(xp > 0, won);
    EXPECT_EQ(Own().xp(), xpBefore + xp);
    EXPECT_EQ(AtService("xp"), xpBefore + xp);

    // The service keeps this part of the player as binary content. It is unpacked here to compare
    // the dogtags inside it with those in the game.
    UserInfo uploaded;
    Framework::IO::SaveUtil::LoadFromBinaryContent(RowAtService()["info"].As<std::vector<uint8_t>>(), uploaded);
    EXPECT_EQ(player.Read("Dogtags left"), "4/5");
    // One of five dogtags has been spent on the battle, and the upload must know it. The second
    // pair stands in parentheses because the comma between its template arguments would otherwise
    // split the macro's arguments.
    EXPECT_EQ(std::pair(Own().info->dogtags(), uploaded.dogtags()), (std::pair<uint8_t, uint8_t>(4, 4)));

    // `won` and `!won` compare as 1 and 0, so exactly one victory or one defeat is counted. The
    // last value makes sure that the service no longer holds him to be in a battle.
    EXPECT_EQ(std::tuple(AtService("wins"), AtService("losses"), AtService("in_battle")), std::tuple(won, !won, 0));
    EXPECT_EQ(PrefsData::looseReward(), 0);
    EXPECT_EQ(player.Sees("Another battle"), won);
}

TEST_F(ResultPage, WithTheLineCutTheBattleIsForfeitedAndTheMenuComesWhenItIsBack) {
    Enlist({.rank = 5});
    game.OpenBattle();
    player.WaitUntil([] { return BattleManager::battleEnable; }, "the fight is on");
    // Neither commander may die while the line is cut. Otherwise the battle could end by a victory
    // or a defeat before it is forfeited.
    for (Actor* commander : {ActorManager::mainPlayer(), ActorManager::mainEnemy()}) {
        commander->health()->invincible = true;
    }
    game.CutLine(true);
    WaitToSee("No connection");
    // The battle outlasts the notice by at least this long, so a short break in the line costs
    // nothing. Only then is it given up.
    player.Wait(24);
    EXPECT_TRUE(BattleManager::battleEnable);
    game.WaitForScene("BackToMainMenu");
    EXPECT_EQ(Board().battleStatus, BattleStatus::Forfeit);
    // The line is still cut, so this try has to fail and leave him where he can try again.
    player.Tap(Texts::Retry());
    player.Wait(3);
    EXPECT_TRUE(player.Sees("No answer"));

    game.CutLine(false);
    player.Tap(Texts::Retry());
    game.WaitForScene("MainMenu");
    player.Tap("Continue");
    EXPECT_EQ(Own().medals(), 20 + GameBoard::battleLoseMedalReward);
    EXPECT_EQ(AtService("medals"), Own().medals());
    // One defeat, although the result had to be sent more than once.
    EXPECT_EQ(std::tuple(AtService("losses"), AtService("in_battle")), std::tuple(1, 0));
    EXPECT_EQ(PrefsData::looseReward(), 0);
}

class FastTapper : public ResultPage {
protected:
    // The place stays the same, whatever comes there.
    void TapContinue(int times) {
        Enlist({.rank = 3});
        MakeUpBattle(true, Own().xp() + 40);
        ComeBack();
        WaitToSee("Continue");
        player.Wait(1);
        // Found once and then kept, so that later taps hit whatever has come to that place, as
        // those of a player who doesn't look.
        const Vector2 point = player.Find("Continue").value();
        for (int tap = 0; tap < times; ++tap) {
            player.TapAt(point);
            player.Wait(0.35);
        }
    }
};

// Four taps bring him from the result page to the main page and no further. The battle button must
// still be free, which the next tap proves by using it up.
TEST_F(FastTapper, IsOnTheMainPageWhenHeStops) {
    TapContinue(4);
    player.Wait(0.35);
    player.Tap("Main page/Battle");
    EXPECT_FALSE(player.CanTap("Main page/Battle")) << "this tap was meant for it";
}

// Of seven taps at the same pace, the last ones fall on the main page after it has been there for
// a while. Those count as meant, so a battle is begun.
TEST_F(FastTapper, WantsABattleIfHeStillTapsAfterALookAtTheMainPage) {
    TapContinue(7);
    EXPECT_FALSE(player.CanTap("Main page/Battle"));
}

// To leave the search would cost him his winning streak.
TEST_F(FastTapper, BeginsNoBattleIfHeOnlyHurriesTheCountingOn) {
    Enlist({.rank = 3});
    MakeUpBattle(true, Own().xp() + 40);
    ComeBack();
    // Written out because the button can't be looked up before it is there, and the impatient
    // player taps its place from the start.
    const Vector2 point{660, 64}; // where "Another battle" comes
    const auto searches = [] { return GameMainMenu::instance()->findOpponent->isInStack(); };
    // The first player only waits for the button and taps once, the second taps in every round of
    // the wait and ten times more. Each runs in a copy, so the second finds the result page as the
    // first did.
    for (const bool tapsOften : {false, true}) {
        game.InACopy([&] {
            while (!player.Sees("Another battle")) tapsOften ? player.TapAt(point) : player.Frame();
            for (int tap = 0; tap < (tapsOften ? 10 : 1); ++tap) player.TapAt(point); // he hasn't seen it yet
            player.Wait(1);
            EXPECT_FALSE(searches()) << tapsOften;
            // A second after the button has come, a single tap is enough. The protection must not
            // outlast the moment in which he could not have seen it.
            player.TapAt(point);
            EXPECT_TRUE(searches()) << tapsOften;
            return "";
        });
    }
}

TEST_F(ResultPage, AnotherBattleNeedsADogtag) {
    Enlist({});
    for (const int tags : {0, 1}) {
        MakeUpBattle(true, Own().xp());
        // Set after the made-up battle, so that the page finds exactly this many.
        Dogtags::instance()->SetCount(tags);
        ComeBack();
        player.Tap("Another battle");
        const GameMainMenu& menu = *GameMainMenu::instance();
        EXPECT_FALSE(menu.results->isInStack());
        EXPECT_EQ(menu.findOpponent->isInStack(), tags > 0);
        // The dialog belongs to the result page but is shown when that page has already left the
        // stack. With a dogtag the search opens in its place.
        EXPECT_EQ(menu.topDialog() == menu.results->dogtagsDialog.get(), tags == 0);
    }
}

TEST_F(ResultPage, AnotherBattleIsFoughtOnAnotherMapOnceTheServiceOffersOne) {
    Enlist({.rank = 50}, LeagueId::Rookie1);
    std::set<BattleScene> maps;
    for (int battle = 0; battle < 8; ++battle) {
        MakeUpBattle(true, Own().xp());
        // Nothing may come between the page and its button in any round: no loot box, and no lack
        // of dogtags, which would open a dialog instead of the search.
        PrefsData::rewardLootBoxe = false;
        Dogtags::instance()->RefillAll();
        ComeBack();
        player.WaitUntil([&] { return player.CanTap("Another battle"); }, "he can go on");
        // Busy in the first round only. There the tap must begin no search, and in the seven that
        // follow it must, which gives seven maps to compare.
        ServiceState::isServerBusy = battle == 0;
        player.Tap("Another battle");
        player.Wait(1);
        EXPECT_EQ(GameMainMenu::instance()->findOpponent->isInStack(), battle > 0);
        if (battle > 0) maps.insert(SceneLoader::battleScene());
    }
    EXPECT_GT(maps.size(), 1u);
}

// Some assignments hear of the battle's end after its result has been worked out, and one hears who won it only with
// the banner.
TEST_F(ResultPage, AssignmentsShowAllThatTheBattleHasBrought) {
    constexpr int MatchOnVillage = 11, FinalHit = 13, KillsInOneBattle = 29;
    Enlist({.rank = 10});
    Own().info->starterClaimed = true;
    Assignments& assignments = *Assignments::instance();
    // Puts the three into slots 0, 1 and 2. They are activated together afterwards, when all slots
    // are filled.
    for (int slot = 0; const int id : {MatchOnVillage, FinalHit, KillsInOneBattle}) {
        assignments.SetActiveAssignmentId(slot++, Content::DatabaseId(Content::Kind::Assignment, id));
    }
    assignments.ActivateAssignments();
    game.OpenBattle(BattleScene::Village);
    // Waits for a living enemy, because the kill below has to count for something. With none on
    // the field, the assignment for kills would stay at zero.
    player.WaitUntil([] { return BattleManager::battleEnable && ActorManager::enemyFriendAliveCount() > 0; },
                     "an enemy has come");
    // The troops go before their commander, since his death ends the battle and kills after it
    // might no longer count.
    ActorManager::KillAllEnemyFriends(true);
    ActorManager::mainEnemy()->health()->Kill();
    game.WaitForScene("MainMenu");

    WaitToSee("Continue");
    player.Tap("Result page/Assignments");
    player.Wait(1.5);
    player.Look("Progress");
    // Looks at the items themselves, because the picture alone would not tell which bar is empty.
    // Each of the three must show some progress, and a failure names the assignment.
    const auto& shown = *GameMainMenu::instance()->results->object().FindBelow<NormalAssignments>();
    for (const Ref<AssignmentItem>& item : shown.items) {
        EXPECT_TRUE(item->barObject->active() && item->barFill->value() > 0) << item->description->text();
    }
}

// ---- Leagues ----

TEST_F(ResultPage, ARookieIsWelcomedToHisNextLeagueOnce) {
    Enlist({}, LeagueId::Rookie3, 45);
    MakeUpBattle(true, Own().xp());
    ComeBack();
    WaitToSee("New league/For rookies");
    player.Look("Rookie");
    // He had 45 medals and the victory brought 10, which makes 55 of the 100 needed for the league
    // after this one. That leaves 45, the same figure as at the start only by chance. The name of
    // the league is held together by a space that doesn't break.
    EXPECT_EQ(player.Read("New league/Next league"), "45 more medals to Rookie\u00A0I\n55 / 100");
    EXPECT_FALSE(player.Sees("Rules"));
    player.Tap("New league/Awesome");
    // Changes tabs and comes back, then leaves. The welcome must not be shown again on the way,
    // where it would cover what he taps.
    player.Tap("Enemy");
    player.Tap("Results");
    player.Tap("Continue");
}

TEST_F(ResultPage, ANewLeagueTellsWhoMovesUpAndDown) {
    Enlist({.rank = 30});
    const std::pair<LeagueId, std::string> cases[] = {
        {LeagueId::Bronze3, "The top 50% of players advance."},
        {LeagueId::Gold3, "The top 30% of players advance."},
        {LeagueId::Gold2, "30% of players advance. 2 30% of players are relegated."},
        {LeagueId::Champion, "This is the highest league. Hold your ground! 2 30% of players are relegated"},
    };
    game.OpenMenu();
    for (const auto& [league, rule] : cases) {
        Enter(league);
        // The rules are read as one text with its line breaks turned into spaces. That is why a
        // case can span two rules, with the number of the second between them, and so checks their
        // order, too.
        const std::string rules = ReplaceAll(player.Read("New league/List"), "\n", " ");
        EXPECT_NE(rules.find(rule), std::string::npos) << rules;
        player.Tap("New league/Awesome");
        // Lets the closed dialog go away. Otherwise the next wait for the rules could be met by
        // those of the league before.
        player.Wait(0.5);
    }
}

TEST_F(ResultPage, ADefeatLeavesNoDebtOfMedals) {
    Enlist({}, LeagueId::Rookie3, 0);
    MakeUpBattle(false, Own().xp());
    // Makes sure that this defeat does cost medals. With a cost of zero the check below would hold
    // without proving anything.
    ASSERT_LT(Board().results.medals, 0);
    ComeBack();
    EXPECT_EQ(std::pair(Own().medals(), Own().allTimeMedals()), std::pair(0, 0));
}

// ---- Ranks ----

TEST_F(ResultPage, EachOfTwoNewRanksIsCelebratedAndPaidOnce) {
    Enlist({.rank = 4});
    // Leads from rank 4 past the top of rank 5 and 30 points into rank 6, so two ranks are new at
    // once.
    MakeUpBattle(true, TopOf(5) + 30);
    Dogtags::instance()->SetCount(1);
    const int64_t gold = Owned(CurrencyType::Gold);
    ComeBack();

    WaitToSee("Rank up/Foot");
    EXPECT_EQ(player.Read("New rank"), "Rank 5");
    // The new rank has filled up his dogtags from the single one set above.
    EXPECT_EQ(Dogtags::instance()->count(), 5);
    // A notice that comes over the celebration must neither end it nor make it start again.
    GameMainMenu::instance()->ShowInfo("A notice", "in between");
    player.Tap("Ok");
    player.Tap("Rank up/Awesome");
    // Rank 5 pays 7 gold and rank 6 pays 8. Only the first has been celebrated by now, so the
    // second must not be paid yet.
    EXPECT_EQ(Owned(CurrencyType::Gold), gold + 7);

    // Must not leave the page while the bar is still filling, and neither must the back key.
    player.TapAt(player.Find("Accolads").value());
    player.PressBack();
    WaitToSee("Rank up/WarCards");
    EXPECT_EQ(player.Read("New rank"), "Rank 6");
    player.Tap("Rank up/Awesome");
    WaitToSee("Continue");
    // Counted from the start of the last rank: he has TopOf(5) + 30, of which 30 lie in rank 6.
    EXPECT_EQ(player.Read("XP gained"), "+30");
    player.Tap("Continue");

    // Time enough for the main page to bring up a rank of its own. Both have been paid, so none
    // may come.
    player.Wait(4);
    EXPECT_FALSE(player.Sees("Rank up"));
    EXPECT_EQ(Owned(CurrencyType::Gold), gold + 7 + 8);
    EXPECT_EQ(Own().info->golds(), gold + 7 + 8); // also in the player's record, which is saved
    EXPECT_EQ(Own().lastRankReward(), 6);
}

// The day's missions give experience, too, and the next one can be begun before the main page tells of the new rank.
TEST_F(ResultPage, ARankFromBeforeTheBattleIsCelebratedFirst) {
    Enlist({.rank = 5});
    // He has rank 5 but was rewarded only up to rank 4. The battle adds rank 6, so both must be
    // celebrated, the older one first.
    Own().lastRankReward = 4;
    MakeUpBattle(true, TopOf(5) + 30);
    const int64_t gold = Owned(CurrencyType::Gold);
    ComeBack();
    for (const char* rank : {"Rank 5", "Rank 6"}) {
        WaitToSee("Rank up/Foot");
        EXPECT_EQ(player.Read("New rank"), rank);
        player.Tap("Rank up/Awesome");
    }
    WaitToSee("Continue");
    EXPECT_EQ(Owned(CurrencyType::Gold), gold + 7 + 8);
}

TEST_F(ResultPage, ExperienceIsCountedExactlyUpToTheLastRankAndBeyond) {
    Enlist({.rank = 70});
    // Starts within rank 69, within rank 70, beyond its top, and far beyond it. The first gain
    // stays below the top of rank 69, so no new rank comes between. The odd endings matter: a
    // float holds whole numbers exactly only up to 16,777,216, and rounding would show in the sum.
    for (const int64_t before : {TopOf(69) - 7'300'007, TopOf(69) + 1'000'003, TopOf(70) + 5'000'001, 9 * TopOf(70)}) {
        Own().xp = before;
        SaveGame::profile().battleCounter = 0; // no loot box comes between
        MakeUpBattle(true, before + 490'001);
        ComeBack();
        WaitToSee("Continue");
        player.Wait(0.5);
        player.Look("Top");
        EXPECT_EQ(player.Read("XP gained"), "+490001") << before;
    }
}

TEST_F(ResultPage, WhoComesBackBeforeItHasPlayedOutCanLeaveIt) {
    Enlist({.rank = 4});
    MakeUpBattle(true, TopOf(4) + 30);
    ComeBack();
    WaitToSee("Rank up/Foot");
    player.Tap("Rank up/Awesome");
    GameMainMenu& menu = *GameMainMenu::instance();
    player.WaitUntil([&] { return !menu.topDialog(); }, "the new rank has been celebrated");
    // Lets him leave at once for the store, while the page has not yet finished. When he returns
    // it must still play to its end and offer Continue.
    menu.results->AllowPlayerBack();
    menu.Show(menu.store.get());
    player.Wait(3);
    player.Tap("Back");
    WaitToSee("Continue");
    player.Tap("Continue");
    player.WaitUntil([&] { return menu.isAtRestOn(menu.startPage.get()); }, "the main page is there");
}

TEST_F(ResultPage, ThePiggyBanksNoteLeadsToTheStore) {
    Enlist({.rank = 10});
    MakeUpBattle(true, Own().xp() + 1);
    ComeBack();
    WaitToSee("Piggy note/Note");
    player.Wait(1);
    player.Look("Piggy note");
    player.Tap("Piggy note/Note");
    WaitToSee("Piggy bank/Buy");
}

TEST_F(ResultPage, ARankInTheBootCampPaysNothing) {
    Enlist({.rank = 1});
    MakeUpBattle(true, TopOf(1) + 10);
    // Set after the battle and before the menu, so that the page finds him in the boot camp. The
    // rank is celebrated all the same, but gold and dogtags stay as they are.
    SaveGame::profile().bootcamp = BootcampState::Camp2;
    Dogtags::instance()->SetCount(1);
    const int64_t gold = Owned(CurrencyType::Gold);
    ComeBack();
    player.Tap("Rank up/Awesome");
    player.Tap("Continue");
    EXPECT_EQ(Owned(CurrencyType::Gold), gold);
    EXPECT_EQ(Dogtags::instance()->count(), 1);
}

// ---- Tabs ----

TEST_F(ResultPage, AccoladesCountOnAfterAGlanceAtAnotherTab) {
    Enlist({});
    MakeUpBattle(true, Own().xp());
    GameBoardResults& results = Board().results;
    // Replaces what the simulated battle has left, so that the player has three headshots and
    // nothing else.
    results.playerAccolads = AccoladsState(true);
    results.playerAccolads.Add(AccoladParameter::Headshot, 3);
    results.enemyAccolads.Add(AccoladParameter::Headshot, 1);
    // Noted before the page opens, because opening the accolades twice must not add to his
    // statistics.
    const int streaks = Own().info->stats.scoreStreaks();
    results.winStreakCashReward = 500;
    ComeBack();

    // Leaves the tab after 0.3 seconds, while its numbers are still counting, and returns to it.
    // They must go on to their full values.
    for (const char* tab : {"Accolads", "Results", "Accolads"}) {
        player.Tap(tab);
        player.Wait(0.3);
    }
    player.Wait(4);
    const int points = GameBoard::GetAccoladScoreFactor(AccoladParameter::Headshot);
    EXPECT_EQ(player.Read("Accolades/Headshot"),
              "×3\n" + std::to_string(3 * points) + "\n×1\n" + std::to_string(points) + "\nHeadshot");
    // An accolade that nobody earned still has its row, with zeros on both sides.
    EXPECT_EQ(player.Read("Accolades/Runner"), "×0\n0\n×0\n0\nRunner");
    EXPECT_EQ(Own().info->stats.scoreStreaks(), streaks);
}

TEST_F(ResultPage, AMissionHasNoOpponentAndNoStandings) {
    Enlist({});
    // The mode must be set before the battle is simulated, the opponent removed after it, since
    // MakeUpBattle puts one in.
    BattleManager::gameMode = GameMode::SoloDaily;
    MakeUpBattle(true, Own().xp() + 10);
    GameBoard::setOpponent(nullptr);
    ComeBack();
    WaitToSee("Daily next");
    for (const char* absent : {"Next", "Enemy", "Accolads", "Medals won", "Another battle"}) {
        EXPECT_FALSE(player.Sees(absent)) << absent;
    }
    player.PressBack();
    EXPECT_FALSE(GameMainMenu::instance()->results->isInStack());
    EXPECT_EQ(BattleManager::gameMode, GameMode::RankedBattle) << "his deck would hide the cards of his mates";
}

TEST_F(ResultPage, OnlyHeroicMissionsAreCalledSo) {
    Enlist({});
    DailyMissionData& day = SaveGame::profile().dailyMissions;
    MissionGenerator::RegenerateMissions(day);
    // One ordinary and one heroic mission. The heroic title doesn't begin with "Daily Mission", so
    // comparing the start of the text tells the two apart both ways.
    for (const auto& [mission, title] : {std::pair(day.soloMissions().at(1), "Daily Mission\n"),
                                         std::pair(day.heroicMissions().at(1), "Heroic Daily Mission\n")}) {
        BattleManager::SetGameMode(mission, false);
        mission->state = DailyMissionState::Played;
        MakeUpBattle(true, Own().xp() + 10);
        GameBoard::setOpponent(nullptr);
        ComeBack();
        WaitToSee("Daily next");
        player.Look("Mission");
        EXPECT_TRUE(player.Read("Mission verdict").starts_with(title)) << player.Read("Mission verdict");
    }
}

TEST_F(ResultPage, MedalsThatWerePaidStayThoughTheGameEndedBeforeTheirUpload) {
    game.InAnEarlierRun([&] {
        Enlist({.rank = 6});
        // Uploads the state from before the battle and waits for it. The service then holds the
        // old medals, and the next start has to prefer the newer ones in the save.
        SaveGame::myInstance()->SaveToServer();
        player.WaitUntil([] { return !SaveGame::myInstance()->savingBusy(); }, "he is uploaded");
        MakeUpBattle(true, Own().xp() + 40);
        player.Wait(0.5);
    });
    const int32_t paid = StoredProfile()->player()->medals();
    // Proves that the medals were in the save when the earlier run ended. Without them the rest
    // would test nothing.
    ASSERT_GT(paid, 20);
    game.OpenMenu();
    EXPECT_EQ(Own().medals(), paid);
    EXPECT_EQ(Own().allTimeMedals(), paid);
    EXPECT_EQ(AtService("medals"), paid);
}

// The next start loads the squad's table before the upload has succeeded.
TEST_F(ResultPage, SquadPointsThatWerePaidStayThoughTheirFirstUploadsFail) {
    game.InAnEarlierRun([&] {
        game.Prepare({.rank = 12});
        JoinSquad();
        game.OpenMenu();
        MakeUpBattle(true, Own().xp() + 40);
        player.Wait(0.5);
    });
    const int32_t paid = StoredProfile()->player()->squadPoints();
    ASSERT_GT(paid, 0);
    // The first two uploads of the new run fail, so the service's older points can arrive first.
    // The wait below leaves time for a later try to succeed.
    game.Fail("SavePlayerData", 2);
    game.OpenMenu();
    player.Wait(15);
    EXPECT_EQ(Own().squadPoints(), paid);
    EXPECT_EQ(AtService("squad_points"), paid);
}

TEST_F(ResultPage, AnAnswerToAnEarlierUploadTakesNoMedalsBack) {
    Enlist({.rank = 6});
    // The upload that follows carries the medals from before the battle, and its answer comes
    // late. By then the battle has been paid, and the old numbers in the answer must not replace
    // the new ones.
    game.Delay("SavePlayerData", 5);
    SaveGame::myInstance()->SaveToServer();
    MakeUpBattle(true, Own().xp() + 40);
    const int32_t paid = Own().medals(), streak = Own().winstreak();
    ASSERT_GT(paid, 20);
    ComeBack();
    EXPECT_EQ(Own().medals(), paid);
    EXPECT_EQ(Own().winstreak(), streak);
    EXPECT_EQ(AtService("medals"), paid);
}

TEST_F(ResultPage, MedalsOfASeasonThatHasEndedAreGone) {
    game.InAnEarlierRun([&] {
        Enlist({.rank = 6});
        SaveGame::myInstance()->SaveToServer();
        player.WaitUntil([] { return !SaveGame::myInstance()->savingBusy(); }, "he is uploaded");
        MakeUpBattle(true, Own().xp() + 40);
        player.Wait(0.5);
        // Ends the season behind the game's back. In an SQL update the right-hand sides see the
        // row as it was, so old_medals gets the former medals although the same statement sets
        // them to zero.
        ServiceStore().Run("UPDATE players SET old_medals = medals, medals = 0, league_ended = 1 WHERE made_up = 0");
    });
    const int32_t paid = StoredProfile()->player()->allTimeMedals();
    game.OpenMenu();
    EXPECT_EQ(Own().medals(), 0);
    // Only the season's medals are lost. The total keeps what the last battle of that season has
    // paid.
    EXPECT_EQ(Own().allTimeMedals(), paid);
}
