// The rules of the squads' divisions, and of the squads' ranks, sizes and rewards.
#pragma once

#include <tuple>

#include "game/wire/LeagueId.h"
#include "game/wire/Standings.h"

namespace Zub::Service {

struct DivisionDesc {
    DivisionId id = DivisionId::None;
    int durationDays = 0; // the length of a season
    int reward = 0;       // gold for the best squad, which its members share
    int advancePercent = 10;
    int relegatePercent = 10;

    static const DivisionDesc* GetDesc(DivisionId id); // none for an unknown id

    // A squad's rank is computed from its experience and begins with 1. In the overloads a 64-bit argument is the
    // experience, a 32-bit one the rank.
    static int GetRank(int64_t xp);
    static int GetRank(int64_t xp, float& percent); // `percent`: the part of the rank that has been reached, 0..1
    static int64_t GetXP(int rank);                 // the experience at which the rank ends
    static int GetMaxMember(int rank);
    static int GetMaxMember(int64_t xp) { return GetMaxMember(GetRank(xp)); }
    static bool IsFull(int rank, int members) { return members >= GetMaxMember(rank); }
    static bool IsFull(int64_t xp, int members) { return IsFull(GetRank(xp), members); }
    // The first rank at which a squad can have more than `members` members; the last rank if there is none.
    static int GetNextRankToIncreaseMembers(int members);

    // A group of squads that will be in the same division next season and get the same reward each.
    struct SquadPlan {
        DivisionId division = DivisionId::None;
        int reward = 0;
        int count = 0;
    };
    template <class Squad>
    struct SquadGroup : SquadPlan {
        Rows<Squad> squads;
    };

    // A group of a squad's members who get the same reward each.
    struct RewardPlan {
        int reward = 0;
        int startPosition = 0; // the first and last place with this reward, counted from 1
        int endPosition = 0;
        int count = 0;
    };
    template <class User>
    struct SquadRewardGroup : RewardPlan {
        Rows<User> users;
    };

    // Sort the best to the front.
    struct SquadComparer {
        template <class Squad>
        bool operator()(const Squad& left, const Squad& right) const {
            return std::tie(right->points, right->medals, right->totalMedals) <
                   std::tie(left->points, left->medals, left->totalMedals);
        }
    };
    struct SquadUserComparer {
        template <class User>
        bool operator()(const User& left, const User& right) const {
            return std::tie(right->points, right->power) < std::tie(left->points, left->power);
        }
    };

    // Sorts the squads of a division, sets their `order`, and groups them by next division and reward. Squad needs
    // `points`, `medals`, `totalMedals` and `order`. In an unknown division all squads stay and get no reward.
    template <class Squad>
    static std::vector<SquadGroup<Squad>> CalcSquadAdvancement(Rows<Squad>& squads, DivisionId id) {
        Rank(squads, SquadComparer());
        return Divide<SquadGroup<Squad>>(squads, PlanDivision(Column(squads, &Squad::points), id));
    }

    // Sorts the members of a squad, sets their `order`, and divides the squad's reward among them. User needs `points`,
    // `power` and `order`.
    template <class User>
    static std::vector<SquadRewardGroup<User>> CalcSquadUserReward(Rows<User>& users, int totalReward) {
        Rank(users, SquadUserComparer());
        return Divide<SquadRewardGroup<User>>(users, PlanRewards(Column(users, &User::points), totalReward));
    }

private:
    static const DivisionDesc Descriptions[9];

    // `points`: the points of each squad or member, from the best to the last.
    static std::vector<SquadPlan> PlanDivision(const std::vector<int>& points, DivisionId id);
    static std::vector<RewardPlan> PlanRewards(const std::vector<int>& points, int totalReward);
};

} // namespace Zub::Service
