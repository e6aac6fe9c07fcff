// Tests the rules of the leagues.
#include "game/wire/LeagueDesc.h"

#include <gtest/gtest.h>

using namespace Zub::Service;
using enum LeagueId;

namespace {

struct User {
    int medals = 0;
    int power = 0;
    int order = 0;
};

// A group with some players without medals first, and then players with increasing medals.
Rows<User> Group(int winners, int idle) {
    Rows<User> users;
    for (int i = 0; i < idle; ++i) users.push_back(std::make_shared<User>());
    for (int i = 0; i < winners; ++i) users.push_back(std::make_shared<User>(User{1 + i}));
    return users;
}

using Sections = std::vector<std::pair<LeagueId, size_t>>;

Sections Split(Rows<User> users, LeagueId league) {
    Sections sections;
    for (const auto& section : LeagueDesc::CalcLeagueAdvancement(users, league)) {
        sections.emplace_back(section.league, section.users.size());
    }
    return sections;
}

TEST(LeagueDesc, SplitsAGroupByPlaceAndMedals) {
    const struct {
        LeagueId league;
        int winners, idle;
        Sections expected;
    } cases[] = {
        {Silver2,
         30,
         0,
         {{Silver1, 9}, {Silver2, 14}, {Silver3, 7}}}, // 30 percent are 8.99..., so places 0 to 8 and 23 to 29 move
        {Silver2, 5, 25, {{Silver1, 5}, {Silver3, 25}}},
        {Silver2, 29, 0, {{Silver1, 9}, {Silver2, 20}}},  // too few players for anybody to move down by place
        {Silver2, 24, 0, {{Silver2, 24}}},                // too few to move up, too
        {Silver2, 23, 1, {{Silver2, 23}, {Silver3, 1}}},  // players without medals move down all the same
        {Bronze3, 40, 0, {{Bronze2, 21}, {Bronze3, 19}}}, // nobody moves down from this league
        {Bronze2, 0, 3, {{Bronze2, 3}}},                  // nobody moves down to Bronze3 because of missing medals
        {Bronze1, 0, 3, {{Bronze2, 3}}},
        {Champion, 30, 0, {{Champion, 23}, {Master1, 7}}},
        {Rookie3, 60, 0, {{Rookie2, 11}, {Rookie3, 49}}}, // only players with at least 50 medals move up
        {Rookie3, 0, 30, {{Rookie3, 30}}},
        {None, 30, 0, {{Rookie3, 21}, {None, 9}}},
        {None, 29, 0, {{None, 29}}},
        {LeagueId(20), 30, 30, {{LeagueId(20), 60}}},
        {Silver2, 0, 0, {}},
    };
    for (const auto& [league, winners, idle, expected] : cases) {
        EXPECT_EQ(Split(Group(winners, idle), league), expected)
            << int(league) << ": " << winners << " with medals, " << idle << " without";
    }
}

TEST(LeagueDesc, PlacesPlayersByMedalsThenPower) {
    Rows<User> users;
    for (const User& user : {User{5, 1}, User{7, 2}, User{5, 9}, User{7, 3}})
        users.push_back(std::make_shared<User>(user));
    const Rows<User> before = users;
    const auto sections = LeagueDesc::CalcLeagueAdvancement(users, Gold1);

    EXPECT_EQ(Column(before, &User::order), (std::vector{4, 2, 3, 1}));
    EXPECT_EQ(users, (Rows<User>{before[3], before[1], before[2], before[0]}));
    ASSERT_EQ(sections.size(), 1u);
    EXPECT_EQ(sections[0].users, users);
}

TEST(LeagueDesc, HasRulesForEachLeague) {
    for (int id = 0; id <= 19; ++id) EXPECT_EQ(LeagueDesc::GetDesc(LeagueId(id))->id, LeagueId(id));
    EXPECT_EQ(LeagueDesc::GetDesc(LeagueId(20)), nullptr);

    for (const auto& [league, least] : {std::pair{Silver3, 30},
                                        {Silver2, 25},
                                        {Gold3, 25},
                                        {Gold2, 21},
                                        {Elite3, 21},
                                        {Elite2, 18},
                                        {Master3, 18},
                                        {Master2, 15},
                                        {LeagueId(20), 15}}) {
        EXPECT_EQ(LeagueDesc::GetMinUserInLeague(league), least) << int(league);
    }
}

} // namespace
