#include "servers/web/Schema.h"

#include <iterator>
#include <string>

#include "engine/base/Errors.h"
#include "engine/text/NumberText.h"
#include "servers/web/Database.h"

namespace Olvex::Servers {

using Engine::NumberText::Format;

namespace {

// How to convert the tables of each version into those of the next. Tables, indexes and views that are new need no step
// here: the schema makes them.
constexpr const char* Steps[] = {
    "ALTER TABLE players ADD COLUMN rank INTEGER NOT NULL DEFAULT 0",
    "",
    "",
    "ALTER TABLE players ADD COLUMN squad_since INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE invasions ADD COLUMN fought_until INTEGER NOT NULL DEFAULT 0",
    // The old columns start at 0, since every game is told its medals and points when it starts.
    "ALTER TABLE players ADD COLUMN old_medals INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE players ADD COLUMN streaks_ended INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE players ADD COLUMN old_squad_points INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE players DROP COLUMN squad_ended;"
    "UPDATE squads SET icon = icon + 1 WHERE made_up",
    // From this version on made-up players live by the clock. New ones with the same ids replace the old, and all
    // seasons begin anew, since they need a start time.
    "ALTER TABLE players ADD COLUMN lived_until INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE players ADD COLUMN next_turn INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE join_requests ADD COLUMN asked INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE messages ADD COLUMN sent INTEGER NOT NULL DEFAULT 0;"
    "DELETE FROM players WHERE made_up;"
    "DELETE FROM squads WHERE made_up AND id NOT IN (SELECT squad FROM players);"
    "DROP TABLE seasons",
    "",
    "",
    // From this version on sums and groups are columns, since calculating them for each call took too long.
    "ALTER TABLE players ADD COLUMN league_group INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE squads ADD COLUMN division_group INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE squads ADD COLUMN next_invasion INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE squads ADD COLUMN members INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE squads ADD COLUMN people INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE squads ADD COLUMN points INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE squads ADD COLUMN medals INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE squads ADD COLUMN all_medals INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE squads ADD COLUMN power INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE squads ADD COLUMN xp INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE squads ADD COLUMN wins INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE squads ADD COLUMN losses INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE invasions ADD COLUMN next_turn INTEGER NOT NULL DEFAULT 0;"
    "UPDATE invasions SET next_turn = start_time;"
    "ALTER TABLE messages ADD COLUMN answered INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE mails ADD COLUMN forgiven INTEGER NOT NULL DEFAULT 0;"
    "UPDATE messages SET answered = 1 WHERE receiver NOT IN (SELECT id FROM players WHERE NOT made_up);"
    "DROP INDEX IF EXISTS players_by_league;"
    "DROP INDEX IF EXISTS players_by_squad",
    "",
    "ALTER TABLE players ADD COLUMN plain_name TEXT NOT NULL DEFAULT '';"
    "ALTER TABLE squads ADD COLUMN plain_name TEXT NOT NULL DEFAULT '';"
    "DROP INDEX IF EXISTS players_by_time",
    // Earlier versions deleted invasions without their damage, and stored addresses as they were typed.
    "DELETE FROM invasion_damage WHERE invasion NOT IN (SELECT number FROM invasions);"
    "UPDATE players SET email = lower(email) WHERE email <> '';"
    "ALTER TABLE rewards ADD COLUMN told INTEGER NOT NULL DEFAULT 0;"
    "UPDATE rewards SET told = 1 WHERE number IN (SELECT min(number) FROM rewards GROUP BY player, kind);"
    // Whoever asked a player whom he had blocked was blocked in turn, though that player was never told of it.
    "DELETE FROM blocks WHERE EXISTS (SELECT 1 FROM blocks AS first WHERE first.player = blocks.other"
    " AND first.other = blocks.player AND first.rowid < blocks.rowid)",
    "",
    "",
};
static_assert(std::size(Steps) == SchemaVersion);

// The triggers' statements. This one updates the sums of a squad. It limits each player's experience, since earlier
// versions stored any value and the sum must not overflow.
constexpr const char* Count =
    "UPDATE squads SET (members, people, points, medals, all_medals, power, xp, wins, losses) = (SELECT count(*),"
    " ifnull(sum(NOT made_up), 0), ifnull(sum(squad_points), 0), ifnull(sum(medals), 0), ifnull(sum(all_medals), 0),"
    " ifnull(sum(power), 0), ifnull(sum(min(xp, 1000000000000000)), 0), ifnull(sum(wins), 0), ifnull(sum(losses), 0)"
    " FROM players WHERE squad = squads.id) WHERE id = {0}.squad;";

// Puts whoever enters a league or division into its last group, or into a new one if that is full.
constexpr const char* FindGroup =
    "UPDATE {0} SET {1}_group = (SELECT ifnull(max({1}_group), 0) + (count(*) >= {2}) FROM {0}"
    " WHERE made_up = 0 AND {1} = new.{1} AND number <> new.number AND {1}_group = (SELECT max({1}_group) FROM {0}"
    " WHERE made_up = 0 AND {1} = new.{1} AND number <> new.number)) WHERE number = new.number AND NOT made_up;";

constexpr const char* NoteName = "UPDATE {0} SET plain_name = plain(name) WHERE number = new.number;";

void AddTriggers(Database& database) {
    const auto after = [&](const std::string& event, const std::string& deed) {
        const std::string name = "\"" + event + "\"";
        database.RunScript(("DROP TRIGGER IF EXISTS " + name).c_str());
        database.RunScript(("CREATE TRIGGER " + name + " AFTER " + event + " BEGIN " + deed + " END").c_str());
    };
    const std::string findLeague = Format(FindGroup, "players", "league", GroupSize);
    const std::string findDivision = Format(FindGroup, "squads", "division", GroupSize);
    const std::string notePlayer = Format(NoteName, "players"), noteSquad = Format(NoteName, "squads");
    after("INSERT ON players", Format(Count, "new") + findLeague + notePlayer);
    after("UPDATE OF name ON players", notePlayer);
    after("UPDATE OF league ON players", findLeague);
    after("UPDATE OF squad ON players", Format(Count, "old"));
    after("UPDATE OF squad, squad_points, medals, all_medals, power, xp, wins, losses ON players",
          Format(Count, "new"));
    after("INSERT ON squads", findDivision + noteSquad);
    after("UPDATE OF name ON squads", noteSquad);
    after("UPDATE OF division ON squads", findDivision);
}

// Changes nothing, but makes the triggers run for rows that are older than the triggers.
constexpr const char* SetOff =
    "UPDATE players SET name = name;"
    "UPDATE squads SET name = name;"
    "UPDATE players SET squad = squad WHERE number IN (SELECT min(number) FROM players GROUP BY squad);"
    "UPDATE players SET league = league WHERE NOT made_up AND league IN"
    " (SELECT league FROM players WHERE NOT made_up GROUP BY league HAVING count(*) > {0});"
    "UPDATE squads SET division = division WHERE NOT made_up AND division IN"
    " (SELECT division FROM squads WHERE NOT made_up GROUP BY division HAVING count(*) > {0})";

// Drops tables without any player. An earlier version that was killed while it made its tables has left them without a
// version number, so they can't be converted.
void DropUnused(Database& database) {
    if (!database.AskOne("SELECT 1 FROM sqlite_schema WHERE name = 'players'")) return;
    if (database.AskOne("SELECT 1 FROM players LIMIT 1")) return;
    for (const Database::Row& each : database.Ask("SELECT type || ' ' || name AS item FROM sqlite_schema"
                                                  " WHERE type IN ('table', 'view') AND name NOT LIKE 'sqlite_%'")) {
        database.RunScript(("DROP " + each["item"].As<std::string>()).c_str());
    }
}

} // namespace

void SetUpTables(Database& database) {
    int version = database.AskOne("PRAGMA user_version")["user_version"];
    if (version > SchemaVersion) {
        throw Engine::InvalidOperation("'" + database.file() + "' was written by a later version of the game: start" +
                                       " that one. Nothing was changed");
    }
    database.Together([&] {
        if (version == 0) DropUnused(database);
        // At first, version 12 had no such column. Tables from then take the step from 11 once more.
        if (version >= 12 && !database.AskOne("SELECT 1 FROM pragma_table_info('rewards') WHERE name = 'told'")) {
            version = 11;
        }
        if (version < SchemaVersion && database.AskOne("SELECT 1 FROM sqlite_schema WHERE name = 'players'")) {
            database.RunScript("DROP VIEW IF EXISTS full_squads");
            for (int step = version; step < SchemaVersion; ++step) database.RunScript(Steps[step]);
        }
        database.RunScript(Schema);
        if (version < SchemaVersion) {
            AddTriggers(database);
            database.RunScript(Format(SetOff, GroupSize).c_str());
            database.RunScript(("PRAGMA user_version = " + std::to_string(SchemaVersion)).c_str());
        }
    });
}

} // namespace Olvex::Servers
