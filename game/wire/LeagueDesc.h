// The rules of the players' leagues.
#pragma once

#include <tuple>

#include "game/wire/LeagueId.h"
#include "game/wire/Standings.h"

namespace Zub::Service {

struct LeagueDesc {
    LeagueId id = LeagueId::None;
    LeagueAdvancement advancement = LeagueAdvancement::Fixed;
    int advanceValue = 0;   // Fixed: the medals needed to move up; Relative: the percentage of the group that moves up
    int demotePercent = -1; // the percentage of the group that moves down; -1: at most the players without medals do
    int durationDays = 0;   // the length of a season
    int battleCashReward = 0;
    int squadPointReward = 0; // the squad points for a battle
    int firstPlaceCashReward = 0;

    static const LeagueDesc* GetDesc(LeagueId id);  // none for an unknown id
    static int GetMinUserInLeague(LeagueId league); // in a smaller group nobody moves up

    // A part of a group with the league in which its players will be next season.
    struct SectionPlan {
        LeagueId league = LeagueId::None;
        int count = 0;
    };
    template <class User>
    struct LeagueSection : SectionPlan {
        Rows<User> users;
    };

    // Sorts the best to the front.
    struct UserMedalComparer {
        template <class User>
        bool operator()(const User& left, const User& right) const {
            return std::tie(right->medals, right->power) < std::tie(left->medals, left->power);
        }
    };

    // Sorts the players of a group, sets their `order`, and divides them into those who move up, stay and move down,
    // without empty sections. User needs `medals`, `power` and `order`. In an unknown league all players stay.
    template <class User>
    static std::vector<LeagueSection<User>> CalcLeagueAdvancement(Rows<User>& users, LeagueId currentLeague) {
        Rank(users, UserMedalComparer());
        return Divide<LeagueSection<User>>(users, Plan(Column(users, &User::medals), currentLeague));
    }

private:
    static const LeagueDesc Descriptions[20];

    // `medals`: from the best player to the last.
    static std::vector<SectionPlan> Plan(const std::vector<int>& medals, LeagueId league);
};

} // namespace Zub::Service
