// The seasons of leagues and divisions, and of the ranking of win streaks. One that is over makes room for the next.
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

    void Begin();        // those that do not run yet, in a new service
    void EndThoseOver(); // moves players and squads, and gives them their rewards

    int64_t EndOf(SeasonKind kind, int id);

    struct Standing {
        Database::Row row;
        int score = 0; // medals, or a squad's points
    };
    // Whoever competes in a group of a league, the best first. The made-up players of the league are in each, and those
    // of other leagues come in when there are too few.
    std::vector<Standing> PlayersIn(Zub::Service::LeagueId league, int64_t group, const std::string& columns = "*");
    std::vector<Standing> SquadsIn(Zub::Service::DivisionId division, int64_t group); // likewise

private:
    // Seasons that end together all see the tables as they were: what changes is done after the last.
    using Changes = std::vector<std::function<void()>>;

    void BeginAt(int64_t start, SeasonKind kind, int id);
    Span TimeOf(SeasonKind kind, int id); // of the season, until now
    int PointsOf(const Database::Row& squad, Span season);

    void EndLeague(Zub::Service::LeagueId league, int64_t group, Changes& changes);
    void EndDivision(Zub::Service::DivisionId division, int64_t group, Changes& changes);
    void EndPoints(const std::string& squadId); // no squad: of those without one
    void ShareReward(const Zub::Service::DivisionRewardData& squad);
    void EndStreaks();

    Database& database_;
    Rewards& rewards_;
};

} // namespace Olvex::Servers
