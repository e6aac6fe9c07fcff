/*
 * Ends and restarts the league, division and win-streak seasons, and ranks players and squads
 * along the way. EndThoseOver drives it: it ranks the groups of ended seasons through PlayersIn
 * and SquadsIn, gives rewards at once, and collects the league and division changes in a list.
 * That list runs after the last table was ranked, and only then does BeginAt move the season rows
 * on. Real players' scores are stored in their rows, while those of made-up players are worked out
 * from the season's span. Begin must have filled the seasons table first, since the other methods
 * only read or update its rows.
 */
#include "servers/web/Seasons.h"

#include "engine/time/TimeSpan.h"
#include "game/wire/DivisionDesc.h"
#include "game/wire/LeagueDesc.h"
#include "servers/web/Players.h"
#include "servers/web/Rewards.h"
#include "servers/web/Schema.h"
#include "servers/web/madeup/MadeUpPlayers.h"

namespace Olvex::Servers {

using namespace Zub::Service;

namespace {

constexpr int FewestSquads = 15; // a division's table is filled up to this number, since a shorter one moves nobody up
constexpr int StreakDays = 7;
constexpr int StreakReward = 100; // gold for the first place; the second place gets a half, the third a third
constexpr int StreakPlaces = 9;

// The kind decides whether id is read as a league or a division. For streaks it is ignored.
int DaysOf(SeasonKind kind, int id) {
    switch (kind) {
        case SeasonKind::League:
            return LeagueDesc::GetDesc(static_cast<LeagueId>(id))->durationDays;
        case SeasonKind::Division:
            return DivisionDesc::GetDesc(static_cast<DivisionId>(id))->durationDays;
        default:
            return StreakDays;
    }
}

// In ticks, the unit that Players::now() and the season rows share, so the result can be added to
// and subtracted from both.
int64_t LengthOf(SeasonKind kind, int id) { return DaysOf(kind, id) * Engine::TimeSpan::TicksPerDay; }

// One row in the tables that LeagueDesc and DivisionDesc evaluate. Read leaves order at 0, so it
// says nothing until the table has gone through such a calculation; EndLeague looks at it only
// afterwards.
struct Player {
    std::string id;
    bool madeUp = false;
    int medals = 0;
    int points = 0;
    int power = 0;
    int order = 0;

    // The values are matched to the fields by position, so a new field in the middle of Player
    // would shift those after it. The row must have all five columns named here, and points are
    // the squad points.
    static std::shared_ptr<Player> Read(const Database::Row& row) {
        return std::make_shared<Player>(
            Player{row["id"], row["made_up"], row["medals"], row["squad_points"], row["power"]});
    }
};

// The counterpart of Player for a division's table. EndDivision fills it by position too and
// leaves out order, which must therefore stay the last field.
struct Squad {
    std::string id;
    std::string name;
    int icon = 0;
    DivisionId division = DivisionId::None;
    bool madeUp = false;
    bool stays = false;
    int points = 0;
    int medals = 0;
    int totalMedals = 0;
    int order = 0;
};

} // namespace

// The first seasons begin half a season in the past, so that the made-up players already have medals in the tables.
// They end a whole season from now.
void Seasons::Begin() {
    const int64_t now = Players::now();
    const auto begin = [&](SeasonKind kind, int id) {
        const int64_t length = LengthOf(kind, id);
        // For the streaks with their 7 days, the first season starts 3.5 days ago and ends in 7
        // days, so it spans 10.5 days. OR IGNORE drops an insert that clashes with a row already
        // there, instead of failing.
        database_.Run("INSERT OR IGNORE INTO seasons (kind, id, start_time, end_time) VALUES (?, ?, ?, ?)",
                      {kind, id, now - length / 2, now + length});
    };
    // A league or division beyond the last one named in these loops gets no row, and BeginAt
    // couldn't add it later, since it only updates.
    for (int id = 1; id <= static_cast<int>(LeagueId::Champion); ++id) begin(SeasonKind::League, id);
    for (int id = 1; id <= static_cast<int>(DivisionId::Division1); ++id) begin(SeasonKind::Division, id);
    begin(SeasonKind::Streaks, 0);
}

// If several seasons have passed since the last request, only the first of them gives rewards. The running one is begun
// at its proper time.
void Seasons::EndThoseOver() {
    // Read once, so that the queries and the new start times below all refer to the same moment.
    const int64_t now = Players::now();
    // Seasons that start in the future were begun while the clock was ahead.
    for (const Database::Row& season : database_.Ask("SELECT * FROM seasons WHERE start_time > ?", {now})) {
        // This also puts the end a full season after now, so the next query doesn't take them for
        // seasons that are over, and nobody is rewarded for them.
        BeginAt(now, season["kind"], season["id"]);
    }
    const std::vector<Database::Row> over = database_.Ask("SELECT * FROM seasons WHERE end_time <= ?", {now});
    if (over.empty()) return;

    // Comes after the early return, so that requests during a running season don't do this work,
    // and before the tables are read, since made-up players take up places in them.
    MadeUpPlayers::CatchUp(database_);
    Changes changes;
    for (const Database::Row& season : over) {
        const int id = season["id"];
        switch (season["kind"].As<SeasonKind>()) {
            case SeasonKind::League:
                // Groups without a real player are left out: EndLeague neither moves nor rewards
                // made-up players, so ranking them would change nothing.
                for (const Database::Row& group : database_.Ask(
                         "SELECT DISTINCT league_group FROM players WHERE made_up = 0 AND league = ?", {id})) {
                    EndLeague(static_cast<LeagueId>(id), group["league_group"], changes);
                }
                break;
            case SeasonKind::Division:
                // UNION drops duplicates. If real squads are in group 0 too, it still comes up
                // once; with UNION ALL its squads would be rewarded and moved twice.
                for (const Database::Row& group : database_.Ask( // 0 is the group with the made-up squads
                         "SELECT 0 AS division_group UNION SELECT division_group FROM squads"
                         " WHERE made_up = 0 AND division = ?",
                         {id})) {
                    EndDivision(static_cast<DivisionId>(id), group["division_group"], changes);
                }
                break;
            case SeasonKind::Streaks:
                // Resets the streaks at once instead of adding to the changes, since the league
                // and division tables aren't ranked by streaks.
                EndStreaks();
                break;
        }
    }
    // Must run before BeginAt, which picks made-up players by the division of their squad and
    // should see the new divisions.
    for (const auto& change : changes) change();

    for (const Database::Row& season : over) {
        const SeasonKind kind = season["kind"];
        const int id = season["id"];
        // The remainder skips the whole seasons that were missed. If a 7-day season ended 16 days
        // ago, 16 % 7 = 2, so the running one began 2 days ago and ends in 5. If it ended 3 days
        // ago, the new one starts exactly at the old end.
        BeginAt(now - (now - season["end_time"].As<int64_t>()) % LengthOf(kind, id), kind, id);
    }
}

// The made-up players it wakes depend on the kind: all of them for streaks, those in the league
// for a league, and those whose squad is in the division for a division.
void Seasons::BeginAt(int64_t start, SeasonKind kind, int id) {
    database_.Run("UPDATE seasons SET start_time = ?, end_time = ? WHERE kind = ? AND id = ?",
                  {start, start + LengthOf(kind, id), kind, id});
    database_.Run( // made-up players get a turn at once, so that their medals are counted anew
        "UPDATE players SET next_turn = 0 WHERE made_up = 1 AND (?1 = ?3 OR (?1 = ?4 AND league = ?2) OR"
        " (?1 = ?5 AND ?2 = (SELECT division FROM squads WHERE id = squad)))",
        {kind, id, SeasonKind::Streaks, SeasonKind::League, SeasonKind::Division});
}

int64_t Seasons::EndOf(SeasonKind kind, int id) {
    return database_.AskOne("SELECT end_time FROM seasons WHERE kind = ? AND id = ?", {kind, id})["end_time"];
}

// The end is capped at now for a running season. For one that ended days ago it stays the real
// end, so made-up players get no medals or points for the days since.
Span Seasons::TimeOf(SeasonKind kind, int id) {
    const Database::Row season = database_.AskOne("SELECT * FROM seasons WHERE kind = ? AND id = ?", {kind, id});
    return {season["start_time"], std::min<int64_t>(season["end_time"], Players::now())};
}

// One query puts the league's own players first, then made-up ones from the nearest leagues, and
// cuts the list. If the league needs 30 and has 12 real players in the group and 10 made-up ones,
// the limit is max(30, 22) and 8 outsiders fill up. With 35 of its own the limit is 35 and no
// outsider gets in. The columns must include made_up, medals and power, which are read below.
std::vector<Seasons::Standing> Seasons::PlayersIn(LeagueId league, int64_t group, const std::string& columns) {
    const Span season = TimeOf(SeasonKind::League, static_cast<int>(league));
    const std::string members =
        "SELECT " + columns +
        " FROM players WHERE (made_up = 0 AND league = ?1 AND league_group = ?2) OR made_up = 1"
        " ORDER BY league <> ?1, abs(league - ?1), number LIMIT max(?3, (SELECT count(*) FROM players"
        " WHERE (made_up = 0 AND league = ?1 AND league_group = ?2) OR (made_up = 1 AND league = ?1)))";
    std::vector<Standing> players;
    for (Database::Row& player :
         database_.Ask(members.c_str(), {league, group, LeagueDesc::GetMinUserInLeague(league)})) {
        // Must be worked out before the next line moves the row away.
        const int medals = player["made_up"] ? MadeUpPlayers::MedalsIn(player, season) : player["medals"].As<int>();
        players.push_back({std::move(player), medals});
    }
    // Equal medals are decided by power. If that is equal too, the stable sort keeps the query's
    // order: the league's own players first, then the lower number.
    std::ranges::stable_sort(players, std::greater(), [](const Standing& player) {
        return std::pair(player.score, player.row["power"].As<int>());
    });
    return players;
}

// Works like PlayersIn, but the least length is the same for all divisions, and a squad's score is
// summed up from its members.
std::vector<Seasons::Standing> Seasons::SquadsIn(DivisionId division, int64_t group) {
    const Span season = TimeOf(SeasonKind::Division, static_cast<int>(division));
    std::vector<Standing> squads;
    for (Database::Row& squad : database_.Ask(
             "SELECT * FROM squads WHERE (made_up = 0 AND division = ?1 AND division_group = ?2) OR made_up = 1"
             " ORDER BY division <> ?1, abs(division - ?1), number LIMIT max(?3, (SELECT count(*) FROM squads"
             " WHERE (made_up = 0 AND division = ?1 AND division_group = ?2) OR (made_up = 1 AND division = ?1)))",
             {division, group, FewestSquads})) {
        // Squads of higher divisions that only fill the table get fewer points, else nobody could overtake them.
        const int own = std::max<int>(squad["division"], static_cast<int>(division));
        // Multiplied first, since the integer division 4 / 6 alone would give 0. In the table of
        // division 4, a squad from division 6 with 900 points gets 900 * 4 / 6 = 600, while one
        // from division 2 keeps its 900, as own is then 4.
        const int points = PointsOf(squad, season) * static_cast<int>(division) / own;
        squads.push_back({std::move(squad), points});
    }
    std::ranges::stable_sort(squads, std::greater(), [](const Standing& squad) {
        return std::pair(squad.score, squad.row["medals"].As<int>());
    });
    return squads;
}

// The season limits only the made-up members' points. Those of real members need no limit:
// EndPoints clears them when a season ends and Squads::PutInto when a player changes squads, so
// the column holds just this season in this squad.
int Seasons::PointsOf(const Database::Row& squad, Span season) {
    int points = 0;
    for (const Database::Row& member :
         database_.Ask("SELECT number, id, made_up, league, squad_since, squad_points FROM players WHERE squad = ?",
                       {squad["id"].As<std::string>()})) {
        points += member["made_up"] ? MadeUpPlayers::SquadPointsIn(database_, member, season)
                                    : member["squad_points"].As<int>();
    }
    return points;
}

// Rookies keep their medals from season to season until they move up, since few win enough of them in one day.
void Seasons::EndLeague(LeagueId league, int64_t group, Changes& changes) {
    Rows<Player> table;
    for (const Standing& player : PlayersIn(league, group, "number, id, made_up, medals, squad_points, power")) {
        table.push_back(Player::Read(player.row));
        // Replaces the stored medals by the score that the table was sorted by. For made-up
        // players that is the computed number.
        table.back()->medals = player.score;
    }
    const auto isMadeUp = [](const auto& player) { return player->madeUp; };
    const bool isSmall = std::ranges::count(table, false, isMadeUp) < GroupSize / 2; // its players then move to others
    for (const auto& section : LeagueDesc::CalcLeagueAdvancement(table, league)) {
        for (const auto& player : section.users) {
            if (player->madeUp) continue;
            // The only effect of isSmall is that the league is written even if it stays the same,
            // so this write must not be dropped as needless.
            const bool moves = isSmall || section.league != league;
            // Runs after the table is gone, so it keeps its own copy of the id.
            changes.push_back([this, id = player->id, moves, next = section.league] {
                if (moves) database_.Run("UPDATE players SET league = ? WHERE id = ?", {next, id});
                // The next league decides, not the old one: a rookie who moves up loses his
                // medals, and one who stays a rookie keeps them.
                if (!AreRookies(next)) Players(database_).ForgetMedals(id);
            });
            // Only the first place is paid, and not if it was reached without a single medal.
            if (AreRookies(league) || player->order > 1 || player->medals <= 0) continue;
            rewards_.Give(player->id, RewardKind::League,
                          LeagueRewardData{.league = league,
                                           .place = player->order,
                                           .reward = LeagueDesc::GetDesc(league)->firstPlaceCashReward});
        }
    }
}

// Made-up squads never change their division unless a real player is a member, and get rewards only in their own
// division.
void Seasons::EndDivision(DivisionId division, int64_t group, Changes& changes) {
    Rows<Squad> table;
    for (const auto& [row, points] : SquadsIn(division, group)) {
        const bool stays = row["made_up"] && row["people"].As<int>() == 0;
        table.push_back(
            std::make_shared<Squad>(Squad{row["id"], row["name"], row["icon"], row["division"], row["made_up"], stays,
                                          points, row["medals"], row["all_medals"]}));
    }
    for (const auto& section : DivisionDesc::CalcSquadAdvancement(table, division)) {
        for (const auto& squad : section.squads) {
            // Squads from other divisions only fill this table and are handled when their own
            // division ends. Made-up squads appear in the table of every group, so they count in
            // group 0 alone; otherwise they would move and win once per group.
            if (squad->division != division || (squad->madeUp && group != 0)) continue;
            const DivisionId next = squad->stays ? division : section.division;
            // Done now and not in the change below, because the shares depend on the members'
            // points, which EndPoints sets to 0.
            ShareReward({.newDivision = next,
                         .preDivision = division,
                         .squadPlace = squad->order,
                         .squadReward = section.reward,
                         .squadId = squad->id,
                         .squadName = squad->name,
                         .squadIcon = squad->icon});
            // Holding the shared pointer keeps the squad alive after the table is gone. The
            // comparison order == 1 adds 1 or 0 to the won seasons.
            changes.push_back([this, squad, next] {
                database_.Run(
                    "UPDATE squads SET division = ?, won_seasons = won_seasons + ?, best_points = max(best_points, ?),"
                    " best_medals = max(best_medals, ?) WHERE id = ?",
                    {next, squad->order == 1, squad->points, squad->medals, squad->id});
                EndPoints(squad->id);
            });
        }
    }
}

// Points are moved, not lost: 300 old and 40 new ones become 340 and 0. A second call finds no
// points above 0 and changes nothing. Made-up members are left out, as their points are computed
// from the season's span.
void Seasons::EndPoints(const std::string& squadId) {
    database_.Run(
        "UPDATE players SET old_squad_points = old_squad_points + squad_points, squad_points = 0"
        " WHERE squad = ? AND squad_points > 0 AND NOT made_up",
        {squadId});
}

void Seasons::ShareReward(const DivisionRewardData& squad) {
    Rows<Player> members;
    for (const Database::Row& row : database_.Ask(
             "SELECT id, made_up, medals, squad_points, power FROM players WHERE squad = ?", {squad.squadId})) {
        members.push_back(Player::Read(row));
    }
    // Made-up members are part of the calculation and may take up shares, but these are not handed
    // to anybody.
    for (const auto& group : DivisionDesc::CalcSquadUserReward(members, squad.squadReward)) {
        for (const auto& member : group.users) {
            if (member->madeUp) continue;
            DivisionRewardData reward = squad;
            reward.userReward = group.reward;
            reward.userPoints = member->points;
            rewards_.Give(member->id, RewardKind::Division, reward);
        }
    }
}

// A player who is in only one of the two tables gets the place after the last one in the other, which means no reward.
void Seasons::EndStreaks() {
    std::map<std::string, DieHardRewardData> rewards; // includes made-up players, since they take up places
    const auto rewardOf = [&rewards](const std::string& player) -> DieHardRewardData& {
        // An existing entry is left as it is, so the second table adds to what the first one
        // wrote. A new entry starts with place 10 in both.
        return rewards.try_emplace(player, DieHardRewardData{.place = StreakPlaces + 1, .absPlace = StreakPlaces + 1})
            .first->second;
    };
    const auto best = [this](const char* statement) { return database_.Ask(statement, {StreakPlaces}); };
    int place = 0;
    // A streak of one win doesn't count. Equal streaks don't share a place; the lower number goes
    // first.
    for (const Database::Row& player : best("SELECT id, best_win_streak FROM players WHERE best_win_streak > 1"
                                            " ORDER BY best_win_streak DESC, number LIMIT ?")) {
        DieHardRewardData& reward = rewardOf(player["id"]);
        reward.place = ++place;
        // Integer division: the places get 100, 50, 33, 25 and so on down to 11 for the ninth.
        reward.userReward = StreakReward / place;
        reward.winstreak = player["best_win_streak"];
    }
    place = 0;
    for (const Database::Row& player : best("SELECT id, best_absolute_win_streak FROM players"
                                            " WHERE best_absolute_win_streak > 1"
                                            " ORDER BY best_absolute_win_streak DESC, number LIMIT ?")) {
        DieHardRewardData& reward = rewardOf(player["id"]);
        reward.absPlace = ++place;
        reward.absUserReward = StreakReward / place;
        reward.absWinstreak = player["best_absolute_win_streak"];
    }
    for (const auto& [player, reward] : rewards) {
        if (!database_.AskOne("SELECT made_up FROM players WHERE id = ?", {player})["made_up"]) {
            rewards_.Give(player, RewardKind::DieHard, reward);
        }
    }
    // Must come after both tables were read. It clears the streaks of all real players, not just
    // of those with a place.
    database_.Run(
        "UPDATE players SET best_win_streak = 0, best_absolute_win_streak = 0, win_streak = 0, absolute_win_streak = 0,"
        " streaks_ended = 1 WHERE NOT made_up");
}

} // namespace Olvex::Servers
