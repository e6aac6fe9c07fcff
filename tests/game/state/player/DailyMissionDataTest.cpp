// Tests the record with the daily missions.
#include "game/state/player/DailyMissionData.h"

#include <gtest/gtest.h>

#include "engine/time/ManualClock.h"
#include "game/state/BattleScene.h"
#include "game/state/RewardType.h"
#include "tests/game/state/Bytes.h"

using namespace Olvex::Game;
using Olvex::Framework::IO::SaveUtil;

// Pins the binary form of a mission and of the record that holds the missions, then the repairs
// made on loading and the day a new record begins with. Records are filled through their fields,
// and their bytes are compared as hexadecimal text, which the helpers in Bytes.h make and read
// back.
TEST(DailyMissionData, HasFixedBytes) {
    DailyMissionData::Mission mission;
    mission.units = std::vector<uint8_t>{17, 1};
    mission.unitLevels = std::vector<uint8_t>{12, 15};
    mission.unitAbLevels = std::vector<uint8_t>{0, 8};
    mission.state = DailyMissionState::Open;
    mission.battleType = DailyMissionBattleType::SurviveWaves;
    mission.duration = 100;
    mission.cashReward = 1;
    mission.xpReward = 2;
    mission.unitCount = 3;
    mission.heroicReward = 4;
    mission.goldReward = 5;
    mission.scene = BattleScene::Factory;
    // The rewards and the unit count hold the different numbers 1 to 5, so swapped fields would
    // show. A list has its length in four bytes before it, and the ability levels stand last.
    EXPECT_EQ(BytesOf(mission), Plain("01 02000000 1101 02000000 0C0F 01000000 02000000 64000000 01000000 02000000"
                                      "03000000 04000000 05000000 06000000 02000000 0008"));

    DailyMissionData missions;
    missions.soloRewardType = RewardType::VIP;
    missions.soloReward = 9;
    missions.heroicPoint = 30;
    missions.rewardGetted = true;
    // A mission that was not made is a single 00, so a list of three takes 4 + 3 = 7 bytes. The
    // fields don't follow the order of their numbers, and the order of writing is fixed as well.
    EXPECT_EQ(BytesOf(missions), "01" + Field(1, "03000000 000000") + Field(8, "03000000 000000") +
                                     Field(9, "05000000 0000000000") + Field(7, "07000000") + Field(2, "09000000") +
                                     Field(15, "0000000000000000") + Field(4, "1E000000") + Field(10, "00") +
                                     Field(6, "01") + Field(11, "00000000") + Field(12, "00000000") +
                                     Field(13, "00000000") + Field(14, "00000000") + "00");
}

TEST(DailyMissionData, RepairsWhatItLoads) {
    DailyMissionData missions;
    const std::string units = "<UNs Lenght='1'><E0 V='17'/></UNs>";
    SaveUtil::LoadFromXmlContent(missions, "<Root><SoloMissions Lenght='3'><I0>" + units +
                                               "<UnitLevels Lenght='2'><E0 V='7'/><E1 V='8'/></UnitLevels><St V='3'/>"
                                               "</I0><I1>" +
                                               units + "<St V='2'/></I1><I2>" + units +
                                               "<St V='1'/></I2></SoloMissions><CMs Lenght='1'><I0/></CMs>"
                                               "<HP V='12'/></Root>");
    ASSERT_EQ(missions.soloMissions().size(), 3u);
    // Two zeros, as many as there are unit levels, not units.
    EXPECT_EQ(missions.soloMissions()[0]->unitAbLevels(), (std::vector<uint8_t>{0, 0}));
    // Of the states 3, 2 and 1, two count as complete.
    EXPECT_EQ(missions.completeSolo(), 2);
    EXPECT_EQ(missions.coopMissions(), DailyMissionData::Missions(3)) << "a list of the wrong length begins anew";
    EXPECT_EQ(missions.completeCoop(), 0);
    EXPECT_EQ(missions.heroicPoint(), 12);

    DailyMissionData copy;
    LoadBytes(copy, BytesOf(missions));
    EXPECT_EQ(copy.completeSolo(), 2);
    EXPECT_TRUE(copy.needRegenerate()) << "missions that were not made are none again";
}

TEST(DailyMissionData, BeginsToday) {
    const Engine::ManualClock clock(Engine::DateTime(2024, 3, 5, 10, 20, 30));
    DailyMissionData missions;
    // The time of day, 10:20:30, is cut off here, while a date that is set below keeps its time.
    EXPECT_EQ(missions.startTime(), Engine::DateTime(2024, 3, 5));
    EXPECT_NE(missions.startTimeL(), 0);
    missions.setStartTime(Engine::DateTime(2023, 1, 2, 3, 4, 5));
    EXPECT_EQ(missions.startTime(), Engine::DateTime(2023, 1, 2, 3, 4, 5));
}
