/*
 * Decrypts a setting on first use and remembers the text, so later reads need neither the table
 * nor the key. Assigning updates the remembered text and the encrypted one together.
 */
#include "framework/core/plugins/SecretSetting.h"

#include "framework/core/plugins/GameSecrets.h"
#include "framework/core/plugins/SettingsManager.h"
#include "framework/io/SecurePlayerPrefs.h"

namespace Olvex::Plugins {

using Framework::IO::SecurePlayerPrefs;

const std::string& SecretSetting::operator()() {
    if (!text_) {
        const std::string stored = SettingsManager::instance().GetString(name_);
        text_ = SecurePlayerPrefs::TryDecrypt(stored, GameSecrets::instance().encryptionKey()).value_or("");
    }
    return *text_;
}

SecretSetting& SecretSetting::operator=(std::string_view text) {
    text_ = text;
    // Empty text is stored as empty, without encryption.
    SettingsManager::instance().Set(
        name_, text.empty() ? "" : SecurePlayerPrefs::Encrypt(text, GameSecrets::instance().encryptionKey()));
    return *this;
}

void SecretSetting::Keep(std::string_view text) {
    *this = text;
    SettingsManager& settings = SettingsManager::instance();
    // Writes the encrypted form that the assignment has just put into the table.
    settings.Keep(name_, settings.GetString(name_));
}

} // namespace Olvex::Plugins
