#include "framework/core/plugins/GameSecrets.h"

#include "framework/core/plugins/SettingsManager.h"
#include "framework/io/SecurePlayerPrefs.h"

namespace Olvex::Plugins {

using Framework::IO::SecurePlayerPrefs;

namespace {

constexpr const char* EncryptionKeyName = "GS_ENCRYPTION";

} // namespace

GameSecrets::GameSecrets() {
    SettingsManager& settings = stream();
    if (settings.GetString(EncryptionKeyName).empty()) {
        settings.Keep(EncryptionKeyName, SecurePlayerPrefs::MakePassword());
    }
    if (settings.GetString("GS_SECRET").empty()) {
        settings.Keep("GS_SECRET", SecurePlayerPrefs::Encrypt(SecurePlayerPrefs::MakePassword(), encryptionKey()));
    }
}

std::string GameSecrets::encryptionKey() const { return stream().GetString(EncryptionKeyName); }
void GameSecrets::setEncryptionKey(std::string_view key) { stream().Set(EncryptionKeyName, key); }

} // namespace Olvex::Plugins
