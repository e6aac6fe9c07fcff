// Tests the leaderboards and the squad's best members, with a hundred players.
#include "engine/canvas/CanvasRect.h"
#include "engine/canvas/controls/ScrollView.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/core/UniversalTime.h"
#include "framework/io/SaveUtil.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "framework/ui/tabs/TabPanel.h"
#include "game/database/leagues/AllTimeLeagueLoader.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/menus/boards/BestSquadUsers.h"
#include "game/menus/boards/BestWinnerUsers.h"
#include "game/menus/boards/ScoreBoards.h"
#include "game/menus/boards/SquadBests.h"
#include "game/menus/boards/SquadWar.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/squad/SquadPage.h"
#include "game/net/SquadCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"
#include "game/state/saving/ServiceState.h"
#include "game/text/Texts.h"
#include "game/widgets/ItemIndicator.h"
#include "game/wire/Encoder.h"
#include "game/wire/SingleValues.h"
#include "game/wire/service/LeaderBoards.h"
#include "game/wire/service/LeagueRecords.h"
#include "game/wire/service/SquadRecords.h"
#include "tests/player/Crowd.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {

using namespace Engine;
using namespace Game;
using namespace Zub::Service;
using Framework::UniversalTime;
using Framework::IO::SaveUtil;
using ServerEncoding::Encoder;

namespace {

// Checks the leaderboards, the loaders behind them and the squad's bests against tables that a
// test can script. A Crowd makes the records, the answers encode them, and a hook that runs before
// a call delivers the matching answer or breaks the connection. Open installs this hook and puts
// the player into a squad, so what the first load should bring has to be set before it, while
// later changes show at the next load. Many tests then count calls while time passes, to prove
// both that a table is renewed and that the service isn't asked too often.
GameMainMenu& Menu() { return *GameMainMenu::instance(); }

template <class Component>
Component& Find() {
    // This also reaches boards whose page isn't open: several tests fetch their board before they
    // tap Leaderboards.
    return *Ref(Menu().object().FindBelow<Component>(true));
}

// The player belongs to a squad. All tables come from `crowd` instead of the service.
template <class Base>
class AtTheBoards : public Base {
protected:
    using Base::game;
    using Base::player;

    Crowd crowd{.own = 16};
    // The answers read this value, the rivals and the crowd at the moment of the call. A test may
    // therefore change them later and reload.
    LeagueId league = LeagueId::Gold2;
    int rivals = Crowd::Players; // players in his league

    // The answer to each call. If it is empty, the connection breaks.
    std::map<std::string, std::function<std::vector<uint8_t>()>> answers = {
        {"LoadPlayerLeague", [this] { return Encoder::Encode(crowd.WeeklyLeague(league, rivals)); }},
        {"LoadAllLeague", [this] { return Encoder::Encode(Crowd().WeeklyLeague(league)); }},
        {"LoadDivision", [this] { return Encoder::Encode(crowd.Division("Own")); }},
        {"GetSquadInfoData", [this] { return Encoder::Encode(crowd.Infos()); }},
        {"GetBestSquadUsers", [] { return Encoder::Encode(Crowd().BestMembers()); }},
        {"GetBestWinnerUsers", [this] { return Encoder::Encode(crowd.BestWinners()); }},
    };

    void Open(const Veteran& veteran = {.rank = 24, .cash = 5000, .gold = 60, .hasArmy = true}) {
        player.patience = 20;
        game.Prepare(veteran);
        // Has to be in place before the menu opens, because the menu's own first loads are to be
        // answered from here too.
        game.beforeCall = [this](const std::string& call) { AnswerTo(call); };
        game.OpenMenu();
        SaveGame::profile().player()->squadId = "Own";
        // The squad id has only just been written into the profile, so the division is asked for
        // once more, now for this squad.
        LeagueManager::squad()->Reload();
        // Waits for the end of the call and not for its success, so that tests in which
        // LoadDivision breaks get past this point too.
        player.WaitUntil([] { return !LeagueManager::squad()->isBusy(); }, "the squad has been asked for");
    }
    // Starts from the main page, where the Leaderboards button is. A test that opens several
    // boards has to go back before each further one.
    void OpenBoard(const std::string& tab) {
        player.Tap("Leaderboards");
        player.Tap(tab);
        player.Wait(1);
    }

private:
    // Runs before a call and settles only that one. The answer is built anew each time, so it
    // shows the present state of the test. A call without an entry is left alone and reaches the
    // local service.
    void AnswerTo(const std::string& call) {
        const auto found = answers.find(call);
        if (found == answers.end()) return;
        const std::vector<uint8_t> answer = found->second();
        answer.empty() ? game.Fail(call) : game.AnswerOnce(call, answer);
    }
};

using BoardsTour = AtTheBoards<GameTour>;
using Boards = AtTheBoards<GameTest>;
TOUR(BoardsTour);

// Put in place of an answer, it makes each following call of that name fail until the entry is
// replaced.
std::vector<uint8_t> Broken() { return {}; }

// The names in a list's rows. Rows that haven't come into view yet don't exist.
std::vector<std::string> Names(const Framework::DynamicScrollView& list) {
    std::vector<std::string> names;
    for (const Object* row : list.Items()) {
        if (row) names.push_back(row->Need<PlayerRow>().name->text());
    }
    return names;
}

} // namespace

// ---- The pictures ----

TEST_P(BoardsTour, EveryBoard) {
    Open();
    player.Look("Squad war button");
    player.Tap("Squad war");
    player.Look("Squad war");
    player.Tap("League");
    player.Look("League");
    player.Tap("TopSquadUsers");
    player.Look("Best squad members");
    player.Tap("TopWinStreaks");
    player.Look("Winners");
    // The longer path tells this tab from the league's own AllTime tab, which is tapped further
    // down.
    player.Tap("TopWinStreaks tab/AllTime");
    player.Look("All-time winners");
    player.Tap("League");
    player.Tap("AllTime");
    player.Look("All time");
    player.PressBack();
    player.Tap("Tiles/Squad");
    player.Tap("Best");
    player.Wait(1);
    player.Look("Squad bests");
}

TEST_P(BoardsTour, AnOpenLeague) {
    // League, place and number of rivals are set before Open, because the menu loads the league
    // while it opens.
    league = LeagueId::Rookie2;
    crowd.own = 3;
    rivals = 12;
    Open({.rank = 4});
    player.Look("Locked squad war");
    player.Tap("Leaderboards");
    player.Look("Rookies");
}

TEST_P(BoardsTour, ASmallLeague) {
    crowd.own = 0;
    rivals = 30;
    Open();
    SaveGame::profile().player()->medals = 90;
    player.Tap("Leaderboards");
    player.Look("Thirty players");
}

// Does without Open, so no hook is installed and the boards show what the local service itself
// delivers.
TEST_F(Boards, TheServiceFillsThemAll) {
    answers.clear();
    game.Prepare({.rank = 12, .hasArmy = true});
    game.Sleep(3 * 86'400);
    game.OpenMenu();
    ZubClient::SearchSquad search("", 0);
    player.WaitUntil([&] { return search.done(); }, "squads are found");
    for (const DivisionSquadData& squad : search.result().squads) {
        // He needs a squad that takes him at once: no approval, no medals demanded and, by the
        // next line, a free place. Only the first such squad is joined.
        const bool isOpen = !squad.memberNeedAccepted && squad.minAllTimeMedals == 0;
        if (!isOpen || Zub::Service::DivisionDesc::IsFull(squad.xp, squad.members)) continue;
        Menu().JoinSquad(squad.squadId);
        break;
    }
    player.WaitUntil([] { return LeagueManager::squad()->isLoaded(); }, "he is in a squad");
    player.Tap("Leaderboards");
    for (const std::string tab : {"AllTime", "League", "SquadWar", "TopSquadUsers", "TopWinStreaks"}) {
        player.Tap("Tabs/" + tab);
        player.Wait(1);
        player.Look(tab + " of the service");
        // More than three rows shows that the board holds others besides the player himself.
        EXPECT_GT(Menu().object().FindAllBelow<PlayerRow>().size(), 3) << tab;
    }
}

TEST_F(Boards, TheyFollowTheLanguage) {
    Open();
    // The first round fills the boards in the language of the start. The second shows that boards
    // which already exist take on the new one.
    for (const bool changed : {false, true}) {
        if (changed) Framework::Localization::setSelectedLanguage(Framework::Language::Persian);
        player.Tap("Leaderboards");
        for (const std::string tab : {"SquadWar", "TopSquadUsers", "TopWinStreaks", "League"}) {
            player.Tap("Tabs/" + tab);
            player.Wait(1);
            if (changed) player.Look(tab + " in another language");
        }
        player.PressBack();
    }
    const auto& board = Find<BestSquadUsers>();
    // The expected text is made after the change of language, for a row that the first round had
    // already filled.
    EXPECT_EQ(board.memberScrollView->GetObject(0)->Need<RankedRow>().position->text(), Framework::Format::Convert(1));
}

TEST_F(Boards, WhoHasNoSquadIsLedToThem) {
    // Open still writes a squad id into his profile, but without scripted answers the division is
    // asked of the local service, where he has joined no squad.
    answers.clear();
    Open({.rank = 10});
    player.Tap("Leaderboards");
    player.Wait(1);
    EXPECT_FALSE(player.CanTap("Tabs/SquadWar"));
    EXPECT_FALSE(player.CanTap("Tabs/TopSquadUsers"));
    player.PressBack();
    player.Tap("Squad war");
    // The same button that otherwise opens the squad war now brings him to the page of squads.
    // Waiting for rest lets the change of pages finish.
    player.WaitUntil([] { return Menu().isAtRestOn(Menu().squad.get()); }, "the squads are offered");
}

TEST_F(Boards, TheLeaguesPageLeadsToItsBoardAlsoAfterTheSquadWar) {
    Open();
    // Leaves the squad war as the tab that was shown last, so that the way through the league page
    // has something to undo.
    player.Tap("Squad war");
    player.Wait(1);
    player.PressBack();
    player.Tap("Main page/League");
    player.Tap("League page/Leaderboards");
    player.Wait(2);
    const auto& tabs = *Ref(Menu().topPage()->object().FindBelow<Framework::TabPanel>());
    EXPECT_EQ(tabs.selectedTab(), 0);
    // The number of the tab and the look of its button are checked separately, since one could
    // change without the other.
    EXPECT_TRUE(tabs.buttons[0]->isSelected());
}

// ---- Finding oneself ----

TEST_F(Boards, FindMePointsAtARowThatOnlyComesByTheScrolling) {
    Open();
    const ItemIndicator& indicator = *Menu().indicator;
    player.Tap("Leaderboards");
    for (const std::string tab : {"AllTime", "SquadWar", "TopSquadUsers", "TopWinStreaks"}) {
        player.Tap("Tabs/" + tab);
        player.Wait(2);
        // The indicator must be gone at first, or one left from the tab before would pass for a
        // find on this tab.
        ASSERT_FALSE(indicator.isShowing()) << tab;
        // Position 1 is the top of a list. From there his own row lies out of view and has to be
        // brought in by the search.
        for (auto* list : Menu().object().FindAllBelow<ScrollView>()) list->SetScrollPosition(Axis::Vertical, 1);
        player.Wait(0.5);
        player.Tap("Find me");
        player.WaitUntil([&] { return indicator.isShowing(); }, "he is found at " + tab);
        player.Wait(0.5);
        const auto rows = Menu().object().FindAllBelow<PlayerRow>();
        const auto own = std::ranges::find_if(rows, [](const PlayerRow* row) { return row->user()->isPlayer(); });
        // Stops the test here if his row hasn't been made, because the next line dereferences the
        // iterator.
        ASSERT_NE(own, rows.end()) << tab;
        // Row and indicator are compared by height only. A difference of up to 1 is accepted.
        const float distance = (*own)->place().position().y - indicator.indicator->place().position().y;
        EXPECT_NEAR(distance, 0, 1) << tab;
    }
}

// ---- The league of the week ----

TEST_F(Boards, TheTipSaysWhatTheLeaguePays) {
    struct Case {
        LeagueId league;
        int rivals;
        int medals;
        std::string tip; // empty: no tip is shown, and the list has its whole height
    };
    crowd.own = 0;
    Open();
    const auto& board = Find<PlayerLeagueScoreboard>();
    player.Tap("Leaderboards");
    float heightWithTip = 0;
    // With 30 medals 70 are missing, so the goal is 100, and at 130 the tip stays at 0 instead of
    // going negative. In the Gold league the prize is shown for 30 rivals but no longer for 31.
    // The case without a tip has to come after one with a tip, whose height it is compared with.
    for (const Case& each :
         {Case{LeagueId::Rookie2, 12, 30, "Earn 70\nto advance to Rookie\u00A0I"},
          Case{LeagueId::Rookie2, 12, 130, "Earn 0\nto advance to Rookie\u00A0I"},
          Case{LeagueId::Gold2, 30, 0, "4250\nFirst-Place Prize"}, Case{LeagueId::Gold2, 31, 0, ""}}) {
        league = each.league;
        rivals = each.rivals;
        SaveGame::profile().player()->medals = each.medals;
        // The board is already open, so only a reload brings it the league and the number of
        // rivals of this case.
        LeagueManager::player()->Reload();
        player.Wait(1);
        const float height = board.scrollView->object().Need<CanvasRect>().height();
        if (each.tip.empty()) {
            EXPECT_FALSE(board.headerTip->active());
            EXPECT_GT(height, heightWithTip);
        } else {
            EXPECT_EQ(player.Read("Tip"), each.tip);
            heightWithTip = height;
        }
    }
}

TEST_F(Boards, SectionsOfTheLeagueSayWhereTheyGo) {
    Open();
    OpenBoard("League");
    const auto& list = *Find<PlayerLeagueScoreboard>().scrollView;
    // The three rows beyond the players are headings of sections, such as the one read below.
    EXPECT_EQ(list.count(), Crowd::Players + 3);
    list.scrollView()->SetScrollPosition(Axis::Vertical, 1);
    player.Wait(0.5);
    EXPECT_TRUE(player.Sees("Advancing to Gold\u00A0I"));
    // Position 0 is the bottom. The last row has to come into view before it can be asked for its
    // medals.
    list.scrollView()->SetScrollPosition(Axis::Vertical, 0);
    player.Wait(0.5);
    EXPECT_EQ(list.GetObject(list.count() - 1)->Need<ScoreBoardItem>().medals->text(), "-9");
}

// ---- Tables that fail, and records that can't be read ----

TEST_F(Boards, ADamagedRecordGivesABlankRow) {
    answers["GetBestWinnerUsers"] = [this] {
        BestWinnerUserDataCollection table = crowd.BestWinners(4);
        // One record is emptied, and the next gets a first byte that makes it unreadable. Both
        // keep their places as rows without a name, and the two intact ones behind them are
        // neither lost nor moved up.
        table.users[0].userData.clear();
        table.users[1].userData.front() = 7;
        return Encoder::Encode(table);
    };
    Open();
    OpenBoard("TopWinStreaks");
    EXPECT_EQ(Names(*Find<BestWinnerUsers>().memberScrollView),
              std::vector<std::string>({"", "", "Ironside", "Night Falcon"}));
}

TEST_F(Boards, WithoutTheServiceHeStandsAloneAmongTheBestMembers) {
    answers["GetBestSquadUsers"] = Broken;
    Open();
    OpenBoard("TopSquadUsers");
    const auto& board = Find<BestSquadUsers>();
    // The only row is his own, made without any table from the service.
    ASSERT_EQ(board.memberScrollView->count(), 1);
    EXPECT_TRUE(board.playerOutOfTable());
    // He isn't in the table, so instead of an exact place he gets one beyond its end, written with
    // a plus.
    EXPECT_EQ(board.memberScrollView->GetObject(0)->Need<BestSquadUserItem>().position->text(), "+50");
    // His own points are known even without the table. For somebody else, who could only be known
    // from it, the result is 0.
    EXPECT_EQ(BestSquadUsers::GetPointsIfExist(SaveGame::profile().userId()), 180);
    EXPECT_EQ(BestSquadUsers::GetPointsIfExist("M1"), 0);

    answers["GetBestSquadUsers"] = [] { return Encoder::Encode(Crowd().BestMembers()); };
    // Leaving the tab and coming back makes the board ask again after the failure.
    player.Tap("Tabs/League");
    player.Tap("Tabs/TopSquadUsers");
    player.WaitUntil([&] { return board.memberScrollView->count() > 1; }, "the others have come");
}

TEST_F(Boards, AnotherSquadHasOtherBestMembers) {
    Open();
    OpenBoard("TopSquadUsers");
    EXPECT_EQ(game.CountOf("GetBestSquadUsers"), 1);
    // The new answer and the new id must both be there before the reload, or the division of the
    // old squad would come back.
    answers["LoadDivision"] = [this] { return Encoder::Encode(crowd.Division("Other")); };
    SaveGame::profile().player()->squadId = "Other";
    LeagueManager::squad()->Reload();
    player.Wait(1);
    // Nobody touches the board, so the second call comes from the change of squad alone.
    EXPECT_EQ(game.CountOf("GetBestSquadUsers"), 2);
}

TEST_F(Boards, ALostReloadTakesNothingAway) {
    Open();
    // Both tables have been loaded once by now. From here on each reload fails, and what was
    // loaded must remain.
    answers["LoadPlayerLeague"] = answers["LoadDivision"] = Broken;
    LeagueManager::player()->Reload();
    LeagueManager::squad()->Reload();
    player.Wait(1);
    OpenBoard("League");
    EXPECT_EQ(Find<PlayerLeagueScoreboard>().scrollView->count(), Crowd::Players + 3);
    player.Tap("Tabs/SquadWar");
    player.Wait(1);
    EXPECT_GT(Find<SquadWarScoreboard>().scrollView->count(), 0);
    // The tab stays open to him, so a lost reload isn't taken for having no squad.
    EXPECT_TRUE(player.CanTap("Tabs/TopSquadUsers"));
}

// The first load after the night is lost.
TEST_F(Boards, OnesThatWereLeftOpenOverNightAreNewInTheMorning) {
    struct Case {
        std::string tab, call;
        const Framework::DynamicScrollView& list;
    };
    Open();
    // The lists are taken before their boards are opened, and the same objects are watched through
    // the night.
    for (const auto& [tab, call, list] :
         {Case{"League", "LoadPlayerLeague", *Find<PlayerLeagueScoreboard>().scrollView},
          Case{"SquadWar", "LoadDivision", *Find<SquadWarScoreboard>().scrollView},
          Case{"TopSquadUsers", "GetBestSquadUsers", *Find<BestSquadUsers>().memberScrollView},
          Case{"AllTime", "LoadAllLeague", *Find<AllTimeLeagueScoreboard>().scrollView},
          Case{"TopWinStreaks", "GetBestWinnerUsers", *Find<BestWinnerUsers>().memberScrollView}}) {
        OpenBoard(tab);
        const int rows = list.count(), calls = game.CountOf(call);
        EXPECT_GT(rows, 1) << tab;
        // Keeps the good answer for later and lets the calls fail from now on.
        const auto answer = std::exchange(answers[call], Broken);
        game.Sleep(9 * 3'600);
        player.Wait(3);
        const int lost = game.CountOf(call);
        // At least one load was tried within three seconds of waking. It failed, and the old rows
        // are still shown.
        EXPECT_GT(lost, calls) << tab;
        EXPECT_EQ(list.count(), rows) << tab;
        answers[call] = answer;
        player.Wait(10);
        // Exactly one more call in ten seconds shows two things: the failed load is repeated
        // without any tap, and a success ends the repeating.
        EXPECT_EQ(game.CountOf(call), lost + 1) << tab;
        EXPECT_EQ(list.count(), rows) << tab;
        player.PressBack();
        player.Wait(1);
    }
}

// Each time the phone sleeps for a while, and the board is old when its reader comes back.
TEST_F(Boards, StayWhereTheyAreReadAndShowNoOldRowsWhenTheyAreOpened) {
    struct Case {
        std::string tab, call;
        LeagueLoaderBase* table;
        const StandingsBoard& board;
    };
    // A place in the lower part of the list that the board wouldn't choose by itself. Any move
    // away from it can therefore be noticed.
    constexpr float Place = 0.3f;
    Open();
    for (const auto& [tab, call, table, board] :
         {Case{"League", "LoadPlayerLeague", LeagueManager::player(), Find<PlayerLeagueScoreboard>()},
          Case{"SquadWar", "LoadDivision", LeagueManager::squad(), Find<SquadWarScoreboard>()},
          Case{"AllTime", "LoadAllLeague", LeagueManager::allTime(), Find<AllTimeLeagueScoreboard>()}}) {
        OpenBoard(tab);
        player.Wait(2);
        ScrollView& view = *board.scrollView->scrollView();
        view.SetScrollPosition(Axis::Vertical, Place);
        player.Wait(1);
        const auto answer = answers[call];
        // The reader stays on the board through two renewals, the first with a good answer in
        // store, the second with a broken one.
        for (const bool fails : {false, true}) {
            const int calls = game.CountOf(call);
            if (fails) answers[call] = Broken;
            game.AnswerOnce(call, answer(), 2);
            // A sleep of 130 seconds is enough to make the table old, as the count of calls below
            // confirms.
            game.Sleep(130);
            for (int second = 0; second < 15; ++second) {
                player.Wait(1);
                // Checked second by second, because a loading sign or a jump of the list might
                // show only briefly while the new table comes in.
                EXPECT_FALSE(board.loading->active()) << tab << second;
                EXPECT_NEAR(view.scrollPosition().y, Place, 0.01f) << tab << second;
            }
            // Without this check the quiet seconds above would prove nothing, since there might
            // have been no load at all.
            EXPECT_GT(game.CountOf(call), calls) << tab;
        }
        answers[call] = answer;
        // Tells only that the list has left the place set by the test, which here stands for the
        // jump to his own row.
        const auto isAtOwnRow = [&] { return std::abs(view.scrollPosition().y - Place) > 0.01f; };
        player.PressBack();
        game.Sleep(130);
        // The answer is held back for 3 seconds. OpenBoard waits one, so the loading sign is still
        // there, and after four more it must be gone.
        game.AnswerOnce(call, answer(), 3);
        OpenBoard(tab);
        EXPECT_TRUE(board.loading->active()) << tab;
        player.Wait(4);
        EXPECT_FALSE(board.loading->active()) << tab;
        EXPECT_TRUE(isAtOwnRow()) << tab;

        // Goes back to the known place first, or the list would already be at his row and the last
        // check couldn't fail.
        view.SetScrollPosition(Axis::Vertical, Place);
        player.PressBack();
        player.Wait(1);
        // Loads the table while its board is closed. Opening the board must then still lead to his
        // row, although no load is awaited.
        table->Reload();
        player.Wait(1);
        OpenBoard(tab);
        EXPECT_TRUE(isAtOwnRow()) << tab << " was loaded while it was closed";
        player.PressBack();
        player.Wait(1);
    }
}

// It answers with the old season until it has finished.
TEST_F(Boards, TheServiceIsLeftInPeaceWhileItEvaluatesASeason) {
    int64_t end = 0;
    answers["LoadPlayerLeague"] = [&] {
        LeagueData table = crowd.WeeklyLeague(league);
        // The argument counts days, so this is one hour ahead. Only the first answer sets the end
        // and later ones repeat it, which leaves the season past its end when the hour is over.
        if (end == 0) end = Crowd::In(1.0 / 24);
        table.endTime = end;
        return Encoder::Encode(table);
    };
    // Counts only the calls made within the given seconds, whatever happened before.
    const auto loadsIn = [&](double seconds) {
        const int before = game.CountOf("LoadPlayerLeague");
        player.Wait(seconds);
        return game.CountOf("LoadPlayerLeague") - before;
    };
    Open();
    OpenBoard("League");
    // One second more than the hour, so the season has just ended for the player while the answers
    // still bring the old one.
    game.Sleep(3'601);
    player.Wait(1);
    // A finished season makes the loader ask again, but at most three times in three minutes.
    EXPECT_LE(loadsIn(180), 3);

    answers["GetServerBusyState"] = [] { return Encoder::Encode(ServerEncoding::BooleanData{true}); };
    // While the service is known to be busy, the league isn't asked for at all. The scripted
    // answer keeps the state from being cleared when it is asked for.
    ServiceState::isServerBusy = true;
    EXPECT_EQ(loadsIn(120), 0);
    answers.erase("GetServerBusyState");
    // With the end forgotten, the next answer brings a season that runs for another hour. One load
    // is then enough, and the time left is positive again.
    end = 0;
    EXPECT_EQ(loadsIn(5), 1);
    EXPECT_GT(LeagueManager::player()->timeToEnd(), 0);
}

TEST_F(Boards, WinnersAreAskedForAgainAfterABattleOrAWhileAndStayThroughAFailure) {
    Open();
    OpenBoard("TopWinStreaks");
    // Leaves the tab, returns to it and gives the number of calls since the start of the test, so
    // equal results mean that nothing was asked.
    const auto reopen = [this] {
        player.Tap("Tabs/League");
        player.Tap("Tabs/TopWinStreaks");
        player.Wait(0.5);
        return game.CountOf("GetBestWinnerUsers");
    };
    // The table from the first opening is still new, so the visit costs no second call.
    EXPECT_EQ(reopen(), 1);
    // Marks the table as out of date, the case of a finished battle. The next visit asks again
    // although little time has passed.
    BestWinnerUsers::Invalidate();
    player.Wait(1);
    EXPECT_EQ(reopen(), 2);
    const auto answer = std::exchange(answers["GetBestWinnerUsers"], Broken);
    // Here the mere passing of 20 seconds makes the table old. The call that follows is the one
    // that fails.
    player.Wait(20);
    EXPECT_EQ(reopen(), 3);
    // The table from before the failure still gives the win streaks of others.
    EXPECT_EQ(BestWinnerUsers::GetWinStreaksIfExist("M3"), 117);
    EXPECT_FALSE(Find<BestWinnerUsers>().loading->active());
    answers["GetBestWinnerUsers"] = answer;
    // After a failure the next visit may ask at once, without a further wait. The visit after that
    // finds a new table and makes no call.
    EXPECT_EQ(reopen(), 4);
    EXPECT_EQ(reopen(), 4);
}

TEST_F(Boards, TheWinnersOfTheNextSeasonComeThoughTheServiceIsLate) {
    const auto table = [this](int count, double seconds) {
        BestWinnerUserDataCollection winners = crowd.BestWinners(count);
        winners.endTime = UniversalTime::now() + TimeSpan::FromSeconds(seconds);
        // Encodes the table once and hands out the same bytes at each call. The end time therefore
        // stays fixed instead of moving along with the clock.
        return [answer = Encoder::Encode(winners)] { return answer; };
    };
    Open();
    answers["GetBestWinnerUsers"] = table(9, 10);
    OpenBoard("TopWinStreaks");
    // The season ends 10 seconds after its table was made, so by now it is over while the answer
    // still holds the old winners.
    player.Wait(13);
    answers["GetBestWinnerUsers"] = table(2, 86'400);
    // Nobody touches the board during these seconds. The two winners of the new season must come
    // by the board's own repeated asking.
    player.Wait(21);
    EXPECT_EQ(Find<BestWinnerUsers>().memberScrollView->count(), 2);
    const int calls = game.CountOf("GetBestWinnerUsers");
    player.Wait(30);
    // The new season lasts a day, so with its table loaded the asking has to stop.
    EXPECT_EQ(game.CountOf("GetBestWinnerUsers"), calls);
}

// ---- The squad war ----

TEST_F(Boards, WithoutSquadPointsThereIsNoGold) {
    answers["LoadDivision"] = [this] {
        DivisionData division = crowd.Division("Own", 5);
        // With each member at zero the squad has no points to reckon a reward from, and the board
        // must still show a plain 0.
        for (SquadUserData& member : division.playerSquad.members) member.points = 0;
        return Encoder::Encode(division);
    };
    crowd.own = 0;
    Open();
    OpenBoard("SquadWar");
    const auto& board = Find<SquadWarScoreboard>();
    EXPECT_EQ(board.playerSquadPoints->text(), "0");
    EXPECT_EQ(board.playerGoldReward->text(), "0");
}

TEST_F(Boards, TheSquadWarButtonAsksUntilTheServiceAnswers) {
    answers["LoadDivision"] = Broken;
    Open();
    const int before = game.CountOf("LoadDivision");
    player.Wait(5);
    // While no place is known, the button asks about once a second. One call more or less is
    // allowed for the moment at which the counting starts.
    EXPECT_NEAR(game.CountOf("LoadDivision") - before, 5, 1);
    answers["LoadDivision"] = [this] { return Encoder::Encode(crowd.Division("Own")); };
    player.Wait(2);
    const int answered = game.CountOf("LoadDivision");
    player.Wait(3);
    // The first good answer ends the asking, so three more seconds add no call.
    EXPECT_EQ(game.CountOf("LoadDivision"), answered);
    EXPECT_EQ(Find<SquadWarButton>().order->text(), "22");

    answers["LoadDivision"] = Broken;
    LeagueManager::squad()->Reload();
    player.Wait(5);
    // Only the reload itself is added. Now that a place is known, a failure no longer starts the
    // asking every second.
    EXPECT_EQ(game.CountOf("LoadDivision"), answered + 1);
    EXPECT_FALSE(Find<SquadWarButton>().loading->active()) << "the last place goes on to count";
}

// ---- The squad's bests ----

TEST_F(Boards, TheFirstOfTheBestIsNamedIfHeWasHereLately) {
    crowd.own = 3;
    answers["LoadDivision"] = [this] {
        DivisionData division = crowd.Division("Own", 4);
        // One minute is 1/1440 of a day, so he was last here five days and one minute ago, just
        // too long to be named.
        division.playerSquad.members[0].lastOnTime = Crowd::In(-5 - 1.0 / 1440);
        return Encoder::Encode(division);
    };
    answers["GetSquadInfoData"] = [this] {
        SquadInfoData infos = crowd.Infos(4);
        // Giving all members the same info makes them equal in these values, so that only their
        // order and their last visit decide. The first is passed over for his absence, which
        // leaves the second, NameAt(1).
        for (PlayerSquadInfoData& member : infos.members) member.info = infos.members[0].info;
        return Encoder::Encode(infos);
    };
    Open();
    player.Tap("Tiles/Squad");
    player.Tap("Best");
    player.Wait(1);
    for (const SquadBestItem* item : Menu().object().FindAllBelow<SquadBestItem>()) {
        if (item->mode >= SquadBestMode::MostAllTimeMedals) continue; // the members have different values in these
        EXPECT_EQ(item->userName->text(), crowd.NameAt(1));
    }
}

TEST_F(Boards, TheBestsComeAlsoAfterAFailureAndStayWhileTheyAreLoadedAgain) {
    answers["GetSquadInfoData"] = Broken;
    Open();
    player.Tap("Tiles/Squad");
    player.Tap("Best");
    player.Wait(1);
    // After the failed call no items are made at all, not even empty ones.
    EXPECT_TRUE(Menu().object().FindAllBelow<SquadBestItem>().empty());
    answers["GetSquadInfoData"] = [this] { return Encoder::Encode(crowd.Infos()); };
    // They have to appear while the page stays open, without a tap.
    player.WaitUntil([] { return !Menu().object().FindAllBelow<SquadBestItem>().empty(); }, "they are shown");
    answers["GetSquadInfoData"] = Broken;
    // The division still loads, but the infos asked for along with it break. The items already
    // shown must outlast that.
    LeagueManager::squad()->Reload();
    player.Wait(2);
    EXPECT_FALSE(Menu().object().FindAllBelow<SquadBestItem>().empty());
}

TEST_F(Boards, ASquadThatSleepsHasNoBests) {
    answers["LoadDivision"] = [this] {
        DivisionData division = crowd.Division("Own");
        // Six days is beyond the limit for all of them, his own entry in the squad included, so
        // nobody is left to be named.
        for (SquadUserData& member : division.playerSquad.members) member.lastOnTime = Crowd::In(-6);
        return Encoder::Encode(division);
    };
    Open();
    player.Tap("Tiles/Squad");
    player.Tap("Best");
    player.Wait(1);
    for (const SquadBestItem* item : Menu().object().FindAllBelow<SquadBestItem>()) {
        EXPECT_EQ(item->userName->text(), "");
        // Without a holder the value is -1. The ratio alone is written with two decimals, hence
        // "-1.00".
        EXPECT_EQ(item->value->text(), item->mode == SquadBestMode::BestWLRatio ? "-1.00" : "-1");
    }
}

} // namespace Olvex::Testing
