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

// For an open screen that has to notice what others change in the squad. After a failure a LeagueListener tries again.
inline void KeepSquadFresh() {
    const SquadLeagueLoader* squad = LoadedSquad();
    if (squad && squad->loadSuccess() && squad->isExpired()) LeagueManager::squad()->Reload();
}

} // namespace Olvex::Game
