#include "content/startup/StartUp.h"

#include "app/career/UnseenMenu.h"
#include "engine/base/Log.h"
#include "engine/canvas/controls/InputField.h"
#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/outside/Notifications.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "framework/ui/FadeScreen.h"
#include "game/app/AppNotificationManager.h"
#include "game/app/MyLogger.h"
#include "game/app/watches/ConnectionCheck.h"
#include "game/app/watches/ServerState.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/GameDatabase.h"
#include "game/database/MainMenu.h"
#include "game/database/army/UnitEntity.h"
#include "game/database/army/Units.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/menus/account/EmailDialog.h"
#include "game/net/AccountCalls.h"
#include "game/net/GameSettings.h"
#include "game/net/LeagueCalls.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/player/ServerRewards.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "servers/web/Database.h"
#include "tests/player/TestGame.h"

using namespace Engine;
using namespace Olvex;
using namespace Olvex::Game;
using namespace Olvex::Testing;
using ServerEncoding::Encoder;
using Zub::Service::PlayerLoadData;
using Zub::Service::PlayerState;

namespace {

// Notes how the watches end the game.
class BareMenu : public Olvex::App::UnseenMenu {
public:
    static inline std::string told;

    void FastQuit() override { told += "quit; "; }
    void ShowPlayerAlreadyConnected() override { told += "connected elsewhere; "; }
    void Created() override {
        current = this;
        Framework::FadeScreen::instance()->FullyTransparent();
    }
};

// The scenes after the start-up have tests of their own.
void RegisterBareScenes() {
    Scenes::Register("Village", [] {});
    Scenes::Register("MainMenu", [] {
        Object::Make("Menu").Add<BareMenu>();
        Content::BuildConnectionCheck();
        Content::BuildServerState();
        Content::BuildDeviceIdReporter();
    });
}

Profile& Own() { return SaveGame::profile(); }
Servers::Database ServiceStore() { return Servers::Database(Files::persistentFolder() + "/WebService.db"); }

template <class Base>
class Starting : public Base {
protected:
    Starting() {
        RegisterBareScenes();
        this->player.patience = 30;
    }

    void StartWithAccount(PlayerLoadData account) {
        this->game.Prepare();
        this->game.AnswerOnce("GetPlayerDataNew", Encoder::Encode(account));
        Scenes::Load("InitGame");
    }
    void WaitFor(const std::string& text) {
        this->player.WaitUntil([&] { return this->player.Sees(text); }, text);
    }
    void WaitForTheEnd() {
        this->player.WaitUntil([] { return World::Current().quitting(); }, "the game ends");
    }
};

using StartUp = Starting<GameTest>;
using StartUpTour = Starting<GameTour>;
TOUR(StartUpTour);

} // namespace

// ---- New players ----

TEST_P(StartUpTour, ANewPlayerComesIntoTheBootCamp) {
    game.Open();
    player.Wait(1);
    player.Look("Splash");
    WaitFor("Accept");
    player.Look("Privacy");
    player.Tap("Accept");
    WaitFor("New game");
    player.Look("Restore");
    player.Tap("By e-mail");
    player.Look("Address");
    player.Tap("Cancel");
    player.Tap("New game");
    WaitFor(Texts::GameLoadSuccess());
    player.Look("Loaded");
    game.WaitForScene("Village");

    EXPECT_TRUE(Own().isValidUserId());
    EXPECT_EQ(Own().bootcamp(), BootcampState::Camp1);
    EXPECT_TRUE(ServiceStore().AskOne("SELECT id FROM players WHERE id = ?", {Own().userId()}));
}

TEST_F(StartUp, AnUnfinishedBootCampStartsOver) {
    game.InAnEarlierRun([&] {
        game.Prepare();
        Own().bootcamp = BootcampState::Camp3;
        SaveGame::myInstance()->Save(false);
    });
    game.Open();
    game.WaitForScene("Village");
    EXPECT_EQ(Own().bootcamp(), BootcampState::Camp1);
    EXPECT_EQ(Own().player()->xp(), 0);
    EXPECT_FALSE(Own().IsUnlocked(20'001));
    EXPECT_EQ(game.CountOf("RequestNewId"), 0);
}

TEST_F(StartUp, RestoresAnAccountOnANewDeviceByItsAddress) {
    game.InAnEarlierRun([&] { game.Prepare({.rank = 12, .cash = 4'321, .hasArmy = true}); });
    ServiceStore().Run("UPDATE players SET email = 'kaveh@example.org' WHERE made_up = 0");
    Files::Delete(Preferences::file());
    Preferences::Reload();

    game.Open();
    player.Tap("Accept");
    player.Tap("By e-mail");
    player.Tap("EmailAddress");
    player.Type("kaveh@example.org");
    player.Tap("Send");
    player.Tap("EnterCode");
    player.Type("wrong");
    player.Tap("Send");
    WaitFor(Texts::InvalidCode());
    player.Tap("Ok");

    World::Current().Find<EmailDialog>()->code->setText("");
    player.Tap("EnterCode");
    player.Type(ServiceStore().AskOne("SELECT code FROM mails")["code"]);
    player.Tap("Send");
    game.WaitForScene("MainMenu");
    EXPECT_EQ(GameDatabase::instance()->rank(), 12);
    EXPECT_EQ(GameDatabase::instance()->GetCurrencyCount(CurrencyType::Cash), 4'321u);
    EXPECT_TRUE(Own().IsUnlocked(20'007));
}

TEST_F(StartUp, LeavesNothingTwiceWhenTheFirstSceneIsLoadedAgain) {
    game.Prepare();
    game.OpenMenu();
    game.Open();
    game.WaitForScene("MainMenu");
    EXPECT_EQ(World::Current().FindAll<GameDatabase>().size(), 1u);
    EXPECT_EQ(World::Current().FindAll<MyLogger>().size(), 1u);
}

// ---- A service that fails ----

TEST_F(StartUp, RepeatsEachStepThatFails) {
    game.Prepare();
    const char* calls[] = {"ConnectServer", "ActivateDevice", "GetPlayerDataNew", "LoadPlayerLeague", "GetRewards"};
    for (const char* call : calls) {
        game.Fail(call);
        game.Delay(call, 3);
    }
    Scenes::Load("InitGame");
    for (const char* call : calls) {
        WaitFor(Texts::FailedCServer());
        EXPECT_EQ(game.CountOf(call), 1) << call;
        player.Tap(Texts::TryAgain());
        player.Wait(1);
    }
    game.WaitForScene("MainMenu");
}

TEST_P(StartUpTour, WithoutALineThePlayerCanOnlyQuit) {
    game.CutLine(true);
    game.Open();
    player.Tap("Accept");
    WaitFor(Texts::TryAgain());
    player.Look("No connection");
    player.Tap(Texts::Quit());
    WaitForTheEnd();
}

TEST_F(StartUp, TakesOnlyAWebAddressInPlaceOfTheUsualOne) {
    game.Prepare();
    player.Wait(5); // the tables of versions and prices have been asked for
    const std::string usual = GameSettings::instance().serverAddress();
    game.Fail("ConnectServer", 2);
    game.AnswerOnce("GetInfo", Encoder::Encode(ServerEncoding::TextData{"file:///etc/passwd"}));
    game.AnswerOnce("GetInfo", Encoder::Encode(ServerEncoding::TextData{usual + "other/"}));
    Scenes::Load("InitGame");
    WaitFor(Texts::TryAgain());
    EXPECT_EQ(game.CountOf("ConnectServer"), 1);
    player.Tap(Texts::TryAgain());
    game.WaitForScene("MainMenu");
    EXPECT_EQ(GameSettings::instance().serverAddress(), usual + "other/");
}

TEST_F(StartUp, SaysThatTheServiceIsBeingUpdatedAtNight) {
    game.Prepare();
    player.clock.offset = TimeSpan::FromHours(-8);
    game.Fail("ConnectServer");
    Scenes::Load("InitGame");
    WaitFor(Texts::ServerIsUpdatingMSG());
}

TEST_F(StartUp, KeepsTheRecordWhenTheServiceSendsAnUnreadableOne) {
    StartWithAccount({.medals = 99, .data = {7, 7}});
    player.ExpectError("not a saved record");
    WaitFor(Texts::FailedCServer());
    EXPECT_EQ(Own().player()->medals(), 0);
    player.Tap(Texts::TryAgain());
    game.WaitForScene("MainMenu");
}

// ---- Accounts that are not in order ----

TEST_P(StartUpTour, ABannedPlayerSeesForHowLong) {
    const DateTime end = player.clock.utc + TimeSpan::FromHours(2);
    StartWithAccount({.state = PlayerState::BadNameBanned, .stateEndTime = end.toBinary()});
    WaitFor(Texts::BadNameBanned());
    player.Look("Banned");
    if (GetParam().language == Framework::Language::English) {
        EXPECT_NE(player.Read("Ban").find("Time left: 01:59:"), std::string::npos);
    }
    player.Tap("Quit");
    WaitForTheEnd();
}

TEST_F(StartUp, AnUnknownPlayerBeginsAnew) {
    StartWithAccount({.state = PlayerState::NotFound});
    const std::string old = Own().userId();
    player.Tap(Texts::Ready());
    game.WaitForScene("Village");
    EXPECT_NE(Own().userId(), old);
    EXPECT_EQ(Own().player()->userId(), Own().userId());
}

TEST_F(StartUp, AVersionThatIsTooOldEndsWhateverTheAnswer) {
    StartWithAccount({.state = PlayerState::NeedUpdate});
    WaitFor(Texts::NewVersionForceMSG());
    player.Tap(Texts::Yes());
    WaitForTheEnd();
}

TEST_F(StartUp, WaitsForAnotherDeviceToLetGo) {
    game.Prepare();
    ServiceStore().Run("UPDATE players SET device = 'other', active_until = ? WHERE id = ?",
                       {INT64_MAX, Own().userId()});
    Scenes::Load("InitGame");
    WaitFor(Texts::PlayerAlreadyConnectedMSG());
    ServiceStore().Run("UPDATE players SET active_until = 0");
    player.Tap(Texts::TryAgain());
    game.WaitForScene("MainMenu");
}

// ---- What has happened meanwhile ----

TEST_F(StartUp, ABattleThatWasLeftCostsMedalsOnce) {
    game.Prepare();
    Own().playerInfo()->winstreakBug = 1; // the first loss is forgiven
    ServiceStore().Run("UPDATE players SET in_battle = 1, medals = 50, all_medals = 80 WHERE id = ?", {Own().userId()});
    game.Fail("BattleFinished");
    for (int start = 0; start < 3; ++start) {
        game.OpenMenu();
        EXPECT_EQ(Own().player()->medals(), 38);
        EXPECT_EQ(Own().player()->allTimeMedals(), 68);
    }
    EXPECT_EQ(game.CountOf("BattleFinished"), 2);
}

TEST_F(StartUp, WhoComesBackOwnsNoMoreThanBefore) {
    game.Prepare();
    for (int start = 0; start < 2; ++start) {
        game.OpenMenu();
        EXPECT_FALSE(Units::instance()->GetUnit(UnitNames::ExplosiveGrenadeSoldier)->isBought());
    }
}

TEST_F(StartUp, StoresRewardsOnlyOnceTheServiceKnowsThemAsTaken) {
    game.Prepare();
    Zub::Service::RewardData rewards{.invite = {.count = 2}, .invasion = {.taked = true}, .dieHard = {.taked = true}};
    for (int i = 0; i < 2; ++i) game.AnswerOnce("GetRewards", Encoder::Encode(rewards));
    game.Fail("RewardsTaked");
    game.AnswerOnce("RewardsTaked", Encoder::Encode(ServerEncoding::BooleanData{true}));
    Scenes::Load("InitGame");
    WaitFor(Texts::TryAgain());
    EXPECT_FALSE(Own().playerInfo()->rewards()->invite());
    player.Tap(Texts::TryAgain());
    game.WaitForScene("MainMenu");
    EXPECT_EQ(Own().playerInfo()->rewards()->invite()->count(), 2);
}

TEST_F(StartUp, ARewardIsNotLostWithTheAnswerToItsClaim) {
    game.Prepare();
    Zub::Service::RewardData rewards{.invite = {.count = 2}, .invasion = {.taked = true}, .dieHard = {.taked = true}};
    game.AnswerOnce("GetRewards", Encoder::Encode(rewards)); // from then on it names none
    game.Fail("RewardsTaked");
    Scenes::Load("InitGame");
    WaitFor(Texts::TryAgain());
    player.Tap(Texts::TryAgain());
    game.WaitForScene("MainMenu");
    ASSERT_TRUE(Own().playerInfo()->rewards()->invite());
    EXPECT_EQ(Own().playerInfo()->rewards()->invite()->count(), 2);
}

// ---- The watches of later scenes ----

TEST_P(StartUpTour, TheMenuWaitsForALostLineAndThenQuits) {
    game.Prepare();
    game.OpenMenu();
    for (const bool comesBack : {true, false}) {
        game.CutLine(true);
        WaitFor("No connection");
        EXPECT_FALSE(ConnectionCheck::isOk());
        player.Look("Line lost");
        player.Wait(25);
        EXPECT_EQ(BareMenu::told, "");
        game.CutLine(!comesBack);
        player.Wait(7);
        EXPECT_FALSE(player.Sees("No connection"));
        EXPECT_EQ(ConnectionCheck::isOk(), comesBack);
    }
    EXPECT_EQ(BareMenu::told, "quit; ");
}

TEST_F(StartUp, AsksAroundTheEndOfASeasonUntilTheServiceIsFree) {
    game.Prepare();
    const DateTime end = player.clock.utc + TimeSpan::FromMinutes(2);
    game.AnswerOnce("GetLeagueTimes", Encoder::Encode(Zub::Service::LeagueTimeCollection{{{.endTime = end}}}));
    game.OpenMenu();
    player.Wait(40);
    EXPECT_EQ(game.CountOf("GetServerBusyState"), 0);

    for (int i = 0; i < 5; ++i)
        game.AnswerOnce("GetServerBusyState", Encoder::Encode(ServerEncoding::BooleanData{true}));
    player.WaitUntil(&ServerState::isServerBusy, "the service is busy");
    game.Sleep(3'600);
    player.WaitUntil([] { return !ServerState::isServerBusy(); }, "it is free again");
    player.Wait(5);
    EXPECT_EQ(game.CountOf("GetServerBusyState"), 6);
}

TEST_F(StartUp, NoticesThatAnotherDeviceHasTakenOver) {
    game.Prepare();
    game.OpenMenu();
    game.Fail("ActivateDevice", 3);
    player.Wait(125);
    EXPECT_EQ(BareMenu::told, "") << "three failures are forgiven";
    ServiceStore().Run("UPDATE players SET device = 'other' WHERE id = ?", {Own().userId()});
    player.Wait(30);
    EXPECT_EQ(BareMenu::told, "connected elsewhere; ");
}

TEST_F(StartUp, RemindsOfFullDogtagsOnlyWhenThatTakesAWhile) {
    using Manager = AppNotificationManager;
    game.Prepare();
    game.OpenMenu();
    const auto minutesUntil = [](int id) {
        GameEvents::RaiseMainMenuLoaded();
        const auto found = Notifications::all().find(id);
        return found == Notifications::all().end() ? 0
                                                   : (found->second.fireTime - DeviceClock::localNow()).totalMinutes();
    };
    EXPECT_EQ(minutesUntil(Manager::DogtagsFilled_ID), 0);
    EXPECT_EQ(minutesUntil(Manager::RemindBackToGame2_ID), 48 * 60);
    for (int i = 0; i < 3; ++i) Dogtags::instance()->Use();
    EXPECT_NEAR(minutesUntil(Manager::DogtagsFilled_ID), 30, 0.1);
    Dogtags::instance()->SetCount(4);
    EXPECT_EQ(minutesUntil(Manager::DogtagsFilled_ID), 0);
}

TEST_F(StartUp, ReportsErrorsUntilTheServiceHasThem) {
    game.Prepare();
    game.Fail("ReportError");
    for (const char* message : {"I can not show a page", "out of tea"}) {
        player.ExpectError(message);
        Log::Error(message);
    }
    player.Wait(20);
    EXPECT_EQ(game.CountOf("ReportError"), 1);
    player.Wait(60);
    EXPECT_EQ(game.CountOf("ReportError"), 2);
}
