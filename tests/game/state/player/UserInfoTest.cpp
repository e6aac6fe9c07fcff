// Tests the player's private record: his belongings and his statistics.
#include "game/state/player/UserInfo.h"

#include <gtest/gtest.h>

#include "engine/time/ManualClock.h"
#include "game/state/player/ServerRewards.h"
#include "tests/game/state/Bytes.h"

using namespace Olvex::Game;
using Olvex::Framework::IO::SaveUtil;
using Zub::Service::DivisionId;
using Zub::Service::InvadeType;
using Zub::Service::LeagueId;

namespace {

// Fills an inventory with a few entries and follows it through writing, reading, checking,
// searching and copying. Nearly all tests start from MakeInfo or from a new record, and state the
// expected bytes field by field. Damaged input is built by hand to show that one bad field costs
// only itself. The rewards are tested twice, as one field of the inventory and as a record of
// their own, which has no field numbers.
const std::string Long = "0000000000000000";
const std::string Int = "00000000";

UnitState MakeUnit(uint8_t id, uint8_t level) {
    UnitState unit;
    unit.id = id;
    unit.level = level;
    return unit;
}

WeaponState MakeWeapon(uint8_t id, uint8_t level) {
    WeaponState weapon;
    weapon.id = id;
    weapon.upgradeLevel = level;
    return weapon;
}

// An inventory with one or two entries in each list.
std::shared_ptr<UserInfo> MakeInfo() {
    auto info = UserInfo::CreateUserInfo();
    info->cash = 2000;
    info->golds = 30;
    LootState helmet;
    helmet.id = 4;
    helmet.unlockedParts = 2;
    info->helmets = std::vector{helmet};
    info->units = std::vector{MakeUnit(7, 5), MakeUnit(9, 1)};
    info->weapons = std::vector{MakeWeapon(3, 8)};
    info->packs = std::vector<bool>{true, false};
    info->assState = std::vector<int32_t>{-1};
    const auto task = std::make_shared<TaskData>();
    task->name = "UU";
    // The second task is null on purpose: a list may hold such entries, and they must be written
    // as a single 00.
    info->tasks = std::vector<std::shared_ptr<TaskData>>{task, nullptr};
    info->rewards()->invite = std::make_shared<ServerRewards::InviteFriends>();
    // rewards() hands out a shared object, so the invitation is changed in place and belongs to
    // the inventory at once.
    info->rewards()->invite()->count = 3;
    info->rewards()->invite()->isValid = true;
    info->vip.Edit().enable = true;
    info->vip.Edit().startTime = 1;
    return info;
}

} // namespace

TEST(UserInfo, HasFixedBytes) {
    // Field 32 holds a time that MakeInfo doesn't set. With the clock standing at the start of
    // 2024 its bytes are the same in each run.
    const Engine::ManualClock clock(Engine::DateTime(2024, 1, 1));
    const std::string statistics = BytesOf(Statistics()); // with the byte that says that there is a record
    // A list begins with its count in 4 bytes, and each record in it with a 01. The helmet with id
    // 4 and 2 parts therefore gives 01000000 010402, and the cash of 2000, which is 0x07D0, gives
    // D0070000. In the rewards, field 35, the invitation is the third part and the only one that
    // is there.
    EXPECT_EQ(BytesOf(*MakeInfo()),
              "01" + Field(1, "01") + Field(2, "D0070000") + Field(3, "1E000000") + Field(4, Int) +
                  Field(5, "01000000 010402") + Field(6, Int) + Field(7, Int) + Field(8, Int) +
                  Field(9, "02000000 01070005000000000000 01090001000000000000") +
                  Field(10, "01000000 01030800000000") + Field(11, statistics) + Field(12, Long) +
                  Field(13, "01 00 00000000") + Field(14, "01 0000" + Long) + Field(15, "00") + Field(16, "01 00") +
                  Field(17, "01 01 00000000 0100000000000000") + Field(18, "00") + Field(19, "00") + Field(20, Int) +
                  Field(21, "05") + Field(22, "00") + Field(23, Long) + Field(24, "01000000 FFFFFFFF") +
                  Field(25, "03") + Field(26, "02000000 01 01025555 00000000" + Long + "00000000 00") +
                  Field(27, Long) + Field(28, Long) + Field(29, Int) + Field(30, "00") + Field(31, Long) +
                  Field(32, "00C000995C0ADC48") + Field(33, Int) + Field(34, "02000000 0100") +
                  Field(35, "01 00 00 01 03000000 01 00 00") + Field(36, "00") + Field(37, Long) + Field(38, Long) +
                  Field(39, "01 00000000 0040546A745C0300") + Field(40, Int) + Field(41, "00") + Field(42, "0100") +
                  Field(43, "00") + Field(44, Long) + Field(45, "0100") + Field(46, Int) + "00")
        << OnlyNewFields;
}

TEST(UserInfo, ComesBackFromBothForms) {
    const auto info = MakeInfo();
    UserInfo fromBytes, fromXml;
    LoadBytes(fromBytes, BytesOf(*info));
    SaveUtil::LoadFromXmlContent(fromXml, SaveUtil::SaveToXmlContent(*info));
    for (const UserInfo* loaded : {&fromBytes, &fromXml}) {
        EXPECT_EQ(loaded->tasks().size(), 2u);
        // Reading must not count as a change, or each loaded player would be saved again at once.
        EXPECT_FALSE(loaded->isDirty());
    }
    // The missing task was read as an empty one.
    EXPECT_EQ(fromXml.tasks()[1], nullptr);
    // An empty task is written with all its values, a null one as 00. Without this line the bytes
    // would differ although nothing else was lost.
    fromBytes.tasks.Edit()[1] = nullptr;
    EXPECT_EQ(BytesOf(fromBytes), BytesOf(*info));
    EXPECT_EQ(BytesOf(fromXml), BytesOf(*info));
}

// The service's answers contain records of other players, who may have manipulated them.
TEST(UserInfo, TakesWhatItCanFromDamagedData) {
    // Cash, field 2, is 7 and golds, field 3, is 8 in each case, mostly on both sides of the
    // damage, so both arrive only if reading goes on at the next field. The counts are -1,
    // 2147483647 and 1 without any entry. In the last case field 9 announces 14 bytes, but only 6
    // follow.
    struct {
        std::string what;
        std::string bytes;
    } const cases[] = {
        {"a negative count", "01" + Field(2, "07000000") + Field(9, "FFFFFFFF") + Field(3, "08000000") + "00"},
        {"a count beyond the end", "01" + Field(2, "07000000") + Field(9, "FFFFFF7F") + Field(3, "08000000") + "00"},
        {"a count beyond its field", "01" + Field(2, "07000000") + Field(9, "01000000") + Field(3, "08000000") + "00"},
        {"a broken text length",
         "01" + Field(2, "07000000") + Field(26, "01000000 01 01 FFFFFFFFFFFF01") + Field(3, "08000000") + "00"},
        {"unknown fields",
         "01" + Field(42, Int) + Field(2, "07000000") + Field(200, "01") + Field(3, "08000000") + "00"},
        {"no end", "01" + Field(3, "08000000") + Field(2, "07000000") + "09 0E 01000000 0107"},
    };
    for (const auto& [what, bytes] : cases) {
        UserInfo info;
        LoadBytes(info, bytes);
        EXPECT_EQ(info.cash(), 7u) << what;
        EXPECT_EQ(info.golds(), 8u) << what;
        // A list that can't be read in full is left empty, not half filled.
        EXPECT_TRUE(info.units().empty()) << what;
        // No case contains the version, so it keeps the value of a new record.
        EXPECT_EQ(info.version(), 1) << what;
    }
    UserInfo nothing;
    LoadBytes(nothing, "01");
    // Even a record without any field gets its rewards, so callers can use them without a check.
    EXPECT_NE(nothing.rewards(), nullptr);
}

TEST(UserInfo, DropsRewardsThatAreNone) {
    // 1000 golds are the most that a valid reward may give: 1001 is dropped, and so are 5 golds
    // that aren't marked as valid.
    struct {
        int golds;
        bool isValid;
        bool stays;
    } const cases[] = {{1000, true, true}, {1001, true, false}, {5, false, false}};
    for (const auto& [golds, isValid, stays] : cases) {
        const auto info = UserInfo::CreateUserInfo();
        const auto finish = std::make_shared<DieHardFinish>();
        finish->golds = golds;
        finish->isValid = isValid;
        // The same reward is put in both places, because Validate has to clear each of them.
        info->absDieHard = finish;
        info->rewards()->dieHard = finish;
        info->Validate();
        EXPECT_EQ(info->absDieHard() != nullptr, stays) << golds;
        EXPECT_EQ(info->rewards()->dieHard() != nullptr, stays) << golds;
    }
}

TEST(UserInfo, FindsWhatThePlayerOwns) {
    const auto info = MakeInfo();
    EXPECT_EQ(info->GetUnit(7).level(), 5);
    // Unit 8 isn't owned. The answer is then a record with the lowest tiers, not an error.
    EXPECT_EQ(info->GetUnit(8).tier(), 1);
    EXPECT_EQ(info->GetUnit(8).abilityTier(), 1);
    EXPECT_EQ(info->GetHelmet(4).unlockedParts(), 2);
    // Helmets and glasses have separate ids: the helmet 4 says nothing about the glasses 4.
    EXPECT_EQ(info->GetGlasses(4).unlockedParts(), 0);

    // MakeInfo leaves the record changed, so without this call the check for a change below would
    // prove nothing.
    info->ClearDirtyAll();
    info->SetWeapon(3, 9);
    EXPECT_EQ(info->GetWeapon(3).upgradeLevel(), 9);
    EXPECT_TRUE(info->isDirty()) << "changes of an entry count";
    info->RemoveWeapon(3);
    // Removing a weapon that is gone does nothing.
    info->RemoveWeapon(3);
    EXPECT_TRUE(info->weapons().empty());
    EXPECT_EQ(info->units().size(), 2u);

    // The argument is the highest index that must exist, so 4 makes five entries. The smaller 1
    // afterwards doesn't shorten the list.
    info->MakePackSize(4);
    info->MakePackSize(1);
    EXPECT_EQ(info->packs(), (std::vector<bool>{true, false, false, false, false}));
}

// Wins are battles minus losses, and the ratio is wins through losses: 10 and 4 give 6 and 1.5.
// Without losses the ratio is the number of wins, which avoids a division by zero. More losses
// than battles give 0 wins, and a difference beyond the range of int stops at INT32_MAX.
TEST(UserInfo, CountsWins) {
    struct {
        int battles, loses, wins;
        float ratio;
    } const cases[] = {{10, 0, 10, 10}, {10, 4, 6, 1.5}, {3, 5, 0, 0}, {INT32_MAX, -5, INT32_MAX, 2147483647.0f}};
    for (const auto& [battles, loses, wins, ratio] : cases) {
        UserInfo info;
        info.stats.totalBattles = info.stats.leagueBattles = battles;
        info.stats.totalLoses = info.stats.leagueLoses = loses;
        EXPECT_EQ(info.totalWins(), wins);
        EXPECT_EQ(info.leagueWins(), wins);
        EXPECT_EQ(info.totalWL(), ratio);
        EXPECT_EQ(info.leagueWL(), ratio);
    }
}

TEST(UserInfo, IsCopiedButForRewardsAndTasks) {
    const auto info = MakeInfo();
    UserInfo copy = info->CloneCopy();
    // The lists and statistics of a copy are its own, but rewards and tasks are the same objects,
    // so changes to those reach both records.
    copy.units.Edit()[0].level = 99;
    copy.stats.kills = 7;
    EXPECT_EQ(info->GetUnit(7).level(), 5);
    EXPECT_EQ(info->stats.kills(), 0);
    EXPECT_EQ(copy.rewards(), info->rewards());
    EXPECT_EQ(copy.tasks(), info->tasks());
}

TEST(ServerRewards, HaveFixedBytes) {
    ServerRewards rewards;
    rewards.league = std::make_shared<LeagueFinish>();
    rewards.league()->league = LeagueId{19};
    rewards.league()->cash = 1;
    rewards.league()->place = 2;
    rewards.league()->isValid = true;
    rewards.division = std::make_shared<DivisionFinish>();
    rewards.division()->squadId = "s";
    rewards.division()->squadPlace = 1;
    rewards.division()->squadGoldReward = 2;
    rewards.division()->newDivision = DivisionId{8};
    rewards.division()->preDivision = DivisionId{7};
    rewards.division()->playerGoldReward = 3;
    rewards.division()->playerSquadPoints = 4;
    rewards.division()->squadIcon = 5;
    rewards.invasion = std::make_shared<InvasionFinish>();
    rewards.invasion()->place = 1;
    rewards.invasion()->reward = 2;
    rewards.invasion()->invadeType = InvadeType{7};
    rewards.invasion()->senderSquadName = "n";
    rewards.invasion()->senderSquadIcon = 3;
    rewards.invasion()->invasionId = "i";
    rewards.invasion()->isValid = true;
    rewards.dieHard = std::make_shared<DieHardFinish>();
    rewards.dieHard()->golds = 1;
    rewards.dieHard()->place = 2;
    rewards.dieHard()->winstreak = 3;
    const std::string bytes = BytesOf(rewards);
    // The parts stand in the order league, division, invitation, invasion, die hard, each with a
    // leading 01, or a lone 00 if there is none. The league's id 19 is 0x13 and gives 13000000.
    EXPECT_EQ(bytes, Plain("01"
                           "01 13000000 01000000 02000000 01"
                           "01 010173 01000000 02000000 08000000 07000000 03000000 04000000 00 05000000 00"
                           "00"
                           "01 01000000 02000000 07000000 00 01016E 03000000 010169 01"
                           "01 01000000 02000000 03000000 00"));

    ServerRewards loaded;
    LoadBytes(loaded, bytes);
    EXPECT_EQ(loaded.league()->place(), 2);
    EXPECT_EQ(loaded.invasion()->invasionId(), "i");
    // The division and the die hard reward were written, but isValid was never set in them, so
    // reading drops them.
    EXPECT_EQ(loaded.division(), nullptr) << "it is not valid";
    EXPECT_EQ(loaded.invite(), nullptr) << "there was none";
    EXPECT_EQ(loaded.dieHard(), nullptr);
    // Dropping them does not count as a change.
    EXPECT_FALSE(loaded.isDirty());
}
