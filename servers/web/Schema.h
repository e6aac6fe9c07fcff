// What the web service keeps. Points in time are ticks in UTC; 0 stands for none.
#pragma once

namespace Olvex::Servers {

inline constexpr const char* Schema = R"(
CREATE TABLE IF NOT EXISTS players (
    number INTEGER PRIMARY KEY,
    id TEXT NOT NULL UNIQUE,
    made_up INTEGER NOT NULL DEFAULT 0,
    name TEXT NOT NULL DEFAULT '',
    data BLOB NOT NULL, -- as the game has saved it
    info BLOB NOT NULL,
    power INTEGER NOT NULL DEFAULT 0,
    xp INTEGER NOT NULL DEFAULT 0,
    golds INTEGER NOT NULL DEFAULT 0,
    cash INTEGER NOT NULL DEFAULT 0,

    league INTEGER NOT NULL DEFAULT 1,
    medals INTEGER NOT NULL DEFAULT 0, -- of this season
    all_medals INTEGER NOT NULL DEFAULT 0,
    league_ended INTEGER NOT NULL DEFAULT 0, -- since the last save, which still has the medals of the old season
    win_streak INTEGER NOT NULL DEFAULT 0,
    best_win_streak INTEGER NOT NULL DEFAULT 0, -- of this season
    absolute_win_streak INTEGER NOT NULL DEFAULT 0,
    best_absolute_win_streak INTEGER NOT NULL DEFAULT 0,
    top_win_streak INTEGER NOT NULL DEFAULT 0, -- of all time
    top_absolute_win_streak INTEGER NOT NULL DEFAULT 0,
    in_battle INTEGER NOT NULL DEFAULT 0,
    battles INTEGER NOT NULL DEFAULT 0,
    wins INTEGER NOT NULL DEFAULT 0,
    losses INTEGER NOT NULL DEFAULT 0,

    email TEXT NOT NULL DEFAULT '', -- of the cloud save
    market INTEGER NOT NULL DEFAULT 0,
    market_id TEXT NOT NULL DEFAULT '',
    device TEXT NOT NULL DEFAULT '', -- the one that plays the account, or did last
    device_counter INTEGER NOT NULL DEFAULT 0, -- grows when another one takes over
    active_until INTEGER NOT NULL DEFAULT 0,

    squad TEXT NOT NULL DEFAULT '',
    degree INTEGER NOT NULL DEFAULT 0,
    squad_points INTEGER NOT NULL DEFAULT 0, -- of this season
    squad_ended INTEGER NOT NULL DEFAULT 0, -- as league_ended
    hostage_until INTEGER NOT NULL DEFAULT 0,
    reputation INTEGER NOT NULL DEFAULT 0,
    donated_buddy INTEGER NOT NULL DEFAULT 0,
    donated_cards BLOB NOT NULL DEFAULT x''
) STRICT;
CREATE INDEX IF NOT EXISTS players_by_league ON players (league);
CREATE INDEX IF NOT EXISTS players_by_squad ON players (squad);

CREATE TABLE IF NOT EXISTS seasons (
    kind INTEGER NOT NULL,
    id INTEGER NOT NULL, -- of the league or division
    end_time INTEGER NOT NULL,
    PRIMARY KEY (kind, id)
) STRICT;

CREATE TABLE IF NOT EXISTS rewards ( -- that wait for the player, oldest first
    number INTEGER PRIMARY KEY,
    player TEXT NOT NULL,
    kind INTEGER NOT NULL,
    record BLOB NOT NULL
) STRICT;

CREATE TABLE IF NOT EXISTS texts (id TEXT PRIMARY KEY, text TEXT NOT NULL) STRICT; -- of GetInfo
INSERT OR IGNORE INTO texts VALUES ('1', '<Root><Apps Lenght="0"/></Root>'), ('2', '<Root></Root>');

CREATE TABLE IF NOT EXISTS mails ( -- codes for cloud saves; nothing leaves this machine, the player looks here
    email TEXT PRIMARY KEY,
    code TEXT NOT NULL,
    valid_until INTEGER NOT NULL,
    attempts INTEGER NOT NULL DEFAULT 0
) STRICT;
)";

} // namespace Olvex::Servers
