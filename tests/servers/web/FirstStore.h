// A database as the first version of the web service wrote it. It has the tables of that version, made-up players, and
// two real players with everything that the service can store for them.
#pragma once

// Builds a whole database in one script: tables, indexes and a view first, then the rows, then the
// version number 1. It is meant for an empty database, as a second run would stop at the first
// squad, whose id is unique. The recursive query counts places 1 to 100 and turns them into
// players 1000001 to 1000100, the first six of them in squad 1001. The rows refer to one another
// by text ids without foreign keys, so damage to a deleted invasion can stay behind. Friendships
// and blocks take two rows, one for each direction.
inline constexpr const char* FirstStore = R"(
CREATE TABLE IF NOT EXISTS players (
    number INTEGER PRIMARY KEY,
    id TEXT NOT NULL UNIQUE,
    made_up INTEGER NOT NULL DEFAULT 0,
    name TEXT NOT NULL DEFAULT '',
    data BLOB NOT NULL,
    info BLOB NOT NULL,
    power INTEGER NOT NULL DEFAULT 0,
    xp INTEGER NOT NULL DEFAULT 0,
    rank INTEGER NOT NULL DEFAULT 0,
    golds INTEGER NOT NULL DEFAULT 0,
    cash INTEGER NOT NULL DEFAULT 0,
    league INTEGER NOT NULL DEFAULT 1,
    medals INTEGER NOT NULL DEFAULT 0,
    all_medals INTEGER NOT NULL DEFAULT 0,
    league_ended INTEGER NOT NULL DEFAULT 0,
    win_streak INTEGER NOT NULL DEFAULT 0,
    best_win_streak INTEGER NOT NULL DEFAULT 0,
    absolute_win_streak INTEGER NOT NULL DEFAULT 0,
    best_absolute_win_streak INTEGER NOT NULL DEFAULT 0,
    top_win_streak INTEGER NOT NULL DEFAULT 0,
    top_absolute_win_streak INTEGER NOT NULL DEFAULT 0,
    in_battle INTEGER NOT NULL DEFAULT 0,
    battles INTEGER NOT NULL DEFAULT 0,
    wins INTEGER NOT NULL DEFAULT 0,
    losses INTEGER NOT NULL DEFAULT 0,
    email TEXT NOT NULL DEFAULT '',
    market INTEGER NOT NULL DEFAULT 0,
    market_id TEXT NOT NULL DEFAULT '',
    device TEXT NOT NULL DEFAULT '',
    device_counter INTEGER NOT NULL DEFAULT 0,
    active_until INTEGER NOT NULL DEFAULT 0,
    squad TEXT NOT NULL DEFAULT '',
    degree INTEGER NOT NULL DEFAULT 0,
    squad_points INTEGER NOT NULL DEFAULT 0,
    squad_ended INTEGER NOT NULL DEFAULT 0,
    hostage_until INTEGER NOT NULL DEFAULT 0,
    reputation INTEGER NOT NULL DEFAULT 0,
    donated_buddy INTEGER NOT NULL DEFAULT 0,
    donated_cards BLOB NOT NULL DEFAULT x''
) STRICT;
CREATE INDEX IF NOT EXISTS players_by_league ON players (league);
CREATE INDEX IF NOT EXISTS players_by_squad ON players (squad);
CREATE TABLE IF NOT EXISTS squads (
    number INTEGER PRIMARY KEY,
    id TEXT NOT NULL UNIQUE,
    made_up INTEGER NOT NULL DEFAULT 0,
    name TEXT NOT NULL UNIQUE COLLATE NOCASE,
    icon INTEGER NOT NULL DEFAULT 0,
    message TEXT NOT NULL DEFAULT '',
    longitude REAL NOT NULL DEFAULT 0,
    latitude REAL NOT NULL DEFAULT 0,
    min_medals INTEGER NOT NULL DEFAULT 0,
    asks_first INTEGER NOT NULL DEFAULT 0,
    authority INTEGER NOT NULL DEFAULT 15,
    change_counter INTEGER NOT NULL DEFAULT 0,
    division INTEGER NOT NULL DEFAULT 1,
    won_seasons INTEGER NOT NULL DEFAULT 0,
    best_points INTEGER NOT NULL DEFAULT 0,
    best_medals INTEGER NOT NULL DEFAULT 0
) STRICT;
CREATE VIEW IF NOT EXISTS full_squads AS
    SELECT squads.*, count(players.id) AS members, ifnull(sum(players.squad_points), 0) AS points,
        ifnull(sum(players.medals), 0) AS medals, ifnull(sum(players.all_medals), 0) AS all_medals,
        ifnull(sum(players.power), 0) AS power, ifnull(sum(players.xp), 0) AS xp,
        ifnull(sum(players.wins), 0) AS wins, ifnull(sum(players.losses), 0) AS losses
    FROM squads LEFT JOIN players ON players.squad = squads.id GROUP BY squads.number;
CREATE TABLE IF NOT EXISTS join_requests (
    player TEXT PRIMARY KEY,
    squad TEXT NOT NULL,
    rejected INTEGER NOT NULL DEFAULT 0
) STRICT;
CREATE TABLE IF NOT EXISTS invasions (
    number INTEGER PRIMARY KEY,
    sender TEXT NOT NULL,
    target TEXT NOT NULL,
    type INTEGER NOT NULL,
    start_time INTEGER NOT NULL,
    end_time INTEGER NOT NULL,
    health INTEGER NOT NULL,
    reward INTEGER NOT NULL,
    finished INTEGER NOT NULL DEFAULT 0
) STRICT;
CREATE TABLE IF NOT EXISTS invasion_damage (
    invasion INTEGER NOT NULL,
    player TEXT NOT NULL,
    damage INTEGER NOT NULL,
    PRIMARY KEY (invasion, player)
) STRICT;
CREATE TABLE IF NOT EXISTS friends (
    player TEXT NOT NULL,
    friend TEXT NOT NULL,
    PRIMARY KEY (player, friend)
) STRICT;
CREATE TABLE IF NOT EXISTS blocks (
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
CREATE TABLE IF NOT EXISTS messages (
    number INTEGER PRIMARY KEY AUTOINCREMENT,
    sender TEXT NOT NULL,
    receiver TEXT NOT NULL,
    type INTEGER NOT NULL,
    data BLOB NOT NULL
) STRICT;
CREATE TABLE IF NOT EXISTS invited (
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
    id INTEGER NOT NULL,
    end_time INTEGER NOT NULL,
    PRIMARY KEY (kind, id)
) STRICT;
CREATE TABLE IF NOT EXISTS rewards (
    number INTEGER PRIMARY KEY,
    player TEXT NOT NULL,
    kind INTEGER NOT NULL,
    record BLOB NOT NULL
) STRICT;
CREATE TABLE IF NOT EXISTS texts (id TEXT PRIMARY KEY, text TEXT NOT NULL) STRICT;
INSERT OR IGNORE INTO texts VALUES ('1', '<Root><Apps Lenght="0"/></Root>'), ('2', '<Root></Root>');
CREATE TABLE IF NOT EXISTS mails (
    email TEXT PRIMARY KEY,
    code TEXT NOT NULL,
    valid_until INTEGER NOT NULL,
    attempts INTEGER NOT NULL DEFAULT 0
) STRICT;

INSERT INTO squads (id, made_up, name, icon) VALUES ('1001', 1, 'Iron Wolves', 0), ('1002', 1, 'Night Hawks', 1);
WITH RECURSIVE places (place) AS (SELECT 1 UNION ALL SELECT place + 1 FROM places WHERE place < 100)
INSERT INTO players (id, made_up, name, data, info, squad, medals)
    SELECT 1000000 + place, 1, 'Made up ' || place, x'', x'', iif(place < 7, '1001', ''), 5 FROM places;
INSERT INTO players (id, name, data, info, power, xp, rank, golds, cash, league, medals, all_medals, email, squad, degree)
    VALUES ('1000101', 'Sara', x'01', x'02', 3000, 5000, 21, 70, 9000, 4, 12, 340, 'SARÁ@Example.org', '1001', 2),
        ('1000102', 'Omid', x'01', x'02', 3000, 5000, 21, 0, 0, 4, 0, 0, '', 'own', 1);
INSERT INTO squads (id, name, message) VALUES ('own', 'Olives', 'Welcome');
INSERT INTO friends VALUES ('1000101', '1000102'), ('1000102', '1000101'), ('1000101', '1000001'),
    ('1000001', '1000101');
INSERT INTO blocks VALUES ('1000102', '1000103'), ('1000103', '1000102');
INSERT INTO messages (sender, receiver, type, data) VALUES ('1000102', '1000101', 1, x'03');
INSERT INTO rewards (player, kind, record) VALUES ('1000101', 1, x'04');
INSERT INTO join_requests (player, squad) VALUES ('1000102', '1002');
INSERT INTO invasions VALUES (1, '1002', 'own', 3, 1, 2, 5000, 0, 0);
INSERT INTO invasion_damage VALUES (1, '1000102', 70), (2, '1000102', 4000); -- the second invasion was deleted
INSERT INTO seasons VALUES (1, 4, 1);
PRAGMA user_version = 1;
)";
