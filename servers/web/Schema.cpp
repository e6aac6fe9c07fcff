#include "servers/web/Schema.h"

#include <iterator>
#include <string>

#include "engine/base/Errors.h"
#include "servers/web/Database.h"

namespace Olvex::Servers {

namespace {

// What each version changed in the tables of the one before. Tables, indexes and views that are new come with the
// schema.
constexpr const char* Steps[] = {
    "ALTER TABLE players ADD COLUMN rank INTEGER NOT NULL DEFAULT 0",
    "",
    "",
    "ALTER TABLE players ADD COLUMN squad_since INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE invasions ADD COLUMN fought_until INTEGER NOT NULL DEFAULT 0",
    // Who starts the game is told his medals and points; so none count as those of ended seasons.
    "ALTER TABLE players ADD COLUMN old_medals INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE players ADD COLUMN streaks_ended INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE players ADD COLUMN old_squad_points INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE players DROP COLUMN squad_ended;"
    "UPDATE squads SET icon = icon + 1 WHERE made_up",
    // The made-up players begin to live by the clock: others take their places, with the same ids. Seasons have a
    // beginning, and begin anew.
    "ALTER TABLE players ADD COLUMN lived_until INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE players ADD COLUMN next_turn INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE join_requests ADD COLUMN asked INTEGER NOT NULL DEFAULT 0;"
    "ALTER TABLE messages ADD COLUMN sent INTEGER NOT NULL DEFAULT 0;"
    "DELETE FROM players WHERE made_up;"
    "DELETE FROM squads WHERE made_up AND id NOT IN (SELECT squad FROM players);"
    "DROP TABLE seasons",
    "",
    "",
};
static_assert(std::size(Steps) == SchemaVersion);

// Earlier versions noted which they are only after they had made their tables. When they were killed before that, these
// hold nobody, not even a made-up player.
void DropUnused(Database& database) {
    if (!database.AskOne("SELECT 1 FROM sqlite_schema WHERE name = 'players'")) return;
    if (database.AskOne("SELECT 1 FROM players")) return;
    for (const Database::Row& each : database.Ask("SELECT type || ' ' || name AS item FROM sqlite_schema"
                                                  " WHERE type IN ('table', 'view') AND name NOT LIKE 'sqlite_%'")) {
        database.RunScript(("DROP " + each["item"].As<std::string>()).c_str());
    }
}

} // namespace

void SetUpTables(Database& database) {
    const int version = database.AskOne("PRAGMA user_version")["user_version"];
    if (version > SchemaVersion) {
        throw Engine::InvalidOperation("'" + database.file() + "' was written by a later version of the game: start" +
                                       " that one. Nothing was changed");
    }
    database.Together([&] {
        if (version == 0) DropUnused(database);
        if (version < SchemaVersion && database.AskOne("SELECT 1 FROM sqlite_schema WHERE name = 'players'")) {
            database.RunScript("DROP VIEW IF EXISTS full_squads");
            for (int step = version; step < SchemaVersion; ++step) database.RunScript(Steps[step]);
        }
        database.RunScript(Schema);
        if (version < SchemaVersion) {
            database.RunScript(("PRAGMA user_version = " + std::to_string(SchemaVersion)).c_str());
        }
    });
}

} // namespace Olvex::Servers
