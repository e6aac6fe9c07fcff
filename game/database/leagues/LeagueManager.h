// The leagues, and the standings that are loaded from the web service.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "game/database/leagues/League.h"

namespace Olvex::Game {

class AllTimeLeagueLoader;
class LeagueLoaderBase;
class PlayerLeagueLoader;
class SquadLeagueLoader;

// The leagues are on objects below this one, with rising ids from the lowest league on. The three loaders are on its
// own object.
class LeagueManager : public Entity {
public:
    // These return none without a manager.
    static PlayerLeagueLoader* player();
    static SquadLeagueLoader* squad();
    static AllTimeLeagueLoader* allTime();
    static League* GetLeague(LeagueId id); // none for an unknown league

    static void ForgetAccount(); // call it when the device changes to another account: no table is loaded any more

    void Created() override;

private:
    std::array<LeagueLoaderBase*, 3> loaders() const;
    void OnPlayersState(const std::vector<std::string>& users, const std::vector<bool>& states);

    static inline Engine::Ref<LeagueManager> instance_;

    std::vector<Engine::Ref<League>> leagues_; // from the lowest
    Engine::Ref<PlayerLeagueLoader> playerLeague_;
    Engine::Ref<SquadLeagueLoader> squad_;
    Engine::Ref<AllTimeLeagueLoader> allTimeLeague_;
};

} // namespace Olvex::Game
