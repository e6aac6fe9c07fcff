/*
 * Answers requests about other players from the tables players, friends, blocks, friend_wins and
 * invited. Offer binds the request names to the handlers, and those that write to the tables first
 * pass the acting player through players_.Require. A friendship is stored as two mirrored rows,
 * while a block and a win count have a direction, so the order of the ids matters there.
 * GetFriends and GetBattleInfo both build their entries with Describe, which reads the counts that
 * RegisterFriendsBattle keeps.
 */
#include "servers/web/Friends.h"

#include <algorithm>
#include <ranges>

#include "engine/time/TimeSpan.h"
#include "framework/text/persian/PlainLetters.h"
#include "game/wire/service/RewardRecords.h"
#include "servers/web/Methods.h"
#include "servers/web/Players.h"
#include "servers/web/Rewards.h"

namespace Olvex::Servers {

using namespace Zub::Service;

namespace {

constexpr int PageLength = 20;
// Compared strictly, so a gap of exactly one minute already means a new battle.
constexpr int64_t SameBattle = Engine::TimeSpan::TicksPerMinute; // two reports within it mean the same battle

} // namespace

void Friends::Offer(Methods& methods) {
    methods.Add("SearchPlayer", *this, &Friends::SearchPlayer);
    methods.Add("MakeFriends", *this, &Friends::MakeFriends);
    methods.Add("CancelFriendship", *this, &Friends::CancelFriendship);
    methods.Add("IsFriendshipBlocked", *this, &Friends::IsFriendshipBlocked);
    methods.Add("IsFriends", *this, &Friends::IsFriends);
    methods.Add("GetFriends", *this, &Friends::GetFriends);
    methods.Add("GetBattleInfo", *this, &Friends::GetBattleInfo);
    methods.Add("RegisterFriendsBattle", *this, &Friends::RegisterFriendsBattle);
    methods.Add("GetInvitationId", *this, &Friends::GetInvitationId);
    methods.Add("ValidateInvitationId", *this, &Friends::ValidateInvitationId);
    methods.Add("ReportInvite", *this, &Friends::ReportInvite);
}

PlayerSearchResult Friends::SearchPlayer(const PlayerSearchInput& request) {
    PlayerSearchResult answer;
    // A negative page counts as page 0, and page 3 skips 3 * 20 = 60 rows. The product is computed
    // in 64 bits, since a huge page number would overflow an int. Sorting by `number` last settles
    // ties, which could otherwise put a player on two pages or on none.
    for (const Database::Row& player :
         database_.Ask("SELECT * FROM players WHERE (has_words(plain_name, ?1) OR id = ?1)"
                       " AND rank >= ?2 ORDER BY active_until DESC, xp DESC, number LIMIT ?3 OFFSET ?4",
                       {Framework::PlainLetters(request.name), request.minRank, PageLength,
                        int64_t{PageLength} * std::max(request.page, 0)})) {
        answer.users.push_back({player["id"], Players::IsOnline(player), Players::RecordOf(player)});
    }
    return answer;
}

// ---- Friendship ----

bool Friends::MakeFriends(const MakeFriendsInput& request) {
    players_.Require(request.requesterId);
    players_.Require(request.requesteeId);
    // A block in either direction prevents the friendship: this asks whether the requestee blocks
    // the requester, the next line swaps the ids.
    if (request.requesterId == request.requesteeId || IsFriendshipBlocked(request)) return false;
    if (IsFriendshipBlocked({request.requesteeId, request.requesterId})) return false; // since he has asked
    // One row for each direction, so that GetFriends finds the friendship by the column `player`
    // alone, whoever asked.
    database_.Run("INSERT OR IGNORE INTO friends VALUES (?1, ?2), (?2, ?1)",
                  {request.requesterId, request.requesteeId});
    return true;
}

bool Friends::CancelFriendship(const MakeFriendsInput& request) {
    players_.Require(request.requesterId);
    // Both mirrored rows have to go, or the other player would still list the requester as a
    // friend.
    database_.Run("DELETE FROM friends WHERE (player = ?1 AND friend = ?2) OR (player = ?2 AND friend = ?1)",
                  {request.requesterId, request.requesteeId});
    if (request.block) {
        // Written in one direction only: `player` is the one who blocks, and IsFriendshipBlocked
        // reads it in that order.
        database_.Run("INSERT OR IGNORE INTO blocks VALUES (?, ?)", {request.requesterId, request.requesteeId});
    }
    return true;
}

// Whether the requestee has blocked the requester. Who has blocked somebody can still ask him himself.
bool Friends::IsFriendshipBlocked(const MakeFriendsInput& request) {
    return static_cast<bool>(database_.AskOne("SELECT 1 FROM blocks WHERE player = ? AND other = ?",
                                              {request.requesteeId, request.requesterId}));
}

bool Friends::IsFriends(const std::string& bothIds) {
    // "12|34" is cut at the first bar into player 12 and friend 34.
    const size_t border = bothIds.find('|');
    if (border == std::string::npos) throw Refusal(400, "two players were expected");
    return static_cast<bool>(database_.AskOne("SELECT 1 FROM friends WHERE player = ? AND friend = ?",
                                              {bothIds.substr(0, border), bothIds.substr(border + 1)}));
}

FriendsData Friends::GetFriends(const std::string& userId) {
    players_.Require(userId);
    FriendsData answer;
    // The limit picks friendships by rowid before the join. So the names sort only those picked,
    // and a friend without a row in players is dropped, not replaced by a later one.
    for (const Database::Row& player :
         database_.Ask("SELECT players.* FROM (SELECT friend FROM friends WHERE player = ? ORDER BY rowid LIMIT ?)"
                       " JOIN players ON friend = id ORDER BY name, number",
                       {userId, Methods::MostRecords})) {
        answer.friends.push_back(Describe(player, userId));
    }
    return answer;
}

// The score is told from the side of `opponent`, not of the described player: if opponent A has
// beaten B three times and lost once, B's entry has wins 3 and loses 1.
FriendUserData Friends::Describe(const Database::Row& player, const std::string& opponent) {
    const std::string id = player["id"];
    return {.userId = id,
            .isOnline = Players::IsOnline(player),
            .wins = CountWins(opponent, id),
            .loses = CountWins(id, opponent),
            .data = Players::RecordOf(player)};
}

// ---- Battles ----

// Players who no longer exist are left out.
BattlesData Friends::GetBattleInfo(const BattlesData& request) {
    players_.Require(request.userId);
    BattlesData answer{request.userId, {}};
    // Only the id of each entry is used, and the rest is looked up afresh. The cap bounds the
    // work, as each player found costs several queries.
    for (const FriendUserData& other : request.friends | std::views::take(Methods::MostRecords)) {
        const Database::Row player = database_.AskOne("SELECT * FROM players WHERE id = ?", {other.userId});
        if (player) answer.friends.push_back(Describe(player, request.userId));
    }
    return answer;
}

// Both players' games report the battle, so a second report from the other one is ignored.
bool Friends::RegisterFriendsBattle(const FriendsBattleData& request) {
    players_.Require(request.userId1);
    players_.Require(request.userId2);
    if (request.winnerId != request.userId1 && request.winnerId != request.userId2) return false;
    const std::string& loser = request.winnerId == request.userId1 ? request.userId2 : request.userId1;
    // Makes sure that the pair has a row, which the query and the UPDATE below rely on.
    database_.Run("INSERT OR IGNORE INTO friend_wins (winner, loser) VALUES (?, ?)", {request.winnerId, loser});
    const int64_t now = Players::now();
    const Database::Row wins =
        database_.AskOne("SELECT * FROM friend_wins WHERE winner = ? AND loser = ?", {request.winnerId, loser});
    const std::string reporter = wins["last_reporter"];
    // userId1 is taken as the reporter. When A reports a win over B, the count rises and
    // last_reporter becomes A. B's report ten seconds later has A as userId2, so it adds 0 and
    // clears last_reporter, and the next battle counts even within the same minute. Both reports
    // must name the same winner to meet in this row.
    const bool known = reporter == request.userId2 && now - wins["last_time"].As<int64_t>() < SameBattle;
    database_.Run(
        "UPDATE friend_wins SET count = count + ?, last_time = ?, last_reporter = ? WHERE winner = ? AND loser = ?",
        {!known, now, known ? std::string() : request.userId1, request.winnerId, loser});
    return true;
}

int32_t Friends::CountWins(const std::string& winner, const std::string& loser) {
    const Database::Row wins =
        database_.AskOne("SELECT count FROM friend_wins WHERE winner = ? AND loser = ?", {winner, loser});
    return wins ? wins["count"].As<int32_t>() : 0;
}

// ---- Invitations ----

// The player's id serves as his code, since it is no secret.
std::string Friends::GetInvitationId(const std::string& userId) {
    players_.Require(userId);
    return userId;
}

bool Friends::ValidateInvitationId(const std::string& invitationId) { return players_.Exists(invitationId); }

bool Friends::ReportInvite(const ReportInviteData& request) {
    players_.Require(request.userId);
    if (!players_.Exists(request.inviteId) || request.inviteId == request.userId) return false;
    // Run returns 0 if the row was ignored, so recording the invitation before the reward keeps an
    // ignored report from earning one.
    if (database_.Run("INSERT OR IGNORE INTO invited (player, device, inviter) VALUES (?, ?, ?)",
                      {request.userId, request.deviceId, request.inviteId}) == 0) {
        return false;
    }
    rewards_.Give(request.inviteId, RewardKind::Invite, InviteFriendRewardData{.count = 1});
    return true;
}

} // namespace Olvex::Servers
