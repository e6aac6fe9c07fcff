/*
 * Draws the day's solo, co-op and heroic missions and their rewards from fixed tables.
 * RegenerateMissions clears the sets, has GenerateMissions fill them and then draws the day's
 * rewards; ValidateMissions calls GenerateMissions alone, to repair sets with gaps. Fill turns
 * each Plan into a mission through GenerateMission, which looks up the Terms of the battle type
 * for enemies, levels, cash and XP. The player's level scales nearly all of these numbers.
 */
#include "game/database/goals/missions/MissionGenerator.h"

#include "engine/math/Round.h"
#include "engine/time/Random.h"
#include "framework/core/UniversalTime.h"
#include "framework/core/Utility.h"
#include "framework/core/values/ArrayUtil.h"
#include "game/app/SceneLoader.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/Units.h"
#include "game/state/RewardType.h"
#include "game/state/UnitNames.h"
#include "game/state/WarcardNames.h"

namespace Olvex::Game::MissionGenerator {

using Engine::Random;
using Mission = DailyMissionData::Mission;
using Missions = DailyMissionData::Missions;
using enum DailyMissionBattleType;

namespace {

// One mission of a set. The unit counts go to Random::Range, which leaves out the upper one: 8 and
// 12 give 8 to 11, while 1 and 1 give 1.
struct Plan {
    DailyMissionBattleType battleType;
    int minUnitCount;
    int maxUnitCount;
    int duration; // seconds
};
constexpr Plan SoloSet[] = {{EliminateUnits, 8, 12, 100}, {SurviveDuration, 1, 1, 120}, {SurviveWaves, 7, 10, 0}};
constexpr Plan CoopSet[] = {{EliminateUnits, 18, 26, 110}, {SurviveDuration, 1, 1, 180}, {SurviveWaves, 12, 16, 0}};
// Heroic missions keep this order, so the first line is the one that starts open and the boss
// comes last.
constexpr Plan HeroicSet[] = {{EliminateUnits, 12, 16, 120},
                              {SurviveDuration, 1, 1, 160},
                              {SurviveWaves, 8, 12, 0},
                              {SurviveDuration, 1, 1, 220},
                              {SurviveWavesAndBoss, 10, 16, 0}};

// The enemies of each type of mission, and its rewards where the score curve is at 1.
struct Terms {
    DailyMissionBattleType battleType;
    int kinds;
    float minLevel, maxLevel; // multiples of the mission's level
    float minAbility, maxAbility;
    float cash;
    float xp;
};
// Each battle type needs a line here. A mission whose type is missing gets no enemies, levels,
// cash or XP.
constexpr Terms AllTerms[] = {
    {EliminateUnits, 5, 1.5f, 1.8f, -0.5f, 1.0f, 13'800, 280'000},
    {SurviveDuration, 6, 1.3f, 1.7f, -0.6f, 0.9f, 14'300, 300'000},
    {SurviveWaves, 8, 1.2f, 1.5f, -0.7f, 0.8f, 14'500, 330'000},
    {SurviveWavesAndBoss, 8, 1.2f, 1.5f, -0.7f, 0.8f, 14'500, 330'000},
};

constexpr RewardType SoloRewardTypes[] = {RewardType::Cash, RewardType::Gold, RewardType::XP, RewardType::Warcard,
                                          RewardType::VIP};
// Runs parallel to SoloRewardTypes: the index drawn from these weights picks the type, so both
// arrays need the same length and order. Cash has 2 of the 7 parts.
constexpr float SoloRewardWeights[] = {2, 1, 1, 2, 1};

// Halves go to the even neighbour: 2.5 becomes 2, 3.5 becomes 4.
int Rounded(float value) { return Engine::Round::HalfToEven(value); }
int Times(int level, float factor) { return Rounded(static_cast<float>(level) * factor); }
float Per(int level, float levels) { return static_cast<float>(level) / levels; }

float ScoreAt(int level) {
    return GameDatabase::instance()->dailyMissionScoreCurve.at(GameDatabase::GetRankFactor(level));
}
// The random part is added after scaling, so even a score of 0 pays at least 800. With the curve
// at 1 and `most` at 13,800, the result is 14,600 to 15,049.
int DrawCash(int level, float most) { return Rounded(ScoreAt(level) * most) + Random::Range(800, 1250); }
int DrawXp(int level, float most) { return Rounded(ScoreAt(level) * most) + Random::Range(0, 3000); }

std::vector<uint8_t> DrawLevels(int low, int high, size_t count) {
    std::vector<uint8_t> levels(count);
    // Range excludes its upper end, hence the + 1. Negative draws must be raised to 0 before the
    // cast, or -5 would wrap around to 251.
    for (uint8_t& level : levels) level = static_cast<uint8_t>(std::max(Random::Range(low, high + 1), 0));
    return levels;
}

enum class Order { AsPlanned, Shuffled };

void Fill(Saved<Missions>& set, std::span<const Plan> plans, Order order, std::span<const UnitNames> units, int level) {
    // A single null entry causes the whole set to be drawn anew, which also drops the progress of
    // its other missions. A set without null, even an empty one, is left alone.
    if (!Framework::ArrayUtil::Contains(set(), nullptr)) return;
    Missions missions;
    for (const Plan& plan : plans) {
        missions.push_back(
            GenerateMission(plan.battleType, units, level, plan.minUnitCount, plan.maxUnitCount, plan.duration));
    }
    if (order == Order::Shuffled) Framework::ArrayUtil::Shuffle(missions);
    // Comes after the shuffle, so that the open mission is the one that ends up first. `plans`
    // must not be empty.
    missions.front()->state = DailyMissionState::Open;
    set = std::move(missions);
}

int DrawSoloReward(RewardType type, int level) {
    switch (type) {
        case RewardType::Cash:
            return DrawCash(level, 16'000);
        case RewardType::XP:
            return DrawXp(level, 350'000);
        case RewardType::Warcard:
            return std::min(Times(level, 0.125f), 2);
        default: // gold, or hours of VIP
            // Level 12 gives 2.4, rounded to 2, plus 2: a reward of 4.
            return Rounded(Per(level, 5)) + 2;
    }
}

WarcardType DrawHeroicPack(int level) {
    if (level < 20) return WarcardType::Bronze;
    // Silver is certain from level 20 to 34. From 35 on it has a chance of 40 percent, and gold
    // takes the rest.
    return level < 35 || Random::value() < 0.4f ? WarcardType::Silver : WarcardType::Gold;
}

void DrawHeroicRewards(DailyMissionData& day, int level) {
    // At level 60 this is 12 times 1 to 2, plus 10: 22 to 34 gold.
    day.heroicGoldReward = Rounded(Per(level, 5) * Random::Range(1.0f, 2.0f)) + 10;
    day.heroicLootboxReward = Rounded(Per(level, 10) * Random::Range(0.4f, 1.0f)) + 2;
    day.heroicWarcardReward = DrawHeroicPack(level);
    // The + 1 lets MaxBoss be drawn, too. Every number from MinBoss to MaxBoss has to be a valid
    // boss.
    day.heroicBoss = static_cast<UnitNames>(
        Random::Range(static_cast<int>(UnitNames::MinBoss), static_cast<int>(UnitNames::MaxBoss) + 1));
}

} // namespace

int GetLevel() { return std::min(GameDatabase::instance()->rank(), 60); }

// ---- A day ----

void RegenerateMissions(DailyMissionData& day) {
    day.soloMissions = day.coopMissions = day.heroicMissions = Missions();
    day.Validate();
    day.rewardGetted = false;
    day.setStartTime(Framework::UniversalTime::now().date());

    const int level = GetLevel();
    GenerateMissions(day, level);
    day.soloRewardType = SoloRewardTypes[Framework::Utility::RandomByChance(SoloRewardWeights)];
    // The type has to be drawn first, since it decides which formula gives the amount.
    day.soloReward = DrawSoloReward(day.soloRewardType(), level);
    DrawHeroicRewards(day, level);
}

void GenerateMissions(DailyMissionData& day, int level) {
    std::vector<UnitNames> units;
    for (const UnitEntity* unit : Units::instance()->GetRankAvailableUnits()) units.push_back(UnitNames{unit->unitId});

    Fill(day.soloMissions, SoloSet, Order::Shuffled, units, level);

    Fill(day.coopMissions, CoopSet, Order::Shuffled, units, level);
    // Runs for kept sets as well as new ones, and relies on Fill having left no null behind.
    for (const auto& mission : day.coopMissions()) {
        mission->cashReward = 0;
        mission->xpReward = 0;
    }

    Fill(day.heroicMissions, HeroicSet, Order::AsPlanned, units, level);
    for (const auto& mission : day.heroicMissions()) {
        mission->heroicReward = 0;
        mission->goldReward = 2;
    }
}

// ---- A mission ----

std::shared_ptr<Mission> GenerateMission(DailyMissionBattleType battleType, std::span<const UnitNames> units, int level,
                                         int minUnitCount, int maxUnitCount, int duration) {
    auto mission = std::make_shared<Mission>();
    mission->battleType = battleType;
    mission->duration = duration;
    mission->unitCount = Random::Range(minUnitCount, maxUnitCount);
    mission->scene = SceneLoader::GetRandomScene();

    const Terms* terms = std::ranges::find(AllTerms, battleType, &Terms::battleType);
    if (terms == std::end(AllTerms)) return mission;
    mission->units = GetRandomUnits(units, terms->kinds);
    // Fewer kinds than planned may be chosen when few units are available. Sizing both level lists
    // by the real number keeps them in step with the units.
    const size_t kinds = mission->units().size();
    mission->unitLevels = GetRandomLevels(level, terms->minLevel, terms->maxLevel, kinds);
    mission->unitAbLevels = GetRandomABLevels(level, terms->minAbility, terms->maxAbility, kinds);
    mission->cashReward = DrawCash(level, terms->cash);
    mission->xpReward = DrawXp(level, terms->xp);
    return mission;
}

std::vector<uint8_t> GetRandomUnits(std::span<const UnitNames> units, int count) {
    constexpr UnitNames Grenadier = UnitNames::ExplosiveGrenadeSoldier;
    std::vector<UnitNames> candidates(units.begin(), units.end());
    // With 3 units and a count of 5, 3 kinds are drawn. With no units it is still 1, which is then
    // the grenadier alone.
    const int kinds = std::max(std::min(count, static_cast<int>(candidates.size())), 1);
    const int grenadierPlace = Random::Range(0, kinds);
    // Taken out so that the loop can't draw it a second time. The other places need only kinds - 1
    // candidates, so the list doesn't run dry.
    Framework::ArrayUtil::Remove(candidates, Grenadier);

    std::vector<uint8_t> chosen;
    for (int place = 0; place < kinds; ++place) {
        const UnitNames unit = place == grenadierPlace ? Grenadier : Framework::ArrayUtil::TakeAny(candidates);
        chosen.push_back(static_cast<uint8_t>(unit));
    }
    return chosen;
}

std::vector<uint8_t> GetRandomLevels(int level, float minD, float maxD, size_t count) {
    // Level 20 with factors 1.5 and 1.8 gives 30 to 36. At level 70, 1.8 would give 126, which is
    // cut to 120.
    const auto limit = [level](float factor) { return std::min(std::max(Times(level, factor), level), 120); };
    return DrawLevels(limit(minD), limit(maxD), count);
}

// A level that is drawn below 0 becomes 0, so many units have their ability at its weakest.
std::vector<uint8_t> GetRandomABLevels(int level, float minD, float maxD, size_t count) {
    // The lower limit may stay negative on purpose of the draw: level 40 with -0.5 and 1.0 spans
    // -20 to 40, and 21 of these 61 values end up as 0.
    const auto limit = [level](float factor) { return std::clamp(Times(level, factor), -100, 100); };
    return DrawLevels(limit(minD), limit(maxD), count);
}

} // namespace Olvex::Game::MissionGenerator
