// Tests weapons as items that are picked up and dropped.
#include "framework/gameplay/weapons/WeaponItem.h"

#include <gtest/gtest.h>

#include "engine/picture/renderers/MeshRenderer.h"
#include "framework/core/pool/CacheLifeTime.h"
#include "framework/managers/Inventory.h"
#include "framework/presentation/modules/Delays.h"
#include "tests/framework/gameplay/Armoury.h"

using namespace Armoury;

namespace {

// Lets a holder with an inventory pick up, draw and drop weapons, and checks what changes on the
// item, the weapon and the holder. MakeItem builds a weapon that lies apart from him; the
// inventory then attaches it to the slot on his back or in his hand. That hand is behind him, so a
// shot from it has to pass through him, which shows whether he is spared.
class WeaponItems : public testing::Test {
protected:
    WeaponItem& MakeItem() {
        Object& object = MakeWeapon(ProjectileType::StraightLine, ball, {9, 0, 0}).object();
        // Without gravity a dropped weapon does not fall out of the line to its former holder,
        // whom the last shot must hit.
        object.Add<Body>().setGravity(false);
        object.Add<SphereCollider>().setCenter({0, -1, 0});
        object.Add<CacheLifeTime>();
        object.Add<MeshRenderer>();
        object.Add<Modules::DelayRender>();
        // Added last, when the collider, the life time and the renderer that it switches are
        // already there.
        return object.Add<WeaponItem>([&](WeaponItem& item) { item.trigger = &object.MakeChild("trigger"); });
    }

    Object& ball = Pooled([](Object& object) { AddBall(object, false); });
    Target& holder = MakeTarget({0, 0, 0});
    Managers::Inventory& inventory = holder.object().Add<Managers::Inventory>([](Managers::Inventory& made) {
        Managers::InventoryGroup& group = made.groups.emplace_back();
        group.disarmMode = Managers::InventoryItemDisarmMode::AttachToSlot;
        group.disarmSlots = {&made.object().MakeChild("back")};
        made.equipSlots = {&made.object().MakeChild("hand")};
        made.equipSlots[0]->place().setLocalPosition({0, 0, -2}); // the holder is in the line of fire
    });
};

} // namespace

TEST_F(WeaponItems, BelongToTheirHolderAndSpareHimUntilTheyAreDropped) {
    WeaponItem& item = MakeItem();
    Weapon& weapon = *item.weapon();
    // All four values are true for a weapon that lies free and false for one that is held; the
    // last is true when there is no owner.
    const auto lies = [&] {
        return std::tuple(item.Find<Collider>()->enabled(), item.trigger->active(),
                          item.Find<CacheLifeTime>()->enabled(), !weapon.owner);
    };
    inventory.Equip(&item);
    EXPECT_EQ(lies(), std::tuple(false, false, false, false));
    EXPECT_EQ(weapon.object().tag(), "Opponent");
    Shoot(weapon);
    Play(0.5);
    EXPECT_TRUE(holder.hits.empty());

    // Dropped with the trigger held: the fire must end with the drop, as nobody is left to call
    // StopFire.
    weapon.StartFire();
    inventory.Drop(item);
    EXPECT_FALSE(weapon.isFiring());
    EXPECT_EQ(lies(), std::tuple(true, true, true, true));
    Shoot(weapon);
    Play(0.5);
    EXPECT_EQ(holder.hits.size(), 1u);
}

TEST_F(WeaponItems, AreSeenAMomentAfterTheyAreDrawn) {
    WeaponItem& item = MakeItem();
    // Picking up comes first, with time to settle, so that Equip only draws the weapon from the
    // back into the hand.
    inventory.Pickup(&item);
    Play(1);
    inventory.Equip(&item);
    // Hidden in the very call that draws it, so that it is not seen before it is in place.
    EXPECT_FALSE(item.Find<Renderer>()->enabled());
    Play(0.1);
    EXPECT_TRUE(item.Find<Renderer>()->enabled());
}

TEST_F(WeaponItems, TakeOverTheAmmunitionOfTheirLike) {
    WeaponItem& held = MakeItem();
    WeaponItem& found = MakeItem();
    found.weapon()->selectedProjectile().setAmmo(5);
    inventory.Pickup(&held);
    inventory.Pickup(&found);
    // The held weapon keeps its own reserve of 170 and gains the 30 rounds in the clip of the
    // found one as well as its reserve of 5.
    EXPECT_EQ(held.weapon()->selectedProjectile().ammo(), 170 + 30 + 5);
}
