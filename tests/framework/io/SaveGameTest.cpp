// Tests the saved game of the framework: damaged files, profiles and resets.
#include "framework/io/SaveGame.h"

#include <sys/resource.h>
#include <csignal>

#include <gtest/gtest.h>

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "framework/core/Utility.h"
#include "framework/io/ISaveData.h"
#include "framework/io/RecordTable.h"
#include "framework/io/SaveUtil.h"
#include "framework/io/SecurePlayerPrefs.h"

using namespace Olvex::Framework::IO;
namespace Preferences = Engine::Preferences;

namespace {

class Profile : public SavedRecord<Profile, IProfile> {
public:
    Saved<double> timePlayed;
    Saved<int32_t> gold;

    double totalPlayTime() const override { return timePlayed(); }
    void setTotalPlayTime(double seconds) override { timePlayed = seconds; }
    // A profile has at least 10 gold. Most tests recognise a new or reset profile by this amount,
    // because nothing else sets it.
    void Validate() override { gold = std::max(gold(), 10); }

    static const RecordTable& recordTable() {
        // The table is built once, on the first call. Each entry has the tag for the binary form,
        // the short name that is written to XML, and a long name that is also understood when
        // reading. Saves already stored depend on them.
        static const RecordTableOf<Profile, Framing::Tagged, &Profile::Validate> table({
            {2, "UI", "UserId", &Profile::userId},
            {3, "GI", "GoogleId", &Profile::googleId},
            {4, "LsGt", "LastSaveGameTime", &Profile::lastSaveGameTime},
            {5, "LsDt", "LastSaveDateTime", &Profile::lastSaveDateTime},
            {6, "TP", "TimePlayed", &Profile::timePlayed},
            {7, "GO", "Gold", &Profile::gold},
        });
        return table;
    }
};

class SaveData : public SavedRecord<SaveData, ISaveData> {
public:
    Saved<std::vector<std::shared_ptr<Profile>>> profiles;

    size_t profileCount() const override { return profiles().size(); }
    std::shared_ptr<IProfile> profile(size_t index) const override { return profiles()[index]; }
    void AddProfile(const std::shared_ptr<IProfile>& profile) override {
        // The cast gives null for an object that isn't a Profile of this test, so the game must
        // only hand in what its own CreateProfile or a loaded record made.
        profiles.Edit().push_back(std::dynamic_pointer_cast<Profile>(profile));
    }
    void ReplaceProfile(size_t index, const std::shared_ptr<IProfile>& profile) override {
        profiles.Edit()[index] = std::dynamic_pointer_cast<Profile>(profile);
    }
    void RemoveAllProfiles() override { profiles = {}; }

    static const RecordTable& recordTable() {
        static const RecordTableOf<SaveData, Framing::Tagged> table({
            {1, "API", "ActiveProfileIndex", &SaveData::activeProfileIndex},
            {2, "PS", "Profiles", &SaveData::profiles},
        });
        return table;
    }
};

// A save game whose only content is an amount of gold.
class Game : public SaveGame {
public:
    // The running game works with this copy. LoadProfileData fills it from the active profile and
    // CommiteChanges writes it back for saving, so a change that is never saved is gone after a
    // restart.
    int32_t gold = 0;
    std::string password = "secret";
    int changes = 0;
    int cloudSaves = 0;

    Profile& profile() const { return dynamic_cast<Profile&>(*activeProfile()); }
    void CountChange() { ++changes; }

    void Created() override {
        // The handler is added before the base class starts up, because the first profile is
        // already announced there. That is why the count is 1 after a start.
        profileChanged.Add(this, &Game::CountChange);
        SaveGame::Created();
    }
    std::shared_ptr<IProfile> CreateProfile() const override { return std::make_shared<Profile>(); }

protected:
    std::shared_ptr<ISaveData> CreateSaveData() const override { return std::make_shared<SaveData>(); }
    std::string saveSecretKey() const override {
        // An empty password stands for a key that can't be obtained. Saving must then fail instead
        // of going on without one.
        if (password.empty()) throw Engine::InvalidOperation("no password");
        return password;
    }
    void LoadProfileData(IProfile& profile) override { gold = dynamic_cast<Profile&>(profile).gold(); }
    void CommiteChanges(IProfile& profile, bool) override { dynamic_cast<Profile&>(profile).gold = gold; }
    void SaveCloud() override { ++cloudSaves; }
};

class SaveGameTest : public testing::Test {
protected:
    // The messages no longer go to the console but are still collected, so the tests can look at
    // the recent ones.
    SaveGameTest() { Engine::Log::setEcho(false); }

    // Ends the running game, if any, and starts it again.
    Game& Start(const std::string& password = "secret") {
        if (SaveGame* running = SaveGame::instance()) running->object().Destroy();
        // An empty frame lets the destruction of the old game take effect. The preferences are
        // then read from their file again, so the new game finds only what was really stored.
        Engine::World::Current().RunFrame(0);
        Preferences::Reload();
        return Engine::Object::Make("save").Add<Game>([&](Game& made) { made.password = password; });
    }

    // The preferences hold the save under this hashed name, whereas SecurePlayerPrefs takes the
    // plain name. Tests that damage the raw text need the hash.
    const std::string entry = Olvex::Framework::Utility::GenerateMD5("KEY_SAVE");
};

} // namespace

TEST_F(SaveGameTest, TheSaveSurvivesARestart) {
    Game& first = Start();
    EXPECT_EQ(first.gold, 10);
    EXPECT_EQ(first.profile().totalPlayTime(), 0);
    EXPECT_EQ(first.changes, 1);
    EXPECT_FALSE(SecurePlayerPrefs::HasKey("KEY_SAVE")) << "nothing is stored before the first save";

    Engine::World::Current().RunFrame(10);
    first.gold = 700;
    first.profile().userId = "سارا";
    // The gold set in the game reaches the profile during the save, and a successful save leaves
    // the profile unchanged as far as isDirty is concerned.
    EXPECT_TRUE(first.Save(false));
    EXPECT_FALSE(first.profile().isDirty());
    Engine::World::Current().RunFrame(10);
    EXPECT_TRUE(first.Save(true));
    // Only the save with true went to the cloud as well.
    EXPECT_EQ(first.cloudSaves, 1);
    first.gold = 999; // not saved, so it is lost

    Game& second = Start();
    EXPECT_EQ(second.gold, 700);
    EXPECT_EQ(second.profile().userId(), "سارا");
    // Each save adds the time since the previous one: 10 and 10 seconds make 20. Counting from the
    // start both times would give 30.
    EXPECT_NEAR(second.profile().totalPlayTime(), 20, 1e-4);
    EXPECT_EQ(Engine::Log::recent().size(), 0u);
}

TEST_F(SaveGameTest, ASaveThatCantBeReadIsKeptAsideForDefaults) {
    // The damages reach different stages of loading: stored text that lacks its first 8
    // characters, a list length that isn't a number, a wrong root element, and a text encrypted
    // with another password.
    const auto damages = std::to_array<std::function<void()>>({
        [&] { Preferences::SetText(entry, Preferences::GetText(entry).substr(8)); },
        [&] { SecurePlayerPrefs::SetString("KEY_SAVE", "<Root><PS Lenght='x'><I0/></PS></Root>", "secret"); },
        [&] { SecurePlayerPrefs::SetString("KEY_SAVE", "<Other/>", "secret"); },
        [&] { SecurePlayerPrefs::SetString("KEY_SAVE", "<Root/>", "another password"); },
    });
    for (size_t i = 0; i < damages.size(); ++i) {
        Game& before = Start();
        before.gold = 700;
        ASSERT_TRUE(before.Save(false));
        damages[i]();
        Preferences::Flush();
        // The file is read before the next start, because that start replaces the save with
        // defaults.
        const std::string damaged = Engine::Files::ReadText(Preferences::file());

        EXPECT_EQ(Start().gold, 10);
        // The copy holds the whole preferences file as it was. Its number rises with each damage,
        // so earlier copies are kept.
        EXPECT_EQ(Engine::Files::ReadText(Preferences::file() + "_Damaged" + std::to_string(i + 1)), damaged);
        Engine::Log::Forget();
        EXPECT_EQ(Start().gold, 10) << "the defaults were stored at once";
        // A silent second start shows that the damaged save isn't found again.
        EXPECT_EQ(Engine::Log::recent().size(), 0u);
    }
}

TEST_F(SaveGameTest, ASaveWithoutItsChecksumDoesNotCount) {
    for (const bool isMissing : {false, true}) {
        Game& before = Start();
        before.gold = 700;
        ASSERT_TRUE(before.Save(false));
        if (isMissing) {
            Preferences::Delete("CHECKSUM" + entry);
        } else {
            Preferences::SetText("CHECKSUM" + entry, "0");
        }
        Preferences::Flush();

        const std::string edited = Engine::Files::ReadText(Preferences::file());

        EXPECT_EQ(Start().gold, 10);
        EXPECT_EQ(Engine::Log::recent().front().message, "save game modified outside of game");
        // The preferences remember where the copy was put, so it can be found without knowing how
        // it is named.
        EXPECT_EQ(Engine::Files::ReadText(Preferences::GetText(Preferences::DamagedFileKey)), edited);
        Engine::Log::Forget();
        EXPECT_EQ(Start().gold, 10);
        EXPECT_EQ(Engine::Log::recent().size(), 0u);
    }
}

TEST_F(SaveGameTest, WithoutItsPasswordTheSaveIsLeftAlone) {
    Game& before = Start();
    before.gold = 700;
    ASSERT_TRUE(before.Save(false));
    // The game without a password neither saves nor replaces what is there with defaults, so the
    // 700 gold are back once the password is known again.
    EXPECT_FALSE(Start("").Save(false));
    EXPECT_EQ(Start().gold, 700);
}

TEST_F(SaveGameTest, WhatAFullDeviceRefusesStaysUnsaved) {
    Game& game = Start();
    ASSERT_TRUE(game.Save(false));
    // Exceeding the size limit raises this signal, which would end the process by default. When it
    // is ignored, the write fails with an error that the save can report.
    std::signal(SIGXFSZ, SIG_IGN);
    // Files may grow to 10 bytes only, which stands in for a full device.
    const rlimit limit{10, RLIM_INFINITY};
    ASSERT_EQ(::setrlimit(RLIMIT_FSIZE, &limit), 0);
    game.gold = 700;
    EXPECT_FALSE(game.Save(false));
    // The profile must still count as changed, or a later save could take it for stored.
    EXPECT_TRUE(game.profile().isDirty());
}

TEST_F(SaveGameTest, ProfilesAreChosenByTheirIds) {
    Game& game = Start();
    const Profile* first = &game.profile();
    // The active profile has no Google id, so it takes on this one. No other profile is created
    // and no change is announced.
    game.SelectProfileByGoogleId("a");
    EXPECT_EQ(&game.profile(), first) << "it had no id yet";
    EXPECT_EQ(first->googleId(), "a");
    EXPECT_EQ(game.changes, 1);

    game.gold = 700;
    // Now the active profile has an id, and no profile has this one. A new profile is created and
    // made active, which counts as the second change.
    game.SelectProfileByGoogleId("b");
    EXPECT_NE(&game.profile(), first);
    EXPECT_EQ(game.gold, 10);
    EXPECT_EQ(game.changes, 2);
    game.profile().userId = "second";
    game.Save(false);

    Game& later = Start();
    EXPECT_EQ(later.profile().googleId(), "b");
    // An unknown user id is merely reported with false, while an unknown Google id above led to a
    // new profile.
    EXPECT_FALSE(later.SelectProfileByUserId("third"));
    later.SelectProfileByGoogleId("a");
    EXPECT_EQ(later.profile().googleId(), "a");
    EXPECT_TRUE(later.SelectProfileByUserId("second"));
    EXPECT_EQ(later.profile().googleId(), "b");
}

TEST_F(SaveGameTest, AReceivedProfileReplacesOneThatWasPlayedLess) {
    Game& game = Start();
    const auto receive = [&](const std::string& googleId, double playTime) {
        Profile received;
        received.googleId = googleId;
        received.userId = "سارا";
        received.gold = 5000;
        received.setTotalPlayTime(playTime);
        // The profile is passed as XML text, the form in which LoadProfile expects it.
        game.LoadProfile(SaveUtil::SaveToXmlContent(received));
    };
    game.profile().googleId = "a";
    game.profile().setTotalPlayTime(100);
    game.LoadProfile("");
    game.LoadProfile("damaged");
    receive("b", 500);
    // None of these four replaces the profile: an empty text, a damaged one, a profile with
    // another Google id, and one whose lead in play time is just 30 seconds, 130 against 100.
    receive("a", 130);
    EXPECT_EQ(game.gold, 10);

    // A lead of 30.5 seconds is enough. The game's own gold follows at once, so the save below
    // doesn't write the old amount back.
    receive("a", 130.5);
    EXPECT_EQ(game.gold, 5000);
    game.Save(false);
    EXPECT_EQ(game.profile().userId(), "سارا");
    EXPECT_EQ(game.profile().gold(), 5000);

    game.ReplaceProfile(1, std::make_shared<Profile>());
    EXPECT_EQ(game.profile().gold(), 5000) << "there is no such profile";
    game.ReplaceActiveProfile(std::make_shared<Profile>());
    // Nothing gave the new profile any gold, so the 10 shows that it was validated before the game
    // took its values.
    EXPECT_EQ(game.gold, 10);
}

TEST_F(SaveGameTest, AResetIsStoredAndTakesEffectAtOnce) {
    Game& game = Start();
    game.profile().userId = "a";
    game.profile().setTotalPlayTime(100);
    game.Save(false);
    game.ResetSaveGame();
    EXPECT_EQ(game.profile().userId(), "");
    EXPECT_EQ(game.changes, 2);
    // The reset was stored without a call of Save, as the restarted game finds no play time.
    EXPECT_EQ(Start().profile().totalPlayTime(), 0);
}

TEST_F(SaveGameTest, ThereIsOnlyOne) {
    Game& game = Start();
    game.gold = 700;
    const Engine::Ref<Game> second = &Engine::Object::Make("again").Add<Game>();
    Engine::World::Current().RunFrame(0);
    // The second game is removed by the next frame, which empties the reference to it. The first
    // one stays the instance and keeps its unsaved gold.
    EXPECT_FALSE(second);
    EXPECT_EQ(SaveGame::instance(), &game);
    EXPECT_EQ(game.gold, 700);
}
