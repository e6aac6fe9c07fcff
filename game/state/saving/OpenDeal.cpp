/*
 * Keeps the bytes of an unfinished deal as Base64 text in the device's preferences, under a key
 * made of the deal's name and the user id.
 */
#include "game/state/saving/OpenDeal.h"

#include "engine/base/Log.h"
#include "framework/core/plugins/GameSecrets.h"
#include "framework/io/Encoding.h"
#include "framework/io/SecurePlayerPrefs.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using Framework::IO::SecurePlayerPrefs;

namespace {

std::string Password() { return Plugins::GameSecrets::instance().saveSecretKey(); }

} // namespace

// Profile() throws while no save is loaded, so each public method needs an active profile.
std::string OpenDeal::key() const { return name_ + SaveGame::profile().userId(); }

void OpenDeal::Note(std::span<const uint8_t> content) const {
    SecurePlayerPrefs::SetString(key(), Framework::IO::ToBase64(content), Password());
}

std::vector<uint8_t> OpenDeal::Find() const {
    std::vector<uint8_t> content;
    if (!SecurePlayerPrefs::HasKey(key())) return content;
    const std::string text = SecurePlayerPrefs::GetString(key(), Password());
    // Refers to the GetString just before it. An edited note counts as no open deal.
    if (SecurePlayerPrefs::hasBeenEdited()) return content;
    // If decoding throws, content stays empty.
    Engine::Log::Contain("reading an open deal", nullptr, [&] { content = Framework::IO::FromBase64(text); });
    return content;
}

void OpenDeal::Close() const { SecurePlayerPrefs::Delete(key()); }

void OpenDeal::Complete() const {
    // Comes first so that the save below already stores the removal.
    Close();
    SaveGame::myInstance()->Save(false);
    GameSaver::SaveNow(true);
}

} // namespace Olvex::Game
