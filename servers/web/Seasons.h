// The seasons of leagues and divisions, and of the ranking of win streaks. One that is over makes room for the next.
#pragma once

#include <functional>
#include <vector>

#include "game/wire/LeagueId.h"
#include "servers/web/Database.h"

namespace Zub::Service {
struct DivisionRewardData;
}

namespace Olvex::Servers {

class Rewards;

enum class SeasonKind : uint8_t { League, Division, Streaks };

class Seasons {
public:
    Seasons(Database& database, Rewards& rewards) : database_(database), rewards_(rewards) {}

    void Begin();        // those that do not run yet
    void EndThoseOver(); // moves players and squads, and gives them their rewards

    int64_t EndOf(SeasonKind kind, int id);

    // Whoever competes in a league, the best first. Made-up players of other leagues come in when there are too few.
    std::vector<Database::Row> PlayersIn(Zub::Service::LeagueId league);
    std::vector<Database::Row> SquadsIn(Zub::Service::DivisionId division); // likewise

private:
    // Seasons that end together all see the tables as they were: what changes is done after the last.
    using Changes = std::vector<std::function<void()>>;

    void EndLeague(Zub::Service::LeagueId league, Changes& changes);
    void EndDivision(Zub::Service::DivisionId division, Changes& changes);
    void EndPoints(const std::string& squadId); // no squad: of those without one
    void ShareReward(const Zub::Service::DivisionRewardData& squad);
    void EndStreaks();

    Database& database_;
    Rewards& rewards_;
};

} // namespace Olvex::Servers
