// How the game's web service stands. Those who watch it write down here what they saw last.
#pragma once

namespace Olvex::Game {

struct ServiceState {
    static inline bool isConnectionFine = true; // saving waits for it
    static inline bool isServerBusy = false;    // with the end of a league's season
};

} // namespace Olvex::Game
