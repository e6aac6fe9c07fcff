/*
 * Looks up players' rows and prepares their values for answers. The static helpers take a row that
 * was already read, so one query can serve several of them. Records pass through RecordOf, which
 * enforces the size limit, and InventoryOf then cuts a field out of the result. Times stay in
 * ticks, so that they can be compared with now(), until DateOf encodes them. Only ForgetMedals
 * changes the database.
 */
#include "servers/web/Players.h"

#include "engine/time/DeviceClock.h"
#include "game/wire/LeagueDesc.h"
#include "servers/web/Methods.h"

namespace Olvex::Servers {

bool AreRookies(Zub::Service::LeagueId league) {
    using namespace Zub::Service;
    // The league's description decides this, not its number, so a league whose advancement changes
    // needs no change here.
    return LeagueDesc::GetDesc(league)->advancement == LeagueAdvancement::Fixed;
}

Database::Row Players::Require(const std::string& id) {
    // A missing row tests as false. The Refusal then ends the calling method, so callers can use
    // the row without checking it.
    Database::Row player = database_.AskOne("SELECT * FROM players WHERE id = ?", {id});
    if (!player) throw Refusal(403, "an unknown player");
    return player;
}

bool Players::Exists(const std::string& id) {
    // Selects a constant, so that the player's large records aren't fetched just for a yes or no.
    return static_cast<bool>(database_.AskOne("SELECT 1 FROM players WHERE id = ?", {id}));
}

void Players::ForgetMedals(const std::string& id) {
    // SQL calculates both right sides from the old row: 20 old and 30 new medals become 50 and 0.
    // The condition skips a row that is already in this state, which also spares the trigger that
    // sums up the squad. A player without medals whose league_ended is 2 does match, and goes back
    // to 1 so that his game is told again.
    database_.Run(
        "UPDATE players SET old_medals = old_medals + medals, medals = 0, league_ended = 1"
        " WHERE id = ? AND (medals <> 0 OR league_ended <> 1)",
        {id});
}

Database::Bytes Players::RecordOf(const Database::Row& player, const char* column) {
    Bytes record = player[column];
    // The limit is 24576 bytes, and a record of exactly that size still passes. The static_assert
    // in Methods relies on it: 300 such records make 7372800 bytes.
    if (record.size() > Methods::LargestRequest) record.clear();
    return record;
}

// RecordTable.cpp says how the fields of a record follow each other. Whatever is damaged stays as it is.
Database::Bytes Players::InventoryOf(const Database::Row& player) {
    constexpr uint8_t Memory = 42; // the field's number
    Bytes record = RecordOf(player, "info");
    // Byte 0 belongs to no field, and a field number of 0 ends the list. The loop needs four bytes
    // ahead, since the long form of a length reads up to field + 3. An empty record fails this
    // test at once.
    for (size_t field = 1; field + 4 <= record.size() && record[field] != 0;) {
        const size_t length = record[field + 1];
        // A length from 1 to 255 takes one byte; a 0 there means that two more bytes hold it, the
        // low one first. So 42, 5 ends 7 bytes after the field's start, and 42, 0, 44, 1 has 44 +
        // 256 = 300 bytes of content and ends after 304.
        const size_t end = field + (length > 0 ? 2 + length : 4 + (record[field + 2] | record[field + 3] << 8));
        if (record[field] == Memory && end <= record.size()) {
            record.erase(record.begin() + field, record.begin() + end);
            break;
        }
        // This moves on by at least 3 bytes, or 4 in the long form, so the loop ends. If a damaged
        // length points past the end, the loop stops there and nothing is erased.
        field = end;
    }
    return record;
}

int64_t Players::now() { return Engine::DeviceClock::utcNow().ticks(); }

// At the very tick of active_until he is already offline.
bool Players::IsOnline(const Database::Row& player) { return player["active_until"].As<int64_t>() > now(); }

// For a player who is online active_until lies in the future, so now() is the smaller. With
// active_until 500 the result is 400 at time 400, and 500 at time 900. The type is spelled out
// because the row's value is not an int64_t itself and must be converted.
int64_t Players::LastOnline(const Database::Row& player) { return std::min<int64_t>(player["active_until"], now()); }

int64_t Players::DateOf(int64_t ticks) {
    // 0 skips the conversion, which would otherwise turn "none" into a real date.
    return ticks == 0 ? 0 : Engine::DateTime::FromTicks(ticks, Engine::DateKind::Utc).toBinary();
}

} // namespace Olvex::Servers
