#include "app/DataFolder.h"

#include "engine/base/Errors.h"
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
    const std::optional<std::string> secret = GameSecrets::FindSaveSecret();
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

} // namespace

DataFolder::DataFolder() : lock_(Files::persistentFolder()) {
    if (!lock_.held()) {
        throw InvalidOperation("another game is using '" + Files::persistentFolder() +
                               "': close it, or give this one a folder of its own with --data");
    }
    setUp_.emplace(Files::persistentFolder());
    Preferences::Reload();
    CheckSaveSecret();
    Files::DeleteLeftovers(Preferences::file());
    Files::DeleteLeftovers(SettingsManager::ownFile());
}

} // namespace Olvex::App
