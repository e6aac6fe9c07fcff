// Tests the inventory of a character.
#include "framework/managers/Inventory.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "framework/managers/InventoryItem.h"

using namespace Olvex::Framework::Managers;
using enum InventoryItemDisarmMode;
using Engine::Object;

namespace {

// Shared by all guns; the text stays until TakeTrace removes it.
std::string trace;
std::string TakeTrace() { return std::exchange(trace, ""); }

// Reports each call the inventory makes on an item, with the name of its object, so that the tests
// can check the order of the calls.
class Gun : public InventoryItem {
public:
    int ammo = 10;

protected:
    // The cast needs an item that is also a Gun, which holds here because the tests make no other
    // kind of item.
    void AddAmmo(InventoryItem& sameItem) override { ammo += static_cast<Gun&>(sameItem).ammo; }
    void Equip() override { Say(" equipped; "); }
    void Disarm() override { Say(" disarmed; "); }
    void Pickup() override { Say(" picked up; "); }
    void Drop() override { Say(" dropped; "); }

private:
    void Say(const char* what) { trace += object().name + what; }
};

class InventoryTest : public testing::Test {
protected:
    InventoryTest() {
        Engine::Log::setEcho(false);
        // Empties the recent messages, since tests compare the whole list or expect it to be
        // empty.
        Engine::Log::Forget();
    }

    // The gun gets a body, so that the switch to kinematic and back can be seen, and a slot offset
    // that differs from its first position, so that a move into the hand can be seen.
    Gun& MakeGun(const std::string& name, int itemType) {
        Object& object = Object::Make(name);
        object.place().setPosition({1, 2, 3});
        object.Add<Engine::Body>();
        Gun& gun = object.Add<Gun>();
        gun.itemType = itemType;
        gun.slotLocalPosition = {0, 0, 5};
        return gun;
    }
    void SetGroup(InventoryItemDisarmMode mode, bool autoEquip) {
        group.disarmMode = mode;
        group.autoEquip = autoEquip;
    }

    // The order of these members matters: the inventory's setup takes the addresses of the slots,
    // group refers into the finished inventory, and each of them must exist before it is used.
    Object& soldier = Object::Make("soldier");
    Object& hand = soldier.MakeChild("hand");
    Object& back = soldier.MakeChild("back");
    Object& belt = soldier.MakeChild("belt");
    Inventory& inventory = soldier.Add<Inventory>([this](Inventory& made) {
        made.equipSlots = {&hand};
        made.groups.emplace_back().disarmSlots = {&back, &belt};
    });
    InventoryGroup& group = inventory.groups[0];
    // Different item types keep the two guns apart; with the same type the second would be merged
    // into the first.
    Gun& rifle = MakeGun("rifle", 1);
    Gun& pistol = MakeGun("pistol", 2);
};

TEST_F(InventoryTest, OneItemOfAGroupIsInTheHand) {
    SetGroup(Deactive, true);
    EXPECT_TRUE(inventory.Pickup(&rifle));
    EXPECT_TRUE(inventory.Pickup(&pistol));
    // An item that is already held is refused and causes no event, as the trace below shows.
    EXPECT_FALSE(inventory.Pickup(&pistol));
    EXPECT_EQ(TakeTrace(), "rifle picked up; rifle equipped; pistol picked up; ");
    EXPECT_EQ(rifle.object().parent(), &hand);
    EXPECT_EQ(rifle.place().localPosition(), rifle.slotLocalPosition);
    EXPECT_TRUE(rifle.Find<Engine::Body>()->kinematic());
    // The pistol went straight into the inactive state: it was picked up but neither equipped nor
    // disarmed.
    EXPECT_FALSE(pistol.object().active());

    inventory.Equip(&pistol);
    EXPECT_EQ(TakeTrace(), "rifle disarmed; pistol equipped; ");
    EXPECT_EQ(group.previousEquippedItem(), &rifle);
    EXPECT_FALSE(rifle.object().active());
    // With autoEquip on, putting the pistol away brings back the previously equipped rifle.
    inventory.Disarm(pistol);
    EXPECT_EQ(TakeTrace(), "pistol disarmed; rifle equipped; ");
    EXPECT_TRUE(group.autoEquip);
    EXPECT_TRUE(Engine::Log::recent().empty());
}

// Sameness goes by itemType, not by object: "second" has type 1 like the rifle. Its 10 rounds join
// the rifle's 10 to make 20, its object is marked for destruction, and the group still holds one
// item.
TEST_F(InventoryTest, TheSameItemAgainGivesItsAmmunition) {
    inventory.Pickup(&rifle);
    Gun& second = MakeGun("second", 1);
    EXPECT_TRUE(inventory.HasItem(second));
    EXPECT_TRUE(inventory.Pickup(&second));
    EXPECT_EQ(rifle.ammo, 20);
    EXPECT_TRUE(second.object().doomed());
    EXPECT_EQ(group.items().size(), 1u);
}

TEST_F(InventoryTest, WhatIsNotEquippedHangsOnSlots) {
    SetGroup(AttachToSlot, false);
    Gun& sword = MakeGun("sword", 3);
    inventory.Pickup(&rifle);
    inventory.Pickup(&pistol);
    // Back and belt each hold one weapon by now, so the selected slot, index 1, decides where the
    // sword goes.
    group.selectedSlot = 1;
    inventory.Pickup(&sword);
    EXPECT_EQ(rifle.object().parent(), &back);
    EXPECT_EQ(pistol.object().parent(), &belt);
    EXPECT_EQ(sword.object().parent(), &belt);
    // Index 5 lies outside the two slots, so the selection can't decide. The back holds the rifle
    // and the bow, the belt just the sword, and the pistol lands on the belt. The bow counts
    // although it was hung there without the inventory.
    group.selectedSlot = 5;
    inventory.Equip(&pistol);
    pistol.object().MakeChild();
    MakeGun("bow", 4).object().setParent(&back);
    inventory.Disarm(pistol);
    EXPECT_EQ(pistol.object().parent(), &belt);

    inventory.Equip(&rifle);
    // Without slots the rifle can't be put away, so Disarm must leave it equipped and log a
    // message instead of leaving it in between.
    group.disarmSlots.clear();
    inventory.Disarm(rifle);
    EXPECT_EQ(group.equippedItem(), &rifle);
    EXPECT_EQ(rifle.object().parent(), &hand) << "a weapon that can't be put away stays in the hand";
    EXPECT_EQ(Engine::Log::recent().back().message, "Invalid DisarmSlots of InventoryGroup id : 0 ");
}

TEST_F(InventoryTest, DroppedItemsStayWhereTheyWere) {
    SetGroup(Deactive, true);
    inventory.Pickup(&rifle);
    inventory.Pickup(&pistol);
    // The rifle hangs in the hand with the offset {0, 0, 5}, so its place in the world becomes {7,
    // 7, 12}. Dropping removes the parent but must keep that place.
    hand.place().setPosition({7, 7, 7});
    TakeTrace();
    inventory.Drop(rifle);
    // The group is in order again, with the pistol in the hand, before the rifle hears that it was
    // dropped.
    EXPECT_EQ(TakeTrace(), "rifle disarmed; pistol equipped; rifle dropped; ");
    EXPECT_EQ(rifle.group(), nullptr);
    EXPECT_EQ(rifle.object().parent(), nullptr);
    // Disarming in the Deactive mode switches the object off, so a drop has to switch it on again.
    EXPECT_TRUE(rifle.object().active());
    EXPECT_EQ(rifle.place().position(), (Engine::Vector3{7, 7, 12}));
    EXPECT_FALSE(rifle.Find<Engine::Body>()->kinematic());
    EXPECT_EQ(rifle.Find<Engine::Body>()->detection(), Engine::Detection::Continuous);
    // Taken back so that DropAll has two items to drop. Afterwards no reference to a dropped item
    // may remain as the previous one.
    inventory.Pickup(&rifle);
    inventory.DropAll();
    EXPECT_TRUE(group.items().empty());
    EXPECT_EQ(group.previousEquippedItem(), nullptr);
}

// A null item is an error of the caller and throws; the other refusals leave the state as it was
// and are logged. The pistol stays with the other inventory, which picked it up first.
TEST_F(InventoryTest, RefusesWhatDoesNotBelongThere) {
    EXPECT_THROW(inventory.Pickup(nullptr), Engine::MissingArgument);
    Inventory& other = Object::Make().Add<Inventory>([](Inventory& made) { made.groups.resize(1); });
    other.Pickup(&pistol);
    inventory.Equip(&pistol);
    inventory.Disarm(rifle);
    // The inventory has a single group, with index 0, so 9 names none.
    rifle.groupId = 9;
    EXPECT_FALSE(inventory.Pickup(&rifle));
    inventory.Equip(&rifle);
    std::string messages;
    for (const Engine::LogEntry& entry : Engine::Log::recent()) messages += entry.message + "; ";
    EXPECT_EQ(messages,
              "Inventory Item belongs to another group; Invalid item to Disarm; Invalid Inventory Group Id; ");
    EXPECT_EQ(pistol.group(), &other.groups[0]);
}

TEST_F(InventoryTest, ASleepingCharacterCanBeGivenItems) {
    Object& guard = Object::Make("guard");
    // Switched off before the inventory is added, so the inventory has to work on an object that
    // has not been active since.
    guard.setActive(false);
    Inventory& asleep = guard.Add<Inventory>([](Inventory& made) { made.groups.resize(1); });
    EXPECT_TRUE(asleep.Pickup(&rifle));
    EXPECT_EQ(rifle.group(), &asleep.groups[0]);
}

// An item that isn't portable becomes the equipped one but is not hung in the hand, so its object
// keeps no parent. SetGroup is not called, so the group's own defaults apply.
TEST_F(InventoryTest, AFixedItemIsUsedWhereItStands) {
    rifle.portable = false;
    inventory.Pickup(&rifle);
    EXPECT_EQ(group.equippedItem(), &rifle);
    EXPECT_EQ(rifle.object().parent(), nullptr);
}

} // namespace
