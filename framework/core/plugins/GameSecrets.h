// The passwords and addresses of the services that the game uses.
#pragma once

#include "framework/core/plugins/SecretSetting.h"
#include "framework/core/plugins/Settings.h"

namespace Olvex::Plugins {

// Nothing can be saved without `encryptionKey` and `saveSecretKey`: if the settings lack them, random ones are made and
// stored. All installations that use the same service must have the same two.
class GameSecrets : public SettingsEntry<GameSecrets> {
public:
    GameSecrets();

    // These look for the password of saves without creating a missing one.
    static bool HasSaveSecret();
    static std::optional<std::string> FindSaveSecret(const SettingsManager& settings); // none if it can't be decrypted

    std::string name() const override { return "Game Secrets"; }

    // Encrypts all other secret settings.
    std::string encryptionKey() const;
    void setEncryptionKey(std::string_view key);

    SecretSetting saveSecretKey{"GS_SECRET"}; // encrypts saves, on the device and in the cloud
    SecretSetting md5{"GS_MD5"};              // signs requests to the cloud service and to the gift service
    SecretSetting customInterstitialHash{"HJ__ILDSFDLIHF"}; // signs reports of watched video adverts of our own

    SecretSetting requestEmailUrl{"GS_REGEMAILADRESS"};
    SecretSetting verifyEmailUrl{"GS_VEREMAILADRESS"};
    SecretSetting requestUserIdUrl{"GS_RQUSERID"};
    SecretSetting freeUserIdUrl{"GS_FREEIDADRESS"};
    SecretSetting saveGameUrl{"GS_SAVEGAMEADRESS"};
    SecretSetting loadGameUrl{"GS_LOADIDGAME"};
    SecretSetting giftCheckUrl{"GS_GIFTCHECK"};
};

} // namespace Olvex::Plugins
