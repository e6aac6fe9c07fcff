// Tests the rules of the squads' divisions.
#include "game/wire/DivisionDesc.h"

#include <gtest/gtest.h>

using namespace Zub::Service;
using enum DivisionId;

namespace {

// Checks how DivisionDesc ranks squads and members, splits them into groups with rewards, and
// turns experience into ranks and sizes. Squad and Member have just the fields that the templates
// under test work with, and Table fills rows of either type. The tests of groups reduce each
// result to plain numbers and compare these with a list of cases, where the order of the groups
// counts, too. The other tests compare single values, mostly at the borders where a result
// changes.
struct Squad {
    int points = 0;
    int medals = 0;
    int totalMedals = 0;
    int order = 0;
};

struct Member {
    int points = 0;
    int power = 0;
    int order = 0;
};

// A table with some rows without points first, and then rows with increasing points.
template <class Row>
Rows<Row> Table(int winners, int idle) {
    Rows<Row> rows;
    for (int i = 0; i < idle; ++i) rows.push_back(std::make_shared<Row>());
    // Sets the first field, which must therefore stay points in both Squad and Member. Three
    // winners get 1, 2 and 3 points, so the best row stands last and the calculation has to sort.
    for (int i = 0; i < winners; ++i) rows.push_back(std::make_shared<Row>(Row{1 + i}));
    return rows;
}

struct Group {
    DivisionId division;
    int reward;
    size_t squads;

    bool operator==(const Group&) const = default;
    // GoogleTest finds this function by its name and uses it to print groups that differ.
    friend void PrintTo(const Group& group, std::ostream* out) {
        *out << int(group.division) << ": " << group.squads << " get " << group.reward;
    }
};

TEST(DivisionDesc, SplitsATableIntoGroups) {
    // A new group begins where the reward or the next division changes. The rewards change after
    // places 1, 4, 8, 13, 19 and 26, and each is half of the one before, rounded down: 831, 415,
    // 207, 103, 51, 25. Squads without points get nothing and move down, except from Division8,
    // where they stay. An unknown division gives a single group that stays without a reward.
    const struct {
        DivisionId id;
        int winners, idle;
        std::vector<Group> expected;
    } cases[] = {
        // Too few squads for anybody to move by place. The reward is halved for each group.
        {Division8,
         14,
         0,
         {{Division8, 416, 1}, {Division8, 208, 3}, {Division8, 104, 4}, {Division8, 52, 5}, {Division8, 26, 1}}},
        {Division7, 3, 4, {{Division7, 831, 1}, {Division7, 415, 2}, {Division8, 0, 4}}},
        {Division7, 0, 4, {{Division8, 0, 4}}},
        // 10 percent of 15 are 1.49..., so one squad moves up and one down.
        {Division7,
         15,
         0,
         {{Division6, 831, 1},
          {Division7, 415, 3},
          {Division7, 207, 4},
          {Division7, 103, 5},
          {Division7, 51, 1},
          {Division8, 0, 1}}},
        // 10 percent of 25 are 2.49..., so the second squad moves up, too, but gets half the reward.
        {Division7,
         20,
         5,
         {{Division6, 831, 1},
          {Division6, 415, 1},
          {Division7, 415, 2},
          {Division7, 207, 4},
          {Division7, 103, 5},
          {Division7, 51, 6},
          {Division7, 25, 1},
          {Division8, 0, 5}}},
        // In the highest division the best squads stay, in the lowest one the last ones.
        {Division1,
         15,
         0,
         {{Division1, 8145, 1},
          {Division1, 4072, 3},
          {Division1, 2036, 4},
          {Division1, 1018, 5},
          {Division1, 509, 1},
          {Division2, 0, 1}}},
        {Division8, 2, 13, {{Division7, 416, 1}, {Division8, 208, 1}, {Division8, 0, 13}}},
        // From place 31 on there is no reward.
        {Division2,
         40,
         0,
         {{Division1, 5784, 1},
          {Division1, 2892, 3},
          {Division2, 1446, 4},
          {Division2, 723, 5},
          {Division2, 361, 6},
          {Division2, 180, 7},
          {Division2, 90, 4},
          {Division2, 0, 6},
          {Division3, 0, 4}}},
        // There is no reward even for those who move up, and the others stay.
        {Division2,
         400,
         0,
         {{Division1, 5784, 1},
          {Division1, 2892, 3},
          {Division1, 1446, 4},
          {Division1, 723, 5},
          {Division1, 361, 6},
          {Division1, 180, 7},
          {Division1, 90, 4},
          {Division1, 0, 10},
          {Division2, 0, 320},
          {Division3, 0, 40}}},
        {DivisionId(9), 2, 2, {{DivisionId(9), 0, 4}}},
    };
    for (const auto& [id, winners, idle, expected] : cases) {
        auto squads = Table<Squad>(winners, idle);
        std::vector<Group> groups;
        for (const auto& group : DivisionDesc::CalcSquadAdvancement(squads, id)) {
            groups.push_back({group.division, group.reward, group.squads.size()});
        }
        EXPECT_EQ(groups, expected) << int(id) << ": " << winners << " with points, " << idle << " without";
    }
}

TEST(DivisionDesc, PlacesSquadsByPointsThenMedals) {
    Rows<Squad> squads;
    // The first squad has the most medals but fewer points, so it comes last. Among the others 4
    // medals beat 3, and the two squads with 3 are told apart by their total medals, 5 before 4.
    for (const Squad& squad : {Squad{1, 9, 9}, Squad{2, 3, 4}, Squad{2, 3, 5}, Squad{2, 4, 1}}) {
        squads.push_back(std::make_shared<Squad>(squad));
    }
    // The copy shares its rows with squads, so it shows the order written by the call, while its
    // own sequence can't change.
    const Rows<Squad> before = squads;
    const auto groups = DivisionDesc::CalcSquadAdvancement(squads, Division4);
    EXPECT_EQ(Column(before, &Squad::order), (std::vector{4, 3, 2, 1}));
    ASSERT_EQ(groups.size(), 2u);
    EXPECT_EQ(groups[0].squads, (Rows<Squad>{before[3]}));
    EXPECT_EQ(groups[1].squads, (Rows<Squad>{before[2], before[1], before[0]}));
}

TEST(DivisionDesc, SharesASquadsReward) {
    using Shares = std::vector<std::array<int, 4>>; // reward, first place, last place, members
    // The first place gets an eighth of the total, and each further group half of the reward
    // before, both rounded up: 1000 gives 125, 63, 32, 16, 8, 4, 2. A total of 7 still gives 1 to
    // each group. Without a positive total everybody falls into one group with 0.
    const struct {
        int total, winners, idle;
        Shares expected;
    } cases[] = {
        {7, 3, 0, {{1, 1, 1, 1}, {1, 2, 3, 2}}},
        {1000,
         45,
         0,
         {{125, 1, 1, 1},
          {63, 2, 5, 4},
          {32, 6, 10, 5},
          {16, 11, 19, 9},
          {8, 20, 29, 10},
          {4, 30, 40, 11},
          {2, 41, 45, 5}}},
        {1000, 3, 4, {{125, 1, 1, 1}, {63, 2, 5, 2}, {0, 4, 7, 4}}},
        {1000, 0, 4, {{0, 1, 4, 4}}},
        {0, 3, 4, {{0, 1, 7, 7}}},
        {-8, 3, 0, {{0, 1, 3, 3}}},
    };
    for (const auto& [total, winners, idle, expected] : cases) {
        auto members = Table<Member>(winners, idle);
        Shares shares;
        for (const auto& group : DivisionDesc::CalcSquadUserReward(members, total)) {
            shares.push_back(
                {group.reward, group.startPosition, group.endPosition, static_cast<int>(group.users.size())});
        }
        EXPECT_EQ(shares, expected) << total << ": " << winners << " with points, " << idle << " without";
    }
}

TEST(DivisionDesc, RanksSquadsByExperience) {
    // The borders aren't uniform: 10,000 and 50,000 already belong to the next rank, but 100,000
    // still to rank 5. Negative experience counts as rank 1.
    for (const auto& [xp, rank] :
         {std::pair{-5, 1}, {0, 1}, {5'000, 2}, {10'000, 3}, {50'000, 5}, {100'000, 5}, {100'001, 6}}) {
        EXPECT_EQ(DivisionDesc::GetRank(xp), rank) << xp;
    }
    // GetXP returns the upper end of a rank, so GetXP(2) is 10,000, where GetRank already says 3.
    for (const auto& [rank, xp] :
         {std::pair{0, 0}, {1, 0}, {2, 10'000}, {3, 30'000}, {4, 50'000}, {5, 100'000}, {6, 165'000}}) {
        EXPECT_EQ(DivisionDesc::GetXP(rank), xp) << rank;
    }
    // Starts at 1 to show that the call really writes the 0.
    float percent = 1;
    EXPECT_EQ(DivisionDesc::GetRank(0, percent), 1);
    EXPECT_EQ(percent, 0);
    // Rank 5 reaches from 50,000 to 100,000, so 75,000 is halfway. The float 0.5 is exact and can
    // be compared directly.
    EXPECT_EQ(DivisionDesc::GetRank(75'000, percent), 5);
    EXPECT_EQ(percent, 0.5f);
}

TEST(DivisionDesc, LetsSquadsGrowWithTheirRank) {
    for (const auto& [rank, members] : {std::pair{-1, 8},
                                        {0, 8},
                                        {2, 8},
                                        {3, 12},
                                        {4, 12},
                                        {5, 16},
                                        {6, 16},
                                        {7, 18},
                                        {48, 58},
                                        {49, 60},
                                        {50, 60},
                                        {60, 60}}) {
        EXPECT_EQ(DivisionDesc::GetMaxMember(rank), members) << rank;
    }
    // The result is the first rank whose limit is above the given number: 17 members need rank 7,
    // which allows 18. With 60 no rank allows more, and the answer is 50.
    for (const auto& [members, rank] : {std::pair{0, 1}, {7, 1}, {8, 3}, {12, 5}, {17, 7}, {59, 49}, {60, 50}}) {
        EXPECT_EQ(DivisionDesc::GetNextRankToIncreaseMembers(members), rank) << members;
    }
    // The type of the argument selects the meaning: int64_t is experience, int is a rank. Without
    // the braces 10,000 would be taken as a rank.
    EXPECT_EQ(DivisionDesc::GetMaxMember(int64_t{10'000}), 12); // 10,000 experience are rank 3
    EXPECT_FALSE(DivisionDesc::IsFull(int64_t{10'000}, 11));
    EXPECT_TRUE(DivisionDesc::IsFull(3, 12));
}

} // namespace
