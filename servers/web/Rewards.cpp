#include "servers/web/Rewards.h"

#include "servers/web/Methods.h"
#include "servers/web/Players.h"

namespace Olvex::Servers {

using namespace Zub::Service;
using enum RewardKind;

namespace {

bool Pays(const DivisionRewardData& result) { return result.userReward > 0; }
bool Pays(const InvasionRewardData& result) { return result.userReward > 0; }
template <class Record>
bool Pays(const Record&) { // the others are given only to those who get something
    return true;
}

} // namespace

void Rewards::Offer(Methods& methods) {
    methods.Add("GetRewards", *this, &Rewards::GetRewards);
    methods.Add("RewardsTaked", *this, &Rewards::RewardsTaked);
}

void Rewards::Add(const std::string& userId, RewardKind kind, const Database::Bytes& record) {
    database_.Run("INSERT INTO rewards (player, kind, record) VALUES (?, ?, ?)", {userId, kind, record});
}

// Of the results that pay nothing only the latest is news to a player who was away. An older one stays if the game was
// told of it, since it may have claimed it.
template <class Record>
Record Rewards::Oldest(const std::string& userId, RewardKind kind) {
    Record oldest{.taked = true};
    int64_t number = 0;
    bool isOutdated = false;
    for (const Database::Row& row :
         database_.Ask("SELECT * FROM rewards WHERE player = ? AND kind = ? ORDER BY number DESC", {userId, kind})) {
        const Bytes bytes = row["record"];
        const auto record = ServerEncoding::Encoder::Decode<Record>(bytes);
        if (isOutdated && !Pays(record) && !row["told"]) {
            database_.Run("DELETE FROM rewards WHERE number = ?", {row["number"].As<int64_t>()});
            continue;
        }
        isOutdated = isOutdated || !Pays(record);
        oldest = record;
        number = row["number"];
    }
    database_.Run("UPDATE rewards SET told = 1 WHERE number = ?", {number});
    return oldest;
}

RewardData Rewards::GetRewards(const std::string& userId) {
    players_.Require(userId);
    return {
        Oldest<LeagueRewardData>(userId, League),       Oldest<DivisionRewardData>(userId, Division),
        Oldest<InviteFriendRewardData>(userId, Invite), Oldest<InvasionRewardData>(userId, Invasion),
        Oldest<DieHardRewardData>(userId, DieHard),
    };
}

// Removes the rewards that the game has collected. If one of them doesn't exist, it returns false and removes none.
bool Rewards::RewardsTaked(const RewardsTakedData& request) {
    players_.Require(request.userId);
    std::vector<int64_t> taken;
    for (const auto& [wanted, kind] :
         {std::pair(request.league, League), std::pair(request.division, Division), std::pair(request.invite, Invite),
          std::pair(request.invasion, Invasion), std::pair(request.dieHard, DieHard)}) {
        if (!wanted) continue;
        const Database::Row row = database_.AskOne(
            "SELECT min(number) AS number FROM rewards WHERE player = ? AND kind = ?", {request.userId, kind});
        const int64_t number = row["number"];
        if (number == 0) return false;
        taken.push_back(number);
    }
    for (const int64_t number : taken) database_.Run("DELETE FROM rewards WHERE number = ?", {number});
    return true;
}

} // namespace Olvex::Servers
