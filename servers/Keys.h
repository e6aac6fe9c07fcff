// The secret keys with which the game signs its requests to the web service. Both read them from the settings.
#pragma once

#include "framework/core/plugins/SecretSetting.h"
#include "servers/web/WebService.h"

namespace Olvex::Servers {

// Makes a random key for each that the settings lack, and calls `set` with it.
void MakeMissingKeys(void (*set)(Plugins::SecretSetting& secret, const std::string& key));
void KeepMissingKeys(); // likewise, and saves the keys for later runs

WebService::Sign SignOfTheGame();

} // namespace Olvex::Servers
