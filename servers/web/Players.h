// Questions about players that all parts of the web service share.
#pragma once

#include <string>

#include "game/wire/LeagueId.h"
#include "servers/web/Database.h"

namespace Olvex::Servers {

// A name or a squad's message that is changed again at once costs this many times the usual price.
constexpr uint8_t HighestChangePrice = 5;

// Rookies keep their medals from season to season until they move up.
bool AreRookies(Zub::Service::LeagueId league);

class Players {
public:
    explicit Players(Database& database) : database_(database) {}

    // The player's row. Throws a Refusal if there is no such player, so that strangers can't ask for anything.
    Database::Row Require(const std::string& id);
    bool Exists(const std::string& id);

    // Begins a season without medals. His game is told, since it still counts the old ones.
    void ForgetMedals(const std::string& id);

    // The record of a player, for answers that contain many of them. Empty if it is larger than a game can make it:
    // earlier versions stored such records.
    static Database::Bytes RecordOf(const Database::Row& player, const char* column = "data");
    // His inventory (see UserInfo) as others get it: without the memory, which only his own devices need.
    static Database::Bytes InventoryOf(const Database::Row& player);

    static int64_t now(); // in ticks, as the database stores times
    static bool IsOnline(const Database::Row& player);
    static int64_t LastOnline(const Database::Row& player);
    static int64_t DateOf(int64_t ticks); // encodes ticks as the game's records expect dates; 0 for none

private:
    Database& database_;
};

} // namespace Olvex::Servers
