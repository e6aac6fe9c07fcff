#include "servers/web/Seasons.h"

#include "engine/time/TimeSpan.h"
#include "game/wire/DivisionDesc.h"
#include "game/wire/LeagueDesc.h"
#include "servers/web/Players.h"
#include "servers/web/Rewards.h"

namespace Olvex::Servers {

using namespace Zub::Service;

namespace {

constexpr int FewestSquads = 15; // in a division's table: a shorter one moves nobody up
constexpr int StreakDays = 7;
constexpr int StreakReward = 100; // gold of the first; the second gets half of it, and so on
constexpr int StreakPlaces = 9;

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

struct Player {
    std::string id;
    bool madeUp = false;
    int medals = 0;
    int points = 0;
    int power = 0;
    int order = 0;

    static std::shared_ptr<Player> Read(const Database::Row& row) {
        return std::make_shared<Player>(
            Player{row["id"], row["made_up"], row["medals"], row["squad_points"], row["power"]});
    }
};

struct Squad {
    std::string id;
    std::string name;
    int icon = 0;
    DivisionId division = DivisionId::None;
    bool madeUp = false;
    int points = 0;
    int medals = 0;
    int totalMedals = 0;
    int order = 0;
};

} // namespace

void Seasons::Begin() {
    const auto begin = [this](SeasonKind kind, int id) {
        database_.Run("INSERT OR IGNORE INTO seasons (kind, id, end_time) VALUES (?, ?, ?)",
                      {kind, id, Players::now() + DaysOf(kind, id) * Engine::TimeSpan::TicksPerDay});
    };
    for (int id = 1; id <= static_cast<int>(LeagueId::Champion); ++id) begin(SeasonKind::League, id);
    for (int id = 1; id <= static_cast<int>(DivisionId::Division1); ++id) begin(SeasonKind::Division, id);
    begin(SeasonKind::Streaks, 0);
}

void Seasons::EndThoseOver() {
    const std::vector<Database::Row> over =
        database_.Ask("SELECT kind, id FROM seasons WHERE end_time <= ?", {Players::now()});
    if (over.empty()) return;

    Changes changes;
    for (const Database::Row& season : over) {
        const SeasonKind kind = season["kind"];
        const int id = season["id"];
        switch (kind) {
            case SeasonKind::League:
                EndLeague(static_cast<LeagueId>(id), changes);
                break;
            case SeasonKind::Division:
                EndDivision(static_cast<DivisionId>(id), changes);
                break;
            case SeasonKind::Streaks:
                EndStreaks();
                break;
        }
        database_.Run("DELETE FROM seasons WHERE kind = ? AND id = ?", {kind, id});
    }
    for (const auto& change : changes) change();
    Begin();
}

int64_t Seasons::EndOf(SeasonKind kind, int id) {
    return database_.AskOne("SELECT end_time FROM seasons WHERE kind = ? AND id = ?", {kind, id})["end_time"];
}

std::vector<Database::Row> Seasons::PlayersIn(LeagueId league) {
    return database_.Ask(
        "SELECT * FROM (SELECT * FROM players WHERE league = ?1 OR made_up"
        " ORDER BY league <> ?1, abs(league - ?1), number"
        " LIMIT max(?2, (SELECT count(*) FROM players WHERE league = ?1))) ORDER BY medals DESC, power DESC",
        {league, LeagueDesc::GetMinUserInLeague(league)});
}

std::vector<Database::Row> Seasons::SquadsIn(DivisionId division) {
    return database_.Ask(
        "SELECT * FROM (SELECT * FROM full_squads WHERE division = ?1 OR made_up"
        " ORDER BY division <> ?1, abs(division - ?1), number"
        " LIMIT max(?2, (SELECT count(*) FROM squads WHERE division = ?1))) ORDER BY points DESC, medals DESC",
        {division, FewestSquads});
}

void Seasons::EndLeague(LeagueId league, Changes& changes) {
    Rows<Player> group;
    for (const Database::Row& row : PlayersIn(league)) group.push_back(Player::Read(row));
    for (const auto& section : LeagueDesc::CalcLeagueAdvancement(group, league)) {
        for (const auto& player : section.users) {
            if (player->madeUp) continue;
            changes.push_back([this, id = player->id, next = section.league] {
                database_.Run(
                    "UPDATE players SET league = ?, old_medals = old_medals + medals, medals = 0, league_ended = 1"
                    " WHERE id = ?",
                    {next, id});
            });
            if (player->order > 1 || player->medals <= 0) continue;
            rewards_.Give(player->id, RewardKind::League,
                          LeagueRewardData{.league = league,
                                           .place = player->order,
                                           .reward = LeagueDesc::GetDesc(league)->firstPlaceCashReward});
        }
    }
}

// Made-up squads stay where they are, and get their rewards in their own division only.
void Seasons::EndDivision(DivisionId division, Changes& changes) {
    Rows<Squad> table;
    for (const Database::Row& row : SquadsIn(division)) {
        table.push_back(
            std::make_shared<Squad>(Squad{row["id"], row["name"], row["icon"], row["division"], row["made_up"],
                                          row["points"], row["medals"], row["all_medals"]}));
    }
    for (const auto& group : DivisionDesc::CalcSquadAdvancement(table, division)) {
        for (const auto& squad : group.squads) {
            if (squad->division != division) continue;
            const DivisionId next = squad->madeUp ? division : group.division;
            ShareReward({.newDivision = next,
                         .preDivision = division,
                         .squadPlace = squad->order,
                         .squadReward = group.reward,
                         .squadId = squad->id,
                         .squadName = squad->name,
                         .squadIcon = squad->icon});
            changes.push_back([this, squad, next] {
                database_.Run(
                    "UPDATE squads SET division = ?, won_seasons = won_seasons + ?, best_points = max(best_points, ?),"
                    " best_medals = max(best_medals, ?) WHERE id = ?",
                    {next, squad->order == 1, squad->points, squad->medals, squad->id});
                EndPoints(squad->id);
            });
        }
    }
    // Who has no squad collects in the first division.
    if (division == DivisionId::Division8) changes.push_back([this] { EndPoints(""); });
}

void Seasons::EndPoints(const std::string& squadId) {
    database_.Run(
        "UPDATE players SET old_squad_points = old_squad_points + squad_points, squad_points = 0"
        " WHERE squad = ? AND NOT made_up",
        {squadId});
}

void Seasons::ShareReward(const DivisionRewardData& squad) {
    Rows<Player> members;
    for (const Database::Row& row : database_.Ask("SELECT * FROM players WHERE squad = ?", {squad.squadId})) {
        members.push_back(Player::Read(row));
    }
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

// One place behind the last that is rewarded means none.
void Seasons::EndStreaks() {
    std::map<std::string, DieHardRewardData> rewards; // also of made-up players, who take their places
    const auto rewardOf = [&rewards](const std::string& player) -> DieHardRewardData& {
        return rewards.try_emplace(player, DieHardRewardData{.place = StreakPlaces + 1, .absPlace = StreakPlaces + 1})
            .first->second;
    };
    const auto best = [this](const char* statement) { return database_.Ask(statement, {StreakPlaces}); };
    int place = 0;
    for (const Database::Row& player : best("SELECT id, best_win_streak FROM players WHERE best_win_streak > 1"
                                            " ORDER BY best_win_streak DESC, number LIMIT ?")) {
        DieHardRewardData& reward = rewardOf(player["id"]);
        reward.place = ++place;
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
    database_.Run(
        "UPDATE players SET best_win_streak = 0, best_absolute_win_streak = 0, win_streak = 0, absolute_win_streak = 0,"
        " streaks_ended = 1");
}

} // namespace Olvex::Servers
