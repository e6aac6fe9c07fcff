// Tests the records with the player's units, weapons and other items.
#include "game/state/player/InventoryStates.h"

#include <gtest/gtest.h>

#include "game/state/player/Statistics.h"
#include "tests/game/state/Bytes.h"

using namespace Olvex::Game;
using Zub::Service::LeagueId;

// The service and all installed games rely on these bytes, so they can't be changed. The first 1 says that there is a
// record.
TEST(InventoryStates, HaveFixedBytes) {
    // The values show width and byte order: the lowest byte comes first, so 1000 = 0x3E8 becomes
    // E8030000 and -2 becomes FEFFFFFF. These records have no field numbers or lengths, so the
    // place alone tells what a byte means.
    LootState loot;
    loot.id = 4;
    loot.unlockedParts = 2;

    UnitState unit;
    unit.id = 7;
    unit.tier = 2;
    unit.level = 5;
    unit.abilityTier = 1;
    unit.power = 1000;

    WeaponState weapon;
    weapon.id = 30;
    weapon.upgradeLevel = 9;
    weapon.power = -2;

    PiggyBankState piggyBank;
    piggyBank.level = 3;
    piggyBank.golds = 500;

    DailyGoldState dailyGold;
    dailyGold.level = 1;
    dailyGold.claimedDay = 6;
    dailyGold.boughtDate = 0x4123456789ABCDEF;

    DailyMissionPoints dailyMission;
    dailyMission.heroicPoint = 30;

    VIPState vip;
    vip.enable = true;
    vip.duration = 86400.0f;
    vip.startTime = 1;

    AchievementState achievement;
    achievement.id = 1;
    achievement.count = 2;
    achievement.upgradeLevel = 3;

    // The name is written as 01, its length in one byte and its letters; a new TaskData has a
    // single 00 in that place.
    TaskData task;
    task.name = "UW";
    task.itemId = 12;
    task.duration = 1.0f;

    LeagueInfo league;
    league.id = LeagueId{19};

    const std::pair<std::string, std::string> cases[] = {
        {BytesOf(loot), "01 0402"},
        {BytesOf(unit), "01 0702050100 E8030000"},
        {BytesOf(weapon), "01 1E09 FEFFFFFF"},
        {BytesOf(piggyBank), "01 03 F4010000"},
        {BytesOf(dailyGold), "01 0106 EFCDAB8967452341"},
        {BytesOf(dailyMission), "01 1E"},
        {BytesOf(vip), "01 01 00C0A847 0100000000000000"},
        {BytesOf(achievement), "01 01000000 02000000 03000000"},
        {BytesOf(task), "01 01025557 0C000000 0000000000000000 0000803F"},
        {BytesOf(TaskData()), "01 00 00000000 0000000000000000 00000000"},
        {BytesOf(league), "01 13000000 0000000000000000"},
    };
    for (const auto& [bytes, expected] : cases) EXPECT_EQ(bytes, Plain(expected)) << OnlyNewFields;
}

TEST(InventoryStates, KnowTheirChanges) {
    WeaponState weapon;
    // A new weapon already has this power, so nothing changes.
    weapon.power = 0;
    EXPECT_FALSE(weapon.isDirty());
    weapon.power = 5;
    EXPECT_TRUE(weapon.isDirty());

    // The copy begins unchanged, though the weapon it comes from is marked.
    const WeaponState copy = weapon.CloneCopy();
    EXPECT_FALSE(copy.isDirty());
    EXPECT_EQ(copy.power(), 5);

    LeagueInfo league;
    league.id = LeagueId{0};
    EXPECT_TRUE(league.isDirty()) << "setting the league always counts";
}

TEST(Statistics, HaveFixedBytes) {
    Statistics statistics;
    statistics.kills = 258;
    statistics.timePlayed = 1;
    statistics.bestLeagueId = 19;

    std::string expected = "01";
    // Adds fields that share a value. The numbers are given in the order of writing, which is why
    // 30 and 31 stand near the front.
    const auto add = [&](std::initializer_list<int> numbers, const std::string& value) {
        for (const int number : numbers) expected += Field(number, value);
    };
    add({30, 2, 3, 4, 31}, "00000000");
    add({5}, "02010000");
    add({6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 21}, "00000000");
    // The play time is a double, 1.0 in eight bytes.
    add({22}, "000000000000F03F");
    add({23}, "13");
    add({24, 25, 26}, "00000000");
    add({27, 28, 29}, "00");
    expected += "00";
    EXPECT_EQ(BytesOf(statistics), expected) << OnlyNewFields;
    // 25 fields of 6 bytes, one of 10, four of 3 and the closing 00 make 150 + 10 + 12 + 1 = 173,
    // after the leading 01.
    EXPECT_EQ(expected.size() / 2, 1 + 173u);
}
