// Tests the settings of plug-ins and where they are read from.
#include <sys/stat.h>

#include <filesystem>

#include <gtest/gtest.h>

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "framework/core/plugins/GameSecrets.h"
#include "framework/core/plugins/SettingsManager.h"

using namespace Olvex::Plugins;
namespace Files = Engine::Files;

namespace {

// Checks how settings are read from and written to two places: an asset registered as
// "OlvexSettings" and a file of the installation, whose path this function returns. The two entry
// classes test the list of plug-ins, one of them by failing. The secrets go through the same
// manager, so a test prepares the asset or the file before it first asks for an instance, and
// unloads the manager to make it read again.
std::string OwnFile() { return Files::persistentFolder() + "/OlvexSettings.tsv"; }

class Admob : public SettingsEntry<Admob, PluginSettings> {
public:
    std::string name() const override { return "Admob"; }
};

class Broken : public SettingsEntry<Broken, PluginSettings> {
public:
    Broken() { throw Engine::InvalidOperation("no such plug-in"); }
    std::string name() const override { return "Broken"; }
};

// Simulates the next start of the program.
void Forget() { Engine::Assets::Unload(&SettingsManager::instance()); }

} // namespace

TEST(PluginSettings, ValuesAreTextsByName) {
    Engine::Assets::Register<SettingsManager>("OlvexSettings", [](SettingsManager& settings) {
        settings.data.values = {{"AppKey", "a b"}, {"Zone", "7"}, {"Test", "tRUE"}, {"Delay", "2.5"}};
    });
    SettingsManager& settings = SettingsManager::instance();
    EXPECT_EQ(settings.GetString("AppKey", "x"), "a b");
    EXPECT_EQ(settings.GetInt("Zone", 1), 7);
    EXPECT_TRUE(settings.GetBool("Test"));
    EXPECT_EQ(settings.GetFloat("Delay"), 2.5f);
    EXPECT_EQ(settings.GetInt("None", 3), 3);
    // A default stands in only for a missing name; a text that isn't a number is an error. Setting
    // a number over such a text fails in the same way.
    EXPECT_THROW(settings.GetInt("AppKey"), Engine::FormatError);
    EXPECT_THROW(settings.Set("AppKey", 4), Engine::FormatError);

    // A name that doesn't exist yet isn't created for false or zero.
    settings.Set("New", false);
    settings.Set("New", 0);
    settings.Set("New", 0.0f);
    EXPECT_EQ(settings.data.Find("New"), nullptr);
    settings.Set("Test", false);
    settings.Set("Zone", -8);
    settings.Set("Delay", 0.5f);
    // An existing value is overwritten even by an empty text, which then counts as present, so the
    // default "x" isn't used.
    settings.Set("AppKey", "");
    EXPECT_EQ(settings.GetString("Test"), "False");
    EXPECT_EQ(settings.GetString("Zone"), "-8");
    EXPECT_EQ(settings.GetString("Delay"), "0.5");
    EXPECT_EQ(settings.GetString("AppKey", "x"), "");
}

TEST(PluginSettings, ThereIsOneEntryOfEachClass) {
    Engine::Log::setEcho(false);
    Admob::instance().setEnabled(true);
    // Names are found without regard to case: the entry is called "Admob".
    EXPECT_EQ(SettingsManager::instance().GetString("admob"), "True");
    // An entry whose constructor throws must not remain in the list, which therefore has two
    // members below.
    EXPECT_THROW(Broken::instance(), Engine::InvalidOperation);

    const std::vector<Settings*>& all = Settings::GetSettings();
    EXPECT_EQ(std::ranges::count(all, &Admob::instance()), 1);
    EXPECT_EQ(std::ranges::count(all, &GameSecrets::instance()), 1);
    EXPECT_EQ(all.size(), 2u);
    EXPECT_EQ(Engine::Log::recent().size(), 1u);
}

TEST(GameSecrets, WhatIsMissingIsMadeOnceAndKeptForTheOwner) {
    // Neither the asset nor the file exists, so the password has to be made and written here.
    const std::string password = GameSecrets::instance().saveSecretKey();
    EXPECT_GE(password.size(), 20u);
    EXPECT_EQ(GameSecrets::instance().md5(), "");
    struct stat state{};
    ASSERT_EQ(::stat(OwnFile().c_str(), &state), 0);
    // The mask leaves only the permission bits: read and write for the owner, nothing for others.
    EXPECT_EQ(state.st_mode & 0777, 0600u);
    EXPECT_EQ(Files::ReadText(OwnFile()).find(password), std::string::npos) << "it stands there encrypted";

    Forget();
    // A new object instead of the shared instance forces a fresh reading, which must find the
    // password of the former run.
    EXPECT_EQ(GameSecrets().saveSecretKey(), password);
}

TEST(GameSecrets, TheInstallationsOwnFileGoesBeforeTheContent) {
    const std::string ofService = "AQIDBAUGBwjDeLXb6P9rUInE3S4FnV00Gi71hp0ClI4=";
    Engine::Assets::Register<SettingsManager>("OlvexSettings", [&](SettingsManager& settings) {
        // The file below gives only the first of these names, so the other two still have to come
        // from the asset: the places are merged name by name.
        settings.data.values = {{"GS_ENCRYPTION", "older"}, {"GS_MD5", ofService}, {"GS_SECRET", ofService}};
    });
    Files::Write(OwnFile(), "GS_ENCRYPTION\tپاس\n");
    GameSecrets& secrets = GameSecrets::instance();
    EXPECT_EQ(secrets.saveSecretKey(), "سلام, 12345678");
    EXPECT_EQ(Files::ReadText(OwnFile()), "GS_ENCRYPTION\tپاس\n") << "nothing was missing";

    secrets.md5 = "salt";
    EXPECT_EQ(secrets.md5(), "salt");
    // A second object sees the new value, so assigning it writes through to the shared settings.
    EXPECT_EQ(GameSecrets().md5(), "salt");
    secrets.md5 = "";
    EXPECT_EQ(SettingsManager::instance().GetString("GS_MD5", "x"), "");
}

TEST(GameSecrets, AFileThatCantBeReadIsNotReplaced) {
    Files::Write(OwnFile(), "GS_SECRET with a space for the tab");
    EXPECT_THROW(GameSecrets::instance(), Engine::FormatError);
    // The first failure must not leave an instance behind that would count the secrets as missing
    // and write new ones over the file.
    EXPECT_THROW(GameSecrets::instance(), Engine::FormatError);
    EXPECT_EQ(Files::ReadText(OwnFile()), "GS_SECRET with a space for the tab");

    Files::Delete(OwnFile());
    // A link to itself can't be read even by a user with all rights.
    std::filesystem::create_symlink(OwnFile(), OwnFile());
    EXPECT_THROW(GameSecrets::instance(), Engine::InputOutputError);
    // Saving must fail as well and not put a new file in place of the one it can't read.
    EXPECT_THROW(SettingsManager().Keep("GS_SECRET", "new"), Engine::InputOutputError);
    EXPECT_TRUE(std::filesystem::is_symlink(OwnFile()));
}
