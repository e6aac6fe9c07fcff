// The seasons of leagues, divisions and win streaks. When one ends, the next begins.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/wire/LeagueId.h"
#include "servers/web/Database.h"
#include "servers/web/madeup/Career.h"

namespace Zub::Service {
struct DivisionRewardData;
}

namespace Olvex::Servers {

class Rewards;

enum class SeasonKind : uint8_t { League, Division, Streaks };

class Seasons {
public:
    Seasons(Database& database, Rewards& rewards) : database_(database), rewards_(rewards) {}

    void Begin();        // in a new service: begins all seasons
    void EndThoseOver(); // also moves players and squads to other leagues and divisions, and gives out rewards

    int64_t EndOf(SeasonKind kind, int id);

    struct Standing {
        Database::Row row;
        int score = 0; // a player's medals, or a squad's points
    };
    // The players of a group in a league, the best first. The league's made-up players belong to every group. If there
    // are still too few, made-up players of other leagues fill the table.
    std::vector<Standing> PlayersIn(Zub::Service::LeagueId league, int64_t group, const std::string& columns = "*");
    std::vector<Standing> SquadsIn(Zub::Service::DivisionId division, int64_t group); // the same for squads

private:
    // Changes to players and squads, run only after all seasons that end together were evaluated: each must see the old
    // tables.
    using Changes = std::vector<std::function<void()>>;

    void BeginAt(int64_t start, SeasonKind kind, int id);
    Span TimeOf(SeasonKind kind, int id); // from its start until now
    int PointsOf(const Database::Row& squad, Span season);

    void EndLeague(Zub::Service::LeagueId league, int64_t group, Changes& changes);
    void EndDivision(Zub::Service::DivisionId division, int64_t group, Changes& changes);
    void EndPoints(const std::string& squadId);
    void ShareReward(const Zub::Service::DivisionRewardData& squad);
    void EndStreaks();

    Database& database_;
    Rewards& rewards_;
};

} // namespace Olvex::Servers
