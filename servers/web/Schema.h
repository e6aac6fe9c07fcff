// The tables of the web service's database. Times are ticks in UTC; 0 stands for none.
#pragma once

namespace Olvex::Servers {

// Holds the whole database layout as one SQL script, with the version number that decides what an
// existing file still needs. SetUpTables compares the file's user_version with SchemaVersion, runs
// the missing conversion steps if there are tables already, and then this script. After a
// conversion, or in a new file, it also makes the triggers and stores the version. A file that is
// up to date gets the script alone, so the script must do no harm to tables in use. No table
// declares a foreign key: code that deletes a player, squad or invasion has to remove the rows
// that refer to it.
class Database;

// Makes the tables in a new database, and converts those of an earlier version without losing anything. Throws if the
// database is of a later version, and leaves it as it is.
void SetUpTables(Database& database);

// To be increased with every change to the tables or to the made-up players, with another step in Schema.cpp.
inline constexpr int SchemaVersion = 14;

// The triggers in Schema.cpp put a newcomer into the highest group of his league or division, and
// open the next one once that holds this many others. With 99 others in group 2 he becomes its
// hundredth; with 100 he starts group 3. The first one gets group 0. Made-up players and squads
// are neither counted nor placed, and gaps in earlier groups are not filled again. The number is
// written into the triggers' text, and those are made anew only when SchemaVersion grows, so
// changing it alone leaves existing databases with the old size.
inline constexpr int GroupSize = 100; // players of a league, or squads of a division, that share a table

// IF NOT EXISTS skips a table or index that is there, even if its definition differs. A new column
// therefore belongs both here and in a step of Schema.cpp, with the same default, since SQLite
// adds a NOT NULL column only with one. A changed index must be dropped in a step to be made again
// here. STRICT makes SQLite reject values of the wrong type. Only messages uses AUTOINCREMENT, so
// the number of a deleted message never returns, while other tables may reuse theirs. The SQL must
// not contain a closing parenthesis directly followed by a double quote, which would end the
// literal.
inline constexpr const char* Schema = R"(
CREATE TABLE IF NOT EXISTS players (
    number INTEGER PRIMARY KEY,
    id TEXT NOT NULL UNIQUE,
    made_up INTEGER NOT NULL DEFAULT 0,
    name TEXT NOT NULL DEFAULT '',
    plain_name TEXT NOT NULL DEFAULT '', -- for searches; a trigger keeps it up to date with the name
    data BLOB NOT NULL, -- as the game has saved it
    info BLOB NOT NULL,
    power INTEGER NOT NULL DEFAULT 0,
    xp INTEGER NOT NULL DEFAULT 0,
    rank INTEGER NOT NULL DEFAULT 0,
    golds INTEGER NOT NULL DEFAULT 0,
    cash INTEGER NOT NULL DEFAULT 0,

    league INTEGER NOT NULL DEFAULT 1,
    league_group INTEGER NOT NULL DEFAULT 0, -- players of one league and group share a table
    medals INTEGER NOT NULL DEFAULT 0, -- of this season
    old_medals INTEGER NOT NULL DEFAULT 0, -- of ended seasons, until an upload shows that the game has forgotten them
    all_medals INTEGER NOT NULL DEFAULT 0,
    league_ended INTEGER NOT NULL DEFAULT 0, -- 1: the game must be told; 2: it was told, but may not have heard
    win_streak INTEGER NOT NULL DEFAULT 0,
    best_win_streak INTEGER NOT NULL DEFAULT 0, -- of this season
    absolute_win_streak INTEGER NOT NULL DEFAULT 0,
    best_absolute_win_streak INTEGER NOT NULL DEFAULT 0,
    top_win_streak INTEGER NOT NULL DEFAULT 0, -- of all time
    top_absolute_win_streak INTEGER NOT NULL DEFAULT 0,
    streaks_ended INTEGER NOT NULL DEFAULT 0, -- as league_ended
    in_battle INTEGER NOT NULL DEFAULT 0,
    battles INTEGER NOT NULL DEFAULT 0,
    wins INTEGER NOT NULL DEFAULT 0,
    losses INTEGER NOT NULL DEFAULT 0,

    email TEXT NOT NULL DEFAULT '', -- the address of the cloud save
    market INTEGER NOT NULL DEFAULT 0,
    market_id TEXT NOT NULL DEFAULT '',
    device TEXT NOT NULL DEFAULT '', -- the device that plays the account, or played it last
    device_counter INTEGER NOT NULL DEFAULT 0, -- grows when another device takes over
    active_until INTEGER NOT NULL DEFAULT 0, -- until then he counts as online; in the past: when he was last online

    squad TEXT NOT NULL DEFAULT '',
    squad_since INTEGER NOT NULL DEFAULT 0,
    degree INTEGER NOT NULL DEFAULT 0,
    squad_points INTEGER NOT NULL DEFAULT 0, -- of this season; those won without a squad count for none
    old_squad_points INTEGER NOT NULL DEFAULT 0, -- of ended seasons and former squads, as old_medals
    hostage_until INTEGER NOT NULL DEFAULT 0,
    reputation INTEGER NOT NULL DEFAULT 0,
    donated_buddy INTEGER NOT NULL DEFAULT 0,
    donated_cards BLOB NOT NULL DEFAULT x'',

    lived_until INTEGER NOT NULL DEFAULT 0, -- a made-up player's battles until then are counted
    next_turn INTEGER NOT NULL DEFAULT 0 -- a made-up player's next battle; for others, the next visit by them
) STRICT;
CREATE INDEX IF NOT EXISTS players_by_turn ON players (made_up, next_turn);
CREATE INDEX IF NOT EXISTS players_by_group ON players (made_up, league, league_group);
CREATE INDEX IF NOT EXISTS players_by_degree ON players (made_up, degree);
CREATE INDEX IF NOT EXISTS players_of_squads ON players (squad, squad_points);
CREATE INDEX IF NOT EXISTS players_by_time ON players (active_until DESC, xp DESC, rank, next_turn, plain_name, id);
CREATE INDEX IF NOT EXISTS players_by_email ON players (email);
CREATE INDEX IF NOT EXISTS players_by_market ON players (market_id, market);
CREATE INDEX IF NOT EXISTS players_by_xp ON players (xp);
CREATE INDEX IF NOT EXISTS players_from_weakest ON players (power);
CREATE INDEX IF NOT EXISTS players_from_strongest ON players (power DESC);
CREATE INDEX IF NOT EXISTS players_by_medals ON players (all_medals DESC);
CREATE INDEX IF NOT EXISTS players_by_points ON players (squad_points DESC);
CREATE INDEX IF NOT EXISTS players_by_streak ON players (best_win_streak DESC);
CREATE INDEX IF NOT EXISTS players_by_absolute_streak ON players (best_absolute_win_streak DESC);
CREATE INDEX IF NOT EXISTS players_by_top_streak ON players (top_win_streak DESC);

CREATE TABLE IF NOT EXISTS squads (
    number INTEGER PRIMARY KEY,
    id TEXT NOT NULL UNIQUE,
    made_up INTEGER NOT NULL DEFAULT 0,
    name TEXT NOT NULL UNIQUE COLLATE NOCASE,
    plain_name TEXT NOT NULL DEFAULT '', -- as that of players
    icon INTEGER NOT NULL DEFAULT 0,
    message TEXT NOT NULL DEFAULT '',
    longitude REAL NOT NULL DEFAULT 0,
    latitude REAL NOT NULL DEFAULT 0,
    min_medals INTEGER NOT NULL DEFAULT 0, -- needed to join
    asks_first INTEGER NOT NULL DEFAULT 0, -- players who ask to join must be accepted
    authority INTEGER NOT NULL DEFAULT 15, -- of co-leaders
    change_counter INTEGER NOT NULL DEFAULT 0,
    division INTEGER NOT NULL DEFAULT 1,
    division_group INTEGER NOT NULL DEFAULT 0, -- as league_group
    won_seasons INTEGER NOT NULL DEFAULT 0,
    best_points INTEGER NOT NULL DEFAULT 0, -- of the best season
    best_medals INTEGER NOT NULL DEFAULT 0,
    next_invasion INTEGER NOT NULL DEFAULT 0, -- when to look next whether an invasion is due

    members INTEGER NOT NULL DEFAULT 0, -- triggers keep this and the columns below up to date with the players
    people INTEGER NOT NULL DEFAULT 0, -- the members who are not made up
    points INTEGER NOT NULL DEFAULT 0,
    medals INTEGER NOT NULL DEFAULT 0,
    all_medals INTEGER NOT NULL DEFAULT 0,
    power INTEGER NOT NULL DEFAULT 0,
    xp INTEGER NOT NULL DEFAULT 0,
    wins INTEGER NOT NULL DEFAULT 0,
    losses INTEGER NOT NULL DEFAULT 0
) STRICT;
CREATE INDEX IF NOT EXISTS squads_by_group ON squads (made_up, division, division_group);
CREATE INDEX IF NOT EXISTS squads_by_name ON squads (plain_name);
CREATE INDEX IF NOT EXISTS squads_by_points ON squads (points DESC);
CREATE INDEX IF NOT EXISTS squads_by_invasion ON squads (next_invasion) WHERE people > 0;

CREATE TABLE IF NOT EXISTS join_requests (
    player TEXT PRIMARY KEY,
    squad TEXT NOT NULL,
    asked INTEGER NOT NULL DEFAULT 0, -- when
    rejected INTEGER NOT NULL DEFAULT 0
) STRICT;
CREATE INDEX IF NOT EXISTS join_requests_by_squad ON join_requests (squad);

CREATE TABLE IF NOT EXISTS invasions (
    number INTEGER PRIMARY KEY,
    sender TEXT NOT NULL,
    target TEXT NOT NULL,
    type INTEGER NOT NULL,
    start_time INTEGER NOT NULL,
    end_time INTEGER NOT NULL,
    health INTEGER NOT NULL,
    reward INTEGER NOT NULL, -- for the whole squad
    fought_until INTEGER NOT NULL DEFAULT 0, -- until then the battles of made-up members are counted
    next_turn INTEGER NOT NULL DEFAULT 0, -- when the next made-up member fights, or the invasion ends
    finished INTEGER NOT NULL DEFAULT 0 -- the invader was beaten, or the time is over
) STRICT;
CREATE INDEX IF NOT EXISTS invasions_by_turn ON invasions (next_turn) WHERE finished = 0;
CREATE INDEX IF NOT EXISTS invasions_by_target ON invasions (target, finished);
CREATE INDEX IF NOT EXISTS invasions_by_sender ON invasions (sender);
CREATE TABLE IF NOT EXISTS invasion_damage (
    invasion INTEGER NOT NULL,
    player TEXT NOT NULL,
    damage INTEGER NOT NULL,
    PRIMARY KEY (invasion, player)
) STRICT;

CREATE TABLE IF NOT EXISTS captivities ( -- past ones, too. Made-up players then do nothing for their squad
    player TEXT NOT NULL,
    since INTEGER NOT NULL,
    until INTEGER NOT NULL
) STRICT;
CREATE INDEX IF NOT EXISTS captivities_by_player ON captivities (player, since);

CREATE TABLE IF NOT EXISTS friends ( -- two rows for each friendship, one for each direction
    player TEXT NOT NULL,
    friend TEXT NOT NULL,
    PRIMARY KEY (player, friend)
) STRICT;
CREATE TABLE IF NOT EXISTS blocks ( -- the player wants no friendship requests from the other one
    player TEXT NOT NULL,
    other TEXT NOT NULL,
    PRIMARY KEY (player, other)
) STRICT;
CREATE TABLE IF NOT EXISTS friend_wins (
    winner TEXT NOT NULL,
    loser TEXT NOT NULL,
    count INTEGER NOT NULL DEFAULT 0,
    last_time INTEGER NOT NULL DEFAULT 0,
    last_reporter TEXT NOT NULL DEFAULT '',
    PRIMARY KEY (winner, loser)
) STRICT;

CREATE TABLE IF NOT EXISTS messages ( -- only those that the receiver has not read yet
    number INTEGER PRIMARY KEY AUTOINCREMENT,
    sender TEXT NOT NULL,
    receiver TEXT NOT NULL,
    type INTEGER NOT NULL,
    data BLOB NOT NULL,
    sent INTEGER NOT NULL DEFAULT 0, -- when
    answered INTEGER NOT NULL DEFAULT 0 -- when a made-up receiver answers
) STRICT;
CREATE INDEX IF NOT EXISTS messages_by_receiver ON messages (receiver);
CREATE INDEX IF NOT EXISTS messages_to_answer ON messages (answered) WHERE answered > 0;

CREATE TABLE IF NOT EXISTS deals ( -- by which players have paid or got something
    number INTEGER PRIMARY KEY,
    answer BLOB NOT NULL,
    time INTEGER NOT NULL
) STRICT;

CREATE TABLE IF NOT EXISTS invited ( -- players who came by an invitation; each player and each device counts once
    player TEXT NOT NULL UNIQUE,
    device TEXT NOT NULL UNIQUE,
    inviter TEXT NOT NULL
) STRICT;

CREATE TABLE IF NOT EXISTS abuse_reports (
    number INTEGER PRIMARY KEY,
    sender TEXT NOT NULL,
    player TEXT NOT NULL,
    reason INTEGER NOT NULL,
    message TEXT NOT NULL
) STRICT;
CREATE TABLE IF NOT EXISTS error_reports (
    number INTEGER PRIMARY KEY,
    app TEXT NOT NULL,
    player TEXT NOT NULL,
    type INTEGER NOT NULL,
    condition TEXT NOT NULL,
    stack TEXT NOT NULL,
    device TEXT NOT NULL,
    version INTEGER NOT NULL
) STRICT;

CREATE TABLE IF NOT EXISTS seasons (
    kind INTEGER NOT NULL,
    id INTEGER NOT NULL, -- of the league or division
    start_time INTEGER NOT NULL,
    end_time INTEGER NOT NULL,
    PRIMARY KEY (kind, id)
) STRICT;

CREATE TABLE IF NOT EXISTS rewards ( -- those that the player has not collected yet; he gets the oldest first
    number INTEGER PRIMARY KEY,
    player TEXT NOT NULL,
    kind INTEGER NOT NULL,
    record BLOB NOT NULL,
    told INTEGER NOT NULL DEFAULT 0 -- his game knows of it
) STRICT;
CREATE INDEX IF NOT EXISTS rewards_by_player ON rewards (player, kind);

CREATE TABLE IF NOT EXISTS texts (id TEXT PRIMARY KEY, text TEXT NOT NULL) STRICT; -- the texts that GetInfo returns

CREATE TABLE IF NOT EXISTS advert_views ( -- how often players have looked at them
    name TEXT PRIMARY KEY, -- of an app; "Video 3" for a film
    count INTEGER NOT NULL
) STRICT;

CREATE TABLE IF NOT EXISTS mails ( -- codes for cloud saves. No mail is sent: the player finds his code in this table
    email TEXT PRIMARY KEY,
    code TEXT NOT NULL,
    valid_until INTEGER NOT NULL,
    attempts INTEGER NOT NULL DEFAULT 0, -- wrong codes entered, over all codes for the address
    forgiven INTEGER NOT NULL DEFAULT 0 -- when the attempts are set to 0
) STRICT;

CREATE TABLE IF NOT EXISTS heirs ( -- who gets the address when the owner deletes his cloud save
    owner TEXT PRIMARY KEY, -- afterwards the address itself, if the heir has another one besides
    heir TEXT NOT NULL
) STRICT;
)";

} // namespace Olvex::Servers
