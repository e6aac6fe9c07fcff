// The leagues, and the standings that are loaded from the web service.
#pragma once

#include <string>
#include <vector>

#include "game/database/leagues/League.h"

namespace Olvex::Game {

class AllTimeLeagueLoader;
class PlayerLeagueLoader;
class SquadLeagueLoader;

// The leagues stand below it, with ids that rise as they do; the three loaders stand on its own object.
class LeagueManager : public Entity {
public:
    // None without a manager.
    static PlayerLeagueLoader* player();
    static SquadLeagueLoader* squad();
    static AllTimeLeagueLoader* allTime();
    static League* GetLeague(LeagueId id); // none also for what is no league

    void Created() override;

private:
    void OnPlayersState(const std::vector<std::string>& users, const std::vector<bool>& states);

    static inline Engine::Ref<LeagueManager> instance_;

    std::vector<Engine::Ref<League>> leagues_; // from the lowest
    Engine::Ref<PlayerLeagueLoader> playerLeague_;
    Engine::Ref<SquadLeagueLoader> squad_;
    Engine::Ref<AllTimeLeagueLoader> allTimeLeague_;
};

} // namespace Olvex::Game
