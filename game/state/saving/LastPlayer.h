// What the device remembers of its player even if his save is lost.
#pragma once

#include "engine/storage/Preferences.h"
#include "game/state/saving/PrefsData.h"

namespace Olvex::Game {

struct LastPlayer {
    static inline Preference<std::string> userId{"CACHEDID"}; // the player to whom the values in PrefsData belong
    // The name of the file with the damaged save or preferences. Empty again once the player has been restored.
    static inline Preference<std::string> damagedFile{Engine::Preferences::DamagedFileKey};
};

} // namespace Olvex::Game
