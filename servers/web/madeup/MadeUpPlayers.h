// A hundred players whom nobody plays: opponents, squad mates, and company in the tables. They fight their battles by
// the clock. The leagues rank them, but never move them.
#pragma once

#include "servers/web/Database.h"
#include "servers/web/madeup/Career.h"

namespace Olvex::Servers {

class MadeUpPlayers {
public:
    static void Settle(Database& database);  // unless they live there already
    static void CatchUp(Database& database); // they fight until now; seasons that are over stay as they ended

    // What one of them has won in the time of any season.
    static int MedalsIn(const Database::Row& player, Span season);
    static int SquadPointsIn(const Database::Row& player, Span season); // for his squad
};

} // namespace Olvex::Servers
