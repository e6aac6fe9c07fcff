// The rules of the squads' divisions, and of squads themselves: their ranks, their size and how they share a reward.
#pragma once

#include <tuple>

#include "game/wire/LeagueId.h"
#include "game/wire/Standings.h"

namespace Zub::Service {

struct DivisionDesc {
    DivisionId id = DivisionId::None;
    int durationDays = 0; // of a season
    int reward = 0;       // of the first squad
    int advancePercent = 10;
    int relegatePercent = 10;

    static const DivisionDesc* GetDesc(DivisionId id); // none outside the table

    // A squad's rank, from 1, comes from its experience. Where either will do, a 64-bit number is experience.
    static int GetRank(int64_t xp);
    static int GetRank(int64_t xp, float& percent); // and the part of the rank that has been reached, 0..1
    static int64_t GetXP(int rank);                 // where the rank ends
    static int GetMaxMember(int rank);
    static int GetMaxMember(int64_t xp) { return GetMaxMember(GetRank(xp)); }
    static bool IsFull(int rank, int members) { return members >= GetMaxMember(rank); }
    static bool IsFull(int64_t xp, int members) { return IsFull(GetRank(xp), members); }
    static int GetNextRankToIncreaseMembers(int members); // the first with room for more; the last one if there is none

    // Squads of a division that will be in the same one next season and get the same reward each.
    struct SquadPlan {
        DivisionId division = DivisionId::None;
        int reward = 0;
        int count = 0;
    };
    template <class Squad>
    struct SquadGroup : SquadPlan {
        Rows<Squad> squads;
    };

    // Members of a squad who get the same reward each.
    struct RewardPlan {
        int reward = 0;
        int startPosition = 0; // the places that it is for, from 1
        int endPosition = 0;
        int count = 0;
    };
    template <class User>
    struct SquadRewardGroup : RewardPlan {
        Rows<User> users;
    };

    // The best first.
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

    // Splits a division's table. Squads have `points`, `medals`, `totalMedals` and `order`; they are sorted and get
    // their places. A division outside the table keeps all its squads and gives no rewards.
    template <class Squad>
    static std::vector<SquadGroup<Squad>> CalcSquadAdvancement(Rows<Squad>& squads, DivisionId id) {
        Rank(squads, SquadComparer());
        return Divide<SquadGroup<Squad>>(squads, PlanDivision(Column(squads, &Squad::points), id));
    }

    // Splits a squad's reward among its members. They have `points`, `power` and `order`, are sorted and get their
    // places.
    template <class User>
    static std::vector<SquadRewardGroup<User>> CalcSquadUserReward(Rows<User>& users, int totalReward) {
        Rank(users, SquadUserComparer());
        return Divide<SquadRewardGroup<User>>(users, PlanRewards(Column(users, &User::points), totalReward));
    }

private:
    static const DivisionDesc Descriptions[9];

    // With the points of each, from the best to the last.
    static std::vector<SquadPlan> PlanDivision(const std::vector<int>& points, DivisionId id);
    static std::vector<RewardPlan> PlanRewards(const std::vector<int>& points, int totalReward);
};

} // namespace Zub::Service
