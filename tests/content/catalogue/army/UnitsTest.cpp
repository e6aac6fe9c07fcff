// Tests the units in the catalogue: levels, tiers, abilities and the player's army.
#include "content/catalogue/Table.h"
#include "engine/objects/Object.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/ActorManager.h"
#include "game/menus/units/UnitPanels.h"
#include "tests/content/catalogue/PlainUnit.h"
#include "tests/content/catalogue/army/Army.h"

using namespace Olvex::Game;

namespace {

using Slots = std::vector<uint8_t>;

constexpr uint8_t Gunner = 1; // owned from the start; tier 1
constexpr uint8_t Guard = 9;  // unlocked at rank 3; tier 1
constexpr uint8_t Drone = 10; // unlocked at rank 13; tier 3

// These tests work on the real units of the catalogue, so expected numbers such as 140 health have
// to follow when the balancing changes.
class UnitsTest : public Army {
protected:
    static void Buy(const Slots& ids) {
        // The database buys by the entity's own id, so the numeric id used in slots and states is
        // translated first.
        for (const uint8_t id : ids) database().Buy(unit(id).id);
    }

    static UnitState State(uint8_t id, uint8_t tier, uint8_t level, uint8_t abilityTier = 0, uint8_t abilityLevel = 0) {
        UnitState state;
        state.id = id;
        state.tier = tier;
        state.level = level;
        state.abilityTier = abilityTier;
        state.abilityLevel = abilityLevel;
        return state;
    }

    // Tier and level of the unit, and of its ability.
    static std::array<int, 4> Progress(uint8_t id) {
        const UnitEntity& each = unit(id);
        // The ability is read without a null check, so this suits only units that have one.
        return {each.tier(), each.currentLevel(), each.ability()->tier(), each.ability()->currentLevel()};
    }
};

} // namespace

TEST(UnitTiers, LimitTheLevels) {
    // Both sides of a border are tested: 5 is the last level of tier 1 and 6 already needs tier 2.
    // Only the first entry names std::pair; the element type is deduced from it and the bare
    // braces take it on.
    for (const auto& [level, tier] : {std::pair(0, 1), {5, 1}, {6, 2}, {125, 7}, {126, 8}}) {
        EXPECT_EQ(Units::GetUnitUpgradeLevelTier(level), tier) << level;
    }
    // Tiers outside the range are clamped here, -1 to no levels and 9 to the 125 of tier 7,
    // whereas the start rank of tier 9 below throws.
    for (const auto& [tier, level] : {std::pair(-1, 0), {0, 0}, {1, 5}, {7, 125}, {9, 125}}) {
        EXPECT_EQ(Units::GetUnitMaxUpgradeInTier(tier), level) << tier;
    }
    EXPECT_THROW(Units::GetTierStartRank(9), Engine::OutOfRange);
}

TEST_F(UnitsTest, ValuesGrowToThriceTheirStart) {
    const UnitEntity& gunner = unit(Gunner);
    EXPECT_EQ(gunner.GetInfo(0).health, 140);
    // Level 62 is just short of half of 125. Between the whole numbers shown, 140 + 281 * 62 / 125
    // is 279.4, and the fraction is dropped.
    EXPECT_EQ(gunner.GetInfo(62).health, 279) << "rounded down";
    EXPECT_EQ(gunner.GetInfo(125).health, 421);
    // A level is stored in a byte and may be as high as 255; beyond 125 the values stay at their
    // end.
    EXPECT_EQ(gunner.GetInfo(255).health, 421);
    EXPECT_FLOAT_EQ(gunner.GetInfo(0).damage, 9.9f);

    const UnitAbilityEntity& ability = *gunner.ability();
    EXPECT_EQ(ability.GetInfo(17, 2).percent, 30);
    EXPECT_EQ(ability.GetInfo(35, 2).percent, 52) << "one level before the last, which is never sold";
    // The second argument is the tier. An ability opens at tier 2, whatever its level.
    EXPECT_TRUE(ability.GetInfo(0, 1).isLocked);
    EXPECT_FALSE(ability.GetInfo(0, 2).isLocked);
    // This ability counts seconds, where less is better: the value falls from 12 to 8, so code
    // that compares levels must not expect rising numbers.
    EXPECT_EQ(unit(12).ability()->GetInfo(20, 7).percent, 12) << "seconds, as he buys it";
    EXPECT_EQ(unit(12).ability()->GetInfo(35, 7).percent, 8) << "they fall";

    // With one level left there is no distance to divide the growth over. The end value is
    // expected even at level 0, not a division by zero.
    ability.upgrade().levels.resize(1);
    EXPECT_EQ(ability.GetInfo(0, 2).percent, 52) << "there is no way to go";
}

TEST_F(UnitsTest, LateUnitsBeginWhereTheTierBelowEndsAlsoInAnEconomyThatIsLoadedLater) {
    // The drone starts in tier 3 at level 15, where tier 2 ends, and its ability has a starting
    // level too. A late unit is thus not far behind those trained from the beginning.
    EXPECT_EQ(Progress(Drone), (std::array{3, 15, 4, 5}));
    EXPECT_EQ(unit(Drone).maxAvailableUpgrades(), 30);
    EXPECT_EQ(Progress(Guard), (std::array{1, 0, 2, 0}));
    // Clearing the data must not drop the starting levels to zero; they have to be applied again
    // to the fresh economy.
    database().ClearAllData();
    EXPECT_EQ(Progress(Drone), (std::array{3, 15, 4, 5}));
}

TEST_F(UnitsTest, TheLastLevelOfATierNeedsAPromotionWhichNeedsARank) {
    UnitEntity& gunner = unit(Gunner);
    SetRank(4);
    SetLevel(gunner, 4);
    EXPECT_TRUE(gunner.canUpgrade());
    // Tier 1 ends at level 5, so level 4 is 4 / 5 of the way.
    EXPECT_FLOAT_EQ(gunner.tierProgress(), 0.8f);
    SetLevel(gunner, 5);
    EXPECT_FALSE(gunner.canUpgrade());
    // The tier is full, but at rank 4 the promotion is still closed. It opens at rank 5, and until
    // then the gunner can neither be upgraded nor promoted.
    EXPECT_FALSE(gunner.canTierUp());
    EXPECT_TRUE(gunner.ability()->isLocked());

    SetRank(5);
    ASSERT_TRUE(gunner.canTierUp());
    gunner.TierUp();
    EXPECT_TRUE(gunner.canUpgrade());
    // Level 5 is the end of tier 1 and at the same time the start of tier 2, so the promotion
    // turns full progress into none. It also unlocks the ability.
    EXPECT_EQ(gunner.tierProgress(), 0);
    EXPECT_FALSE(gunner.ability()->isLocked());

    SetRank(70);
    // More calls than there are tiers: those after tier 8 must have no effect.
    for (int i = 0; i < 10; ++i) gunner.TierUp();
    EXPECT_EQ(gunner.tier(), 8);
    EXPECT_FALSE(gunner.canTierUp());
    // The last tier counts as complete, with full progress and nothing left to sell, although the
    // test has set no level above 5.
    EXPECT_FALSE(gunner.canUpgrade());
    EXPECT_EQ(gunner.tierProgress(), 1);
}

TEST_F(UnitsTest, AnAbilityHasTiersOfItsOwn) {
    UnitAbilityEntity& ability = *unit(Gunner).ability();
    EXPECT_FALSE(ability.canUpgrade()) << "locked";
    unit(Gunner).TierUp();
    EXPECT_TRUE(ability.canUpgrade());
    SetLevel(ability, 5);
    // Being below the available levels, 5 of 10, isn't enough for an upgrade. The next level also
    // asks for tier 3, which the ability hasn't reached.
    EXPECT_EQ(ability.requiredTierToUpgrade(), 3);
    EXPECT_FALSE(ability.canUpgrade());
    EXPECT_EQ(ability.maxAvailableUpgrades(), 10);
    SetLevel(ability, 12);
    // Progress follows the level here: 12 is 2 of the 5 levels past 10.
    EXPECT_FLOAT_EQ(ability.tierProgress(), 0.4f);

    // Its own promotions end at tier 7. Only the unit's base tier, set to 8 below, carries the
    // ability further.
    for (int i = 0; i < 10; ++i) ability.TierUp();
    EXPECT_EQ(ability.tier(), 7);
    EXPECT_EQ(ability.tierProgress(), 1);
    unit(Gunner).baseTier = 8;
    EXPECT_EQ(ability.tier(), 8);
    EXPECT_EQ(ability.tierProgress(), 1);
}

TEST_F(UnitsTest, EachLevelThatIsSoldMakesItsUnitOrAbilityBetter) {
    for (const Engine::Ref<UnitEntity>& each : units()) {
        SCOPED_TRACE(each->uiName());
        UnitAbilityEntity& ability = *each->ability();
        // Promotes both as far as they go first, because the available levels depend on the tier
        // and the loops below would otherwise stop early.
        for (int i = 0; i < Units::MaxTier; ++i) each->TierUp(), ability.TierUp();
        for (int level = each->currentLevel(); level < each->maxAvailableUpgrades(); ++level) {
            // Attack and health are added up, so a level may improve just one of them and still
            // count as better.
            const UnitEntity::UnitInfo before = each->GetInfo(level), after = each->GetInfo(level + 1);
            EXPECT_GT(after.attack + after.health, before.attack + before.health) << level;
        }
        // Compares what the player is shown, since two levels that look the same would be money
        // for nothing. ShownPercent has to grow even for an ability whose raw value falls.
        const auto shownAt = [&](int level) { return ShownPercent(ability, ability.GetInfo(level, 8).percent); };
        const int last = ability.maxAvailableUpgrades();
        for (int level = ability.currentLevel(); level < last; ++level) EXPECT_GT(shownAt(level + 1), shownAt(level));
        // The last level on sale must already show the full value, as the level behind it can't be
        // bought.
        EXPECT_EQ(shownAt(last), ShownPercent(ability, ability.maxPercent()));
    }
}

TEST_F(UnitsTest, UpgradesThatWaitComeBeforeNews) {
    // Rank 3 opens the guard, which makes him the news as long as no finished upgrade is waiting.
    SetRank(3);
    SetMoney(10'000);
    EXPECT_EQ(units().GetMostImportantUnit(), &unit(Guard));

    unit(Drone).ability()->CreateUpgradeTask();
    Pass(3'600);
    EXPECT_EQ(units().GetMostImportantUnit(), &unit(Drone));
    EXPECT_EQ(unit(Drone).actionCount(), 1);
    // The drone's task belongs to its ability, and those are counted apart from the upgrades of
    // units.
    EXPECT_EQ(UnitEntity::GetUpgradeTasksCount(), 0);

    unit(Gunner).CreateUpgradeTask();
    EXPECT_EQ(units().GetMostImportantUnit(), &unit(Drone)) << "the gunner's time is not over";
    Pass(3'600);
    // Now both upgrades wait to be collected, and the gunner comes before the drone although his
    // was started later.
    EXPECT_EQ(units().GetMostImportantUnit(), &unit(Gunner));

    // Time alone raises no level: the finished upgrade waits for this call, here and for the
    // ability.
    unit(Gunner).GetUpgradeTask()->FinishNow();
    UnitAbilityEntity::GetActiveUpgradeTask()->FinishNow();
    EXPECT_EQ(Progress(Gunner), (std::array{1, 1, 2, 0}));
    EXPECT_EQ(Progress(Drone), (std::array{3, 15, 4, 6}));
    // Just the two prices are gone, 3,150 together. Finishing tasks whose time is over costs
    // nothing more.
    EXPECT_EQ(cash(), 10'000u - 640 - 2'510);
    unit(Guard).ReadActions();
    EXPECT_EQ(units().GetMostImportantUnit(), nullptr);
}

TEST_F(UnitsTest, AStateBringsTheTiersThatItsLevelsNeed) {
    // Three kinds of input: tiers too low for their levels, an unknown id, and values beyond the
    // maximum. The unknown one is reported and skipped without stopping the others.
    units().UpdateStates(std::vector{State(Guard, 1, 40, 1, 22), State(31, 2, 10), State(Gunner, 255, 255, 0, 255)});
    EXPECT_EQ(TakeComplaints(), "Invalid Unit Id '31'; ");
    EXPECT_TRUE(unit(Guard).isBought());
    // Level 40 lifts the unit from tier 1 to 4, and level 22 lifts its ability from 1 to 5.
    EXPECT_EQ(Progress(Guard), (std::array{4, 40, 5, 22}));

    SetRank(2);
    const std::vector<UnitState> states = units().GetStateOfBoughtUnits();
    ASSERT_EQ(states.size(), 2u);
    // States come in the order of the catalogue, not of the update, so the gunner is first. His
    // 255s have been cut to tier 8, level 125 and ability level 35.
    EXPECT_EQ(states[0].tier(), 8);
    EXPECT_EQ(states[0].level(), 125);
    EXPECT_EQ(states[0].abilityLevel(), 35);
    EXPECT_EQ(states[1].level(), 40);
    EXPECT_EQ(states[1].abilityLevel(), 22) << "he has paid for it, though the rank has not opened the guard yet";
}

TEST_F(UnitsTest, LevelsAboveTheirTierAndTiersAboveTheirLevelAreRepaired) {
    SetLevel(unit(Gunner), 40);
    SetLevel(*unit(Gunner).ability(), 30);
    // The count of a unit or ability holds its tier, so this makes a guard of tier 6 with levels
    // for far less.
    unit(Guard).setCount(6);
    SetLevel(unit(Guard), 15);
    unit(Guard).ability()->setCount(7);
    SetLevel(*unit(Guard).ability(), 16);
    units().ValidateErrors();
    // Where the level is too high, the tier wins: tier 1 allows 5 levels and the ability's tier 2
    // allows 10, so 40 and 30 are cut.
    EXPECT_EQ(Progress(Gunner), (std::array{1, 5, 2, 10}));
    // Where the tier is too high, the level wins: level 15 justifies tier 3 instead of 6, and
    // ability level 16 justifies tier 4 instead of 7.
    EXPECT_EQ(Progress(Guard), (std::array{3, 15, 4, 16}));
}

TEST_F(UnitsTest, EqualSettingsEvenOutTheBattleButNotWhatIsSaved) {
    unit(Gunner).UpdateState(State(Gunner, 3, 20));
    // Has to be read before equal settings are switched on, because GetInfo then answers with the
    // lowered level.
    const int ownPower = unit(Gunner).GetInfo(20).power;
    info().units = std::vector{State(Gunner, 3, 20), State(Guard, 1, 5)};
    BattleManager::equalSettings = true;
    MeetOpponent(20).info->units = std::vector{State(Gunner, 2, 8)};
    // The lower level of both sides counts, 8 instead of 20. A unit the opponent doesn't have,
    // like the guard, falls to level 0.
    EXPECT_EQ(unit(Gunner).GetInfo(20).level, 8);
    EXPECT_EQ(unit(Guard).GetInfo(5).level, 0);
    EXPECT_EQ(unit(static_cast<uint8_t>(UnitNames::Turret)).GetInfo(5).level, 0) << "nobody can train it";
    EXPECT_EQ(unit(Gunner).GetState().power(), ownPower);
}

TEST_F(UnitsTest, EachCategoryHasTwoSlots) {
    // Two neighbouring slots belong to each category; the guard and unit 14 share the third and
    // fourth.
    player().selectedUnits = Slots{0, 0, 0, 14, 0, 0, 0, 0};
    player().covertSlot = Guard;
    unit(Guard).Equip();
    // Equipping moves the guard out of the covert slot, so he is never in both places.
    EXPECT_EQ(player().covertSlot(), 0);
    unit(Drone).Equip();
    // The drone belongs to the same pair, which now holds 9 and 14. It is refused with a complaint
    // instead of pushing one of them out.
    EXPECT_EQ(TakeComplaints(), "Can not equip unit all slots is equipped; ");
    unit(14).Unequip();
    unit(17).Equip();
    EXPECT_EQ(player().selectedUnits(), (Slots{0, 0, 9, 0, 0, 0, 17, 0}));
    EXPECT_FALSE(unit(34).isEquipped());

    player().selectedUnits.Edit()[3] = 200;
    // Counting also clears the unknown id from its slot, so the selection read afterwards is
    // already repaired.
    EXPECT_EQ(units().GetEquipCount(UnitCategory::Defender), 1);
    EXPECT_EQ(player().selectedUnits()[3], 0);
}

// Below rank 18 the covert slot is ignored even when it is filled. From then on it adds one unit,
// unless it is empty or repeats one that is selected.
TEST_F(UnitsTest, TheCovertSlotCountsFromRank18) {
    player().selectedUnits = Slots{Gunner, 0, 0, 0, 0, 0, 0, 0};
    const struct {
        int rank;
        uint8_t covert;
        size_t equipped;
    } cases[] = {{17, Guard, 1}, {18, Guard, 2}, {18, Gunner, 1}, {18, 0, 1}};
    for (const auto& each : cases) {
        SetRank(each.rank);
        player().covertSlot = each.covert;
        EXPECT_EQ(units().GetEquippedUnits().size(), each.equipped) << each.rank << " " << int{each.covert};
    }
}

TEST_F(UnitsTest, TheSelectionIsRepaired) {
    // In the second row the cleared slots stay empty although the gunner and the guard are owned.
    // In the last two rows four of the six ids remain: 1 and 2 replace both shooters, but without
    // 2 only one can be replaced, so 9 takes the place of 10 as well.
    const struct {
        const char* what;
        Slots bought, before, after;
    } cases[] = {
        {"empty slots are filled", {9, 14, 17}, {0, 0, 14, 0, 0, 0, 0, 0}, {1, 0, 14, 9, 0, 0, 17, 0}},
        {"what may not be there goes", {9}, {9, 2, 200, 34, 0, 0, 0, 0}, {0, 0, 0, 0, 0, 0, 0, 0}},
        {"machines too many are replaced, the shooters first",
         {2, 3, 4, 9, 10, 11, 19, 21},
         {3, 4, 10, 11, 0, 0, 19, 21},
         {1, 2, 10, 11, 0, 0, 19, 21}},
        {"and then the next category",
         {3, 4, 9, 10, 11, 19, 21},
         {3, 4, 10, 11, 0, 0, 19, 21},
         {1, 4, 9, 11, 0, 0, 19, 21}},
    };
    for (const auto& each : cases) {
        // Units bought for an earlier row would otherwise be taken as replacements in this one.
        database().ClearAllData();
        Buy(each.bought);
        player().selectedUnits = each.before;
        player().covertSlot = 14;
        units().ValidateActiveUnits();
        EXPECT_EQ(player().selectedUnits(), each.after) << each.what;
        // The covert slot gives way exactly when its unit, 14, stands in the repaired selection.
        EXPECT_EQ(player().covertSlot() == 0, std::ranges::count(each.after, 14) > 0) << each.what;
    }
}

TEST_F(UnitsTest, ExtraOnesAreNeverCounted) {
    Buy({Guard, Drone});
    SetLevel(unit(Guard), 3);
    // Unit 34 has by far the most uses and still mustn't become the favourite. The guard and the
    // drone are level at 10, and the first of them wins.
    unit(34).setUseCount(50);
    unit(Guard).setUseCount(10);
    unit(Drone).setUseCount(10);
    EXPECT_EQ(units().numberOfUnits(), std::ssize(Olvex::Content::Table("Units")));
    EXPECT_EQ(units().numberOfUnlockedUnits(), 3);
    EXPECT_EQ(units().GetAvailableCount(UnitCategory::Defender), 2);
    EXPECT_EQ(units().GetFavorite(), &unit(Guard));

    const int ofSoldiers = units().numberOfUnlockedSoldierUpgrades();
    const int ofAll = units().numberOfUnlockedUpgrades();
    SetLevel(unit(Guard), 4);
    SetLevel(unit(Drone), 17);
    // The guard gains one level and the drone two, from its starting 15 to 17. As a machine the
    // drone counts only in the total, which grows by 1 + 2.
    EXPECT_EQ(units().numberOfUnlockedSoldierUpgrades(), ofSoldiers + 1);
    EXPECT_EQ(units().numberOfUnlockedUpgrades(), ofAll + 3);
}

TEST_F(UnitsTest, CountsTheLivingOfEachSide) {
    ActorManager actors;
    const auto deploy = [&](const char* side, UnitNames kind) -> PlainUnit& {
        Engine::Object& object = Engine::Object::Make("Unit");
        object.setTag(side);
        object.Add<Olvex::Framework::Health>();
        // The kind is set while the component is being added, so the unit is complete before the
        // manager registers it.
        auto& fighter = object.Add<PlainUnit>([&](PlainUnit& each) { each.kind = kind; });
        actors.Register(fighter);
        return fighter;
    };
    deploy("Player", UnitNames::DefenderDrone);
    deploy("Player", UnitNames::ExplosiveTank);
    deploy("Player", UnitNames::DefenderRifleSoldier);
    deploy("Opponent", UnitNames::DefenderDrone);
    deploy("Opponent", UnitNames::DefenderDrone);
    EXPECT_EQ(unit(Drone).GetAlivesCount(true), 1);
    EXPECT_EQ(unit(Drone).GetAlivesCount(false), 2);
    // A drone is mechanical but no vehicle. The player therefore has two machines, drone and tank,
    // and one vehicle, and the opponent's two drones give no vehicle.
    EXPECT_EQ(UnitEntity::GetAlivesMechanicalCount(true), 2);
    EXPECT_EQ(UnitEntity::GetAlivesVehicleCount(true), 1);
    EXPECT_EQ(UnitEntity::GetAlivesVehicleCount(false), 0);
}
