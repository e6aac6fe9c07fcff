// The daily missions and their rewards, as the profile stores them.
#pragma once

#include <memory>
#include <vector>

#include "engine/time/DateTime.h"
#include "game/state/StateRecord.h"

namespace Olvex::Game {

enum class BattleScene : uint8_t;
enum class RewardType : uint8_t;
enum class UnitNames : uint8_t;
enum class WarcardType : int32_t;

enum class DailyMissionBattleType : int32_t { EliminateUnits, SurviveDuration, SurviveWaves, SurviveWavesAndBoss };
enum class DailyMissionState : int32_t { Locked, Open, Played, Finished };

class DailyMissionData : public SavedRecord<DailyMissionData> {
public:
    // One mission: a battle against units that the computer leads.
    class Mission : public SavedRecord<Mission> {
    public:
        // The types of the enemy's units, and for each the level of the unit and of its ability (0 to 100).
        Saved<std::vector<uint8_t>> units;
        Saved<std::vector<uint8_t>> unitLevels;
        Saved<std::vector<uint8_t>> unitAbLevels;

        Saved<DailyMissionState> state;
        Saved<DailyMissionBattleType> battleType;
        Saved<BattleScene> scene;
        Saved<int32_t> duration;  // seconds to win or to survive; 0 for missions with waves
        Saved<int32_t> unitCount; // how many units to eliminate, or how many come in a wave

        Saved<int32_t> cashReward;
        Saved<int32_t> xpReward;
        Saved<int32_t> goldReward;
        Saved<int32_t> heroicReward;

        static const RecordTable& recordTable();
    };
    using Missions = std::vector<std::shared_ptr<Mission>>;

    static constexpr int MaxHeroicPoints = 30; // with this many points the player can begin the heroic missions

    // Missions that were not created yet are null.
    Saved<Missions> soloMissions = Missions(3);
    Saved<Missions> coopMissions = Missions(3);
    Saved<Missions> heroicMissions = Missions(5);

    Saved<RewardType> soloRewardType; // the reward for winning all solo missions
    Saved<int32_t> soloReward;
    Saved<bool> rewardGetted; // whether the player has taken the solo reward

    Saved<int32_t> heroicPoint;
    Saved<bool> heroicEnable; // whether the player has begun the heroic missions and not taken their reward yet
    Saved<int32_t> heroicGoldReward;
    Saved<int32_t> heroicLootboxReward;
    Saved<WarcardType> heroicWarcardReward; // the tier of the card pack
    Saved<UnitNames> heroicBoss;

    Saved<int64_t> startTimeL; // the stored form of startTime
    // When the missions of this day were created. A date that was never set becomes the beginning of today.
    Engine::DateTime startTime();
    void setStartTime(const Engine::DateTime& time) { startTimeL = time.toBinary(); }

    bool needRegenerate(); // whether any mission is missing

    // The number of missions won in a row, from the first one on.
    static int GetCompleteCount(const Missions& missions);
    int completeSolo() const { return GetCompleteCount(soloMissions()); }
    int completeCoop() const { return GetCompleteCount(coopMissions()); }
    int completeHeroic() const { return GetCompleteCount(heroicMissions()); }

    void Validate(); // repairs lists of a wrong length

    static const RecordTable& recordTable();
};

} // namespace Olvex::Game
