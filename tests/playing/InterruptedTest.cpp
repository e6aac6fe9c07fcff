// Opens each page and dialog of the menu, and then something comes from outside: a friend calls, the line goes, an
// answer is late, the phone sleeps. He must get home by taps within a minute, unless the game has closed for lack of a
// line; his money must be right, and his friend must have an answer.
#include "engine/canvas/Graphic.h"
#include "engine/canvas/controls/Selectable.h"
#include "engine/text/Text.h"
#include "framework/ui/pages/MenuPage.h"
#include "game/app/remote/AppVersionManager.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/goals/tickets/Skirmishes.h"
#include "game/menus/search/FindOpponentPage.h"
#include "game/state/saving/PrefsData.h"
#include "tests/player/Sight.h"
#include "tests/playing/EveryPage.h"
#include "tests/playing/Peer.h"

namespace Olvex::Testing {

using namespace Engine;
using Zub::MPServer::CancelInvitationMSG;
using Zub::MPServer::InviteBattleAnswerMSG;
using Zub::MPServer::InviteToBattleMSG;

namespace {

constexpr const char* Friend = "1000060"; // see EveryPage
constexpr double Hour = 3'600;            // seconds

// Those that EveryPage knows, and two pages that go on by themselves.
std::vector<std::string> AllWays() {
    std::vector<std::string> all(std::begin(Ways), std::end(Ways));
    all.insert(all.end(), {"Skirmish", "Main page/Battle"});
    return all;
}
bool Pays(const std::string& way) { return way == "Skirmish" || way == "LootBoxes"; }

struct Event;

class Interrupted : public EveryPage, public testing::WithParamInterface<Event> {
public:
    // ---- What comes from outside ----

    void FriendCalls() { Call(); }
    void FriendCallsAndHeAccepts() {
        Call();
        if (isAnswerDue_) answers_.insert(answers_.end(), {"Small question/Yes", "Battle invitation/Accept"});
    }
    void FriendWithdraws() {
        Call();
        player.Wait(1);
        ann_->Send(CancelInvitationMSG{Invitation()});
        isAnswerDue_ = false;
    }
    void FriendGoes() {
        Call();
        player.Wait(1);
        ann_->client().Disconnect();
        isAnswerDue_ = false;
    }
    void LineGoesForFiveSeconds() { CutLine(5); }
    void LineGoesForAMinute() { CutLine(60); }
    void AllThatRunsEnds() {
        player.clock.Advance(8 * Hour);
        player.Wait(20);
    }
    void PhoneSleepsForAMoment() { game.Sleep(200); }
    void PhoneSleepsOverNight() { game.Sleep(9 * Hour); }
    void TabletTakesOver() {
        Service().Run(
            "UPDATE players SET device = 'tablet', device_counter = device_counter + 1, active_until = ? WHERE id = ?",
            {Servers::Players::now() + Day, OwnId()});
        player.Wait(32); // by then the phone has asked for the account again
    }
    void HePressesBack() {
        player.PressBack();
        player.PressBack();
    }
    void Nothing() {}

    // ---- Before he opens the page ----

    void DelayAnswers() {
        beforeCall = [this](const std::string& call) { game.Delay(call, 8); };
    }
    void LoseAnswers() {
        beforeCall = [this](const std::string& call) {
            if (call != "Time" && call != "ConnectServer" && call != "Report") game.Fail(call);
        };
    }

protected:
    std::string Try(const std::string& way, double pause);

private:
    void Open(const std::string& way);
    void GetHome();
    bool TapAnswer();

    static InviteToBattleMSG Invitation() {
        return {{.inviterId = Friend, .invitedId = OwnId(), .inviterName = "Ann", .equalSettings = true},
                ServerControl::AppVersionManager::currentVersion()};
    }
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

    Ref<Peer> ann_;
    bool isAnswerDue_ = false;
    std::vector<std::string> answers_{"Leave the search/Yes"}; // what he taps rather than what else leads home
};

struct Event {
    const char* name;
    void (Interrupted::*happens)();
    void (Interrupted::*before)() = &Interrupted::Nothing;
};

INSTANTIATE_TEST_SUITE_P(By, Interrupted,
                         testing::Values(Event{"Call", &Interrupted::FriendCalls},
                                         Event{"CallThatHeAccepts", &Interrupted::FriendCallsAndHeAccepts},
                                         Event{"Withdrawal", &Interrupted::FriendWithdraws},
                                         Event{"FriendWhoGoes", &Interrupted::FriendGoes},
                                         Event{"FiveSecondsWithoutLine", &Interrupted::LineGoesForFiveSeconds},
                                         Event{"AMinuteWithoutLine", &Interrupted::LineGoesForAMinute},
                                         Event{"LateAnswers", &Interrupted::Nothing, &Interrupted::DelayAnswers},
                                         Event{"LostAnswers", &Interrupted::Nothing, &Interrupted::LoseAnswers},
                                         Event{"Ends", &Interrupted::AllThatRunsEnds},
                                         Event{"Nap", &Interrupted::PhoneSleepsForAMoment},
                                         Event{"Night", &Interrupted::PhoneSleepsOverNight},
                                         Event{"Tablet", &Interrupted::TabletTakesOver},
                                         Event{"BackKey", &Interrupted::HePressesBack}),
                         [](const auto& info) { return info.param.name; });

void Interrupted::Open(const std::string& way) {
    Arrange();
    Dogtags::instance()->SetCount(3);
    Skirmishes::instance()->SetCount(2);
    PrefsData::boughtLootBoxes = 1;
    ann_ = &Peer::Join(Friend);
    game.OpenMenu();
    AnswerDialogs();
    player.Wait(3); // before that he can't be invited
    std::vector<std::string> taps = SplitNonEmpty(way, " > ");
    for (size_t i = 0; i < taps.size(); ++i) {
        if (i + 1 == taps.size()) (this->*GetParam().before)();
        player.Tap(taps[i]);
    }
}

// Taps the first of these that he can reach on the dialog or page on top.
bool Interrupted::TapAnswer() {
    const Framework::BasePage* dialog = Menu().topDialog();
    const Object& top = dialog ? dialog->object() : Menu().topPage()->object();
    for (const std::string& answer : answers_) {
        if (!player.CanTap(answer)) continue;
        player.Tap(answer);
        return true;
    }
    const std::vector<const char*> onPages{"Back", "Continue"},
        onDialogs{"No", "Reject", "Cancel", "Close", "Ok", "Back", "Continue", "Take", "Thanks"};
    for (const char* way : dialog ? onDialogs : onPages) {
        for (const Selectable* each : Shown<Selectable>()) {
            const Vector2 middle = AreaOf(each->object()).center();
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
    int atHome = 0; // looks, one after the other
    while (atHome < 3) {
        if (World::Current().quitting()) return;
        if (player.clock.runningSeconds > begin + 60) player.Tap("the way home"); // fails, and lists what is there
        player.Wait(0.5);
        const bool isHome =
            GameMainMenu::instance() && Menu().isAtRestOn(Menu().startPage.get()) && !Menu().disableScreen->active();
        atHome = isHome ? atHome + 1 : 0;
        if (isHome || !GameMainMenu::instance()) continue;
        if (Menu().topPage() == Menu().findOpponent.get() && ann_ && ann_->client().state() == RelayState::Connected) {
            ann_->client().Disconnect(); // he has come to his friend
        }
        if (!TapAnswer() && player.Sees("Swipe prompt")) player.Swipe(Vector2(300, 150), Vector2(600, 150));
    }
}

std::string Interrupted::Try(const std::string& way, double pause) {
    const auto purse = [] {
        const auto count = [](CurrencyType type) { return GameDatabase::instance()->GetCurrencyCount(type); };
        return std::tuple(count(CurrencyType::Cash), count(CurrencyType::Gold));
    };
    Open(way);
    player.Wait(pause);
    const auto before = purse();
    (this->*GetParam().happens)();
    GetHome();
    if (Pays(way)) {
        EXPECT_GE(purse(), before);
    } else {
        EXPECT_EQ(purse(), before);
    }
    const int answers = ann_ ? ann_->CountOf(MessageType::InviteBattleAnswer) : 0;
    if (isAnswerDue_) {
        EXPECT_EQ(answers, 1) << "his friend waits";
    }
    return "";
}

} // namespace

TEST_P(Interrupted, HeGetsHomeWithAllHisMoneyAndHisFriendHasAnAnswer) {
    const std::vector<std::string> ways = AllWays();
    const size_t sample = std::string_view(GetParam().name).size() * 3; // differs for most events
    for (size_t i = Sweeps() ? 0 : sample; i < ways.size(); i += Sweeps() ? 1 : ways.size()) {
        for (const double pause : {0.1, 4.0}) {
            try {
                game.InAnotherWorld([&] { return Try(ways[i], pause); });
            } catch (const Stuck&) {
                ADD_FAILURE() << ways[i] << ", after " << pause << " seconds";
            }
        }
    }
}

} // namespace Olvex::Testing
