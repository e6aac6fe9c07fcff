// The rules of the players' leagues.
#pragma once

#include <tuple>

#include "game/wire/LeagueId.h"
#include "game/wire/Standings.h"

namespace Zub::Service {

struct LeagueDesc {
    LeagueId id = LeagueId::None;
    LeagueAdvancement advancement = LeagueAdvancement::Fixed;
    int advanceValue = 0;   // Fixed: the medals to move up with; Relative: the percentage of the group that does
    int demotePercent = -1; // of the group; -1: nobody moves down by place
    int durationDays = 0;   // of a season
    int battleCashReward = 0;
    int squadPointReward = 0; // for a battle
    int firstPlaceCashReward = 0;

    static const LeagueDesc* GetDesc(LeagueId id);  // none outside the table
    static int GetMinUserInLeague(LeagueId league); // a smaller group moves nobody up

    // Where some of a group's players will be in the next season.
    struct SectionPlan {
        LeagueId league = LeagueId::None;
        int count = 0;
    };
    template <class User>
    struct LeagueSection : SectionPlan {
        Rows<User> users;
    };

    // The best first.
    struct UserMedalComparer {
        template <class User>
        bool operator()(const User& left, const User& right) const {
            return std::tie(right->medals, right->power) < std::tie(left->medals, left->power);
        }
    };

    // Splits a group into those who move up, stay and move down, in this order and without empty sections. Players have
    // `medals`, `power` and `order`; they are sorted and get their places. In a league outside the table all stay.
    template <class User>
    static std::vector<LeagueSection<User>> CalcLeagueAdvancement(Rows<User>& users, LeagueId currentLeague) {
        Rank(users, UserMedalComparer());
        return Divide<LeagueSection<User>>(users, Plan(Column(users, &User::medals), currentLeague));
    }

private:
    static const LeagueDesc Descriptions[20];

    static std::vector<SectionPlan> Plan(const std::vector<int>& medals, LeagueId league); // from the best to the last
};

} // namespace Zub::Service
