// A hundred made-up players: opponents, squad mates, and competitors in the tables. They fight their battles by the
// clock. They are ranked in the leagues, but never change their league.
#pragma once

#include "servers/web/Database.h"
#include "servers/web/madeup/Career.h"

namespace Olvex::Servers {

class MadeUpPlayers {
public:
    static void Settle(Database& database);  // creates them in a new service
    static void CatchUp(Database& database); // counts their battles until now. Seasons that are over keep their results

    // What a player has won within a season.
    static int MedalsIn(const Database::Row& player, Span season);
    // His share of his squad's points. As a hostage he earns none.
    static int SquadPointsIn(Database& database, const Database::Row& player, Span season);
};

} // namespace Olvex::Servers
