// Tests the framework's database: money, entities and attributes.
#include "framework/managers/Database.h"

#include "tests/framework/managers/Economy.h"

namespace {

TEST_F(Economy, MoneyStaysWithinItsLimits) {
    database->SetMaxCurrencyLimit(Gold, 100);
    // The cases build on each other: each starts with the balance that the one before it left. The
    // trace shows the change that really took place, not the one asked for.
    const struct {
        CurrencyType type;
        int64_t count;
        uint32_t balance;
        std::string trace;
    } cases[] = {
        {Gold, -5, 0, ""},
        {Gold, 150, 150, "gold 150; "}, // the first addition isn't limited
        {Gold, 1, 100, "gold -50; "},
        {Gold, 0, 100, ""},
        {Gold, 1, 100, ""},
        {Gold, -70, 30, "gold -70; "},
        {Gold, -50, 0, "gold -30; "},
        {Cash, 4'000'000'000, 4'000'000'000, "cash 4000000000; "},
        {Cash, 4'000'000'000, UINT32_MAX, "cash 294967295; "},
        {Cash, INT64_MAX, UINT32_MAX, ""},
        {Cash, INT64_MIN, 0, "cash -4294967295; "},
    };
    for (const auto& [type, count, balance, trace] : cases) {
        database->AddCurrency(type, count, ChangeType::Application);
        EXPECT_EQ(database->GetCurrencyCount(type), balance) << count;
        EXPECT_EQ(TakeTrace(), trace) << count;
    }
}

TEST_F(Economy, WhatIsBoughtIsPaidInFullOrNotAtAll) {
    const Entity& rifle = *database->GetEntityInChildren(RifleId);
    // A price of 0 can be paid from an empty balance.
    EXPECT_TRUE(database->Buy({0, Gold}, 1));
    database->SetCurrencyCount(Cash, 350);
    TakeTrace();
    // The total counts, not the single price: 3 * 120 = 360 is more than 350. The next one costs
    // 4,294,967,298, which is 2^32 + 2.
    EXPECT_FALSE(database->Buy({120, Cash}, 3));
    EXPECT_FALSE(database->Buy({1'431'655'766, Cash}, 3)) << "in 32 bits it would cost 2";
    EXPECT_FALSE(database->Buy(rifle, {351, Cash}));
    EXPECT_EQ(TakeTrace(), "");

    EXPECT_TRUE(database->Buy({20, Cash}, 2));
    EXPECT_TRUE(database->Buy(rifle, {30, Cash}));
    EXPECT_TRUE(database->IsBought(RifleId));
    // The price depends on the current level, so it has to be asked for again before each upgrade.
    // After 40, 30 and 100 there are 180 left, while the second level costs 200.
    EXPECT_TRUE(database->Upgrade(upgrade(), upgrade().price()));
    EXPECT_FALSE(database->Upgrade(upgrade(), upgrade().price())) << "180 left, 200 needed";
    EXPECT_EQ(TakeTrace(), "cash -40; cash -30; cash -100; upgraded; ");
    EXPECT_EQ(upgrade().currentLevel(), 1);

    database->Sell(rifle, {25, Cash});
    EXPECT_FALSE(database->IsBought(RifleId));
    // Three times INT32_MAX is about 6.4 billion, so the proceeds stop at the largest balance.
    database->Sell({INT32_MAX, Cash}, 3);
    EXPECT_EQ(cash(), UINT32_MAX);
}

TEST_F(Economy, RefusedCallsChangeNothing) {
    database->SetCurrencyCount(Cash, 1000);
    // Level 2 is the last one, which makes the upgrade cases below fail. Entity 1 is bought for
    // the same reason.
    database->SetUpgradeLevel(RifleUpgradeId, 2);
    const Entity& rifle = *database->GetEntityInChildren(RifleId);
    const Price price{10, Cash};
    const Price negative{-10, Cash};
    database->Buy(1);
    // Save also clears the mark for changes, so it must come after all preparations. Otherwise
    // isChanged() would be true below whatever the refused calls do.
    const std::string before = database->Save();
    TakeTrace();
    const struct {
        std::function<void()> call;
        std::string message;
    } cases[] = {
        {[&] { database->CanBuy(negative); }, "price count must be non negative"},
        {[&] { database->Buy(negative, 0); }, "price count must be non negative"},
        {[&] { database->Buy(price, 0); }, "count must be greater than zero"},
        {[&] { database->Buy(*database->GetEntity(1), price); }, "entity already bought"},
        {[&] { database->Upgrade(upgrade(), price); }, "entityUpgrade can not levelup"},
        {[&] { database->Sell(negative, 1); }, "price count must be non negative"},
        {[&] { database->Sell(rifle, price); }, "entity is not bought before"},
        {[&] { database->SetEntityCount(RifleId, -1); }, "currency count must be non negative"},
        {[&] { database->AddEntity(RifleId, negative, 1); }, "price count must be non negative"},
        {[&] { database->CreateTask({.repeatPrice = negative}); }, "price count must be non negative"},
        {[&] { upgrade().price(); }, "upgrade can not level up"},
    };
    for (const auto& [call, message] : cases) {
        try {
            call();
            // ADD_FAILURE lets the loop go on, so that one call that isn't refused doesn't hide
            // the others.
            ADD_FAILURE() << message;
        } catch (const Engine::Error& error) {
            EXPECT_EQ(error.what(), message);
        }
    }
    EXPECT_EQ(TakeTrace(), "");
    EXPECT_FALSE(database->isChanged());
    EXPECT_EQ(database->Save(), before);
}

TEST_F(Economy, EntitiesAreCounted) {
    Entity& rifle = *database->GetEntityInChildren(RifleId);
    // Nothing is reported as long as the entity has never had a count. After the first real
    // change, even an Add that leaves it at 0 is reported again.
    rifle.setCount(0);
    rifle.Add(-3);
    EXPECT_EQ(TakeTrace(), "");
    rifle.Add(2);
    rifle.Add(-3);
    rifle.Add(-3);
    rifle.setCount(4);
    rifle.setCount(-5);
    EXPECT_EQ(TakeTrace(), "count 2; count 0; count 0; count 4; count 0; ");
    EXPECT_EQ(rifle.count(), 0);

    database->AddEntity(RifleId, {10, Cash}, 3);
    database->AddEntity(RifleId, {10, Cash}, -2);
    EXPECT_EQ(TakeTrace(), "count 3; count 1; cash 20; ") << "bought without money, but sold for some";
    // Only what is there can be sold: one piece is left of 3 - 2, so 5 removed pieces bring 10 and
    // not 50. The second call finds none and brings nothing.
    database->AddEntity(RifleId, {10, Cash}, -5);
    database->AddEntity(RifleId, {10, Cash}, -5);
    EXPECT_EQ(TakeTrace(), "count 0; cash 10; count 0; ") << "only the last one was sold";

    // This entity belongs to no database. It keeps the count that setCount gives it, but Add
    // doesn't change it.
    Entity& loose = Engine::Object::Make("loose").Add<Entity>();
    loose.setCount(4);
    loose.Add(1);
    EXPECT_EQ(loose.count(), 4);
}

TEST_F(Economy, ItemsAreFoundInTheTree) {
    // Names are compared without regard to letter case.
    const Entity& weapons = *database->GetEntity("weaPONS");
    const Entity& rifle = *weapons.GetEntity("RIFLE");
    // GetEntity and GetUpgrade look only at direct children, while the InChildren variants search
    // the whole tree below.
    EXPECT_EQ(database->GetEntity(RifleId), nullptr);
    EXPECT_EQ(database->GetEntityInChildren(RifleId), &rifle);
    EXPECT_EQ(weapons.GetUpgrade(RifleUpgradeId), nullptr);
    EXPECT_EQ(DbItem::GetPath(rifle.GetUpgrade("upgrade")), "Database/Weapons/Rifle/Upgrade");
    EXPECT_EQ(rifle.GetUpgradeInChildren(99), nullptr);

    EntityUpgrade::durationScale = 0.5f;
    // The scale of 0.5 halves a duration of 60.
    EXPECT_EQ(upgrade().duration(), 30);
    EXPECT_EQ(upgrade().progress(), 0);
    database->SetUpgradeLevel(RifleUpgradeId, 1);
    // Progress is the current level divided by the number of levels, here 1 / 2.
    EXPECT_EQ(upgrade().progress(), 0.5f);
    EXPECT_EQ(upgrade().optionalPrice(), (Price{5, Gold}));
}

TEST_F(Economy, ASavedLevelBeyondTheLastCountsAsTheLast) {
    database->SetUpgradeLevel(RifleUpgradeId, 5);
    // The level is limited before it is used, so progress stays at 1 instead of 5 / 2.
    EXPECT_EQ(upgrade().currentLevel(), 2);
    EXPECT_EQ(upgrade().progress(), 1);
}

TEST_F(Economy, AttributesAreKeptAsTexts) {
    Entity& rifle = *database->GetEntityInChildren(RifleId);
    rifle.SetAttribute("long", int64_t{1} << 40);
    rifle.SetAttribute("float", 1.5f);
    rifle.SetAttribute("bool", true);
    rifle.SetAttribute("text", "a");
    rifle.SetAttribute("text", "");
    EXPECT_EQ(rifle.GetAttributeAsLong("long", 0), int64_t{1} << 40);
    // 2^40 doesn't fit into an int, so the default is returned and not a truncated number. The 1.5
    // below isn't rounded to an int either.
    EXPECT_EQ(rifle.GetAttributeAsInt("long", -1), -1);
    EXPECT_EQ(rifle.GetAttributeAsFloat("float", 0), 1.5f);
    EXPECT_EQ(rifle.GetAttributeAsInt("float", -1), -1);
    EXPECT_TRUE(rifle.GetAttributeAsBoolean("bool", false));
    EXPECT_EQ(rifle.GetAttributeAsString("bool", ""), "True");
    // An attribute set to an empty text reads as if it were missing.
    EXPECT_EQ(rifle.GetAttributeAsString("text", "none"), "none");
    // Unlike the names of items, the names of attributes depend on letter case.
    EXPECT_EQ(rifle.GetAttributeAsString("Bool", "none"), "none");
    EXPECT_EQ(TakeTrace(), "");

    EXPECT_TRUE(database->areAttributesChanged());
    // Saving clears the mark, so the next check sees only what the repeated SetAttribute does.
    database->Save();
    rifle.SetAttribute("bool", true);
    EXPECT_FALSE(database->areAttributesChanged()) << "it was true before";
}

} // namespace
