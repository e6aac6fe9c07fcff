/*
 * Adds the league manager with its three loaders on one object, and below it a League for each row
 * of the table Leagues.
 */
#include "content/catalogue/Catalogue.h"
#include "content/catalogue/Ids.h"
#include "content/catalogue/Table.h"
#include "game/database/leagues/AllTimeLeagueLoader.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/database/leagues/SquadLeagueLoader.h"

namespace Olvex::Content {

using namespace Game;
using Zub::Service::LeagueIdNames;

// The tables have no thresholds and rewards of leagues, since the web service must know them, too (see LeagueDesc).
void BuildLeagues(Engine::Object& database) {
    Engine::Object& leagues = AddItem<LeagueManager>(database, "Leagues", DatabaseId(Single::Leagues)).object();
    leagues.Add<PlayerLeagueLoader>();
    leagues.Add<SquadLeagueLoader>();
    leagues.Add<AllTimeLeagueLoader>();

    const Table table("Leagues");
    for (const Table::Row& row : table) {
        const auto name = row.OneOf<LeagueId>("League", LeagueIdNames);
        if (name == LeagueId::None) row.Refuse("League", "that is no league");
        // The number of Champion serves as the count of leagues, which works as long as they are
        // numbered from 1 and Champion comes last. The check sits in the loop because only a row
        // can refuse.
        if (table.size() != static_cast<size_t>(LeagueId::Champion)) row.Refuse("League", "every league needs its row");
        // The id comes from the enumerator, 13000 plus its number, so renumbering LeagueId would
        // change the ids.
        auto& league = AddItem<League>(leagues, row.id(), DatabaseId(Kind::League, static_cast<int>(name)));
        league.name = name;
        league.icon = IconOf(row.Get<std::string>("Icon"));
    }
}

} // namespace Olvex::Content
