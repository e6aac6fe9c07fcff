// The last known state of the web service, set by the components that watch it.
#pragma once

namespace Olvex::Game {

struct ServiceState {
    static inline bool isConnectionFine = true; // no saving while it is false
    static inline bool isServerBusy = false;    // busy with the end of a league's season
};

} // namespace Olvex::Game
