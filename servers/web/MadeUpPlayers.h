// A hundred players whom nobody plays: opponents, and company in the tables. The leagues rank them, but never move
// them.
#pragma once

namespace Olvex::Servers {

class Database;

class MadeUpPlayers {
public:
    static void Settle(Database& database); // unless they live there already
};

} // namespace Olvex::Servers
