// Tests the program's data folder: one game at a time, and damaged or unreadable files.
#include "app/DataFolder.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <future>

#include "engine/base/Log.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "framework/core/plugins/GameSecrets.h"
#include "framework/core/plugins/SettingsManager.h"
#include "framework/io/SaveGame.h"
#include "framework/io/SecurePlayerPrefs.h"

using namespace Engine;
using Olvex::App::DataFolder;
using Olvex::Framework::IO::SaveGame;
using Olvex::Framework::IO::SecurePlayerPrefs;
using Olvex::Plugins::SettingsManager;

namespace {

// The reason why the program refuses to start, or "".
std::string Refusal() {
    // Drops the settings held in memory, so that the start below reads the file as the test has
    // just left it, not what an earlier call found.
    Assets::Unload(&SettingsManager::instance());
    try {
        // The folder is given up again on return, so a test can call this function several times
        // in a row.
        const DataFolder folder;
        return "";
    } catch (const std::exception& error) {
        return error.what();
    }
}

bool Names(const std::string& line, const std::string& what) { return line.find(what) != line.npos; }

// The secret may be encrypted with another key than the one written beside it: Settings("other",
// "right", "key") gives a file whose key doesn't fit its secret.
std::string Settings(const std::string& key, const std::string& password, const std::string& encryptedWith) {
    return "GS_ENCRYPTION\t" + key + "\nGS_SECRET\t" + SecurePlayerPrefs::Encrypt(password, encryptedWith) + "\n";
}

TEST(DataFolder, BelongsToOneGameAtATime) {
    {
        const DataFolder first;
        // The second folder is asked for by the same process, so the claim has to hold between two
        // objects of one program as well.
        EXPECT_PRED2(Names, Refusal(), "--data");
    }
    EXPECT_EQ(Refusal(), "");
}

TEST(DataFolder, TellsWhyItCanNotBeMade) {
    const std::string link = Files::persistentFolder() + "/link";
    // The link itself exists but its target doesn't, so the message must give the chosen path
    // together with the system's reason.
    std::filesystem::create_symlink("/missing/disk", link);
    Files::setPersistentFolder(link);
    EXPECT_PRED2(Names, Refusal(), "'" + link + "': No such file");
    Files::setPersistentFolder("/sys/game"); // not even root may make a folder there
    const std::string refusal = Refusal();
    EXPECT_TRUE(Names(refusal, "'/sys/game'") && !Names(refusal, "No such file")) << refusal;
}

TEST(DataFolder, AServiceThatStartsInItWaitsUntilTheGameHasSetItUp) {
    using namespace std::chrono_literals;
    DataFolder folder;
    // The future's destructor waits for the thread, so the test can't end before the service has
    // had its turn. Declared after the folder, it is also destroyed before it.
    const auto service = std::async(std::launch::async, [] { const SetUpLock turn(Files::persistentFolder()); });
    EXPECT_EQ(service.wait_for(50ms), std::future_status::timeout);
    folder.EndSetUp();
    EXPECT_EQ(service.wait_for(10s), std::future_status::ready);
}

// ---- While the game runs ----

class LostFolder : public testing::Test {
protected:
    // The order matters: the folder must exist and be the persistent one before the key is made in
    // it, and the key before the folder is claimed. The first coin proves that storing works
    // before a test takes the folder away.
    LostFolder() {
        Log::setEcho(false);
        std::filesystem::create_directory(folder_);
        Files::setPersistentFolder(folder_);
        Olvex::Plugins::GameSecrets::instance(); // makes the key
        game_.emplace();
        game_->EndSetUp();
        EXPECT_TRUE(Earn(1));
    }

    static bool Earn(int gold) {
        Preferences::SetInt("gold", gold);
        return Preferences::Flush();
    }
    // Reloading replaces the values in memory by those on disk, so the result is what was really
    // stored. The persistent folder stays changed afterwards.
    static int GoldIn(const std::string& folder) {
        Files::setPersistentFolder(folder);
        Preferences::Reload();
        return Preferences::GetInt("gold");
    }

    // Both paths are worked out before the constructor's body changes the persistent folder, so
    // they lie side by side in the test's own folder.
    const std::string folder_ = Files::persistentFolder() + "/own", elsewhere_ = Files::persistentFolder() + "/other";
    std::optional<DataFolder> game_;
};

TEST_F(LostFolder, TheGameGoesOnInAFolderThatWasMoved) {
    std::filesystem::rename(folder_, elsewhere_);
    EXPECT_TRUE(Earn(2));
    std::filesystem::create_directory(folder_); // somebody else's
    EXPECT_TRUE(Earn(3));
    game_.reset();
    // Even after the claim is given up, writing goes on in the moved folder and not in the new one
    // that has taken its name.
    EXPECT_TRUE(Earn(4));
    EXPECT_TRUE(std::filesystem::is_empty(folder_));
    EXPECT_EQ(GoldIn(elsewhere_), 4);
}

TEST_F(LostFolder, WhatIsEarnedWithoutAFolderIsStoredWhenItIsBack) {
    // The copy keeps the key and the one coin. It later returns under the old name, as a different
    // folder with the same content.
    std::filesystem::copy(folder_, elsewhere_);
    std::filesystem::remove_all(folder_);
    EXPECT_FALSE(Earn(2));
    // Neither deleting a file nor making a folder inside may bring the lost folder back as a side
    // effect.
    Files::Delete(Preferences::file());
    EXPECT_ANY_THROW(Files::CreateFolder(Files::persistentFolder() + "/Ad"));
    EXPECT_FALSE(Files::FolderExists(folder_));
    std::filesystem::create_directory(folder_); // without the key
    EXPECT_FALSE(Preferences::CanStore());
    EXPECT_TRUE(std::filesystem::is_empty(folder_));

    std::filesystem::remove(folder_);
    std::filesystem::rename(elsewhere_, folder_);
    // Nothing is earned between here and the last line, so the 2 that failed to be stored above
    // must have been kept in memory and written once the key was back.
    EXPECT_TRUE(Preferences::CanStore());
    EXPECT_FALSE(FolderLock(folder_).held()) << "another game could use it";
    game_.reset();
    EXPECT_EQ(GoldIn(folder_), 2);
}

// ---- Damaged files ----

TEST(DataFolder, ASaveIsLeftAloneUntilItsSecretIsBack) {
    SecurePlayerPrefs::SetString(SaveGame::UsualKey, "<SaveData />", "right");
    const std::string save = Files::ReadText(Preferences::file());
    const std::string file = SettingsManager::ownFile();
    const std::optional<std::string> mishaps[] = {
        std::nullopt,
        "",
        "GS_ENCRYPTION\tkey\n",
        Settings("", "right", "key"),
        Settings("other", "right", "key"),
        Settings("key", "wrong", "key"),
    };
    for (const std::optional<std::string>& settings : mishaps) {
        // The case without a file has to come first, because later cases leave one behind for the
        // next to overwrite.
        if (settings) Files::Write(file, *settings);
        const std::string refusal = Refusal();
        EXPECT_TRUE(Names(refusal, file) && Names(refusal, Preferences::file())) << settings.value_or("no file");
        EXPECT_EQ(Files::ReadText(Preferences::file()), save);
        // An optional tells a missing file from an empty one: a refused start may neither create
        // the settings nor repair them.
        EXPECT_EQ(Files::Exists(file) ? std::optional(Files::ReadText(file)) : std::nullopt, settings);
        EXPECT_TRUE(Log::recent().empty());
    }
    Files::Write(file, Settings("key", "right", "key"));
    EXPECT_EQ(Refusal(), "");
}

TEST(DataFolder, ADamagedByteInTheSettingsDoesNotLockTheSave) {
    SecurePlayerPrefs::SetString(SaveGame::UsualKey, "<SaveData />", "right");
    const std::string settings = Settings("key", "right", "key");
    const std::string file = SettingsManager::ownFile();
    Files::Write(file, settings);
    ASSERT_EQ(Refusal(), "");
    Log::setEcho(false);
    for (size_t place = 0; place < settings.size(); ++place) {
        std::string damaged = settings;
        // Flips the lowest bit of one byte, so that names, separators and values are hit in turn:
        // 'G' becomes 'F', and the tab (9) becomes 8. The damage starts from the intact text each
        // time and doesn't add up.
        damaged[place] ^= 1;
        Files::Write(file, damaged);
        EXPECT_EQ(Refusal(), "") << damaged;
        // A start without complaint isn't enough: the secret that was found must also open the
        // save.
        const auto secret = Olvex::Plugins::GameSecrets::FindSaveSecret(SettingsManager::instance());
        EXPECT_TRUE(secret && SaveGame::OpensWith(*secret)) << damaged;
    }
}

TEST(DataFolder, SettingsThatCantBeReadEndTheStartAndStay) {
    SecurePlayerPrefs::SetString(SaveGame::UsualKey, "<SaveData />", "right");
    const std::string file = SettingsManager::ownFile();
    Files::Write(file, Settings("key", "right", "key"));
    ASSERT_EQ(Refusal(), ""); // the settings have a backup copy
    std::filesystem::remove(file);
    std::filesystem::create_symlink(file, file);
    // The backup copy doesn't help here. Settings that exist but can't be read are reported, and
    // the link isn't replaced by a file.
    EXPECT_PRED2(Names, Refusal(), file);
    EXPECT_TRUE(std::filesystem::is_symlink(file));
}

TEST(DataFolder, AGameStartsAlsoWhereNoSpareSettingsCanBeWritten) {
    SecurePlayerPrefs::SetString(SaveGame::UsualKey, "<SaveData />", "right");
    Files::Write(SettingsManager::ownFile(), Settings("key", "right", "key"));
    // A folder that has the spare file's name makes writing that file impossible.
    std::filesystem::create_directory(SettingsManager::ownFile() + "_Spare");
    Log::setEcho(false);
    EXPECT_EQ(Refusal(), "");
}

TEST(DataFolder, ANewGameDoesNotBeginWithADamagedSecret) {
    Files::Write(SettingsManager::ownFile(), "GS_ENCRYPTION\tkey\nGS_SECRET\tAAAA\n");
    EXPECT_PRED2(Names, Refusal(), SettingsManager::ownFile());
}

TEST(DataFolder, PreferencesThatCantBeReadEndTheStartAndStay) {
    // A link to itself can't be read, even by a user with all rights.
    std::filesystem::create_symlink(Preferences::file(), Preferences::file());
    EXPECT_PRED2(Names, Refusal(), "can't read '" + Preferences::file());
    EXPECT_TRUE(std::filesystem::is_symlink(Preferences::file()));
}

TEST(DataFolder, WhatAKilledGameWasWritingIsClearedAway) {
    Files::Write(Preferences::file() + "_Tmp3", "prefer");
    Files::Write(SettingsManager::ownFile() + "_Tmp0", "GS_");
    Files::Write(Preferences::file() + "_Damaged1", "prefer");
    EXPECT_EQ(Refusal(), "");
    // Both unfinished files are gone, whatever their number, while the damaged one is kept.
    EXPECT_EQ(Files::List(Files::persistentFolder(), "*_*"), std::vector{Preferences::file() + "_Damaged1"});
}

} // namespace
