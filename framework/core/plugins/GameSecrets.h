// The secrets and addresses of the services around the game.
#pragma once

#include "framework/core/plugins/SecretSetting.h"
#include "framework/core/plugins/Settings.h"

namespace Olvex::Plugins {

// The two that nothing can be stored without, `encryptionKey` and `saveSecretKey`, are made at random and kept where
// the settings lack them. Installations that share a service must share both.
class GameSecrets : public SettingsEntry<GameSecrets> {
public:
    GameSecrets();

    // The password of saves as the settings have it, without making what is missing.
    static bool HasSaveSecret();
    static std::optional<std::string> FindSaveSecret(const SettingsManager& settings); // none if it can't be deciphered

    std::string name() const override { return "Game Secrets"; }

    // Encrypts all other secret settings.
    std::string encryptionKey() const;
    void setEncryptionKey(std::string_view key);

    SecretSetting saveSecretKey{"GS_SECRET"}; // the password of saves, on the device and in the cloud
    SecretSetting md5{"GS_MD5"};              // what requests to the cloud and gift services are signed with
    SecretSetting customInterstitialHash{"HJ__ILDSFDLIHF"}; // what reports of our own video adverts are signed with

    SecretSetting requestEmailUrl{"GS_REGEMAILADRESS"};
    SecretSetting verifyEmailUrl{"GS_VEREMAILADRESS"};
    SecretSetting requestUserIdUrl{"GS_RQUSERID"};
    SecretSetting freeUserIdUrl{"GS_FREEIDADRESS"};
    SecretSetting saveGameUrl{"GS_SAVEGAMEADRESS"};
    SecretSetting loadGameUrl{"GS_LOADIDGAME"};
    SecretSetting giftCheckUrl{"GS_GIFTCHECK"};
};

} // namespace Olvex::Plugins
