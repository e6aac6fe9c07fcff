// The league tables that were loaded last, or none. They count while the next ones load.
#pragma once

#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/database/leagues/SquadLeagueLoader.h"

namespace Olvex::Game {

template <class Loader>
const Loader* IfLoaded(const Loader* loader) {
    return loader && loader->hasTable() ? loader : nullptr;
}

inline const PlayerLeagueLoader* LoadedLeague() { return IfLoaded(LeagueManager::player()); }
inline const SquadLeagueLoader* LoadedSquad() { return IfLoaded(LeagueManager::squad()); }

} // namespace Olvex::Game
