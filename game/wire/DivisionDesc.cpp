/*
 * Holds the rules for squads: ranks from experience, member limits, and the plans for moving
 * squads between divisions and for sharing out rewards. Both plans walk once through a list of
 * points and join neighbouring places with the same outcome into groups. The lists must be sorted
 * with the highest points first, since the first entry without points decides for all that follow.
 */
#include "game/wire/DivisionDesc.h"

#include "engine/math/Round.h"
#include "game/wire/LinearCurve.h"

namespace Zub::Service {

using enum DivisionId;
namespace Round = Engine::Round;

// GetDesc uses the id as the index, so each row must stand at the position given by its id's
// number.
const DivisionDesc DivisionDesc::Descriptions[9] = {
    {None, 1, 100},       {Division8, 1, 416},  {Division7, 1, 831},  {Division6, 2, 1661}, {Division5, 3, 2492},
    {Division4, 4, 3423}, {Division3, 5, 4453}, {Division2, 6, 5784}, {Division1, 7, 8145},
};

namespace {

constexpr int LastRank = 50; // a squad's size doesn't grow after this rank
constexpr int RewardedSquads = 30;

// The last place of each group with the same reward.
constexpr int NoBound = std::numeric_limits<int>::max();
// Bounds count places from 1 but the loops count from 0, so place == bound is already the first of
// the next group. NoBound keeps the pointer from running past the end.
constexpr int GroupBounds[] = {1, 4, 8, 13, 19, 26, 40, NoBound};
constexpr int RewardBounds[] = {1, 5, 10, 19, 29, 40, NoBound};

const LinearCurve& XpFormula() {
    static const LinearCurve curve{0,
                                   {{1, 10'000, 0},
                                    {3, 20'000, 0},
                                    {5, 35'000, 15'000},
                                    {10, 120'000, 50'000},
                                    {15, 550'000, 120'000},
                                    {20, 1'100'000, 360'000},
                                    {25, 2'100'000, 880'000},
                                    {30, 5'500'000, 1'400'000},
                                    {35, 10'000'000, 3'100'000},
                                    {40, 2.2e7f, 5'100'000},
                                    {45, 5e7f, 6'000'000},
                                    {50, 9e7f, 2e7f},
                                    {60, 1.7e8f, 3e7f},
                                    {70, 4.4e8f, 7e7f},
                                    {80, 8.7e8f, 3e9f},
                                    {100, 5e9f, 6e12f},
                                    {500, 2e10f, 1e20f}}};
    return curve;
}

} // namespace

const DivisionDesc* DivisionDesc::GetDesc(DivisionId id) {
    return id <= Division1 ? &Descriptions[static_cast<int>(id)] : nullptr;
}

// The curve's levels start at 0 and ranks at 1, hence the + 1 here and the - 1 in GetXP.
int DivisionDesc::GetRank(int64_t xp) { return XpFormula().LevelOfValue(static_cast<double>(xp)) + 1; }

int DivisionDesc::GetRank(int64_t xp, float& percent) {
    return XpFormula().LevelOfValue(static_cast<double>(xp), percent) + 1;
}

int64_t DivisionDesc::GetXP(int rank) { return Round::TowardsZero<int64_t>(XpFormula().MaxValueOfLevel(rank - 1)); }

int DivisionDesc::GetMaxMember(int rank) {
    rank = std::clamp(rank, 1, LastRank);
    if (rank <= 2) return 8;
    if (rank <= 4) return 12;
    // The integer division makes the limit grow at every second rank: ranks 5 and 6 give 16, rank
    // 7 gives 18, and rank 50 gives 16 + 44 = 60.
    return 16 + (rank - 5) / 2 * 2;
}

// Finds the first rank whose limit exceeds the given number: 12 members lead to rank 5. If no rank
// allows more, the result is LastRank.
int DivisionDesc::GetNextRankToIncreaseMembers(int members) {
    int rank = 1;
    while (rank < LastRank && GetMaxMember(rank) <= members) ++rank;
    return rank;
}

std::vector<DivisionDesc::SquadPlan> DivisionDesc::PlanDivision(const std::vector<int>& points, DivisionId id) {
    const int count = static_cast<int>(points.size());
    const DivisionDesc* desc = GetDesc(id);
    if (!desc) return {{id, 0, count}};

    // The ends of the scale are closed: Division1 has nothing above it, and from Division8 or None
    // nobody moves down.
    const auto next = id == Division1 ? Division1 : static_cast<DivisionId>(static_cast<int>(id) + 1);
    const auto previous = id <= Division8 ? id : static_cast<DivisionId>(static_cast<int>(id) - 1);
    const auto share = [count](int percent) { return Round::HalfToEven(PercentOf(count, percent)); };

    const bool full = count >= 15; // in a smaller division nobody moves up, and only squads without points move down
    int firstDown = full ? count - share(desc->relegatePercent) : count;
    const auto idle = std::find_if(points.begin(), points.end(), [](int each) { return each < 1; });
    // The first squad without points replaces the limit taken from the percentage.
    if (idle != points.end()) firstDown = static_cast<int>(idle - points.begin());
    // Capped by firstDown, so the two zones can't overlap. In a small division -1 matches no
    // place, and division starts as id instead.
    const int firstStaying = full ? std::min(share(desc->advancePercent), firstDown) : -1;

    DivisionId division = full ? next : id;
    int reward = desc->reward;
    const int* bound = GroupBounds;
    std::vector<SquadPlan> groups;
    for (int place = 0; place < count; ++place) { // counts from 0
        const bool stays = place == firstStaying;
        const bool step = stays || place == *bound || place == RewardedSquads;
        // Decided before reward and division change below, because a new group is needed exactly
        // where the old values end. Place 0 always begins one, so groups.back() exists.
        const bool begins = place == 0 || place == firstDown || (step && reward > 0) || (stays && division != id);
        if (place == *bound) {
            // A reward of 100 goes to place 1, then 50 to places 2 to 4, 25 to places 5 to 8 and
            // 12 from place 9.
            reward /= 2;
            ++bound;
        }
        if (stays) division = id;
        // Comes after the line for staying squads, so moving down wins if both limits fall on the
        // same place.
        if (place == firstDown) division = previous;
        if (place == firstDown || place == RewardedSquads) reward = 0;
        if (begins) groups.push_back({division, reward});
        ++groups.back().count;
    }
    return groups;
}

std::vector<DivisionDesc::RewardPlan> DivisionDesc::PlanRewards(const std::vector<int>& points, int totalReward) {
    const int count = static_cast<int>(points.size());
    const bool earned = !points.empty() && points.front() > 0;
    // The first member gets an eighth, rounded up: 125 of 1000.
    int reward = earned ? std::max(Round::Up(static_cast<float>(totalReward) * 0.125f), 0) : 0;
    const int* bound = RewardBounds;
    std::vector<RewardPlan> groups{{reward, 1, *bound}};
    for (int place = 0; place < count; ++place) { // counts from 0
        if (reward > 0 && points[static_cast<size_t>(place)] <= 0) {
            reward = 0; // this member and all after him get nothing
            groups.push_back({reward, place + 1, count});
        } else if (reward > 0 && place >= *bound) {
            // Halves are rounded up, so 125 becomes 63, then 32, and a positive reward never falls
            // to 0 here.
            reward = (reward + 1) / 2;
            groups.push_back({reward, bound[0] + 1, bound[1]});
            ++bound;
        }
        ++groups.back().count;
    }
    // The planned end may lie beyond the list or be NoBound, so the last group ends at the real
    // count. For an empty list that is 0.
    groups.back().endPosition = count;
    return groups;
}

} // namespace Zub::Service
