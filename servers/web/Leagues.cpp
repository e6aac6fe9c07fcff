/*
 * Answers the game's questions about league tables, season ends and win streaks. Rankings come
 * from the players table or, for a single league group, from Seasons, which also supplies the end
 * times. Describe and BestWinners turn the rows into answers, and nothing is written back: even
 * the medals corrected by WithMedals go only into the copy that is sent.
 */
#include "servers/web/Leagues.h"

#include "framework/io/SaveUtil.h"
#include "game/state/player/UserData.h"
#include "servers/web/Methods.h"
#include "servers/web/Players.h"
#include "servers/web/Seasons.h"

namespace Olvex::Servers {

using namespace Zub::Service;
using Engine::DateKind;
using Engine::DateTime;
using Framework::IO::SaveUtil;

namespace {

// Limits the table of all players and the three lists of streaks, but not a league group, whose
// size is up to Seasons.
constexpr int LongestTable = 100;

// Puts the current medals into a player's saved record, from which the game reads them. The record may be from before
// the end of a season.
Bytes WithMedals(const Bytes& saved, int32_t medals, int32_t allMedals) {
    Game::UserData data;
    try {
        SaveUtil::LoadFromBinaryContent(saved, data);
    } catch (const Engine::Error&) { // the game can't read this record either
        // An unreadable record is passed on unchanged, so that one bad record doesn't make the
        // whole table fail.
        return saved;
    }
    // Spares decoding's counterpart, the new encoding, when the record is already right.
    if (data.medals() == medals && data.allTimeMedals() == allMedals) return saved;
    data.medals = medals;
    data.allTimeMedals = allMedals;
    return SaveUtil::SaveToBinaryContent(data);
}

LeagueUserData Describe(const Database::Row& player, const std::string& ownId) {
    LeagueUserData user{player["id"],         player["league"],          player["medals"],
                        player["all_medals"], Players::IsOnline(player), Players::RecordOf(player)};
    // Only the asking player's own record is corrected; the others are sent as saved, with the
    // current medals beside them in the entry.
    if (user.userId == ownId) user.data = WithMedals(user.data, user.medals, user.allTimeMedals);
    return user;
}

} // namespace

void Leagues::Offer(Methods& methods) {
    methods.Add("GetPlayerLeagueData", *this, &Leagues::GetPlayerLeagueData);
    methods.Add("LoadPlayerLeague", *this, &Leagues::LoadPlayerLeague);
    methods.Add("LoadAllLeague", *this, &Leagues::LoadAllLeague);
    methods.Add("GetLeagueTimes", *this, &Leagues::GetLeagueTimes);
    methods.Add("GetDivisionTimes", *this, &Leagues::GetDivisionTimes);
    methods.Add("GetBestWinnerUsers", *this, &Leagues::GetBestWinnerUsers);
}

PlayerLeagueData Leagues::GetPlayerLeagueData(const std::string& userId) {
    const Database::Row player = players_.Require(userId);
    return {player["league"], player["medals"], player["all_medals"], player["power"], player["xp"]};
}

LeagueData Leagues::LoadPlayerLeague(const std::string& userId) {
    const Database::Row own = players_.Require(userId);
    const LeagueId league = own["league"];
    LeagueData answer{league, true, Players::DateOf(seasons_.EndOf(SeasonKind::League, static_cast<int>(league)))};
    for (const Seasons::Standing& player : seasons_.PlayersIn(league, own["league_group"])) {
        answer.users.push_back(Describe(player.row, userId));
        // Overwritten after Describe, so the table shows the score of the standing, while the
        // player's own record has received the medals from his row.
        answer.users.back().medals = player.score;
        answer.users.back().leagueId = league; // also for players of other leagues who only fill the table
    }
    return answer;
}

// The player himself may be missing in this list: the game then adds his row.
LeagueData Leagues::LoadAllLeague(const std::string& userId) {
    players_.Require(userId);
    // This table has no season, so its end is the latest date there is.
    LeagueData answer{.isEnable = true, .endTime = DateTime::Max.withKind(DateKind::Utc).toBinary()};
    // The player's number decides between equal medals, which keeps the order the same from one
    // request to the next.
    for (const Database::Row& player :
         database_.Ask("SELECT * FROM players ORDER BY all_medals DESC, number LIMIT ?", {LongestTable})) {
        answer.users.push_back(Describe(player, userId));
    }
    return answer;
}

LeagueTimeCollection Leagues::GetLeagueTimes() {
    LeagueTimeCollection answer;
    // Ids start at 1 and include Champion. The loop relies on the enumeration having no gaps and
    // on Champion being its highest value.
    for (int id = 1; id <= static_cast<int>(LeagueId::Champion); ++id) {
        answer.times.push_back(
            {static_cast<LeagueId>(id), DateTime::FromTicks(seasons_.EndOf(SeasonKind::League, id), DateKind::Utc)});
    }
    return answer;
}

DivisionTimeCollection Leagues::GetDivisionTimes() {
    DivisionTimeCollection answer;
    // Here Division1 is the highest id, so the loop ends with it and not begins.
    for (int id = 1; id <= static_cast<int>(DivisionId::Division1); ++id) {
        answer.times.push_back({static_cast<DivisionId>(id),
                                DateTime::FromTicks(seasons_.EndOf(SeasonKind::Division, id), DateKind::Utc)});
    }
    return answer;
}

BestWinnerUserDataCollection Leagues::GetBestWinnerUsers(const std::string& userId) {
    players_.Require(userId);
    BestWinnerUserDataCollection answer;
    // Both statements name their column `streak`, under which BestWinners reads it. SQLite allows
    // such an alias in WHERE too.
    answer.users = BestWinners(
        "SELECT *, best_win_streak AS streak FROM players WHERE streak > 0 ORDER BY streak DESC, number LIMIT ?");
    answer.absoluteUsers = BestWinners(
        "SELECT *, best_absolute_win_streak AS streak FROM players WHERE streak > 0"
        " ORDER BY streak DESC, number LIMIT ?");
    answer.endTime = DateTime::FromTicks(seasons_.EndOf(SeasonKind::Streaks, 0), DateKind::Utc);
    // Read separately from the other two lists, because each entry carries two streaks and the
    // medals, for which BestWinners has no room.
    for (const Database::Row& player :
         database_.Ask("SELECT * FROM players WHERE top_win_streak > 0 ORDER BY top_win_streak DESC, number LIMIT ?",
                       {LongestTable})) {
        const auto order = static_cast<int32_t>(answer.topUsers.size());
        answer.topUsers.push_back({player["id"], player["all_medals"], player["top_win_streak"], order,
                                   player["top_absolute_win_streak"], Players::RecordOf(player)});
    }
    return answer;
}

std::vector<BestWinnerUserData> Leagues::BestWinners(const char* statement) {
    std::vector<BestWinnerUserData> best;
    for (const Database::Row& player : database_.Ask(statement, {LongestTable})) {
        // The size before the entry is added, so places count from 0.
        const auto order = static_cast<int32_t>(best.size());
        best.push_back({player["id"], player["streak"], Players::IsOnline(player), Players::RecordOf(player), order});
    }
    return best;
}

} // namespace Olvex::Servers
