// Goes on with the game on a phone that has slept while the same player has won something on his tablet.
#include "engine/objects/World.h"
#include "engine/storage/Files.h"
#include "framework/core/battle/Health.h"
#include "framework/io/SaveUtil.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/menus/inbox/Messages.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/state/WarcardNames.h"
#include "game/state/player/Profile.h"
#include "game/state/player/ServerRewards.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveGame.h"
#include "game/state/saving/ServiceState.h"
#include "game/text/Texts.h"
#include "game/wire/Encoder.h"
#include "game/wire/service/RewardRecords.h"
#include "servers/web/Database.h"
#include "tests/player/FirstHour.h"
#include "tests/playing/Mates.h"

namespace Olvex::Testing {

using namespace Game;
using Framework::IO::SaveUtil;

namespace {

// Far from the 1'000 cash that the phone starts with, so one look at the cash tells whose record
// has survived.
constexpr uint32_t WonOnTheTablet = 77'777;
constexpr double Night = 36'000; // seconds

// Opens the service's own database file, so a test can change or check what the service knows
// without a call that the game would count or delay.
Servers::Database Service() { return Servers::Database(Engine::Files::persistentFolder() + "/WebService.db"); }
Profile& Own() { return SaveGame::profile(); }
uint32_t Cash() { return GameDatabase::instance()->GetCurrencyCount(CurrencyType::Cash); }

class OtherDevice : public GameTest {
public:
    void Open() {
        game.Prepare({.rank = 12, .cash = 1'000, .hasArmy = true, .name = "Kaveh"});
        game.OpenMenu();
    }

    // Meanwhile he plays on the tablet and closes the game there. A friend sends him gold, and he has earned a reward.
    void Sleep() {
        // Both records are copied before they are changed. The phone must go on with its old cash
        // and its old version, or there would be nothing to lose.
        UserData player = *Own().player();
        UserInfo info = *Own().playerInfo();
        // One version more than the phone has, as if the tablet had uploaded once. The device
        // counter in the row below goes up by one for the same reason.
        player.serverVersion = player.serverVersion() + 1;
        info.cash = WonOnTheTablet;
        // The cash stands in a column of its own and again inside the info record, so both get the
        // same value. With active_until at 0 the tablet no longer holds the account when the phone
        // wakes.
        Service().Run(
            "UPDATE players SET device = 'tablet', device_counter = device_counter + 1, active_until = 0, cash = ?,"
            " data = ?, info = ? WHERE id = ?",
            {WonOnTheTablet, SaveUtil::SaveToBinaryContent(player), SaveUtil::SaveToBinaryContent(info),
             Own().userId()});
        // The sender's id 1000050 is what the test looks for afterwards, to see that this message
        // is still there.
        const SendCurrencyMessage gift({"Sara", CurrencyType::Gold, 40});
        Service().Run("INSERT INTO messages (sender, receiver, type, data) VALUES ('1000050', ?, ?, ?)",
                      {Own().userId(), gift.type(), gift.GetBinaryData()});
        Service().Run(
            "INSERT INTO rewards (player, kind, record) VALUES (?, 2, ?)",
            {Own().userId(), ServerEncoding::Encoder::Encode(Zub::Service::InviteFriendRewardData{.count = 2})});
        // On a slow line the notice comes only after his first deed.
        game.beforeCall = [this](const std::string& call) {
            // Stays in place for the rest of the run, so each ActivateDevice is answered four
            // seconds late, also one that is repeated.
            if (call == "ActivateDevice") game.Delay(call, 4);
        };
        game.Sleep(Night);
    }
    // Goes back to the main page, where he is told that another device uses his account.
    void ReadNotice() {
        // This is asked again and again and acts while it asks: it presses Back as long as the
        // notice is missing, no dialog is open and the menu isn't at rest on its start page. It
        // must stop there, because Back on the start page leads to the question whether to quit.
        // After a battle there may be no menu yet, hence the check for null.
        const auto isTold = [&] {
            const GameMainMenu* menu = GameMainMenu::instance();
            const bool isThere = player.Sees(Texts::PlayerAlreadyConnectedMSG());
            const bool isAway = menu && !menu->topDialog() && !menu->isAtRestOn(menu->startPage.get());
            if (!isThere && isAway) player.PressBack();
            return isThere;
        };
        hour.WaitUntil(isTold, "he is told");
    }

    // ---- What he may do first ----

    void SearchForABattle() {
        Sleep();
        game.TapBattle();
        ReadNotice();
        // The search began before the service had answered, yet it must not have led to a battle
        // by the time he is told.
        EXPECT_EQ(game.CountOf("BattleStarted"), 0);
    }
    void WinTheBattleThatWasUnderWay() {
        game.OpenBattle();
        // The phone may fall asleep only once the battle goes on, otherwise this would be the same
        // case as the search.
        hour.WaitUntil([] { return BattleManager::battleEnable; }, "the battle begins");
        Sleep();
        ActorManager::mainEnemy()->health()->Kill();
        ReadNotice();
    }
    void AcceptTheGift() {
        Sleep();
        player.Tap("Inbox");
        player.Tap("Gift/Accept");
        // Eight seconds outlast the four of the delayed answer, so the game has had time to act on
        // it before the notice is looked for.
        player.Wait(8);
        ReadNotice();
    }
    void TakeAMatesCard() {
        // The pool is opened before the night and LeavePoolOpen ends with Sleep, so the deed
        // itself doesn't call it.
        LeavePoolOpen();
        player.Tap(FindMate().name);
        player.Tap("AmmoBox/Take");
        ReadNotice();
    }
    void LendACard() {
        LeavePoolOpen();
        // Kaveh is the name from Open, so this is the player's own entry in the pool and not a
        // mate's.
        player.Tap("Kaveh");
        player.Tap("AmmoBox/Take");
        player.Tap("Close");
        ReadNotice();
    }
    void BuyGold() {
        Sleep();
        // Counted after waking, right before the purchase. Gold that was added to the phone's old
        // record would be gone as soon as the tablet's record replaces it.
        const uint32_t gold = GameDatabase::instance()->GetCurrencyCount(CurrencyType::Gold);
        player.Tap("Store");
        player.Tap("Gold2/Buy");
        player.Tap("Ok");
        EXPECT_EQ(GameDatabase::instance()->GetCurrencyCount(CurrencyType::Gold), gold) << "he would pay for nothing";
        ReadNotice();
    }
    void SeeTheEndOfASeason() {
        Sleep();
        // The flag is set by hand instead of waiting for a season to end, and one frame passes so
        // that the game can react to it.
        ServiceState::isServerBusy = true;
        player.Frame();
        ReadNotice();
    }
    // The one deed without ReadNotice: he leaves at once, so the late answer has no chance to warn
    // him. The next run shows whether quitting has overwritten the tablet's record.
    void Quit() {
        Sleep();
        player.PressBack();
        player.Tap("Quit/Yes");
        player.WaitUntil([] { return Engine::World::Current().quitting(); }, "the game ends");
    }

protected:
    FirstHour hour{game, player};

private:
    void LeavePoolOpen() {
        // Eight places for lent cards, one byte each. The first holds the ammo box and the rest
        // are empty.
        const std::vector<uint8_t> lent{static_cast<uint8_t>(WarcardNames::AmmoBox), 0, 0, 0, 0, 0, 0, 0};
        Service().Run("UPDATE players SET donated_cards = ? WHERE id = ?", {lent, JoinSquad().id});
        // The squad is read back from the service, so that the phone's record names the same one
        // before the pool is opened.
        Own().player()->squadId = Service().AskOne("SELECT squad FROM players WHERE id = ?", {Own().userId()})["squad"];
        Warcards::instance()->GetWarcard(WarcardNames::AmmoBox)->setCount(1);
        player.Tap("Squad");
        player.Tap("CardPool");
        // Comes last, so that the pool on the screen dates from before the night.
        Sleep();
    }
};

// One first deed as a test parameter: the name ends up in the name of the test, and act is called
// on the running fixture.
struct Deed {
    const char* name;
    void (OtherDevice::*act)();
};

// OtherDevice is a fixture already, so only the parameter is added here.
class FirstDeed : public OtherDevice, public testing::WithParamInterface<Deed> {};
INSTANTIATE_TEST_SUITE_P(Every, FirstDeed,
                         testing::Values(Deed{"Search", &OtherDevice::SearchForABattle},
                                         Deed{"Battle", &OtherDevice::WinTheBattleThatWasUnderWay},
                                         Deed{"Gift", &OtherDevice::AcceptTheGift},
                                         Deed{"Card", &OtherDevice::TakeAMatesCard},
                                         Deed{"Loan", &OtherDevice::LendACard}, Deed{"Gold", &OtherDevice::BuyGold},
                                         Deed{"Season", &OtherDevice::SeeTheEndOfASeason},
                                         Deed{"Quit", &OtherDevice::Quit}),
                         [](const auto& info) { return info.param.name; });

} // namespace

// Runs once for each deed, for example as
// Every/FirstDeed.LosesNothingOfWhatWasWonOnTheTablet/Gift. The deed happens in a run of its own.
// The second run then starts anew and must show the tablet's 77'777 cash, the untouched gift and
// the reward for two invited friends.
TEST_P(FirstDeed, LosesNothingOfWhatWasWonOnTheTablet) {
    game.InAnEarlierRun([&] {
        Open();
        (this->*GetParam().act)();
    });
    game.OpenMenu();
    EXPECT_EQ(Cash(), WonOnTheTablet);
    EXPECT_EQ(Service().AskOne("SELECT count(*) FROM messages WHERE sender = '1000050'")["count(*)"].As<int>(), 1);
    ASSERT_TRUE(Own().playerInfo()->rewards()->invite());
    EXPECT_EQ(Own().playerInfo()->rewards()->invite()->count(), 2);
}

TEST_F(OtherDevice, WhileThePhoneIsAwakeNoUploadWaitsForAQuestion) {
    Open();
    int renewals = 0;
    game.beforeCall = [&](const std::string& call) {
        if (call != "ActivateDevice") return;
        // The first question is answered five seconds late, the second fails, the third is late
        // again, and so on. An upload that waited for a question would show up in either case.
        ++renewals % 2 == 0 ? game.Fail(call) : game.Delay(call, 5);
    };
    for (int second = 0; second < 300; ++second) {
        player.Wait(1);
        GameSaver::SaveNow(true);
        // SaveNow has just been called, so the last call must be the upload itself, in each of the
        // 300 seconds.
        ASSERT_EQ(game.calls().back(), "SavePlayerData") << second;
    }
}

TEST_F(OtherDevice, APurchaseRightAfterWakingWaitsForTheServicesAnswer) {
    Open();
    player.Tap("Store");
    const auto buyTwice = [&] {
        const uint32_t before = GameDatabase::instance()->GetCurrencyCount(CurrencyType::Gold);
        // The place is looked up once, because the dialog that follows the first tap may cover the
        // button before the second one.
        const Engine::Vector2 button = player.Find("Gold2/Buy").value();
        player.TapAt(button);
        player.TapAt(button);
        player.Tap("Ok");
        player.Wait(1);
        return GameDatabase::instance()->GetCurrencyCount(CurrencyType::Gold) - before;
    };
    player.Wait(1);
    // Two quick taps while awake give the measure. The same taps after waking must bring exactly
    // as much, neither nothing nor twice the amount.
    const uint32_t usual = buyTwice();
    game.Delay("ActivateDevice", 4, 2);
    game.Sleep(120);
    EXPECT_EQ(buyTwice(), usual);
}

TEST_F(OtherDevice, AnUploadThatNeverBeganDoesNotMakeTheRecordNewer) {
    Open();
    const uint32_t version = Own().player()->serverVersion();
    game.CutLine(true);
    game.Sleep(Night);
    GameSaver::SaveNow(true);
    player.Wait(1);
    // The attempt has to be over and to have failed. If it were still busy, the unchanged version
    // below would prove nothing.
    EXPECT_FALSE(SaveGame::cloudSaveSuccess() || SaveGame::myInstance()->savingBusy());
    EXPECT_EQ(Own().player()->serverVersion(), version);
    game.CutLine(false);
    GameSaver::SaveNow(true);
    player.Wait(1);
    EXPECT_TRUE(SaveGame::cloudSaveSuccess());
    // Exactly one more: the upload that got through counts, the one on the cut line doesn't.
    EXPECT_EQ(Own().player()->serverVersion(), version + 1);
}

TEST_F(OtherDevice, AQuestionAndAnUploadTogetherTakeNoLongerThanAnUpload) {
    Open();
    game.beforeCall = [&](const std::string& call) { game.Delay(call, 6); };
    game.Sleep(Night);
    // In the first round the phone has just woken, so a question goes with the upload. One after
    // the other they would take 6 + 6 = 12 seconds, but all must be over after 10.1, even if the
    // upload fails. In the second round the upload goes alone, needs 6 seconds and succeeds.
    for (const bool isAsked : {true, false}) {
        GameSaver::SaveNow(true);
        player.Wait(10.1);
        EXPECT_FALSE(SaveGame::myInstance()->savingBusy());
        EXPECT_EQ(SaveGame::cloudSaveSuccess(), !isAsked);
    }
}

} // namespace Olvex::Testing
