#include "servers/web/Seasons.h"

#include "engine/time/TimeSpan.h"
#include "game/wire/DivisionDesc.h"
#include "game/wire/LeagueDesc.h"
#include "servers/web/Players.h"
#include "servers/web/Rewards.h"

namespace Olvex::Servers {

using namespace Zub::Service;

namespace {

constexpr int StreakDays = 7;
constexpr int StreakReward = 100; // gold of the first; the second gets half of it, and so on
constexpr int StreakPlaces = 10;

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

struct Competitor {
    std::string id;
    bool madeUp = false;
    int medals = 0;
    int power = 0;
    int order = 0;
};

} // namespace

struct Seasons::Move {
    std::string player;
    LeagueId league;
};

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

    std::vector<Move> moves; // all at once, or whoever moves might meet the end of the next league too
    for (const Database::Row& season : over) {
        const SeasonKind kind = season["kind"];
        const int id = season["id"];
        if (kind == SeasonKind::League) {
            for (Move& move : EndLeague(static_cast<LeagueId>(id))) moves.push_back(std::move(move));
        } else if (kind == SeasonKind::Streaks) {
            EndStreaks();
        }
        database_.Run("DELETE FROM seasons WHERE kind = ? AND id = ?", {kind, id});
    }
    for (const Move& move : moves) {
        database_.Run("UPDATE players SET league = ?, medals = 0, league_ended = 1 WHERE id = ?",
                      {move.league, move.player});
    }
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

std::vector<Seasons::Move> Seasons::EndLeague(LeagueId league) {
    Rows<Competitor> group;
    for (const Database::Row& player : PlayersIn(league)) {
        group.push_back(std::make_shared<Competitor>(
            Competitor{player["id"], player["made_up"], player["medals"], player["power"]}));
    }
    std::vector<Move> moves;
    for (const auto& section : LeagueDesc::CalcLeagueAdvancement(group, league)) {
        for (const auto& user : section.users) {
            if (user->madeUp) continue;
            moves.push_back({user->id, section.league});
            if (user->order > 1 || user->medals <= 0) continue;
            rewards_.Give(user->id, RewardKind::League,
                          LeagueRewardData{.league = league,
                                           .place = user->order,
                                           .reward = LeagueDesc::GetDesc(league)->firstPlaceCashReward});
        }
    }
    return moves;
}

// Places count from 0 here, and one behind the last means none.
void Seasons::EndStreaks() {
    std::map<std::string, DieHardRewardData> rewards;
    const auto rewardOf = [&rewards](const std::string& player) -> DieHardRewardData& {
        return rewards.try_emplace(player, DieHardRewardData{.place = StreakPlaces, .absPlace = StreakPlaces})
            .first->second;
    };
    const auto best = [this](const char* statement) { return database_.Ask(statement, {StreakPlaces}); };
    int place = 0;
    for (const Database::Row& player : best("SELECT id, best_win_streak FROM players WHERE best_win_streak > 1"
                                            " ORDER BY best_win_streak DESC, number LIMIT ?")) {
        DieHardRewardData& reward = rewardOf(player["id"]);
        reward.place = place++;
        reward.userReward = StreakReward / place;
        reward.winstreak = player["best_win_streak"];
    }
    place = 0;
    for (const Database::Row& player : best("SELECT id, best_absolute_win_streak FROM players"
                                            " WHERE best_absolute_win_streak > 1"
                                            " ORDER BY best_absolute_win_streak DESC, number LIMIT ?")) {
        DieHardRewardData& reward = rewardOf(player["id"]);
        reward.absPlace = place++;
        reward.absUserReward = StreakReward / place;
        reward.absWinstreak = player["best_absolute_win_streak"];
    }
    for (const auto& [player, reward] : rewards) rewards_.Give(player, RewardKind::DieHard, reward);
    database_.Run("UPDATE players SET best_win_streak = 0, best_absolute_win_streak = 0");
}

} // namespace Olvex::Servers
