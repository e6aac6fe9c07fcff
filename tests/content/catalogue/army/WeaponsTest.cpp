// Tests the weapons in the catalogue: values, upgrades and the equipped ones.
#include "engine/objects/Object.h"
#include "game/database/EntityCurves.h"
#include "game/database/army/AllPower.h"
#include "game/state/saving/GameSaver.h"
#include "tests/content/catalogue/army/Army.h"

using namespace Olvex::Game;
using enum WeaponClassType;

namespace {

class WeaponsTest : public Army {
protected:
    // Adds a weapon with ten levels and round numbers to the real ones.
    static WeaponEntity& Invent(const std::function<void(WeaponEntity&)>& change = nullptr) {
        Engine::Object& object = weapons().GetClass(Primary)->object().MakeChild("Prototype");
        // The upgrade is already in place when the weapon is added to its parent object.
        object.MakeChild("Upgrade").Add<EntityUpgrade>().levels.resize(10);
        auto& made = object.Add<WeaponEntity>([&](WeaponEntity& each) {
            each.attack = {100, 205};
            each.power = {10, 20};
            each.ammo = {17, 27};
            each.magazine = {4, 4};
            each.reload = {1, 3};
            // Runs last, so a test can replace the round numbers above.
            if (change) change(each);
        });
        made.SetDatabase(&database());
        return made;
    }

    static WeaponState State(uint8_t id, uint8_t level) {
        WeaponState state;
        state.id = id;
        state.upgradeLevel = level;
        return state;
    }
};

} // namespace

TEST_F(WeaponsTest, ValuesFollowTheLevelAndAreRoundedDown) {
    const WeaponEntity& prototype = Invent();
    // Level 5 of 10 gives 100 + 105 / 2 = 152.5, cut to 152. Reloading runs the other way, from
    // long to short, and is a tenth of a second less than the range says: 3 - 0.1 at the start and
    // 1 - 0.1 at the end. Levels outside 0 to 10 are clamped.
    const struct {
        int level, attack, ammo;
        float reloadTime;
    } cases[] = {
        {-1, 100, 17, 2.9f}, {0, 100, 17, 2.9f}, {5, 152, 22, 1.9f}, {10, 205, 27, 0.9f}, {255, 205, 27, 0.9f}};
    for (const auto& each : cases) {
        const WeaponEntity::WeaponInfo values = prototype.GetInfo(each.level);
        EXPECT_EQ(values.attack, each.attack) << each.level;
        EXPECT_EQ(values.ammo, each.ammo) << each.level;
        EXPECT_NEAR(values.reloadTime, each.reloadTime, 1e-5) << each.level;
    }

    prototype.weaponClass().curves().defaultCurve = Engine::Curve::Linear(0, 0, 1, 2);
    // The progress itself may exceed 1; the limit is applied to the values made from it.
    EXPECT_EQ(prototype.GetInfo(10).progress, 2);
    EXPECT_EQ(prototype.GetInfo(10).attack, 205) << "a curve does not lead out of the range";
    EXPECT_NEAR(prototype.GetInfo(10).reloadTime, 0.9, 1e-5);
}

TEST_F(WeaponsTest, EachLevelOfEachWeaponHitsHarder) {
    for (const Engine::Ref<WeaponEntity>& gun : weapons()) {
        // The last comparison is with levelCount() itself, which is the highest level and not one
        // past it.
        for (int level = 0; level < gun->upgrade().levelCount(); ++level) {
            const WeaponEntity::WeaponInfo before = gun->GetInfo(level), after = gun->GetInfo(level + 1);
            EXPECT_GT(after.attack, before.attack) << gun->uiName() << level;
            EXPECT_GT(after.damage, before.damage) << gun->uiName() << level;
        }
    }
}

TEST_F(WeaponsTest, RocketsComeInWholeMagazines) {
    // 17 rounds make four full magazines of four, so one is dropped.
    EXPECT_EQ(Invent([](WeaponEntity& each) { each.type = WeaponType::RocketLauncher; }).GetInfo(0).ammo, 16);
    const WeaponEntity& empty = Invent([](WeaponEntity& each) {
        each.type = WeaponType::RocketLauncher;
        // A magazine of zero rounds must give no ammunition instead of a division by zero.
        each.magazine = {};
    });
    EXPECT_EQ(empty.GetInfo(0).ammo, 0);
}

TEST_F(WeaponsTest, DamageIsCutToTenthsAndLosesAWholeOne) {
    // 1.5 * 7 is 10.5, already a whole number of tenths, and loses one. 1.37 * 7 is 9.59 and is
    // merely cut to 9.5.
    EXPECT_NEAR(Weapons::GetDamage(1.5f, 7), 10.4, 1e-5);
    EXPECT_NEAR(Weapons::GetDamage(1.37f, 7), 9.5, 1e-5);

    const WeaponEntity& prototype = Invent([](WeaponEntity& each) {
        each.extraDamageFactor = 0.0125f;
        each.damageMultiplier = 2;
    });
    // The extra part is cut as well: 0.0125 of the attack of 100 is 1.25, which becomes 1.2. The
    // multiplier doubles the sum of both parts, but minDamage() leaves it out.
    EXPECT_NEAR(prototype.GetInfo(0).damage, 2 * (9.9 + 1.2), 1e-4);
    EXPECT_NEAR(prototype.minDamage(), 9.9 + 1.2, 1e-4);

    std::erase_if(weapons().factors, [](const auto& factor) { return factor.type == WeaponType::AssaultRifle; });
    // Without a factor for its type the weapon keeps just the extra damage, and the gap is
    // reported.
    EXPECT_NEAR(prototype.GetInfo(0).damage, 2 * 1.2, 1e-4);
    EXPECT_EQ(TakeComplaints(), "Weapon factor for type AssaultRifle not defined; ");
}

TEST_F(WeaponsTest, EqualSettingsEvenOutTheBattleButNotWhatIsSaved) {
    WeaponEntity& rifle = weapon(1);
    // Read while the settings are still off; it is compared at the end with the power in the saved
    // state.
    const int ownPower = rifle.GetInfo(12).power;
    info().weapons = std::vector{State(1, 12), State(31, 9)};
    SetLevel(rifle, 12);

    BattleManager::equalSettings = true;
    EXPECT_EQ(rifle.GetInfo(40).level, 40) << "there is no opponent yet";
    MeetOpponent(20).info->weapons = std::vector{State(1, 3)};
    // The opponent's level 3 limits the rifle. The state and the current level keep their 12, so
    // the evening out never reaches what is saved.
    EXPECT_EQ(rifle.GetInfo(40).level, 3);
    EXPECT_EQ(weapon(31).GetInfo(9).level, 0) << "he does not own it";
    EXPECT_EQ(rifle.currentLevel(), 12);
    EXPECT_EQ(rifle.GetState().power(), ownPower);
}

TEST_F(WeaponsTest, OneThatOpensIsNewsUntilItIsSeen) {
    WeaponEntity& grenade = weapon(51);
    SetRank(1);
    EXPECT_TRUE(weapon(1).isBought());
    EXPECT_TRUE(grenade.isLocked());
    grenade.ReadActions(); // locked, so it isn't counted yet
    EXPECT_EQ(Weapons::GetMostImportantWeapon(), nullptr);

    SetRank(2);
    EXPECT_FALSE(grenade.isLocked());
    EXPECT_FALSE(grenade.isBought());
    EXPECT_EQ(Weapons::GetMostImportantWeapon(), &grenade);
    grenade.ReadActions();
    EXPECT_EQ(grenade.actionCount(), 0);
    EXPECT_EQ(Weapons::GetMostImportantWeapon(), nullptr);

    // Owning a weapon opens it regardless of rank, so one received early is usable.
    weapon(77).Add(1);
    EXPECT_FALSE(weapon(77).isLocked()) << "bought ahead of its rank";
}

TEST_F(WeaponsTest, AnUpgradeIsPaidAtOnceAndWaitsForThePlayerAcrossARestart) {
    SetMoney(1'000);
    // The price has to be read before the task begins, as it belongs to the next level.
    const int price = weapon(31).upgrade().price().count;
    weapon(31).CreateUpgradeTask();
    EXPECT_EQ(cash(), 1'000u - static_cast<uint32_t>(price));
    EXPECT_EQ(WeaponEntity::GetUpgradeTasksCount(), 1);
    EXPECT_FALSE(weapon(1).GetUpgradeTask());
    EXPECT_EQ(weapon(31).actionCount(), 0);

    // The hour passes while the game is closed. The task must survive that and be complete on
    // return, yet the level stays 0 until the player collects it.
    Restart(3'600);
    OpenMenu();
    Play(3);
    EXPECT_EQ(weapon(31).currentLevel(), 0);
    EXPECT_EQ(weapon(31).actionCount(), 1);
    EXPECT_EQ(Weapons::GetMostImportantWeapon(), &weapon(31));

    // Kept before finishing, because afterwards the same call describes the level after that one.
    const int promised = weapon(31).GetUpgradeInfo().next.attack;
    WeaponEntity::GetActiveUpgradeTask()->FinishNow();
    EXPECT_EQ(weapon(31).currentLevel(), 1);
    EXPECT_EQ(weapon(31).currentAttack(), promised);
    EXPECT_EQ(WeaponEntity::GetUpgradeTasksCount(), 0);

    SetLevel(weapon(31), weapon(31).upgrade().levelCount());
    // At the last level there is no next one, so the gain shown is 0.
    EXPECT_EQ(weapon(31).GetUpgradeInfo().deltaAttack(), 0);
}

TEST_F(WeaponsTest, EquippedOnesAreRepairedWhenAskedForButNotWhenSummed) {
    // Three wrong selections: a weapon of another class, an unknown id and none at all.
    player().primaryWeapon = 32; // a sniper rifle
    player().specialWeapon = 200;
    player().explosiveWeapon = 0;
    weapon(93).Equip();
    EXPECT_TRUE(GameSaver::isDirty());
    // Must come before the getters below, which write their repairs back. The sum takes the sniper
    // rifle as it stands, and the unknown and the empty slot add nothing.
    EXPECT_EQ(weapons().currentPower(), weapon(32).minPower() + weapon(93).minPower());

    EXPECT_EQ(&weapons().primary(), &weapon(1));
    EXPECT_EQ(player().primaryWeapon(), 1);
    EXPECT_EQ(&weapons().special(), &weapon(31));
    EXPECT_TRUE(weapon(51).isEquipped());
    EXPECT_TRUE(weapon(93).isEquipped());
    EXPECT_FALSE(weapon(91).isEquipped());
    EXPECT_EQ(weapons().GetEquippedWeapon(WeaponClassType{4}), nullptr);
    // The argument decides the class, not the object asked: the handguns give the default
    // explosive.
    EXPECT_EQ(weapons().GetClass(Handgun)->GetDefaultWeapon(Explosive), &weapon(51));
}

TEST_F(WeaponsTest, TheFavouriteIsTheFirstOfThoseMostUsed) {
    weapon(1).setUseCount(9);
    weapon(2).setUseCount(1);
    weapon(51).setUseCount(9);
    EXPECT_EQ(weapons().GetFavorite(), &weapon(1));
    // Uses can't be negative; the count stops at 0, which lets the next weapon with nine uses win.
    weapon(1).setUseCount(-5);
    EXPECT_EQ(weapon(1).useCount(), 0);
    EXPECT_EQ(weapons().GetFavorite(), &weapon(51));
}

TEST_F(WeaponsTest, StatesMakeWeaponsBoughtAndSkipUnknownOnes) {
    weapons().UpdateStates(std::vector{State(200, 5), State(42, 7), State(1, 2)});
    std::string owned;
    for (const WeaponState& state : weapons().GetStatesOfBoughtWeapons()) {
        owned += std::to_string(state.id()) + ":" + std::to_string(state.upgradeLevel()) + " ";
    }
    // 31 and 91 are owned from the start, and 42 becomes owned through its state. The order is the
    // catalogue's, not that of the update.
    EXPECT_EQ(owned, "1:2 31:0 42:7 91:0 ");
    EXPECT_EQ(weapons().numberOfUnlockedWeapons(), 4);
    // Levels 2 and 7 together.
    EXPECT_EQ(weapons().numberOfUnlockedUpgrades(), 9);
}

TEST_F(WeaponsTest, ThoseOfTheComputerAreFoundByTheirIdsOnly) {
    Engine::Object& branch = Engine::Object::Make("Branch");
    // The cannon is a child of the branch before the class is added there, and the step of no time
    // afterwards lets the class take it in.
    branch.MakeChild("Cannon").Add<WeaponEntity>([](WeaponEntity& each) {
        each.weaponId = 150;
        each.onlyUseByAI = true;
        each.attack = {1, 2};
    });
    const auto& container = branch.Add<WeaponClass>();
    Pass(0);
    EXPECT_NE(container.GetWeapon(150), nullptr);
    EXPECT_EQ(container.numberOfWeapons(), 0);
    EXPECT_EQ(container.GetFavorite(), nullptr);
    // The maximum over no weapons is where the search starts, so callers have to expect INT_MIN
    // from a class like this.
    EXPECT_EQ(container.maxAttack(), INT_MIN);
}

TEST_F(WeaponsTest, AClassKnowsTheBoundsOfItsOwnWeapons) {
    const WeaponClass& special = *weapons().GetClass(Special);
    // The weakest and the strongest of the class are looked up by id, so these lines need a change
    // when the balancing makes other weapons the extremes.
    EXPECT_EQ(special.minAttack(), weapon(41).minAttack());
    EXPECT_EQ(special.maxAttack(), weapon(37).maxAttack());
    EXPECT_EQ(special.maxDamage(), weapon(37).maxDamage());
    EXPECT_EQ(special.maxMagazine(), 6);
    EXPECT_FLOAT_EQ(special.minReload(), 2.45f);
}

TEST_F(WeaponsTest, AllPowerSumsRankWeaponsAndArmy) {
    SetRank(3);
    player().selectedUnits = std::vector<uint8_t>{1, 0, 9, 0, 0, 0, 0, 0};
    // At rank 3 the covert slot isn't open, so this unit must not appear in the sum.
    player().covertSlot = 25;
    for (const uint8_t id : {1, 31, 51, 91}) weapon(id).Equip();
    SetLevel(weapon(1), 35);
    // Rank, then the four weapons, then the two selected units: 300 + 506 + 201 = 1,007.
    EXPECT_EQ(AllPower(), 300 + (200 + 100 + 106 + 100) + (100 + 101));
    Close();
    // After closing there is nothing to add up, and the answer has to be 0 instead of a failure.
    EXPECT_EQ(AllPower(), 0);
}
