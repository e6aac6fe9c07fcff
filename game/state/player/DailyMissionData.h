// The missions of the day and what they pay, as the profile stores them.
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
    // A battle against waves of units.
    class Mission : public SavedRecord<Mission> {
    public:
        // The enemy's kinds of units, and of each its level and that of its ability (0 to 100).
        Saved<std::vector<uint8_t>> units;
        Saved<std::vector<uint8_t>> unitLevels;
        Saved<std::vector<uint8_t>> unitAbLevels;

        Saved<DailyMissionState> state;
        Saved<DailyMissionBattleType> battleType;
        Saved<BattleScene> scene;
        Saved<int32_t> duration;  // seconds to win or to survive; 0 with waves
        Saved<int32_t> unitCount; // to eliminate, or in a wave

        Saved<int32_t> cashReward;
        Saved<int32_t> xpReward;
        Saved<int32_t> goldReward;
        Saved<int32_t> heroicReward;

        static const RecordTable& recordTable();
    };
    using Missions = std::vector<std::shared_ptr<Mission>>;

    static constexpr int MaxHeroicPoints = 30; // with them the player may enter the heroic set

    // Those not made yet are none.
    Saved<Missions> soloMissions = Missions(3);
    Saved<Missions> coopMissions = Missions(3);
    Saved<Missions> heroicMissions = Missions(5);

    Saved<RewardType> soloRewardType; // for the whole solo set
    Saved<int32_t> soloReward;
    Saved<bool> rewardGetted; // the player has taken it

    Saved<int32_t> heroicPoint;
    Saved<bool> heroicEnable; // the player is inside the heroic set and has not taken its reward
    Saved<int32_t> heroicGoldReward;
    Saved<int32_t> heroicLootboxReward;
    Saved<WarcardType> heroicWarcardReward; // the tier of a pack
    Saved<UnitNames> heroicBoss;

    Saved<int64_t> startTimeL; // as it is stored
    // When this day's missions began. What was never set becomes the beginning of today.
    Engine::DateTime startTime();
    void setStartTime(const Engine::DateTime& time) { startTimeL = time.toBinary(); }

    bool needRegenerate(); // a mission is not made yet

    // How many missions from the first one on have been won.
    static int GetCompleteCount(const Missions& missions);
    int completeSolo() const { return GetCompleteCount(soloMissions()); }
    int completeCoop() const { return GetCompleteCount(coopMissions()); }
    int completeHeroic() const { return GetCompleteCount(heroicMissions()); }

    void Validate(); // repairs lists of the wrong length

    static const RecordTable& recordTable();
};

} // namespace Olvex::Game
