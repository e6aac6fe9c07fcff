// Tests how the daily missions are made: enemies, maps, levels and rewards.
#include "game/database/goals/missions/MissionGenerator.h"

#include "content/catalogue/Goals.h"
#include "game/app/SceneLoader.h"
#include "game/database/army/Units.h"
#include "game/state/RewardType.h"
#include "game/state/WarcardNames.h"
#include "tests/content/catalogue/NewPlayer.h"

using namespace Olvex::Game;
using namespace Olvex::Game::MissionGenerator;
using enum DailyMissionBattleType;
using Missions = DailyMissionData::Missions;

namespace {

// The lowest and highest value seen.
struct Span {
    // The limits start reversed, so the first value seen becomes both of them. A span that has
    // seen nothing stays reversed and therefore fails IsWithin, whatever the range.
    int min = INT_MAX;
    int max = INT_MIN;

    void See(int value) { *this = {std::min(min, value), std::max(max, value)}; }
    void See(const std::vector<uint8_t>& values) {
        for (const int value : values) See(value);
    }
    bool IsWithin(int low, int high) const { return low <= min && min <= max && max <= high; }

    friend bool operator==(const Span&, const Span&) = default;
    // GoogleTest finds this function by its name and prints spans with it when a comparison fails.
    friend void PrintTo(const Span& span, std::ostream* out) { *out << span.min << " to " << span.max; }
};

Span SpanOf(const std::vector<uint8_t>& values) {
    Span span;
    span.See(values);
    return span;
}

std::string StatesOf(const Missions& missions) {
    std::string states;
    // The number of the state picks the letter, so the letters must keep the order of
    // DailyMissionState; a finished mission gives F. The missions must not be null.
    for (const auto& mission : missions) states += "LOPF"[static_cast<int>(mission->state())];
    return states;
}

class MissionGeneratorTest : public NewPlayer {
protected:
    template <class Look>
    void OnManyDays(int rank, const Look& look) {
        SetRank(rank);
        for (int i = 0; i < 300; ++i) {
            RegenerateMissions(day);
            look();
        }
    }

    DailyMissionData day;
};

} // namespace

TEST_F(MissionGeneratorTest, ADayHasThreeSetsOfWhichEachBeginsOpen) {
    SetRank(10);
    // Leftovers of an earlier day: the flag of the claimed reward must be cleared, while the
    // heroic points must survive.
    day.rewardGetted = true;
    day.heroicPoint = 12;
    RegenerateMissions(day);
    EXPECT_FALSE(day.needRegenerate());
    EXPECT_FALSE(day.rewardGetted());
    EXPECT_EQ(day.heroicPoint(), 12);
    EXPECT_EQ(day.startTime(), device.utc.date());
    EXPECT_EQ(StatesOf(day.soloMissions()), "OLL");
    EXPECT_EQ(StatesOf(day.coopMissions()), "OLL");
    EXPECT_EQ(StatesOf(day.heroicMissions()), "OLLLL");
    for (const auto& mission : day.coopMissions()) EXPECT_EQ(mission->cashReward() + mission->xpReward(), 0);
    for (const auto& mission : day.heroicMissions()) EXPECT_EQ(mission->goldReward(), 2);
}

TEST_F(MissionGeneratorTest, OnlyTheHeroicSetHasAFixedOrder) {
    std::set<DailyMissionBattleType> firstSolo, firstCoop, lastHeroic;
    OnManyDays(10, [&] {
        firstSolo.insert(day.soloMissions().front()->battleType());
        firstCoop.insert(day.coopMissions().front()->battleType());
        lastHeroic.insert(day.heroicMissions().back()->battleType());
    });
    // Each of the three types has to come first on some day, which shows that the order is
    // shuffled. If it is even, 300 days practically cannot miss one.
    EXPECT_EQ(firstSolo, (std::set{EliminateUnits, SurviveDuration, SurviveWaves}));
    EXPECT_EQ(firstCoop, firstSolo);
    EXPECT_EQ(lastHeroic, std::set{SurviveWavesAndBoss});
}

TEST_F(MissionGeneratorTest, ValidatingFillsOnlyASetThatLacksAMission) {
    RegenerateMissions(day);
    // Three sets in different conditions: the solo set is complete and partly played, the coop set
    // is complete but has a reward, and the heroic set lacks its fourth mission.
    day.soloMissions().front()->state = DailyMissionState::Finished;
    day.coopMissions().front()->cashReward = 500;
    day.heroicMissions.Edit()[3] = nullptr;
    ValidateMissions(day);
    EXPECT_EQ(StatesOf(day.soloMissions()), "FLL");
    // Coop missions carry no cash, so the 500 goes back to 0 although no mission was missing.
    EXPECT_EQ(day.coopMissions().front()->cashReward(), 0);
    EXPECT_EQ(StatesOf(day.heroicMissions()), "OLLLL");
}

TEST_F(MissionGeneratorTest, MissionsFollowThePlayersRankUpToSixty) {
    Span counts, levels, abilities, cash, xp;
    OnManyDays(70, [&] {
        // One star gives the pointer held in the set, the other the mission itself. This needs an
        // EliminateUnits mission in the solo set on every day, as the end of the set must not be
        // dereferenced.
        const auto& mission = **std::ranges::find_if(
            day.soloMissions(), [](const auto& each) { return each->battleType() == EliminateUnits; });
        // A failed ASSERT leaves just this call of the lambda, so the remaining days are still
        // run.
        ASSERT_EQ(mission.duration(), 100);
        ASSERT_EQ(mission.units().size(), 5u);
        counts.See(mission.unitCount());
        levels.See(mission.unitLevels());
        abilities.See(mission.unitAbLevels());
        cash.See(mission.cashReward());
        xp.See(mission.xpReward());
    });
    EXPECT_EQ(counts, (Span{8, 11}));
    // The player has rank 70 but the missions use 60: 1.5 * 60 = 90 and 1.8 * 60 = 108, where 70
    // would give 105 and 126.
    EXPECT_EQ(levels, (Span{90, 108}));
    EXPECT_EQ(abilities, (Span{0, 60}));
    EXPECT_TRUE(cash.IsWithin(10'139 + 800, 10'139 + 1249)) << cash.min; // 13,800 * (60 / 70)²
    // The lower end follows the same square: 280,000 * (60 / 70)² = 205,714. Up to 2,999 is added
    // at random.
    EXPECT_TRUE(xp.IsWithin(205'714, 205'714 + 2999)) << xp.min;
}

TEST_F(MissionGeneratorTest, EnemiesAndMapsAreThoseThatThePlayerHasReached) {
    std::set<int> units;
    std::set<BattleScene> maps;
    const auto look = [&] {
        for (const auto& mission : day.soloMissions()) {
            units.insert(mission->units().begin(), mission->units().end());
            maps.insert(mission->scene());
        }
    };
    OnManyDays(7, look);
    EXPECT_EQ(units, (std::set{1, 2, 9, 17, 18, 25}));
    EXPECT_EQ(maps, std::set{BattleScene::Village}) << "nobody knows of other maps";
    // From here on the maps open at rank 7 are known. The set of maps is not emptied in between,
    // so it keeps Village from the first run.
    Olvex::Content::BuildSceneLoader();
    OnManyDays(7, look);
    EXPECT_EQ(maps, (std::set{BattleScene::Village, BattleScene::Port, BattleScene::Road}));
}

TEST_F(MissionGeneratorTest, TheGrenadeSoldierIsAlwaysThereOnce) {
    using enum UnitNames;
    const auto draw = [](const std::vector<UnitNames>& candidates, int count) {
        const std::vector<uint8_t> units = GetRandomUnits(candidates, count);
        // A multiset ignores the order but keeps duplicates; a plain set would hide a second
        // grenade soldier.
        return std::multiset<int>(units.begin(), units.end());
    };
    for (int i = 0; i < 20; ++i) {
        // Number 17 is the grenade soldier, who comes even without candidates. A single other
        // candidate is not drawn, and the result is not padded to the count: three candidates give
        // three units though eight are asked for. If he is a candidate himself, he is not added
        // again.
        EXPECT_EQ(draw({}, 8), std::multiset{17});
        EXPECT_EQ(draw({ShooterRobot}, 8), std::multiset{17});
        EXPECT_EQ(draw({ExplosiveGrenadeSoldier, ShooterRobot, RusherShield}, 8), (std::multiset{6, 17, 27}));
        // The count includes the grenade soldier, so a count of 2 leaves one place for the others.
        const auto two = draw({ShooterRobot, RusherShield, ExplosiveTank}, 2);
        EXPECT_TRUE(two.size() == 2 && two.count(17) == 1);
    }
}

TEST_F(MissionGeneratorTest, LevelsStayWithinTheirLimits) {
    EXPECT_EQ(SpanOf(GetRandomLevels(10, 1.2f, 1.5f, 200)), (Span{12, 15}));
    // The factors give 5 to 12.5. The lower end is raised to 10 and the upper one is cut to 12.
    EXPECT_EQ(SpanOf(GetRandomLevels(10, 0.5f, 1.25f, 200)), (Span{10, 12}));
    // The factors give 150 to 180, which is limited to 120 for levels and, in the next line, to
    // 100 for abilities.
    EXPECT_EQ(SpanOf(GetRandomLevels(100, 1.5f, 1.8f, 200)), (Span{120, 120}));
    EXPECT_EQ(SpanOf(GetRandomABLevels(100, 1.5f, 1.8f, 200)), (Span{100, 100}));
    const std::vector<uint8_t> abilities = GetRandomABLevels(10, -0.7f, 0.8f, 1000);
    EXPECT_EQ(SpanOf(abilities), (Span{0, 8}));
    // Sixteen whole values from -7 to 8 are equally likely, and the eight that are not positive
    // become 0. That is half of 1000 draws, with 60 as the tolerance for chance.
    EXPECT_NEAR(static_cast<double>(std::ranges::count(abilities, 0)), 500, 60) << "all from -7 to 0";
}

TEST_F(MissionGeneratorTest, TheSetsRewardsGrowWithTheRank) {
    using enum WarcardType;
    // The last two rows differ only in the packs: at rank 35 gold packs join the silver ones.
    const struct {
        int rank, cards, goldOrHours;
        Span heroicGold, lootboxes;
        std::set<WarcardType> packs;
    } cases[] = {
        {4, 0, 3, {11, 12}, {2, 2}, {Bronze}},        {12, 2, 4, {12, 15}, {2, 3}, {Bronze}},
        {20, 2, 6, {14, 18}, {3, 4}, {Silver}},       {34, 2, 9, {17, 24}, {3, 5}, {Silver}},
        {35, 2, 9, {17, 24}, {3, 5}, {Silver, Gold}},
    };
    for (const auto& each : cases) {
        std::map<RewardType, Span> solo;
        Span heroicGold, lootboxes, bosses;
        std::set<WarcardType> packs;
        OnManyDays(each.rank, [&] {
            solo[day.soloRewardType()].See(day.soloReward());
            heroicGold.See(day.heroicGoldReward());
            lootboxes.See(day.heroicLootboxReward());
            bosses.See(static_cast<int>(day.heroicBoss()));
            packs.insert(day.heroicWarcardReward());
        });
        SCOPED_TRACE(each.rank);
        // At rank 35 the score is 0.5² = 0.25, so the cash lies between 4,000 + 800 and 4,000 +
        // 1,250, and the XP between 87,500 and 90,500.
        const double score = std::pow(each.rank / 70.0, 2);
        const auto cash = static_cast<int>(score * 16'000), xp = static_cast<int>(score * 350'000);
        // Counted before the lookups below, because operator[] would add a missing type to the
        // map. Such a type would then have an empty span and fail its own check.
        EXPECT_EQ(solo.size(), 5u);
        EXPECT_TRUE(solo[RewardType::Cash].IsWithin(cash + 800, cash + 1250));
        EXPECT_TRUE(solo[RewardType::XP].IsWithin(xp, xp + 3000));
        EXPECT_EQ(solo[RewardType::Warcard], (Span{each.cards, each.cards}));
        EXPECT_EQ(solo[RewardType::Gold], (Span{each.goldOrHours, each.goldOrHours}));
        EXPECT_EQ(solo[RewardType::VIP], solo[RewardType::Gold]);
        EXPECT_EQ(heroicGold, each.heroicGold);
        EXPECT_EQ(lootboxes, each.lootboxes);
        EXPECT_EQ(packs, each.packs);
        EXPECT_EQ(bosses, (Span{33, 45}));
    }
}
