// What all parts of the web service ask about players.
#pragma once

#include <string>

#include "servers/web/Database.h"

namespace Olvex::Servers {

class Players {
public:
    explicit Players(Database& database) : database_(database) {}

    // The player's row, or a Refusal: nobody else may ask for anything.
    Database::Row Require(const std::string& id);
    bool Exists(const std::string& id);

    // An answer has told the player's game how many it has now: from here on it counts no old ones.
    void NoteSquadPointsKnown(const std::string& id);

    // His data for an answer that has those of many; none where it is larger than any game's: earlier versions took it.
    static Database::Bytes RecordOf(const Database::Row& player, const char* column = "data");

    static int64_t now(); // as the database has it
    static bool IsOnline(const Database::Row& player);
    static int64_t LastOnline(const Database::Row& player);
    static int64_t DateOf(int64_t ticks); // in the binary form of dates; 0 for none

private:
    Database& database_;
};

} // namespace Olvex::Servers
