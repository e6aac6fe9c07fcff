#include "app/DataFolder.h"

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "framework/core/plugins/GameSecrets.h"
#include "framework/core/plugins/SettingsManager.h"
#include "framework/io/SaveGame.h"

using namespace Engine;

namespace Olvex::App {

namespace {

using Framework::IO::SaveGame;
using Plugins::GameSecrets;
using Plugins::SettingsManager;

void CheckSaveSecret() {
    const std::optional<std::string> secret = GameSecrets::FindSaveSecret(SettingsManager::instance());
    const std::string settings = "'" + SettingsManager::ownFile() + "'";
    if (SaveGame::IsStored() && !(secret && SaveGame::OpensWith(*secret))) {
        throw InvalidOperation("the save can't be opened without its secret: put " + settings +
                               " back as it was, or move '" + Preferences::file() + "' away for a new game");
    }
    if (!secret && GameSecrets::HasSaveSecret()) {
        throw InvalidOperation("the secret for saves can't be deciphered: put " + settings +
                               " back as it was, or move it away for a new game");
    }
}

// A copy of the settings that last opened the save. They contain its key, so a single damaged byte in them would make
// the save unreadable.
std::string SpareSettings() { return SettingsManager::ownFile() + "_Spare"; }

bool PutSpareBack() {
    if (!SaveGame::IsStored() || !Files::Exists(SpareSettings())) return false;
    const std::vector<uint8_t> content = Files::ReadBytes(SpareSettings());
    SettingsManager spare;
    spare.Read(content);
    const std::optional<std::string> secret = GameSecrets::FindSaveSecret(spare);
    if (!secret || !SaveGame::OpensWith(*secret)) return false;
    Files::Replace(SettingsManager::ownFile(), content);
    Assets::Unload(&SettingsManager::instance()); // so that they are read again
    Log::Error("the settings did not open the save; those that did before are back");
    return true;
}

// Errors are only logged: a full disk must not keep the player from starting, and the next start tries again.
void KeepSpare() {
    if (!SaveGame::IsStored()) return;
    Log::Contain("keeping the settings that open the save", nullptr, [] {
        if (!Files::Exists(SettingsManager::ownFile())) return;
        const std::vector<uint8_t> settings = Files::ReadBytes(SettingsManager::ownFile());
        if (Files::Exists(SpareSettings()) && Files::ReadBytes(SpareSettings()) == settings) return;
        Files::Replace(SpareSettings(), settings);
    });
}

void CheckSettings() {
    try {
        CheckSaveSecret();
    } catch (const InputOutputError&) { // an unreadable file isn't a damaged one
        throw;
    } catch (const Error&) {
        if (!PutSpareBack()) throw;
    }
    KeepSpare();
}

std::vector<uint8_t> ReadIfPossible(const std::string& file) {
    try {
        return Files::ReadBytes(file);
    } catch (const InputOutputError&) {
        return {};
    }
}

} // namespace

DataFolder::DataFolder() : path_(Files::persistentFolder()), settingsFile_(SettingsManager::ownFile()) {
    Files::CreateFolder(path_); // tells why if it can't be made
    lock_ = std::make_unique<FolderLock>(path_);
    if (!lock_->held()) {
        throw InvalidOperation("another game is using '" + path_ +
                               "': close it, or give this one a folder of its own with --data");
    }
    setUp_.emplace(path_);
    Preferences::Reload();
    CheckSettings();
    Files::DeleteLeftovers(Preferences::file());
    Files::DeleteLeftovers(SettingsManager::ownFile());
}

// What is written after this still goes where the folder is now.
DataFolder::~DataFolder() { Files::setPersistentFolder(Files::persistentFolder()); }

void DataFolder::EndSetUp() {
    setUp_.reset();
    settings_ = ReadIfPossible(settingsFile_);
    Files::FollowPersistentFolder([this] { return Find(); });
}

// May be called on any thread. The lock doesn't know a folder that returns as a new one, such as that of a disk which
// was taken out, or one that comes from a backup.
std::string DataFolder::Find() {
    const std::string now = lock_->Find();
    if (!now.empty() || !HasReturned()) return now;
    auto again = std::make_unique<FolderLock>(path_);
    if (!again->held()) return "";
    lock_ = std::move(again);
    return path_;
}

// Without these settings the save could never be opened again, so any other folder in the old one's place stays as it
// is.
bool DataFolder::HasReturned() const { return !settings_.empty() && ReadIfPossible(settingsFile_) == settings_; }

} // namespace Olvex::App
