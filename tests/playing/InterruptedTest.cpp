// Opens each page and dialog of the menu, and then something comes from outside: a friend calls, the line goes, an
// answer is late, the phone sleeps. He must get home by taps within a minute, unless the game has closed for lack of a
// line; his money must be right, and his friend must have an answer.
#include "engine/canvas/Graphic.h"
#include "engine/canvas/controls/Selectable.h"
#include "engine/objects/Scene.h"
#include "engine/text/Text.h"
#include "framework/ui/pages/MenuPage.h"
#include "game/app/remote/AppVersionManager.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/goals/tickets/Skirmishes.h"
#include "game/menus/results/ResultScreenPage.h"
#include "game/menus/rewards/AssignmentsDialog.h"
#include "game/menus/search/FindOpponentPage.h"
#include "game/state/saving/PrefsData.h"
#include "tests/player/Sight.h"
#include "tests/playing/EveryPage.h"
#include "tests/playing/Peer.h"

namespace Olvex::Testing {

using namespace Engine;
using Zub::MPServer::CancelInvitationMSG;
using Zub::MPServer::InviteBattleAnswerMSG;
using Zub::MPServer::InviteMSG;
using Zub::MPServer::InviteToBattleMSG;

namespace {

constexpr const char* Friend = "1000060"; // see EveryPage
constexpr double Hour = 3'600;            // seconds

// Those that EveryPage knows, and what goes on by itself or leads to a battle.
std::vector<std::string> AllWays() {
    // The place in this list decides which way an event tries when there is no full sweep. Adding
    // at the end leaves the places of the others as they are.
    std::vector<std::string> all(std::begin(Ways), std::end(Ways));
    all.insert(all.end(), {"Skirmish", "Search", "Reminder of assignments", "Result", "Result > Another battle",
                           "Friends > Friends page/Play > Battle invitation/Accept"});
    return all;
}
// On these ways the money may still grow while he goes home, so Try asks only that it has not
// become less.
bool Pays(const std::string& way) { return way == "Skirmish" || way == "LootBoxes"; }

// Event points to members of Interrupted and so needs its definition, while Interrupted needs only
// the name of Event. Hence it is declared here and defined below the class.
struct Event;

// OpenMenu prepares one menu, and Try then takes one way, lets the event of the parameter happen,
// goes home and checks the money and the friend. The events are public and take no arguments, so
// that Event can point to them. They tell the later steps what to expect through isAnswerDue_,
// answers_ and ann_.
class Interrupted : public EveryPage, public testing::WithParamInterface<Event> {
public:
    // ---- What comes from outside ----

    void FriendCalls() { Call(); }
    void FriendCallsAndHeAccepts() {
        Call();
        // GetHome tries these before the buttons that refuse, so he accepts wherever he is asked.
        // If he was busy when she called, nothing is added, and he goes home as usual.
        if (isAnswerDue_) answers_.insert(answers_.end(), {"Small question/Yes", "Battle invitation/Accept"});
    }
    void FriendWithdraws() {
        Call();
        // A second passes so that he is already being asked when the call is withdrawn. After that
        // he owes no answer.
        player.Wait(1);
        ann_->Send(CancelInvitationMSG{Invitation()});
        isAnswerDue_ = false;
    }
    void FriendGoes() {
        Call();
        player.Wait(1);
        ann_->client().Disconnect();
        ann_ = nullptr; // she no longer waits for anything
        isAnswerDue_ = false;
    }
    // He has given up waiting, but the relay hasn't heard of it yet.
    void FriendAcceptsHisInvitation() {
        // He is the inviter this time, so no answer from him is due.
        const InviteMSG invitation{.inviterId = OwnId(), .invitedId = Friend};
        ClientManager::instance()->SendMessage(
            InviteToBattleMSG{invitation, ServerControl::AppVersionManager::currentVersion()});
        // The invitation must reach the relay before her answer to it does.
        player.Wait(0.1);
        ann_->Send(InviteBattleAnswerMSG{invitation, InviteBattleAnswerMSG::InvittationResult::Accepted});
        player.Wait(0.5);
    }
    void LineGoesForFiveSeconds() { CutLine(5); }
    void LineGoesForAMinute() { CutLine(60); }
    void AllThatRunsEnds() {
        // Only the clock jumps, and the game is not put to sleep as in PhoneSleepsOverNight.
        // Whatever has a time limit runs out while he is looking at it, and the 20 seconds let the
        // game react.
        player.clock.Advance(8 * Hour);
        player.Wait(20);
    }
    void PhoneSleepsForAMoment() { game.Sleep(200); }
    void PhoneSleepsOverNight() { game.Sleep(9 * Hour); }
    void TabletTakesOver() {
        // Changes his account as the service would keep it if he had begun to play on another
        // device: the counter has moved on, and that device stays active for a day.
        Service().Run(
            "UPDATE players SET device = 'tablet', device_counter = device_counter + 1, active_until = ? WHERE id = ?",
            {Servers::Players::now() + Day, OwnId()});
        player.Wait(32); // by then the phone has asked for the account again
    }
    void HePressesBack() {
        // The second press meets whatever the first one has uncovered.
        player.PressBack();
        player.PressBack();
    }
    // Stands for "no event", so that Open and Try can call both pointers of an Event without a
    // check.
    void Nothing() {}

    // ---- Before he opens the page ----

    void DelayAnswers() {
        // Open installs this before the last step only, so the pages on the way there still get
        // their answers in time.
        beforeCall = [this](const std::string& call) { game.Delay(call, 8); };
    }
    void LoseAnswers() {
        beforeCall = [this](const std::string& call) {
            if (call != "Time" && call != "ConnectServer" && call != "Report") game.Fail(call);
        };
    }

protected:
    void OpenMenu();
    std::string Try(const std::string& way, double pause);

private:
    void Open(const std::string& way);
    void Take(const std::string& step);
    void ComeFromBattle();
    void GetHome();
    bool TapAnswer();

    // The call and its withdrawal are both made from this, so they name the same two players.
    static InviteToBattleMSG Invitation() {
        return {{.inviterId = Friend, .invitedId = OwnId(), .inviterName = "Ann", .equalSettings = true},
                ServerControl::AppVersionManager::currentVersion()};
    }
    // Whether he is busy must be asked before the invitation is sent, because the invitation
    // itself may make him so.
    void Call() {
        // If he is being asked something else, the friends page will ask him later.
        isAnswerDue_ = !Menu().askSmall->isBusy();
        ann_->Send(Invitation());
        player.Wait(0.5);
    }
    void CutLine(double seconds) {
        game.CutLine(true);
        player.Wait(seconds);
        game.CutLine(false);
    }

    // Null once she has gone; the checks in Try then expect nothing for her.
    Ref<Peer> ann_;
    bool isAnswerDue_ = false;
    bool hasMetFriend_ = false;                                // before a battle
    std::vector<std::string> answers_{"Leave the search/Yes"}; // what he taps rather than what else leads home
};

// before runs ahead of the last step of a way, and happens runs when the page has been open for
// the pause.
struct Event {
    const char* name;
    void (Interrupted::*happens)();
    void (Interrupted::*before)() = &Interrupted::Nothing;
};
// GoogleTest takes the names of the tests from this output, so each name must be unique and
// consist of letters, digits and underscores. Its length also chooses the way that is tried
// without a sweep.
void PrintTo(const Event& event, std::ostream* out) { *out << event.name; }

INSTANTIATE_TEST_SUITE_P(By, Interrupted,
                         testing::Values(Event{"Call", &Interrupted::FriendCalls},
                                         Event{"CallThatHeAccepts", &Interrupted::FriendCallsAndHeAccepts},
                                         Event{"Withdrawal", &Interrupted::FriendWithdraws},
                                         Event{"FriendWhoGoes", &Interrupted::FriendGoes},
                                         Event{"Acceptance", &Interrupted::FriendAcceptsHisInvitation},
                                         Event{"FiveSecondsWithoutLine", &Interrupted::LineGoesForFiveSeconds},
                                         Event{"AMinuteWithoutLine", &Interrupted::LineGoesForAMinute},
                                         Event{"LateAnswers", &Interrupted::Nothing, &Interrupted::DelayAnswers},
                                         Event{"LostAnswers", &Interrupted::Nothing, &Interrupted::LoseAnswers},
                                         Event{"Ends", &Interrupted::AllThatRunsEnds},
                                         Event{"Nap", &Interrupted::PhoneSleepsForAMoment},
                                         Event{"Night", &Interrupted::PhoneSleepsOverNight},
                                         Event{"Tablet", &Interrupted::TabletTakesOver},
                                         Event{"BackKey", &Interrupted::HePressesBack}),
                         testing::PrintToStringParamName());

void Interrupted::OpenMenu() {
    Arrange();
    // Tickets and a loot box must be there before the menu opens, so that the ways that use them
    // up can be taken.
    Dogtags::instance()->SetCount(3);
    Skirmishes::instance()->SetCount(2);
    PrefsData::boughtLootBoxes = 1;
    ann_ = &Peer::Join(Friend);
    game.OpenMenu();
    AnswerDialogs();
    player.Wait(3); // before that he can't be invited
    // Only this event needs the visit to the friends page, so the others start from the main page
    // directly.
    if (GetParam().happens != &Interrupted::FriendAcceptsHisInvitation) return;
    player.Tap("Friends"); // where he has invited him
    player.Wait(2);
    LeavePage();
}

// Splits a way into its steps. For "Result > Another battle", ComeFromBattle replaces the first
// step and only "Another battle" is left to tap. For "Result" alone nothing is left, which is why
// the last step is taken only if there is one.
void Interrupted::Open(const std::string& way) {
    std::deque<std::string> steps;
    std::ranges::copy(SplitNonEmpty(way, " > "), std::back_inserter(steps));
    if (way.starts_with("Result")) {
        ComeFromBattle();
        steps.pop_front();
    }
    // Takes all steps but the last, so that the event's before touches only the page under test.
    for (; steps.size() > 1; steps.pop_front()) Take(steps.front());
    (this->*GetParam().before)();
    if (!steps.empty()) Take(steps.front());
}

void Interrupted::Take(const std::string& step) {
    if (step == "Search") return game.TapBattle();
    if (step != "Reminder of assignments") return player.Tap(step);
    AssignmentsDialog& assignments = *Menu().object().FindBelow<AssignmentsDialog>(true); // "Battle" shows it by chance
    assignments.nextPage = Menu().findOpponent;
    assignments.ShowDialog();
}

void Interrupted::ComeFromBattle() {
    GameBoard::ValidateOpponent();
    GameBoard::instance()->SimulateABattle(true);
    PrefsData::rewardLootBoxe = false; // its page would come first
    // The menu chooses its first page while it starts, so this must be set before the scene is
    // loaded.
    MainMenu::startUpPage = MainMenu::StartUpPage::Results;
    Scenes::Load("BackToMainMenu");
    game.WaitForScene("MainMenu");
    player.WaitUntil([] { return Menu().results->isInStack(); }, "the result is shown");
}

// Taps the first of these that he can reach on the dialog or page on top.
bool Interrupted::TapAnswer() {
    const Framework::BasePage* dialog = Menu().topDialog();
    const Object& top = dialog ? dialog->object() : Menu().topPage()->object();
    // One tap for each call. GetHome looks again afterwards, as the tap may have changed what is
    // on top.
    for (const std::string& answer : answers_) {
        if (!player.CanTap(answer)) continue;
        player.Tap(answer);
        return true;
    }
    // The order is the order of preference: a dialog that offers both "No" and "Ok" is refused. On
    // pages only two names count, so that he doesn't start something new by accident.
    const std::vector<const char*> onPages{"Back", "Continue"},
        onDialogs{"No", "Reject", "Cancel", "Close", "Ok", "Back", "Continue", "Take", "Thanks"};
    for (const char* way : dialog ? onDialogs : onPages) {
        for (const Selectable* each : Shown<Selectable>()) {
            const Vector2 middle = AreaOf(each->object()).center();
            // A finger reaches only what is foremost at that point. A button that has the right
            // name but is covered at its middle is passed over, as is one that doesn't belong to
            // the dialog or page on top.
            const Graphic* foremost = Canvas::PickFromAll(middle);
            if (each->object().name != way || !each->usable() || !each->object().IsBelow(top)) continue;
            if (!foremost || foremost->object().FindAbove<Selectable>() != each) continue;
            player.TapAt(middle);
            return true;
        }
    }
    return false;
}

void Interrupted::GetHome() {
    const double begin = player.clock.runningSeconds;
    // He counts as home after three looks in a row, half a second apart. A dialog that comes up in
    // between sets the count back to 0.
    int atHome = 0; // looks, one after the other
    while (atHome < 3) {
        // A game that has closed, or a battle that has begun, also ends the way home. Try judges
        // whether the battle was wanted.
        if (World::Current().quitting() || BattleManager::instance()) return;
        if (player.clock.runningSeconds > begin + 60) player.Tap("the way home"); // fails, and lists what is there
        player.Wait(0.5);
        const bool isHome =
            GameMainMenu::instance() && Menu().isAtRestOn(Menu().startPage.get()) && !Menu().disableScreen->active();
        atHome = isHome ? atHome + 1 : 0;
        // While the scene changes there is no menu, and so nothing to tap: he waits for the next
        // look.
        if (isHome || !GameMainMenu::instance()) continue;
        // He has reached the search while she is still connected. That they have met is noted
        // first, since she then leaves so that no battle with her begins and he can go home.
        if (Menu().topPage() == Menu().findOpponent.get() && ann_ && ann_->client().state() == RelayState::Connected) {
            hasMetFriend_ = BattleManager::gameMode == GameMode::FriendBattle;
            ann_->client().Disconnect();
        }
        // Where no button leads on, the page may be waiting for a swipe.
        if (!TapAnswer() && player.Sees("Swipe prompt")) player.Swipe(Vector2(300, 150), Vector2(600, 150));
    }
}

std::string Interrupted::Try(const std::string& way, double pause) {
    const auto purse = [] {
        const auto count = [](CurrencyType type) { return GameDatabase::instance()->GetCurrencyCount(type); };
        return std::tuple(count(CurrencyType::Cash), count(CurrencyType::Gold));
    };
    Open(way);
    player.ExpectError("Time Over"); // a search may find nobody while the line is gone
    player.Wait(pause);
    // Read only when the page is open, so that what the way there has cost or paid is not put down
    // to the event.
    const auto before = purse();
    (this->*GetParam().happens)();
    GetHome();
    // A battle may begin only where he has asked for one. An invitation he accepts must not end
    // here, because GetHome sends the friend away first.
    if (BattleManager::instance()) {
        EXPECT_TRUE(way == "Search" || way.ends_with("Another battle")) << "nobody has asked for a battle";
    }
    if (Pays(way)) {
        // Tuples are compared by cash first, and by gold only if the cash is equal.
        EXPECT_GE(purse(), before);
    } else {
        EXPECT_EQ(purse(), before);
    }
    const int answers = ann_ ? ann_->CountOf(MessageType::InviteBattleAnswer) : 0;
    if (isAnswerDue_) {
        // Exactly one: none would leave her waiting, and two would answer a single call twice.
        EXPECT_EQ(answers, 1) << "his friend waits";
    }
    // Once the relay has told her to prepare, a silent departure is not enough. Either he has met
    // her in the search, or she must have been told that he left.
    const bool isAgreed = ann_ && ann_->CountOf(MessageType::PrepareForBattle) > 0;
    EXPECT_TRUE(!isAgreed || hasMetFriend_ || ann_->CountOf(MessageType::LeaveBattle) > 0) << "his friend waits";
    return "";
}

} // namespace

TEST_P(Interrupted, HeGetsHomeWithAllHisMoneyAndHisFriendHasAnAnswer) {
    const std::vector<std::string> ways = AllWays();
    // For example, "Nap" has 3 letters and tries the way at index 9, and "Night" has 5 and tries
    // the one at 15.
    const size_t sample = std::string_view(GetParam().name).size() * 3; // differs for most events
    OpenMenu();
    // In a sweep the index goes through all ways. Otherwise the step is as long as the list, so
    // the loop ends after the one sample.
    for (size_t i = Sweeps() ? 0 : sample; i < ways.size(); i += Sweeps() ? 1 : ways.size()) {
        std::puts(ways[i].c_str());
        // After 0.1 seconds the event meets a page that is still opening, after 4 seconds one that
        // has come to rest.
        for (const double pause : {0.1, 4.0}) {
            try {
                // Every attempt starts from the menu that OpenMenu has prepared once; what one way
                // spends or breaks doesn't reach the next. A way on which he gets stuck is noted,
                // and the others are still tried.
                game.InACopy([&] { return Try(ways[i], pause); });
            } catch (const Stuck&) {
                ADD_FAILURE() << ways[i] << ", after " << pause << " seconds";
            }
        }
    }
}

} // namespace Olvex::Testing
