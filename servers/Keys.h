// What the web service knows the game by, and what the game signs with. Both read it in the settings.
#pragma once

#include "framework/core/plugins/SecretSetting.h"
#include "servers/web/WebService.h"

namespace Olvex::Servers {

// Keys that are missing are made at random, and set in the given way.
void MakeMissingKeys(void (*set)(Plugins::SecretSetting& secret, const std::string& key));
void KeepMissingKeys(); // made for all further runs

WebService::Sign SignOfTheGame();

} // namespace Olvex::Servers
