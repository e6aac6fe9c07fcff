// Tests the start of the game: new players, damaged saves, and a service that fails.
#include "content/startup/StartUp.h"

#include <filesystem>

#include "app/career/UnseenMenu.h"
#include "engine/base/Log.h"
#include "engine/canvas/controls/InputField.h"
#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/outside/Notifications.h"
#include "engine/outside/Relay.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "framework/core/UniversalTime.h"
#include "framework/core/Utility.h"
#include "framework/io/SaveUtil.h"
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
#include "game/state/saving/LastPlayer.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "servers/web/Database.h"
#include "servers/web/Rewards.h"
#include "tests/player/TestGame.h"

using namespace Engine;
using namespace Olvex;
using namespace Olvex::Game;
using namespace Olvex::Testing;
using Framework::IO::SaveUtil;
using ServerEncoding::Encoder;
using Zub::Service::DivisionId;
using Zub::Service::LeagueId;
using Zub::Service::PlayerLoadData;
using Zub::Service::PlayerState;

namespace {

// Notes the calls by which the watches end the game.
class BareMenu : public Olvex::App::UnseenMenu {
public:
    // Static, so a test reads it without looking for the menu object. The calls are appended, so
    // their number and order show too: "quit; " means one quit and nothing else, and "" means that
    // no watch has ended the game.
    static inline std::string told;

    void FastQuit() override { told += "quit; "; }
    void ShowPlayerAlreadyConnected() override { told += "connected elsewhere; "; }
    // Doesn't call the base's version, so nothing is built here beyond what these two lines do.
    void Created() override {
        current = this;
        Framework::FadeScreen::instance()->FullyTransparent();
    }
};

// The scenes after the start-up are empty, because they have tests of their own.
void RegisterBareScenes() {
    Scenes::Register("Village", [] {});
    // The menu needs only what the watches use: a current menu to call, and the watches
    // themselves. The tests of the watches rely on their being built each time this scene is
    // loaded.
    Scenes::Register("MainMenu", [] {
        Object::Make("Menu").Add<BareMenu>();
        Content::BuildConnectionCheck();
        Content::BuildServerState();
        Content::BuildDeviceIdReporter();
    });
}

// Asks SaveGame at each use instead of keeping a reference, because many tests start the game
// several times and must see the profile that is current then.
Profile& Own() { return SaveGame::profile(); }
uint32_t Cash() { return GameDatabase::instance()->GetCurrencyCount(CurrencyType::Cash); }

// The record that the service has after the player has played on another device.
PlayerLoadData FromAnotherDevice(uint32_t cash) {
    // The changes are made to local values and then encoded, so the running profile keeps its own
    // version and cash.
    UserData player = *Own().player();
    UserInfo info = *Own().playerInfo();
    // Ahead of the device's version, so the record counts as the later one.
    player.serverVersion = player.serverVersion() + 10;
    // The cash is the mark by which a test sees whose record has won: this number, or the one
    // given to Prepare.
    info.cash = cash;
    return {.data = SaveUtil::SaveToBinaryContent(player), .info = SaveUtil::SaveToBinaryContent(info)};
}

// Opens the service's own file, behind the game's back. Tests use it to check what has really
// arrived there and to bring about states that the game itself would not produce.
Servers::Database ServiceStore() { return Servers::Database(Files::persistentFolder() + "/WebService.db"); }

// Gives the same helpers to plain tests (GameTest) and to tours that run with a parameter
// (GameTour). The base depends on the template's argument, so its members are only found through
// "this->".
template <class Base>
class Starting : public Base {
protected:
    Starting() {
        RegisterBareScenes();
        this->player.patience = 30;
    }

    // The answer must be queued before the scene is loaded, because the start asks for the
    // account. Fields that the caller leaves out of the account keep their default values.
    void StartWithAccount(PlayerLoadData account) {
        this->game.Prepare();
        this->game.AnswerOnce("GetPlayerDataNew", Encoder::Encode(account));
        Scenes::Load("InitGame");
    }
    void WaitFor(const std::string& text) {
        this->player.WaitUntil([&] { return this->player.Sees(text); }, text);
    }
    // Quitting only sets a state of the world here, so the test goes on running and can still
    // check things afterwards.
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
    // Without Prepare there is no saved player, so the start has to ask for consent and for the
    // kind of beginning.
    game.Open();
    player.Wait(1);
    player.Look("Splash");
    WaitFor("Accept");
    player.Look("Privacy");
    player.Tap("Accept");
    WaitFor("New game");
    player.Look("Restore");
    // A detour: cancelling the address must lead back to the same question, where "New game" can
    // still be tapped.
    player.Tap("By e-mail");
    player.Look("Address");
    player.Tap("Cancel");
    player.Tap("New game");
    WaitFor(Texts::GameLoadSuccess());
    player.Look("Loaded");
    game.WaitForScene("Village");

    EXPECT_TRUE(Own().isValidUserId());
    EXPECT_EQ(Own().bootcamp(), BootcampState::Camp1);
    // The id alone could have been made up on the device. The row shows that the service knows
    // this player.
    EXPECT_TRUE(ServiceStore().AskOne("SELECT id FROM players WHERE id = ?", {Own().userId()}));
}

TEST_P(StartUpTour, ALostSaveIsNamed) {
    // The text breaks off in the middle of an entry. The reload is needed because the file was
    // written past the preferences that are already in memory.
    Files::Write(Preferences::file(), "preferences 1\nte");
    Preferences::Reload();
    player.ExpectError("the preferences are damaged");
    game.Open();
    player.Tap("Accept");
    WaitFor(Texts::Continue());
    player.Look("Damaged");
    // The message must name the file in which the damaged preferences were kept, so that the
    // player can point to it.
    const std::string told = player.Read("Question");
    EXPECT_NE(told.find("preferences_Damaged1"), std::string::npos) << told;
    EXPECT_EQ(told.find('/'), std::string::npos) << "without its folders: " << told;
    player.Tap(Texts::Continue());
    WaitFor("New game");
}

TEST_F(StartUp, AnUnfinishedBootCampStartsOver) {
    game.InAnEarlierRun([&] {
        game.Prepare();
        Own().bootcamp = BootcampState::Camp3;
        // Writes the third camp to the device. Otherwise it would be gone with the earlier run,
        // and there would be nothing to start over from.
        SaveGame::myInstance()->Save(false);
    });
    game.Open();
    game.WaitForScene("Village");
    EXPECT_EQ(Own().bootcamp(), BootcampState::Camp1);
    EXPECT_EQ(Own().player()->xp(), 0);
    EXPECT_FALSE(Own().IsUnlocked(20'001));
    // Starting over resets the progress but not the identity: no new id is requested.
    EXPECT_EQ(game.CountOf("RequestNewId"), 0);
}

TEST_F(StartUp, RestoresAnAccountOnANewDeviceByItsAddress) {
    game.InAnEarlierRun([&] {
        game.Prepare({.rank = 12, .cash = 4'321, .hasArmy = true});
        Own().bootcamp = BootcampState::Completed;
        SaveGame::myInstance()->SaveToServer();
        // The upload goes on in the background. If the run ended before it was done, the service
        // might have nothing to restore.
        player.WaitUntil([] { return !SaveGame::myInstance()->savingBusy(); }, "he is uploaded");
    });
    // Links the address to the account directly in the table. The condition made_up = 0 picks the
    // player of this test.
    ServiceStore().Run("UPDATE players SET email = 'kaveh@example.org' WHERE made_up = 0");
    // Makes the device a new one: from here on, only the service has the rank, the cash and the
    // army.
    Files::Delete(Preferences::file());
    Preferences::Reload();

    game.Open();
    player.Tap("Accept");
    player.Tap("By e-mail");
    player.Tap("EmailAddress");
    player.Type("kaveh@example.org");
    player.Tap("Send");
    player.Tap("EnterCode");
    // A wrong code comes first, to show that the dialog can still be used after the error.
    player.Type("wrong");
    player.Tap("Send");
    WaitFor(Texts::InvalidCode());
    player.Tap("Ok");

    // Empties the field, so that the right code is not typed behind the wrong one.
    World::Current().Find<EmailDialog>()->code->setText("");
    player.Tap("EnterCode");
    // The code is different from run to run for all the test knows, so it is read from the mail
    // that the service has stored.
    player.Type(ServiceStore().AskOne("SELECT code FROM mails")["code"]);
    player.Tap("Send");
    // The menu, not the village: the finished boot camp came back with the account.
    game.WaitForScene("MainMenu");
    EXPECT_EQ(GameDatabase::instance()->rank(), 12);
    EXPECT_EQ(GameDatabase::instance()->GetCurrencyCount(CurrencyType::Cash), 4'321u);
    EXPECT_TRUE(Own().IsUnlocked(20'007));
    EXPECT_EQ(Own().bootcamp(), BootcampState::Completed) << "before his first victory he is still asked for his name";
}

TEST_F(StartUp, TheBackKeyLeavesTheErrorAndTheAddressButNotTheQuestion) {
    game.Open();
    player.Tap("Accept");
    player.Tap("By e-mail");
    player.Tap("EmailAddress");
    player.Type("nobody@example.org");
    player.Tap("Send");
    WaitFor(Texts::CloudSaveNotFound());
    player.Wait(1);
    // Each press closes only the topmost thing: first the error, then the address.
    player.PressBack();
    player.Wait(1);
    EXPECT_FALSE(player.Sees(Texts::CloudSaveNotFound()));
    EXPECT_TRUE(player.Sees("EmailAddress"));
    player.PressBack();
    player.Wait(1);
    EXPECT_FALSE(player.Sees("EmailAddress"));
    // Now only the question is left. It must stay, because the start can't go on without an answer
    // to it.
    player.PressBack();
    player.Wait(1);
    EXPECT_TRUE(player.CanTap("New game"));
}

TEST_F(StartUp, LeavesNothingTwiceWhenTheFirstSceneIsLoadedAgain) {
    game.Prepare();
    // Builds everything once, so that the next line loads the first scene while the objects of the
    // first start may still exist.
    game.OpenMenu();
    game.Open();
    game.WaitForScene("MainMenu");
    // Two of them would mean that an object that outlives its scene was built a second time.
    EXPECT_EQ(World::Current().FindAll<GameDatabase>().size(), 1u);
    EXPECT_EQ(World::Current().FindAll<MyLogger>().size(), 1u);
}

// ---- A service that fails ----

TEST_F(StartUp, RepeatsEachStepThatFails) {
    game.Prepare();
    // In the order in which the start makes these calls. The loop below meets their failures one
    // by one, so a new step of the start belongs at its own place in this list.
    const char* calls[] = {"ConnectServer", "ActivateDevice", "GetPlayerDataNew", "LoadPlayerLeague", "GetRewards"};
    for (const char* call : calls) {
        game.Fail(call);
        // With slow answers there is a stretch without the message after each "try again". So the
        // next message that is seen belongs to the next call, not to the one just repeated.
        game.Delay(call, 3);
    }
    Scenes::Load("InitGame");
    for (const char* call : calls) {
        WaitFor(Texts::FailedCServer());
        // One call only: the game waits for the tap and does not repeat the step by itself.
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
    // The two answers queued below are meant for the start. An earlier request must not use them
    // up.
    player.Wait(5); // until the game has asked for the tables with versions and prices
    const std::string usual = GameSettings::instance().serverAddress();
    // Each failure makes the game ask where the service is. The first answer is no web address and
    // is refused, so the player is asked after one ConnectServer. His tap leads to the second
    // failure, the second answer is taken, and the start goes through.
    game.Fail("ConnectServer", 2);
    game.AnswerOnce("GetInfo", Encoder::Encode(ServerEncoding::TextData{"file:///etc/passwd"}));
    // Built from the usual address, so that the service of the test still answers there.
    game.AnswerOnce("GetInfo", Encoder::Encode(ServerEncoding::TextData{usual + "other/"}));
    Scenes::Load("InitGame");
    WaitFor(Texts::TryAgain());
    EXPECT_EQ(game.CountOf("ConnectServer"), 1);
    player.Tap(Texts::TryAgain());
    game.WaitForScene("MainMenu");
    EXPECT_EQ(GameSettings::instance().serverAddress(), usual + "other/");
}

TEST_F(StartUp, WhatHasAnAddressAtTheServiceMovesWithIt) {
    game.Prepare();
    GameSettings::instance().MoveService("http://elsewhere.example:8080/");
    // The relay wants the bare host, without scheme and port. The logger takes the whole address,
    // and the time server has a path of its own behind it, so only the beginning is compared.
    EXPECT_EQ(World::Current().Find<RelayClient>()->host, "elsewhere.example");
    EXPECT_EQ(World::Current().Find<MyLogger>()->postUrl, "http://elsewhere.example:8080/");
    EXPECT_TRUE(Framework::UniversalTime::instance()->servers.at(0).url.starts_with("http://elsewhere.example:8080/"));
}

TEST_F(StartUp, SaysThatTheServiceIsBeingUpdatedAtNight) {
    game.Prepare();
    // Shifts the local time and leaves the universal time alone. Without the shift the same
    // failure brings FailedCServer, as in RepeatsEachStepThatFails.
    player.clock.offset = TimeSpan::FromHours(-8);
    game.Fail("ConnectServer");
    Scenes::Load("InitGame");
    WaitFor(Texts::ServerIsUpdatingMSG());
}

// ---- Records that can't be read ----

TEST_F(StartUp, OnlyAWholeRecordOfTheServiceReplacesTheDevices) {
    game.Prepare({.rank = 12, .cash = 700});
    // Looks at the service as well, because a refused record must not lead to a wrong upload
    // either.
    const auto cashAtService = [] {
        return ServiceStore().AskOne("SELECT cash FROM players WHERE id = ?", {Own().userId()})["cash"].As<int>();
    };
    // Starts the game with a good record that "damage" has changed. Afterwards the cash tells the
    // outcome: 5 if the record was taken, 700 if the device kept its own.
    const auto receive = [&](const std::function<void(PlayerLoadData&)>& damage) {
        PlayerLoadData account = FromAnotherDevice(5);
        damage(account);
        game.AnswerOnce("GetPlayerDataNew", Encoder::Encode(account));
        game.OpenMenu();
    };
    const char* const noRecord = "not a saved record";
    const char* const cutOff = "the data ends too early";
    // Each damage with a part of the error it must cause. They go from a missing or unknown
    // beginning through records that are cut off, even by a single byte, to records that can be
    // read but must still be refused.
    const struct {
        const char* error;
        std::function<void(PlayerLoadData&)> damage;
    } cases[] = {
        {noRecord, [](PlayerLoadData& account) { account.info.clear(); }},
        {noRecord, [](PlayerLoadData& account) { account.info[0] = 7; }},
        {noRecord, [](PlayerLoadData& account) { account.info = {0}; }},
        {noRecord, [](PlayerLoadData& account) { account.data = account.info = {}; }},
        {cutOff, [](PlayerLoadData& account) { account.info.resize(account.info.size() / 2); }},
        {cutOff, [](PlayerLoadData& account) { account.info.pop_back(); }},
        {cutOff, [](PlayerLoadData& account) { account.data.resize(account.data.size() / 2); }},
        // Damages the key of the cash.
        {"saved fields are missing", [](PlayerLoadData& account) { account.info[4] = 99; }},
        {"another player's",
         [](PlayerLoadData& account) {
             // This record is whole and has a high version, so only the foreign id can be the
             // reason for refusing it.
             UserData other = *Own().player();
             other.userId = "other";
             other.serverVersion = 1'000;
             account.data = SaveUtil::SaveToBinaryContent(other);
         }},
    };
    for (const auto& [error, damage] : cases) {
        // Must be announced before the start, because the error is logged while the record is
        // read.
        player.ExpectError(error);
        receive(damage);
        EXPECT_EQ(Cash(), 700) << error;
        EXPECT_EQ(cashAtService(), 700) << error;
    }
    // The same way without damage. It shows that the records above were refused for their damage
    // and not for something else in this setup.
    receive([](PlayerLoadData&) {});
    EXPECT_EQ(Cash(), 5);
}

// Some damages can't be noticed, but the game must always start.
TEST_F(StartUp, GoesOnWhateverByteOfTheServicesRecordIsDamaged) {
    game.InAnEarlierRun([&] {
        game.Prepare({.rank = 12, .cash = 700, .hasArmy = true});
        // A sweep tries every byte. Otherwise every 97th is enough: a part of 400 bytes is damaged
        // at 0, 97, 194, 291 and 388.
        const size_t step = Sweeps() ? 1 : 97;
        // Pointers to members, so that the same loop damages first the info and then the data.
        for (const auto part : {&PlayerLoadData::info, &PlayerLoadData::data}) {
            // The size is asked anew in each round, because an accepted record may have changed
            // the profile from which the next one is made.
            for (size_t place = 0; place < (FromAnotherDevice(5).*part).size(); place += step) {
                SCOPED_TRACE(place);
                for (int i = 0; i < 4; ++i) player.ExpectError(""); // any
                // One bit of it is then flipped, and which one depends on the place: at 97 the
                // remainder by 8 is 1, so the byte is changed by 2.
                PlayerLoadData account = FromAnotherDevice(5);
                (account.*part)[place] ^= 1 << place % 8;
                game.AnswerOnce("GetPlayerDataNew", Encoder::Encode(account));
                // There is nothing to compare afterwards. The test is passed when the menu opens
                // each time.
                game.OpenMenu();
            }
        }
    });
}

// A player of rank 12 with two unopened loot boxes. Then a part of his preferences is damaged.
class DamagedSave : public StartUp {
protected:
    // Leaves the same player on the device and at the service, and keeps the device's file as
    // text. Must come before Damage, which needs that text.
    void Leave() {
        game.InAnEarlierRun([&] {
            game.Prepare({.rank = 12, .cash = 4'321, .hasArmy = true});
            game.OpenMenu();
            // Set before the upload, so that the service's record has the boxes, too.
            PrefsData::boughtLootBoxes = 2;
            SaveGame::myInstance()->SaveToServer();
            player.WaitUntil([] { return !SaveGame::myInstance()->savingBusy(); }, "he is uploaded");
        });
        // Read after the run has ended, when its last changes are in the file.
        whole = Files::ReadText(Preferences::file());
    }
    void Damage(size_t place) {
        // Starts from the whole text each time, so the damages of several calls don't add up.
        std::string content = whole;
        char& letter = content.at(place);
        // An 'A' becomes a 'B' and anything else an 'A', so the letter is sure to change.
        letter = letter == 'A' ? 'B' : 'A'; // still Base64, so only the content is wrong
        Files::Write(Preferences::file(), content);
        Preferences::Reload();
        Log::Forget(); // forgets the message about the damage
        // The game may have lost its device's id, and would be refused while the old one counts as active.
        ServiceStore().Run("UPDATE players SET active_until = 0");
    }

    std::string whole;
    // The key of the save in the preferences.
    const std::string save = Framework::Utility::GenerateMD5(SaveGame::UsualKey);
};

TEST_F(DamagedSave, ThePlayerComesBackFromTheService) {
    Leave();
    // The position found is that of the line break before the key. One less is the last character
    // of the line above, 5 more is the fifth letter of the key, and 2,000 more is far behind the
    // key, which has 32 letters.
    std::vector<size_t> places{
        0,                                  // the heading of the file
        whole.find("\n" + save) - 1,        // the length of the save
        whole.find("\n" + save) + 5,        // the key of the save
        whole.find("\n" + save) + 2'000,    // the text of the save
        whole.find("CHECKSUM" + save) + 50, // the checksum of the save
        whole.find("CACHEDID") + 10,        // the id of the player
    };
    // A sweep goes on from the player's id to the end of the file, in steps of 7.
    for (size_t place = places.back(); Sweeps() && place < whole.size(); place += 7) places.push_back(place);
    for (const size_t place : places) {
        Damage(place);
        // Each damage gets a run of its own, because the game has to meet it while starting.
        game.InAnEarlierRun([&] {
            SCOPED_TRACE(std::to_string(place) + ": " + whole.substr(place, 40));
            for (int i = 0; i < 4; ++i) player.ExpectError(""); // allows up to four errors, whatever they say
            game.OpenMenu();
            // The result must be the same whichever part is damaged, whether it is read from the
            // device or fetched from the service.
            EXPECT_EQ(GameDatabase::instance()->rank(), 12);
            EXPECT_EQ(Cash(), 4'321);
            EXPECT_EQ(PrefsData::boughtLootBoxes(), 2);
            EXPECT_EQ(Own().bootcamp(), BootcampState::None) << "he is no newcomer";
            // A damaged save must not turn him into a new player, or his account would be left
            // behind.
            EXPECT_EQ(game.CountOf("RequestNewId"), 0);
        });
    }
}

TEST_F(DamagedSave, WhomTheServiceHasForgottenHearsWhereTheFileIs) {
    Leave();
    Damage(whole.find("\n" + save) + 2'000);
    // Now neither side has him any more, so all that is left to tell is where the damaged file was
    // kept.
    ServiceStore().Run("DELETE FROM players WHERE made_up = 0");
    for (const char* error : {"not well-formed", "are kept as"}) player.ExpectError(error);
    game.Open();
    WaitFor(Texts::Ready());
    player.Look("Lost");
    EXPECT_NE(player.Read("Question").find("preferences_Damaged1"), std::string::npos);
    player.Tap(Texts::Ready());
    game.WaitForScene("Village");
    // Once he has confirmed the message, the name is forgotten.
    EXPECT_EQ(LastPlayer::damagedFile(), "");
}

TEST_F(DamagedSave, NothingIsUploadedUntilTheServicesRecordCanBeRead) {
    Leave();
    Damage(whole.find("\n" + save) + 2'000);
    // Kept to be put back later: the next statement cuts the record at the service to its first
    // 100 bytes.
    const Servers::Database::Bytes info = ServiceStore().AskOne("SELECT info FROM players WHERE made_up = 0")["info"];
    ServiceStore().Run("UPDATE players SET info = substr(info, 1, 100) WHERE made_up = 0");
    for (const char* error : {"not well-formed", "are kept as", "the data ends too early"}) {
        player.ExpectError(error);
    }
    game.Open();
    WaitFor(Texts::CloudSaveError());
    // The device has no whole save at this point. An upload would overwrite what the service still
    // has.
    EXPECT_EQ(game.CountOf("SavePlayerData"), 0);
    // With the record whole again, "try again" is enough. The game need not be opened anew.
    ServiceStore().Run("UPDATE players SET info = ? WHERE made_up = 0", {info});
    player.Tap(Texts::TryAgain());
    game.WaitForScene("MainMenu");
    EXPECT_EQ(Cash(), 4'321);
}

// ---- Accounts that are not in order ----

TEST_P(StartUpTour, ABannedPlayerSeesForHowLong) {
    // Some time passes before the text is shown, so less than 59 whole days are left then and it
    // says 58d.
    const DateTime end = player.clock.utc + TimeSpan::FromDays(59);
    StartWithAccount({.state = PlayerState::BadNameBanned, .stateEndTime = end.toBinary()});
    WaitFor(Texts::BadNameBanned());
    player.Look("Banned");
    // The wording is compared in one language only. The other languages still go through the rest
    // of the test.
    if (GetParam().language == Framework::Language::English) {
        EXPECT_NE(player.Read("Ban").find("Time left: 58d"), std::string::npos);
    }
    player.Tap("Quit");
    WaitForTheEnd();
}

TEST_F(StartUp, WhoCanNotPlayHereAtAllIsToldWhy) {
    game.Prepare();
    for (const auto& [state, reason] : {std::pair(PlayerState::DeviceNoPermission, Texts::DeviceNoPermissionBanned()),
                                        std::pair(PlayerState::InvalidUser, Texts::InvalidUser())}) {
        StartWithAccount({.state = state});
        WaitFor(reason);
        player.Look(reason);
        // Another try would get the same answer, so none is offered.
        EXPECT_FALSE(player.Sees(Texts::TryAgain()));
    }
    player.Tap("Quit");
    WaitForTheEnd();
}

TEST_F(StartUp, AnUnknownPlayerBeginsAnew) {
    StartWithAccount({.state = PlayerState::NotFound});
    // Read while the question is still open. The tap below replaces the id.
    const std::string old = Own().userId();
    player.Tap(Texts::Ready());
    game.WaitForScene("Village");
    EXPECT_NE(Own().userId(), old);
    // The id is held twice, in the profile and in the player's record, and both must change
    // together.
    EXPECT_EQ(Own().player()->userId(), Own().userId());
}

TEST_F(StartUp, AServiceThatHasLostItsAccountsTakesThePlayerBack) {
    game.InAnEarlierRun([&] {
        game.Prepare({.rank = 12, .cash = 4'321});
        game.OpenMenu();
        Own().player()->medals = 30;
        Own().player()->currentLeague = LeagueId::Silver3;
        // Comes after the medals and the league were set, so they are part of what is saved.
        SaveGame::myInstance()->SaveToServer();
        player.WaitUntil([] { return !SaveGame::myInstance()->savingBusy(); }, "he is saved");
    });
    // SQLite may keep recent changes in the "-wal" file and its index in "-shm". All three have to
    // go, or remains of the old accounts would lie beside the new database.
    for (const char* part : {"", "-wal", "-shm"}) Files::Delete(Files::persistentFolder() + "/WebService.db" + part);
    game.OpenMenu();
    EXPECT_EQ(GameDatabase::instance()->rank(), 12);
    EXPECT_EQ(Cash(), 4'321u);
    // He is found under his old id, and the values come from the device's save, because the
    // service had nothing left.
    const auto account = ServiceStore().AskOne("SELECT * FROM players WHERE id = ?", {Own().userId()});
    EXPECT_EQ(account["cash"].As<int>(), 4'321);
    EXPECT_EQ(account["medals"].As<int>(), 30);
    EXPECT_EQ(account["league"].As<LeagueId>(), LeagueId::Silver3);

    ZubClient::RequestNewId newcomer;
    player.WaitUntil([&] { return newcomer.done(); }, "a new player comes");
    const auto number = [](const std::string& id) { return NumberText::TryParse<int>(id).value(); };
    // If his id were 250, the next newcomer would need at least 351.
    EXPECT_GT(number(newcomer.result()), number(Own().userId()) + 100) << "the next ones may belong to his guests";
}

TEST_F(StartUp, BeginningAnewRightAfterAGlanceAtAnotherAppWaitsForTheClock) {
    StartWithAccount({.state = PlayerState::NotFound});
    WaitFor(Texts::UserNotFoundMSG());
    player.Wait(1);
    // Must be set before the focus changes: the return to the game asks for the time, and the slow
    // answer is still on its way when the player taps.
    game.Delay("Time", 3);
    World::Current().NotifyFocus(false);
    World::Current().NotifyFocus(true);
    player.Tap(Texts::Ready());
    game.WaitForScene("Village");
    EXPECT_TRUE(SaveGame::myInstance()->isDatabaseLoaded()) << "nothing would be saved";
}

TEST_F(StartUp, AVersionThatIsTooOldEndsWhateverTheAnswer) {
    StartWithAccount({.state = PlayerState::NeedUpdate});
    WaitFor(Texts::NewVersionForceMSG());
    player.Tap(Texts::Yes());
    WaitForTheEnd();
}

TEST_F(StartUp, WhoIsOfferedANewerVersionMayKeepHis) {
    game.Prepare();
    // Raises the version in the service's table from 1 to 99, so that the running game is older
    // than the one on offer.
    ServiceStore().Run(R"(UPDATE texts SET text = replace(text, 'VersionCode V="1"', 'VersionCode V="99"'))");
    // Both answers must lead to the menu. This offer ends nothing, unlike the demand in the test
    // above, and it is made again at the next start.
    for (const std::string& answer : {Texts::No(), Texts::Yes()}) {
        Scenes::Load("InitGame");
        WaitFor(Texts::NewVersionMSG());
        player.Tap(answer);
        game.WaitForScene("MainMenu");
    }
}

TEST_F(StartUp, WaitsForAnotherDeviceToLetGo) {
    game.Prepare();
    // Another device holds the account, and the largest number keeps its hold from running out
    // during the test.
    ServiceStore().Run("UPDATE players SET device = 'other', active_until = ? WHERE id = ?",
                       {INT64_MAX, Own().userId()});
    Scenes::Load("InitGame");
    WaitFor(Texts::PlayerAlreadyConnectedMSG());
    // Only the time is changed and the device stays 'other': a hold that has run out no longer
    // keeps anybody away.
    ServiceStore().Run("UPDATE players SET active_until = 0");
    player.Tap(Texts::TryAgain());
    game.WaitForScene("MainMenu");
}

// ---- What has happened meanwhile ----

TEST_F(StartUp, ABattleThatWasLeftCostsMedalsOnce) {
    game.Prepare();
    Own().playerInfo()->winstreakBug = 1; // otherwise this loss would cost nothing, because it is the first
    ServiceStore().Run("UPDATE players SET in_battle = 1, medals = 50, all_medals = 80 WHERE id = ?", {Own().userId()});
    // The first start takes off the medals but can't report the battle, the second reports it, and
    // the third has nothing to do. That makes two calls.
    game.Fail("BattleFinished");
    for (int start = 0; start < 3; ++start) {
        game.OpenMenu();
        // The loss costs 12: 50 become 38 and 80 become 68. The later starts must leave these
        // numbers alone.
        EXPECT_EQ(Own().player()->medals(), 38);
        EXPECT_EQ(Own().player()->allTimeMedals(), 68);
    }
    EXPECT_EQ(game.CountOf("BattleFinished"), 2);
}

TEST_F(StartUp, WhoComesBackOwnsNoMoreThanBefore) {
    game.Prepare();
    // The second start runs on what the first has left behind, which is where a unit could wrongly
    // appear as bought.
    for (int start = 0; start < 2; ++start) {
        game.OpenMenu();
        EXPECT_FALSE(Units::instance()->GetUnit(UnitNames::ExplosiveGrenadeSoldier)->isBought());
    }
}

TEST_F(StartUp, StoresRewardsOnlyOnceTheServiceKnowsThemAsTaken) {
    game.Prepare();
    // Invasion and die-hard are marked as taken, so the division's reward is the only one open.
    Zub::Service::RewardData rewards{.division = {.newDivision = DivisionId::Division7, .userReward = 90},
                                     .invasion = {.taked = true},
                                     .dieHard = {.taked = true}};
    // One answer for the start that fails at the claim, and one for the try after it.
    for (int i = 0; i < 2; ++i) game.AnswerOnce("GetRewards", Encoder::Encode(rewards));
    game.Fail("RewardsTaked");
    game.AnswerOnce("RewardsTaked", Encoder::Encode(ServerEncoding::BooleanData{true}));
    Scenes::Load("InitGame");
    WaitFor(Texts::TryAgain());
    // The claim has failed, so the service still counts the reward as open. Storing it now could
    // pay it twice.
    EXPECT_FALSE(Own().playerInfo()->rewards()->division());
    player.Tap(Texts::TryAgain());
    game.WaitForScene("MainMenu");
    ASSERT_TRUE(Own().playerInfo()->rewards()->division());
    EXPECT_EQ(Own().playerInfo()->rewards()->division()->playerGoldReward(), 90);
}

TEST_F(StartUp, KillsDuringAClaimChangeNothing) {
    // A run of its own, so that all the later ones find a saved player.
    game.InAnEarlierRun([&] { game.Prepare(); });
    const auto atService = [](const char* what) { return ServiceStore().AskOne(what)["count(*)"].As<int>(); };
    for (int frames = 0; frames < 4; ++frames) {
        const std::vector<uint8_t> reward = Encoder::Encode(Zub::Service::InviteFriendRewardData{.count = 2});
        ServiceStore().Run("INSERT INTO rewards (player, kind, record) SELECT id, 2, ? FROM players WHERE made_up = 0",
                           {reward});
        for (int kill = 0; kill < 2; ++kill) {
            // The run is killed at the check after "frames" others, counted from the first
            // GetRewards. With 2, the checks see 2, 1 and 0, and the third one kills. So the
            // rounds hit different moments of the claim.
            int left = frames;
            game.InAnEarlierRun([&] { game.OpenMenu(); },
                                [&] { return game.CountOf("GetRewards") > 0 && left-- == 0; });
        }
        game.InAnEarlierRun([&] {
            game.OpenMenu();
            ASSERT_TRUE(Own().playerInfo()->rewards()->invite()) << frames;
            // Still 2 after two kills: not 0, which would be lost, and not 4, which would be paid
            // twice.
            EXPECT_EQ(Own().playerInfo()->rewards()->invite()->count(), 2);
            // The reward is taken and this is saved, so the next round begins without one and
            // can't pass on the strength of this one.
            Own().playerInfo()->rewards()->ClearInviteReward();
            SaveGame::myInstance()->Save(false);
        });
        EXPECT_EQ(atService("SELECT count(*) FROM rewards"), 0);
    }
}

// The rewards for two friends look exactly the same.
TEST_F(StartUp, ARewardIsNeitherLostNorDoubledWithTheAnswerToItsClaim) {
    game.Prepare();
    // Puts the reward into the service's table, so that the real claim runs and not a queued
    // answer.
    const auto give = [](Servers::RewardKind kind, const std::vector<uint8_t>& record) {
        ServiceStore().Run("INSERT INTO rewards (player, kind, record) VALUES (?, ?, ?)",
                           {Own().userId(), kind, record});
    };
    give(Servers::RewardKind::League,
         Encoder::Encode(Zub::Service::LeagueRewardData{.league = LeagueId::Bronze3, .place = 1, .reward = 500}));
    for (int i = 0; i < 2; ++i) {
        give(Servers::RewardKind::Invite, Encoder::Encode(Zub::Service::InviteFriendRewardData{.count = 1}));
    }
    player.patience = 30;
    game.Delay("RewardsTaked", 100);
    game.Fail("SettleDeal");
    Scenes::Load("InitGame");
    WaitFor(Texts::TryAgain());
    player.Tap(Texts::TryAgain());
    game.WaitForScene("MainMenu");
    const ServerRewards& waiting = *Own().playerInfo()->rewards();
    EXPECT_TRUE(waiting.league());
    EXPECT_TRUE(waiting.invite());
    // The start had to be tried again, yet the claim was not sent a second time.
    EXPECT_EQ(game.CountOf("RewardsTaked"), 1) << "the next one stays there until this one is taken";
}

TEST_F(StartUp, ARewardThatAnotherDeviceHasTakenIsNotPaidAgain) {
    game.Prepare();
    Zub::Service::RewardData rewards{.invite = {.count = 2}, .invasion = {.taked = true}, .dieHard = {.taked = true}};
    game.AnswerOnce("GetRewards", Encoder::Encode(rewards));
    // The device knows of the reward now, but its claim is still open.
    game.Fail("RewardsTaked");
    Scenes::Load("InitGame");
    WaitFor(Texts::TryAgain());
    // The other device's record arrives before the claim is settled. It is the later one, so the
    // open claim must not add to it.
    game.AnswerOnce("GetPlayerDataNew", Encoder::Encode(FromAnotherDevice(5)));
    game.OpenMenu();
    EXPECT_EQ(Cash(), 5);
    EXPECT_FALSE(Own().playerInfo()->rewards()->invite());
}

// ---- The watches of later scenes ----

TEST_P(StartUpTour, AFullDeviceHoldsTheMenuUntilItCanSave) {
    game.Prepare({.gold = 5});
    game.OpenMenu();
    const std::string file = Preferences::file();
    std::filesystem::rename(file, file + " away");
    Files::CreateFolder(file); // a file can't replace a folder, so saving fails
    game.CutLine(true);        // the service is on the same disk, so it fails, too
    player.ExpectError("the preferences were not stored");

    GameDatabase::instance()->SetCurrencyCount(CurrencyType::Gold, 6);
    WaitFor(Texts::StorageFull());
    player.Look("No room");
    // A long wait, to show that the menu neither quits nor gives up while the change is unsaved.
    player.Wait(200);
    EXPECT_EQ(BareMenu::told, "");

    // The folder must go first, because a file can't be renamed to the name of a folder.
    std::filesystem::remove(file);
    std::filesystem::rename(file + " away", file);
    game.CutLine(false);
    player.Wait(5);
    EXPECT_FALSE(player.Sees("No room"));
    // Reads what is stored, not what is in memory: the sixth gold has reached the file after all.
    EXPECT_EQ(StoredProfile()->playerInfo()->golds(), 6u);
}

TEST_P(StartUpTour, TheMenuWaitsForALostLineAndThenQuits) {
    game.Prepare();
    game.OpenMenu();
    // In the first round the line returns before the wait is over, in the second it stays cut.
    for (const bool comesBack : {true, false}) {
        game.CutLine(true);
        WaitFor("No connection");
        EXPECT_FALSE(ConnectionCheck::isOk());
        player.Look("Line lost");
        // Not yet long enough to quit, but 7 more are when the line stays away. The second round
        // also shows that the wait begins anew and the first loss is not added to it.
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
    // The end is still about 80 seconds away then, too far for asking.
    player.Wait(40);
    EXPECT_EQ(game.CountOf("GetServerBusyState"), 0);

    // Five answers say "busy". The sixth question reaches the service itself, which is free, hence
    // the 6 below.
    for (int i = 0; i < 5; ++i)
        game.AnswerOnce("GetServerBusyState", Encoder::Encode(ServerEncoding::BooleanData{true}));
    player.WaitUntil(&ServerState::isServerBusy, "the service is busy");
    // The device sleeps for an hour in the middle of this. The asking must go on afterwards.
    game.Sleep(3'600);
    player.WaitUntil([] { return !ServerState::isServerBusy(); }, "it is free again");
    // More time for a seventh question, which must not come once the service is free.
    player.Wait(5);
    EXPECT_EQ(game.CountOf("GetServerBusyState"), 6);
}

TEST_F(StartUp, KnowsTheNextEndOfASeasonInAMenuThatWasLeftOpenOverTheLast) {
    game.Prepare();
    const DateTime first = player.clock.utc + TimeSpan::FromMinutes(5), next = first + TimeSpan::FromDays(7);
    for (const DateTime& end : {first, next}) {
        game.AnswerOnce("GetLeagueTimes", Encoder::Encode(Zub::Service::LeagueTimeCollection{{{.endTime = end}}}));
        // Without times of divisions, the end of the league's season is the only one that can set
        // off the questions.
        game.AnswerOnce("GetDivisionTimes", Encoder::Encode(Zub::Service::DivisionTimeCollection{}));
    }
    game.OpenMenu();
    player.Wait(5);
    // Sleeps past the first end until 30 seconds before the next one. The game only knows of that
    // one if it has asked for the times again.
    game.Sleep((next - player.clock.utc).totalSeconds() - 30);
    player.Wait(5);
    EXPECT_GT(game.CountOf("GetServerBusyState"), 0);
}

TEST_F(StartUp, NoticesThatAnotherDeviceHasTakenOver) {
    game.Prepare();
    game.OpenMenu();
    game.Fail("ActivateDevice", 3);
    // Long enough for all three failures. A call that gets no answer is not taken for another
    // device.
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
        // The reminders are planned anew when the menu has loaded, so the event is raised before
        // each look.
        GameEvents::RaiseMainMenuLoaded();
        const auto found = Notifications::all().find(id);
        return found == Notifications::all().end() ? 0
                                                   : (found->second.fireTime - DeviceClock::localNow()).totalMinutes();
    };
    EXPECT_EQ(minutesUntil(Manager::DogtagsFilled_ID), 0);
    EXPECT_EQ(minutesUntil(Manager::RemindBackToGame2_ID), 48 * 60);
    for (int i = 0; i < 3; ++i) Dogtags::instance()->Use();
    // Three dogtags are missing and each takes ten minutes.
    EXPECT_NEAR(minutesUntil(Manager::DogtagsFilled_ID), 30, 0.1);
    // The reminder that was planned for the three must be withdrawn, not just left out next time.
    Dogtags::instance()->SetCount(4);
    EXPECT_EQ(minutesUntil(Manager::DogtagsFilled_ID), 0);
}

TEST_F(StartUp, TheReminderOfFullDogtagsFollowsTheirNumberAndOutlastsANewStart) {
    // Raises no event, unlike the test above: the reminder has to follow the number of dogtags by
    // itself.
    const auto minutesLeft = [this] {
        player.Wait(6); // the dogtags that came due meanwhile are counted some seconds after the menu has opened
        const auto found = Notifications::all().find(AppNotificationManager::DogtagsFilled_ID);
        return found == Notifications::all().end() ? 0
                                                   : (found->second.fireTime - DeviceClock::localNow()).totalMinutes();
    };
    game.Prepare();
    game.OpenMenu();
    for (int i = 0; i < 4; ++i) Dogtags::instance()->Use();
    EXPECT_NEAR(minutesLeft(), 40, 0.5);

    // The second time, two dogtags come due, but he gets one: all are full ten minutes later than he was told.
    for (const auto& [away, left] : {std::pair(15, 25), std::pair(21, 14)}) {
        // First round: 40 - 15 leaves 25. Second: 25 - 21 would leave 4, but only one of the two
        // due dogtags is given, so ten minutes are added, which makes 14.
        SaveGame::myInstance()->Save(false);
        // On a device the system keeps a planned reminder when the game is gone. Here it is copied
        // before the world ends and sent again by hand.
        const auto reminder = Notifications::all().at(AppNotificationManager::DogtagsFilled_ID);
        World::Current().End();
        Notifications::Register({"Reminders_Id"});
        Notifications::Send(reminder, "Reminders_Id", AppNotificationManager::DogtagsFilled_ID);
        player.clock.Advance(away * 60);
        game.OpenMenu();
        EXPECT_NEAR(minutesLeft(), left, 1);
    }
    Dogtags::instance()->RefillAll();
    EXPECT_EQ(minutesLeft(), 0);
}

// A clock that is set an hour ahead ten minutes after the start.
class SummerTime : public Engine::ClockSource {
public:
    // Puts itself in as the device's clock. By then usual_ already holds the former one, because
    // members are initialised before this body runs. The clock passed in must outlive this object.
    explicit SummerTime(const Engine::ManualClock& clock) : clock_(clock) { DeviceClock::Use(this); }
    ~SummerTime() override { DeviceClock::Use(usual_); }

    Engine::DateTime utcNow() const override { return clock_.utcNow(); }
    // Depends on the moment asked about, not on the present one, so a time after the change
    // already gets its extra hour when it is planned before.
    TimeSpan offsetAt(const Engine::DateTime& utc) const override { return TimeSpan::FromHours(utc < begin_ ? 0 : 1); }
    uint32_t ticks() const override { return clock_.ticks(); }
    double running() const override { return clock_.running(); }
    double audio() const override { return clock_.audio(); }

private:
    const Engine::ManualClock& clock_;
    // Use returns the source that was there before. Setting none for a moment is the way to get
    // hold of it for the destructor.
    Engine::ClockSource* const usual_ = DeviceClock::Use(nullptr);
    const Engine::DateTime begin_ = clock_.utc + TimeSpan::FromMinutes(10);
};

TEST_F(StartUp, RemindsInTimeThoughSummerTimeBegins) {
    game.Prepare();
    game.OpenMenu();
    for (int i = 0; i < 3; ++i) Dogtags::instance()->Use();
    // Must exist before the event below, so that the reminders are planned with it. The change
    // comes after 10 minutes and the dogtags are full after 30, so it lies in between.
    const SummerTime clock(player.clock);
    GameEvents::RaiseMainMenuLoaded();
    const auto timeOf = [](int id) { return Notifications::all().at(id).fireTime; };
    // Compared in universal time, which does not jump. A local time reckoned with the old offset
    // would be wrong by an hour.
    const TimeSpan wait = timeOf(AppNotificationManager::DogtagsFilled_ID).toUtc() - clock.utcNow();
    EXPECT_NEAR(wait.totalMinutes(), 30, 0.1);
    // This one goes by the clock on the wall: the same time of day as now, although an hour is
    // skipped.
    EXPECT_EQ(timeOf(AppNotificationManager::RemindBackToGame1_ID).timeOfDay(), DeviceClock::localNow().timeOfDay());
}

TEST_F(StartUp, RemindsOfInvasionsAsLongAsThePlayerIsInTheSquad) {
    constexpr std::array Invasions = {AppNotificationManager::InvasionDogtagsFilled_ID,
                                      AppNotificationManager::InvasionStarted_ID,
                                      AppNotificationManager::InvasionStarted_ID + 3};
    game.Prepare();
    game.OpenMenu();
    // A day ahead, so none of them comes due during the test.
    const Notifications::Notification tomorrow{"", "", "", DeviceClock::localNow() + TimeSpan::FromDays(1)};
    for (const int id : Invasions) Notifications::Send(tomorrow, "Reminders_Id", id);
    // The member's round has to come first, because the other one removes the reminders.
    for (const bool isMember : {true, false}) {
        // The game can't plan them anew without that table, so for a member it must leave alone
        // those that exist.
        Own().player()->squadId = isMember ? "squad" : ""; // the table of this squad can't be loaded
        GameEvents::RaiseMainMenuLoaded();
        for (const int id : Invasions) EXPECT_EQ(Notifications::all().contains(id), isMember) << id;
    }
}

TEST_F(StartUp, ReportsErrorsUntilTheServiceHasThem) {
    game.Prepare();
    game.Fail("ReportError");
    for (const char* message : {"I can not show a page", "out of tea"}) {
        player.ExpectError(message);
        Log::Error(message);
    }
    player.Wait(20);
    // Two errors but one call, and that one has failed.
    EXPECT_EQ(game.CountOf("ReportError"), 1);
    player.Wait(60);
    // The repeated call gets through, and nothing more is sent after it.
    EXPECT_EQ(game.CountOf("ReportError"), 2);
}
