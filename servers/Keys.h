// The secret keys with which the game signs its requests to the web service. Game and service read them from the
// settings.
#pragma once

#include "framework/core/plugins/SecretSetting.h"
#include "servers/web/WebService.h"

namespace Olvex::Servers {

// Makes a random key for each secret that is empty in the settings, and calls `set` with both.
void MakeMissingKeys(void (*set)(Plugins::SecretSetting& secret, const std::string& key));
void KeepMissingKeys(); // does the same, and saves the keys for later runs

WebService::Sign SignOfTheGame();

} // namespace Olvex::Servers
