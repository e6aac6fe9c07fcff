/*
 * Makes sure that a key and a save password exist as soon as the settings object is created, and
 * gives access to both. The key is stored as it is, while the save password is stored encrypted
 * with that key, so the key must be made first.
 */
#include "framework/core/plugins/GameSecrets.h"

#include "engine/base/Errors.h"
#include "engine/text/Text.h"
#include "framework/core/plugins/SettingsManager.h"
#include "framework/io/SecurePlayerPrefs.h"

namespace Olvex::Plugins {

using Framework::IO::SecurePlayerPrefs;

namespace {

constexpr const char* EncryptionKeyName = "GS_ENCRYPTION";
constexpr const char* SaveSecretName = "GS_SECRET";

} // namespace

GameSecrets::GameSecrets() {
    SettingsManager& settings = stream();
    if (settings.GetString(EncryptionKeyName).empty()) {
        settings.Keep(EncryptionKeyName, SecurePlayerPrefs::MakePassword());
    }
    // Only a missing or empty password is replaced. One that is present but can't be decrypted
    // stays untouched.
    if (!HasSaveSecret()) {
        settings.Keep(SaveSecretName, SecurePlayerPrefs::Encrypt(SecurePlayerPrefs::MakePassword(), encryptionKey()));
    }
}

bool GameSecrets::HasSaveSecret() { return !stream().GetString(SaveSecretName).empty(); }

std::optional<std::string> GameSecrets::FindSaveSecret(const SettingsManager& settings) {
    try {
        const std::string secret =
            SecurePlayerPrefs::Decrypt(settings.GetString(SaveSecretName), settings.GetString(EncryptionKeyName));
        // One wrong key in 256 also decrypts without an error, but the result is hardly ever valid text.
        if (!secret.empty() && Engine::IsValidUtf8(secret)) return secret;
    } catch (const Engine::FormatError&) {
    }
    return std::nullopt;
}

std::string GameSecrets::encryptionKey() const { return stream().GetString(EncryptionKeyName); }
// Changes the key for this run only and doesn't encrypt the stored secrets anew.
void GameSecrets::setEncryptionKey(std::string_view key) { stream().Set(EncryptionKeyName, key); }

} // namespace Olvex::Plugins
