#include "servers/web/Battles.h"

#include "servers/web/Methods.h"
#include "servers/web/Players.h"

namespace Olvex::Servers {

using namespace Zub::Service;

namespace {

// Each player has a number in the database. Of those with an even number, this many of the nearest in power who aren't
// stronger take turns as opponents, and as many of those with an odd number.
constexpr int Choice = 3;

// What a player loses of his win streak when he leaves an opponent who was found for him.
int32_t ExitCost(const Database::Row& player) {
    const int32_t streak = player["win_streak"];
    return streak > 0 ? 1 : 0;
}

} // namespace

void Battles::Offer(Methods& methods) {
    methods.Add("FindOpponent", *this, &Battles::FindOpponent);
    methods.Add("GetRandomUser", *this, &Battles::GetRandomUser);
    methods.Add("BattleStarted", *this, &Battles::BattleStarted);
    methods.Add("IsBattleStarted", *this, &Battles::IsBattleStarted);
    methods.Add("BattleFinished", *this, &Battles::BattleFinished);
    methods.Add("ReportExitBattle", *this, &Battles::ReportExitBattle);
}

OpponentData Battles::FindOpponent(const FindOpponentData& request) {
    const Database::Row player = players_.Require(request.userId);
    // After an opponent with an even number comes one with an odd number. So nobody meets the same one twice in a row,
    // however his power changes.
    const size_t battles = player["battles"];
    // Stronger ones come only where weaker ones are lacking.
    const std::vector<Database::Row> candidates = database_.Ask(
        "SELECT * FROM (SELECT * FROM (SELECT * FROM (SELECT * FROM players"
        " WHERE id <> ?1 AND power > 0 AND power <= ?2 AND number % 2 = ?4 ORDER BY power DESC, number LIMIT ?3)"
        " UNION ALL SELECT * FROM (SELECT * FROM players"
        " WHERE id <> ?1 AND power > ?2 AND number % 2 = ?4 ORDER BY power, number LIMIT ?3))"
        " ORDER BY power > ?2, abs(power - ?2), number LIMIT ?3) ORDER BY number",
        {request.userId, request.power, Choice, battles % 2});
    if (candidates.empty()) return {};
    const Database::Row& opponent = candidates[battles / 2 % candidates.size()];
    return {Players::RecordOf(opponent), opponent["id"], ExitCost(player)};
}

// A random player with experience in the given range. Empty if there is none.
std::string Battles::GetRandomUser(const RandomUserInputData& request) {
    const Database::Row player = database_.AskOne(
        "SELECT id FROM players WHERE xp BETWEEN ?1 AND ?2 ORDER BY xp LIMIT 1"
        " OFFSET abs(random() % max(1, (SELECT count(*) FROM players WHERE xp BETWEEN ?1 AND ?2)))",
        {request.minXP, request.maxXP});
    return player ? player["id"] : std::string();
}

// The game reports a battle twice, at the end of the search and on the battlefield, but it is counted once.
void Battles::BattleStarted(const std::string& userId) {
    players_.Require(userId);
    database_.Run("UPDATE players SET in_battle = 1, battles = battles + 1 WHERE id = ? AND NOT in_battle", {userId});
}

bool Battles::IsBattleStarted(const std::string& userId) { return players_.Require(userId)["in_battle"]; }

// A game repeats its report until it has received an answer. Only the first report counts.
void Battles::BattleFinished(const BattleFinishData& request) {
    players_.Require(request.userId);
    database_.Run(
        "UPDATE players SET in_battle = 0, wins = wins + (?1 = 1), losses = losses + (?1 = -1) WHERE id = ?2 AND "
        "in_battle",
        {request.state, request.userId});
}

int32_t Battles::ReportExitBattle(const EBData& request) {
    const Database::Row player = players_.Require(request.userId);
    return request.error ? 0 : ExitCost(player);
}

} // namespace Olvex::Servers
