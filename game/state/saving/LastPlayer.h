// What the device knows of its player even when his save is lost.
#pragma once

#include "engine/storage/Preferences.h"
#include "game/state/saving/PrefsData.h"

namespace Olvex::Game {

struct LastPlayer {
    static inline Preference<std::string> userId{"CACHEDID"}; // whose the facts in PrefsData are
    // With his damaged save, or what else was damaged; until he is back.
    static inline Preference<std::string> damagedFile{Engine::Preferences::DamagedFileKey};
};

} // namespace Olvex::Game
