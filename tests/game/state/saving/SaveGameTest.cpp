// Tests when the game is saved and uploaded, and what it does with damaged data.
#include "game/state/saving/SaveGame.h"

#include <cstdio>

#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/time/ManualClock.h"
#include "framework/core/UniversalTime.h"
#include "framework/core/Utility.h"
#include "framework/core/plugins/GameSecrets.h"
#include "framework/io/SecurePlayerPrefs.h"
#include "framework/managers/Database.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveData.h"
#include "game/state/saving/ServiceState.h"
#include "game/wire/service/AccountRecords.h"
#include "tests/game/net/WebService.h"
#include "tests/game/state/Bytes.h"

using namespace Olvex::Game;
using Olvex::Framework::UniversalTime;
using Olvex::Framework::IO::SecurePlayerPrefs;
using Olvex::Framework::Managers::CurrencyType;
using Olvex::Framework::Managers::Database;
using Zub::Service::PlayerSaveData;

namespace {

// Runs the saving code with a very small game, in a world whose time moves only when a test calls
// Pass. Open builds the clock, the game and the saving objects, and Begin waits for the clock to
// be synchronised and loads the economy. Most tests then change the cash, let some seconds pass
// and ask GameSaver whether anything is still unsaved. Restart ends the world and loads everything
// again, so what is found afterwards was really stored. Uploads go to the test's web service,
// whose answer can be delayed or replaced by an error.
constexpr int Dogtags = 8; // the id of the entity
// A record with this many golds makes Adopt throw.
constexpr uint32_t Unknown = 4444;

// A game whose player owns only cash and dogtags.
class SmallGame : public Engine::Component, public LiveState {
public:
    Engine::Ref<Database> database;
    // While this is set, the economy can't be rebuilt from the player's record.
    bool fails = false;

    // The saving code reaches the game through this pointer. One test sets it to null to save
    // without a game.
    void Created() override { current = this; }

    uint32_t cash() const { return database->GetCurrencyCount(CurrencyType::Cash); }
    void setCash(uint32_t cash) { database->SetCurrencyCount(CurrencyType::Cash, cash); }

    void BeginNewPlayer(int dogtags) override {
        // Clearing comes first, so that a new player keeps no cash of the one before.
        database->ClearAllData();
        database->AddEntity(Dogtags, dogtags);
    }
    bool LoadEconomy(const std::string& text) override { return database->Load(text); }
    void RebuildEconomy(const UserData& player) override {
        if (fails) throw Engine::InvalidOperation("no catalogue");
        Adopt(player);
    }
    std::string SaveEconomy() override { return database->Save(); }
    bool isEconomyChanged() const override { return database->isChanged(); }
    bool areGoodsChanged() const override { return isEconomyChanged(); }
    void ValidateActiveUnits() override {}
    // Copies the cash into the player's record, from which uploads take it and from which a lost
    // economy can be rebuilt.
    void Collect(Profile& profile) const override { profile.playerInfo()->cash = cash(); }
    void Adopt(const UserData& received) override {
        // The cash is set before the exception is thrown. A failed takeover thus leaves the
        // economy half changed, and the caller has to bring the old one back.
        database->SetCurrencyCount(CurrencyType::Cash, received.info->cash());
        if (received.info->golds() == Unknown) throw Engine::FormatError("an item that this version does not know");
    }
    bool isSubscriptionCardWorking() const override { return false; }
};

// Notes the results of uploads in their order, and counts the regular saves for the cloud instead
// of carrying them out. Uploads that a test starts with SaveNow take their usual way.
class CountingSaveGame : public SaveGame {
public:
    int cloudSaves = 0;
    std::string uploads;

    void Created() override {
        SaveGame::Created();
        playerDataSaved.Add(this, &CountingSaveGame::Saved);
        playerDataSaveFailed.Add(this, &CountingSaveGame::SaveFailed);
    }

private:
    void Saved() { uploads += "saved "; }
    void SaveFailed() { uploads += "failed "; }
    void SaveCloud() override { ++cloudSaves; }
};

class GameSaveTest : public WebService {
protected:
    GameSaveTest() {
        // Several tests cause errors on purpose, which would fill the output.
        Engine::Log::setEcho(false);
        Open();
    }

    void Open() {
        Engine::Object::Make("clock").Add<UniversalTime>(
            [](UniversalTime& clock) { clock.servers = {{"", UniversalTime::ServerType::Header, "time"}}; });
        game = &Engine::Object::Make("game").Add<SmallGame>(
            [](SmallGame& made) { made.database = &made.object().Add<Database>(); });
        save = &Engine::Object::Make("save").Add<CountingSaveGame>();
        Engine::Object::Make("saver").Add<GameSaver>();
    }
    // The economy is loaded as soon as the clock is synchronised.
    void Begin() {
        // The clock needs these frames to ask for the time and take in the answer. They are short,
        // so that they hardly count towards the seconds after which a save is due.
        Pass(0.1);
        Pass(0.1);
        ASSERT_TRUE(UniversalTime::isCurrentlySynced());
        save->LoadDatabase();
    }
    void Close() {
        Engine::World::Current().End();
        Engine::Preferences::Reload();
    }
    void Restart() {
        Close();
        Open();
        Begin();
    }

    void Pass(double seconds) {
        device.Advance(seconds);
        // Set after the device's time has moved on, so that the service and the device agree on
        // the time in this frame.
        answer.headers = {{"date", device.utc.ToText(Engine::DateTime::HttpPattern)}};
        Engine::World::Current().RunFrame(seconds);
    }

    std::shared_ptr<UserData> player() const override { return profile().player(); }
    Profile& profile() const { return SaveGame::profile(); }

    Engine::ManualClock device;
    Engine::Ref<SmallGame> game;
    Engine::Ref<CountingSaveGame> save;
};

} // namespace

TEST(SaveData, HasFixedBytes) {
    SaveData data;
    EXPECT_EQ(BytesOf(data), "01" + Field(1, "00000000") + Field(2, "00000000") + "00");
}

TEST_F(GameSaveTest, APlayerIsSavedEveryFewSecondsAndGoesOn) {
    EXPECT_FALSE(save->isDatabaseLoaded()) << "the clock is not synchronised";
    Begin();
    EXPECT_EQ(game->database->GetEntityCount(Dogtags), 5);
    EXPECT_EQ(profile().bootcamp(), BootcampState::Camp1);

    game->setCash(700);
    profile().player()->playerName = "<سارا> & ]]>";
    Pass(3);
    // A change is saved within 3 seconds. The next one has had only 1 second, so the restart below
    // brings back 700 and not 800.
    EXPECT_FALSE(GameSaver::isDirty());
    game->setCash(800);
    Pass(1);
    EXPECT_TRUE(GameSaver::isDirty());

    Restart();
    EXPECT_EQ(game->cash(), 700);
    EXPECT_EQ(game->database->GetEntityCount(Dogtags), 5);
    EXPECT_EQ(profile().playerInfo()->cash(), 700);
    EXPECT_EQ(profile().player()->playerName(), "<سارا> & ]]>");

    game->setCash(900);
    // A second load must do nothing, or it would replace the 900 with the stored 700.
    save->LoadDatabase();
    EXPECT_EQ(game->cash(), 900) << "it was loaded before";
}

TEST_F(GameSaveTest, ChangesWaitForClockAndConnection) {
    Begin();
    ServiceState::isConnectionFine = false;
    game->setCash(700);
    Pass(10);
    EXPECT_TRUE(GameSaver::isDirty());
    ServiceState::isConnectionFine = true;
    // The save was due long ago and only waited for the connection, so one short frame is enough.
    Pass(0.1);
    EXPECT_FALSE(GameSaver::isDirty());

    game->setCash(800);
    Engine::World::Current().NotifyFocus(false); // causes a new synchronisation of the clock
    Pass(3);
    EXPECT_TRUE(GameSaver::isDirty());
}

TEST_F(GameSaveTest, WhatTheSearchForChangesCannotSeeIsSavedOnceItIsReported) {
    Begin();
    profile().userId = "first";
    profile().googleId = "first@example.org";
    // No profile has this address yet, so a second one is begun, and the next line gives it its
    // user id.
    save->SelectProfileByGoogleId("second@example.org");
    profile().userId = "second";
    save->SelectProfileByUserId("first");
    Pass(3);
    save->SelectProfileByUserId("second");
    // Kept so that the second player can be changed later, while the first one is played.
    const std::shared_ptr<UserData> second = profile().player();
    Pass(3);
    save->SelectProfileByUserId("first");
    // Saves what the change of profile itself has altered. Otherwise the save would still be open
    // and the check below would fail.
    Pass(3);
    second->xp = 5;
    EXPECT_FALSE(GameSaver::isDirty()) << "it belongs to a profile that isn't played";
    GameSaver::SetDirty();
    Pass(3);
    EXPECT_FALSE(GameSaver::isDirty());
    Restart();
    save->SelectProfileByUserId("second");
    // One save covers all profiles, not just the one that is played.
    EXPECT_EQ(profile().player()->xp(), 5);
}

TEST_F(GameSaveTest, AHiddenGameHasSavedEverything) {
    Begin();
    game->setCash(700);
    Pass(3);
    game->setCash(800);
    // Losing the focus makes the clock synchronise again, and ordinary saves wait for that. The
    // pause has to save all the same, since a hidden game may get no further frame.
    Engine::World::Current().NotifyFocus(false);
    Engine::World::Current().NotifyPause(true);
    Restart();
    EXPECT_EQ(game->cash(), 800);
}

TEST_F(GameSaveTest, ASaveForTheCloudComesEveryHalfMinute) {
    Begin();
    // Changes the cash each time, because without a change there would be nothing to save, and
    // returns how many cloud saves have come so far.
    const auto saveAfter = [&](double seconds) {
        game->setCash(game->cash() + 1);
        Pass(seconds);
        EXPECT_FALSE(GameSaver::isDirty());
        return save->cloudSaves;
    };
    EXPECT_EQ(saveAfter(3), 0);
    EXPECT_EQ(saveAfter(29), 0);
    // By now the half minute is over, but a busy server holds the cloud save back. It isn't lost:
    // it comes with the next save after the server is free, and the one after that has to wait
    // again.
    ServiceState::isServerBusy = true;
    EXPECT_EQ(saveAfter(3), 0);
    ServiceState::isServerBusy = false;
    EXPECT_EQ(saveAfter(3), 1);
    EXPECT_EQ(saveAfter(3), 1);
}

TEST_F(GameSaveTest, WhatIsNotLoadedYetIsNotSavedEmpty) {
    Begin();
    game->setCash(700);
    Pass(3);
    Close();
    Open();
    // The new game has no cash yet. The save succeeds, but must leave the stored economy and the
    // player's record alone, or the 700 would be overwritten with 0.
    EXPECT_TRUE(save->Save(false));
    Begin();
    EXPECT_EQ(game->cash(), 700);
    EXPECT_EQ(profile().playerInfo()->cash(), 700);
}

TEST_F(GameSaveTest, AnUploadThatIsNeverAnsweredMakesRoomForTheNext) {
    Begin();
    // Players are uploaded only after the boot camp.
    profile().bootcamp = BootcampState::Completed;
    answer.ready = [] { return false; };
    GameSaver::SaveNow(true);
    // After 9 seconds the upload still counts as running, after 11 it is given up as failed.
    // Without such a limit no other upload could ever start.
    Pass(9);
    EXPECT_TRUE(save->savingBusy());
    Pass(2);
    EXPECT_FALSE(save->savingBusy() || SaveGame::cloudSaveSuccess());

    Answer(Zub::Service::PlayerLoadData());
    answer.ready = {};
    GameSaver::SaveNow(true);
    Pass(0.1);
    EXPECT_TRUE(SaveGame::cloudSaveSuccess());
}

TEST_F(GameSaveTest, AnUploadSavesHereToo) {
    Begin();
    game->setCash(700);
    GameSaver::SaveNow(true);
    EXPECT_TRUE(GameSaver::isDirty()) << "in the boot camp, players are only saved here";
    EXPECT_EQ(profile().player()->serverVersion(), 0u);
    Pass(0.1);
    EXPECT_FALSE(GameSaver::isDirty());

    profile().bootcamp = BootcampState::Completed;
    profile().googleId = "a@b";
    Answer(Zub::Service::PlayerLoadData());
    bool isAnswered = false;
    // Lets the test choose the frame in which the answer arrives.
    answer.ready = [&] { return isAnswered; };
    GameSaver::SaveNow(true);
    EXPECT_TRUE(save->savingBusy());
    EXPECT_EQ(method(), "SavePlayerData");
    EXPECT_EQ(Sent<PlayerSaveData>().email, "a@b");
    // The cash was collected from the game before the upload, without waiting for a save.
    EXPECT_EQ(Sent<PlayerSaveData>().cash, 700);

    game->setCash(800);
    // The second upload is refused while the first one runs, but the change is noted and saved
    // here in the next frame.
    GameSaver::SaveNow(true);
    EXPECT_TRUE(GameSaver::isDirty()) << "one upload at a time";
    Pass(0.1);
    EXPECT_FALSE(GameSaver::isDirty());
    isAnswered = true;
    Pass(0.1);
    EXPECT_FALSE(save->savingBusy());
    EXPECT_TRUE(SaveGame::cloudSaveSuccess());

    answer = {.error = "no connection"};
    GameSaver::SaveNow(true);
    // This error arrives within the call, so no frame is needed.
    EXPECT_FALSE(save->savingBusy());
    EXPECT_FALSE(SaveGame::cloudSaveSuccess());
    EXPECT_EQ(save->uploads, "saved failed ");

    Restart();
    EXPECT_EQ(game->cash(), 800);
    // The answered upload and the failed one have each raised the version; the one in the boot
    // camp and the refused one have not.
    EXPECT_EQ(profile().player()->serverVersion(), 2u);
}

TEST_F(GameSaveTest, AnEconomyThatCantBeReadIsKeptAndMadeAnew) {
    Begin();
    game->setCash(700);
    Pass(3);
    // Contains the same item twice.
    const std::string damaged = R"(<Root><Bt Lenght="2"><E0 V="5"/><E1 V="5"/></Bt></Root>)";
    // The first text is no XML at all. The second can be parsed, but its contents are wrong.
    for (const std::string& text : {std::string("damaged"), damaged}) {
        profile().database = text;
        LiveState::current = nullptr; // so that the next save doesn't change the text
        ASSERT_TRUE(save->Save(false));
        Close();
        Open();
        game->fails = true;
        Begin();
        EXPECT_FALSE(save->isDatabaseLoaded());
        EXPECT_TRUE(save->Save(false));
        // Neither the text nor a rebuilt economy could be used, so the save must keep the text
        // instead of replacing it with an empty economy.
        EXPECT_EQ(profile().database(), text);

        game->fails = false;
        save->LoadDatabase();
        // Rebuilt from the cash in the player's record, which was saved before the damage.
        EXPECT_EQ(game->cash(), 700);
        EXPECT_TRUE(save->Save(false));
        const std::string password = Olvex::Plugins::GameSecrets::instance().saveSecretKey();
        // The unreadable text is put aside under a key of its own, encrypted with the same
        // password as the save.
        EXPECT_EQ(SecurePlayerPrefs::GetString("KEY_SAVE_Economy", password), text);
    }
    // Forgets the errors caused above, so that the last check sees only those of this restart.
    Engine::Log::Forget();
    Restart();
    EXPECT_EQ(game->cash(), 700);
    EXPECT_EQ(Engine::Log::recent().size(), 0u);
}

TEST_F(GameSaveTest, AResetEndsWithANewPlayer) {
    Begin();
    game->setCash(700);
    profile().bootcamp = BootcampState::Completed;
    profile().acceptPrivacy = true;
    profile().assignmentPoints = 9;
    profile().player()->lastRankReward = 30;
    profile().playerInfo()->starterClaimed = true;
    Pass(3);
    save->ResetSaveGame();
    // Values were set in the profile, in the player and in his private record, and the reset has
    // to reach all three.
    EXPECT_EQ(profile().assignmentPoints(), 0);
    EXPECT_EQ(profile().player()->lastRankReward(), 0);
    EXPECT_FALSE(profile().playerInfo()->starterClaimed());
    EXPECT_TRUE(profile().acceptPrivacy()) << "the person is the same";
    EXPECT_EQ(game->cash(), 0);
    EXPECT_EQ(game->database->GetEntityCount(Dogtags), 5);
    EXPECT_EQ(profile().bootcamp(), BootcampState::Camp1);
}

TEST_F(GameSaveTest, GoesOnWithANewerRecordOfTheService) {
    Begin();
    game->setCash(700);
    profile().player()->serverVersion = 4;
    const auto received = Profile::CreateDefaultPlayerData();
    received->info->cash = 900;
    received->serverVersion = 4;
    save->LoadPlayerData(received);
    // An equal version isn't newer, so the player's own progress stays. Only 5 against 4 replaces
    // it.
    EXPECT_EQ(game->cash(), 700);

    received->serverVersion = 5;
    received->info->assignmentPoints = 44;
    save->LoadPlayerData(received);
    EXPECT_EQ(game->cash(), 900);
    EXPECT_EQ(profile().assignmentPoints(), 44);
    // The received object itself becomes the player, not a copy, so later changes to the profile's
    // player show in it.
    EXPECT_EQ(profile().player(), received);
    EXPECT_EQ(profile().playerInfo(), received->info);
    // Exact equality is possible because no time passes between the takeover and this check.
    EXPECT_EQ(profile().lastGoldenBoxTimeL(), UniversalTime::now().toBinary());

    profile().dailyMissions.heroicPoint = 12;
    EXPECT_TRUE(save->Save(false));
    EXPECT_EQ(received->info->dailyMission().heroicPoint(), 12) << "the service gets it from there";
}

TEST_F(GameSaveTest, ARecordThatCantBeTakenOverChangesNothing) {
    Begin();
    game->setCash(700);
    const std::shared_ptr<UserData> own = profile().player();
    const auto received = Profile::CreateDefaultPlayerData();
    received->info->cash = 900;
    received->info->golds = Unknown;
    received->serverVersion = 5;
    EXPECT_THROW(save->LoadPlayerData(received), Engine::FormatError);
    // Adopt had already set the cash to 900, so the 700 shows that the economy was put back.
    EXPECT_EQ(game->cash(), 700);
    EXPECT_EQ(profile().player(), own);
    EXPECT_EQ(profile().playerInfo(), own->info);
    EXPECT_TRUE(save->Save(false));
    // A later save must write into the old record, whose version was not raised to 5 either.
    EXPECT_EQ(own->info->cash(), 700);
    EXPECT_EQ(own->serverVersion(), 0u);
}

// Reads the save only with the password and the stored entry, like the outside tools.
TEST_F(GameSaveTest, OutsideToolsReadTheSave) {
    Begin();
    profile().player()->playerName = "سارا";
    game->setCash(700);
    Pass(3);
    // The entry is stored under the MD5 hash of its name, not under the name itself.
    const std::string entry = Engine::Preferences::GetText(Olvex::Framework::Utility::GenerateMD5("KEY_SAVE"));
    // The entry is base64 text: 8 bytes of salt, then the encrypted XML, which tail reads from
    // byte 9 on. The salt is also the start vector, and the key comes from the password by PBKDF2
    // with 1000 rounds. The economy is XML stored as text inside DT, so it is parsed a second
    // time.
    const std::string script = R"(
        openssl base64 -d -A > save
        salt=$(head -c 8 save | od -An -tx1 | tr -d ' ')
        key=$(openssl kdf -keylen 8 -kdfopt digest:SHA1 -kdfopt iter:1000 -kdfopt hexsalt:$salt \
              -kdfopt pass:"$PASSWORD" PBKDF2 | tr -d ':')
        tail -c +9 save | openssl enc -d -des-cbc -provider legacy -provider default -K $key -iv $salt > save.xml
        python3 -c '
from xml.etree import ElementTree
profile = ElementTree.parse("save.xml").find("PS/I0")
assert profile.find("PUD/PlayerName").text == "سارا"
assert profile.find("PUI/Cash").get("V") == "700"
assert ElementTree.fromstring(profile.find("DT").text).find("Cus/I0/Ct").get("V") == "700"')";
    ::setenv("PASSWORD", Olvex::Plugins::GameSecrets::instance().saveSecretKey().c_str(), 1);
    const std::string folder = Engine::Files::persistentFolder();
    // Opened for writing, so the entry becomes the input of the first command. The script ends
    // with an error if a step or an assertion fails, which pclose reports; the messages are in the
    // file errors.
    FILE* shell = ::popen(("set -e; cd '" + folder + "'; exec 2> errors" + script).c_str(), "w");
    std::fputs(entry.c_str(), shell);
    EXPECT_EQ(::pclose(shell), 0);
}
