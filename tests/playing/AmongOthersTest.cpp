// Plays some weeks of a player among the made-up ones. The other players, the seasons and the invasions follow the
// rules of the local service.
#include "framework/core/UniversalTime.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/menus/profiles/SquadInfoDialog.h"
#include "game/menus/welcome/StartUpDialogs.h"
#include "game/state/player/UserInfo.h"
#include "tests/player/Fighter.h"
#include "tests/playing/WithSquad.h"

namespace Olvex::Testing {

using Engine::DateTime;
using Framework::UniversalTime;

namespace {

// Plays one continuous story in which the steps share one account, one squad and one menu, so each
// step builds on what the step before it left behind. He must be in a squad before he can lend
// cards or meet an invasion, and he leaves that squad only to found his own. Actions go through
// taps on named controls, while queries to the service's database pick the partners and confirm
// some of the results. Game time passes in long sleeps, after which the squad has to be reloaded
// before its state tells anything new.
constexpr double Hour = 3600;

class AmongOthers : public WithSquad<GameTest> {
protected:
    static WarcardEntity& Card(WarcardNames id) { return *Warcards::instance()->GetWarcard(id); }
    static Zub::Service::InvasionData Invasion() { return Squad().invasion(); }
    // An id alone isn't enough, because an invasion can be known before it begins. It counts only
    // once its start time has been reached.
    static bool IsInvaded() {
        return !Invasion().invasionId.empty() && DateTime::FromBinary(Invasion().startTime) <= UniversalTime::now();
    }
    static bool IsHostage() { return Squad().player()->isHostaged(); }

    // Checks the condition before the first sleep, so a state that already holds costs no game
    // time. It gives up after 101 sleeps: the round with hours = 200 still sleeps, and the one
    // with 202 throws.
    void SleepUntil(const std::function<bool()>& holds) {
        for (int hours = 0; !holds(); hours += 2) {
            if (hours > 200) throw Stuck("He sleeps in vain");
            game.Sleep(2 * Hour);
            // The conditions look at the squad as it was last loaded, so without this reload they
            // would see the state from before the sleep.
            Squad().Reload();
            player.WaitUntil([] { return !Squad().isBusy(); }, "the squad is loaded");
            player.Wait(0.2);
        }
    }
    void CloseDialogs() {
        // The limit of 20 keeps a dialog that none of the known buttons closes from holding the
        // test forever. The check below then reports it.
        for (int i = 0; Menu().topDialog() && i < 20; ++i) CloseOne();
        EXPECT_FALSE(Menu().topDialog());
    }
    void CloseOne() {
        player.Wait(1);
        // The order decides, since only the first button that can be tapped is used. If none can,
        // the call merely waits two seconds and the dialog stays.
        for (const char* button : {"Transaction/Ok", "Take", "Continue", "Ok", "Close"}) {
            if (!player.CanTap(button)) continue;
            player.Tap(button);
            break;
        }
        player.Wait(1);
    }

    // Returns the names of the dialogs that appear when the player comes back to the menu, and closes each.
    std::vector<std::string> ReturnToMenu() {
        std::vector<std::string> seen;
        Menu().startUpDialogs->ShowStartUpDialogs();
        while (Menu().startUpDialogs->isShowingDialogs()) {
            player.Wait(0.2);
            // Between two dialogs there can be a moment with none on top while the sequence still
            // runs.
            if (!Menu().topDialog()) continue;
            // The name has to be noted before the dialog is closed. A dialog that outlives
            // CloseOne is listed again in the next round.
            seen.push_back(Menu().topDialog()->object().name);
            CloseOne();
        }
        return seen;
    }

    void JoinByAsking();
    void LendAndTakeACard();
    void FightAnInvader();
    void MissTheNextAndBuyFreedom();
    void SeeTheEndsOfSeasons();
    void FoundAndLeadASquad();
};

void AmongOthers::JoinByAsking() {
    // Takes the largest squad that must approve a newcomer but demands no medals. The second sort
    // key makes the choice the same when several squads are equally large.
    const auto squad = Service().AskOne(
        "SELECT id, name FROM squads WHERE made_up AND asks_first AND min_medals = 0 AND members BETWEEN 4 AND 12"
        " ORDER BY members DESC, number LIMIT 1");
    OpenPage();
    player.Tap("JoinSquad");
    player.Tap("ByName");
    Enter("Wanted", squad["name"]);
    player.Tap("Search");
    player.Tap("Join");
    player.Tap("Yes");
    Dismiss(Texts::RequestHasBeenSent());
    player.Tap("Wait");
    WaitForMainPage();
    player.Wait(60); // the squad's answer to his request needs some time
    OpenPage();
    WaitUntilLoaded();
    EXPECT_EQ(OwnSquad(), squad["id"].As<std::string>());
}

void AmongOthers::LendAndTakeACard() {
    game.Sleep(24 * Hour);
    player.Tap("CardPool");
    player.Tap("Ranger");
    player.Tap("AmmoBox/Take");
    player.Tap("Close");
    player.WaitUntil([&] { return !player.Sees("Donate panel"); }, "the card is lent");
    // The test began with 3 of these cards, and lending one leaves 2.
    EXPECT_EQ(Card(WarcardNames::AmmoBox).count(), 2);

    // Looks for a mate who has lent something: the pattern needs one hex digit other than 0. Bytes
    // 00 05 give "0005" and match, while "0000" doesn't.
    const auto mate = Service().AskOne(
        "SELECT name, donated_cards FROM players WHERE squad = ? AND made_up AND"
        " hex(donated_cards) GLOB '*[1-9A-F]*' LIMIT 1",
        {OwnSquad()});
    const std::vector<uint8_t> cards = mate["donated_cards"];
    // The first nonzero byte is itself the id of a card. The query lets through only rows that
    // have such a byte, so the search doesn't run to the end.
    const auto id = static_cast<WarcardNames>(*std::ranges::find_if(cards, [](uint8_t card) { return card > 0; }));
    const int before = Card(id).count();
    player.Wait(1);
    player.Tap(mate["name"].As<std::string>());
    player.Wait(0.5);
    player.TapAt(player.Find(Card(id).object().name).value());
    player.Tap("Done");
    player.WaitUntil([&] { return !player.Sees("Withdraw panel"); }, "the card is taken");
    EXPECT_EQ(Card(id).count(), before + 1);
}

void AmongOthers::FightAnInvader() {
    SleepUntil(IsInvaded);
    // The id is kept to notice the end of this invasion. Both an empty id and that of a following
    // invasion differ from it.
    const std::string invasion = Invasion().invasionId;
    player.Tap("Own squad/Invasion");
    player.Tap("Attack");
    player.WaitUntil([] { return !GameMainMenu::instance(); }, "the battle is loaded");
    // Loading and fighting take longer than ordinary menu steps. The former patience is put back
    // as soon as the damage has been listed.
    const double patience = std::exchange(player.patience, 60);
    Fighter(player).Fight();
    game.WaitForScene("MainMenu", 100);
    player.WaitUntil([&] { return player.Sees(Texts::TopDamagers()); }, "his damage is listed");
    player.patience = patience;
    EXPECT_GT(Squad().player()->damage, 0);

    SleepUntil([&] { return Invasion().invasionId != invasion; });
    CloseDialogs(); // closes the result of the invasion, too
    EXPECT_FALSE(IsHostage()) << "he has fought";
}

void AmongOthers::MissTheNextAndBuyFreedom() {
    SleepUntil(IsInvaded);
    const std::string invasion = Invasion().invasionId;
    // He lets the whole invasion pass without attacking, which is what makes him a hostage.
    SleepUntil([&] { return Invasion().invasionId != invasion; });
    player.Tap("Take");
    WaitFor(Texts::YouAreHostaged());
    player.WaitUntil([] { return !Menu().topDialog(); }, "the jail has closed");
    player.Tap("Own squad/Members");
    player.Tap("Own squad/Free");
    const uint32_t before = Gold();
    player.Tap("Free hostage/Free");
    player.WaitUntil([] { return !Menu().topDialog(); }, "the jail has opened");
    EXPECT_LT(Gold(), before);
    // Asks for the squad again, so that his freedom is checked on newly loaded data.
    Reload();
    EXPECT_FALSE(IsHostage());
    LeavePage();
}

void AmongOthers::SeeTheEndsOfSeasons() {
    game.Sleep(7 * 24 * Hour); // by then at least one season of each kind has ended
    std::vector<std::string> seen;
    // The placeholder {""} only lets the loop start. The body replaces it before the step appends
    // anything, so it never gets into seen. The loop ends at the first return that shows no
    // dialog.
    for (std::vector<std::string> more = {""}; !more.empty(); seen.insert(seen.end(), more.begin(), more.end())) {
        more = ReturnToMenu(); // each return shows the end of one season of each kind
    }
    for (const char* name : {"League finished", "Division finished", "Streaks finished"}) {
        EXPECT_GE(std::ranges::count(seen, name), 1) << name << testing::PrintToString(seen);
    }
    const uint32_t gold = Gold();
    const uint32_t cash = GameDatabase::instance()->GetCurrencyCount(CurrencyType::Cash);
    // One more return must neither show a season again nor pay for it again, hence the comparison
    // with the balances noted just before.
    EXPECT_EQ(ReturnToMenu(), std::vector<std::string>());
    EXPECT_EQ(Gold(), gold);
    EXPECT_EQ(GameDatabase::instance()->GetCurrencyCount(CurrencyType::Cash), cash);
}

void AmongOthers::FoundAndLeadASquad() {
    OpenPage();
    player.Tap("Head/Leave");
    player.Tap("Yes");
    WaitFor(Texts::JoinOrCreateMsg());
    player.Tap("CreateSquad");
    Enter("New squad name", "Wolves");
    player.Tap("Found");
    WaitUntilLoaded();

    const std::string squad = OwnSquad(), heir = AskToJoin();
    // The request was made behind the page's back, so the page must be loaded again before Accept
    // can appear.
    Reload();
    player.Tap("Accept");
    WaitForMembers(2);

    LeavePage();
    Menu().squadInfo->ShowDialog(Service().AskOne("SELECT id FROM squads WHERE made_up ORDER BY number LIMIT 1")["id"]);
    player.Tap("Squad info/Send invasion");
    player.Tap("Send invader");
    player.WaitUntil([&] { return !player.Sees(Texts::SendInvasionCost()); }, "he is sent");
    CloseDialogs();
    // The row in the service's table proves that the invasion was recorded there, beyond the
    // dialog having closed.
    EXPECT_TRUE(Service().AskOne("SELECT 1 FROM invasions WHERE sender = ?", {squad}));

    OpenPage();
    // Each round makes one tap and waits for the page to load, so that the degree is read anew
    // before the next one.
    while (DegreeOf(heir) != CoLeader) {
        player.Tap(player.CanTap("Raise") ? "Raise" : "Promote");
        WaitUntilLoaded();
    }
    player.Tap("Leave squad");
    player.Tap("Yes");
    player.Tap("Leadership/Promote");
    WaitFor(Texts::JoinOrCreateMsg());
    // Leaving passes the leadership on: the heir rises from co-leader to leader, and the founder's
    // own squad id becomes empty.
    EXPECT_EQ(DegreeOf(heir), Leader);
    EXPECT_EQ(OwnSquad(), "");
}

} // namespace

TEST_F(AmongOthers, JoinsFightsIsCaughtAndLeadsASquadOfHisOwn) {
    game.Prepare({.rank = 20, .cash = 5'000, .gold = 3'000, .hasArmy = true, .name = "Ranger"});
    Card(WarcardNames::AmmoBox).setCount(3);
    // Written straight into the service before the menu opens, so that the first load already
    // brings this league and these medals.
    Service().Run("UPDATE players SET league = ?, medals = 300, best_win_streak = 60 WHERE id = ?",
                  {Zub::Service::LeagueId::Gold2, OwnId()});
    game.OpenMenu();
    for (int visit = 0; visit < 2; ++visit) ReturnToMenu(); // the first visit loads his league, the second its end
    JoinByAsking();
    LendAndTakeACard();
    FightAnInvader();
    MissTheNextAndBuyFreedom();
    SeeTheEndsOfSeasons();
    FoundAndLeadASquad();
}

} // namespace Olvex::Testing
