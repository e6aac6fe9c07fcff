#include "servers/Keys.h"

#include "framework/core/plugins/GameSecrets.h"
#include "game/net/GameSettings.h"

namespace Olvex::Servers {

using Game::GameSettings;
using Plugins::GameSecrets;
using Plugins::SecretSetting;

void MakeMissingKeys(void (*set)(SecretSetting& secret, const std::string& key)) {
    auto& settings = GameSettings::instance();
    for (SecretSetting* secret :
         {&settings.serverKey, &settings.viewReportSecret, &GameSecrets::instance().customInterstitialHash}) {
        if ((*secret)().empty()) set(*secret, WebService::MakeKey());
    }
}

void KeepMissingKeys() {
    MakeMissingKeys([](SecretSetting& secret, const std::string& key) { secret.Keep(key); });
}

WebService::Sign SignOfTheGame() {
    auto& settings = GameSettings::instance();
    return {settings.requestMarker(), settings.serverKey(), settings.viewReportSecret(),
            GameSecrets::instance().customInterstitialHash()};
}

} // namespace Olvex::Servers
