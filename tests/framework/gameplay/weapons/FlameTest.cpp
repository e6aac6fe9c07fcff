// Tests flamethrowers.
#include <gtest/gtest.h>

#include "engine/picture/renderers/ParticleSystem.h"
#include "framework/gameplay/weapons/WeaponDamageTrigger.h"
#include "framework/gameplay/weapons/WeaponFlame.h"
#include "tests/framework/gameplay/Armoury.h"

using namespace Armoury;

namespace {

// A weapon whose first slot is a flame that burns from 1 to 7 m, five times a second. The second slot fires normally.
class Flame : public testing::Test {
protected:
    Weapon& weapon = MakeWeapon([](Weapon& made, WeaponProjectile& slot) {
        // Copied before the flame parts are set, so the gun has neither trigger nor particle.
        WeaponProjectile& gun = made.projectiles.emplace_back(slot);
        gun.type = ProjectileType::Raycast;
        gun.bulletPrefab = &Tracer();

        Object& volume = made.object().MakeChild("volume");
        volume.place().setLocalPosition({0, 0, 4});
        volume.Add<Body>().setKinematic(true);
        BoxCollider& shape = volume.Add<BoxCollider>();
        // Around z = 4 a depth of 6 gives the reach from 1 to 7 m, and a width of 3 takes in
        // targets at x = -1 and x = 1.
        shape.setSize({3, 3, 6});
        shape.setTrigger(true);
        slot.flameTrigger = &volume.Add<WeaponDamageTrigger>();
        slot.flameTrigger->tags = {"Opponent"};
        slot.flameTrigger->unlimite = true;
        slot.flameParticle = &made.object().Add<WeaponFlame>();
        slot.flameParticle->emitters = {&made.object().Add<ParticleSystem>()};
        slot.flameParticle->activers = {&volume};
        slot.type = ProjectileType::Flame;
        slot.hitType = HitType::Flame;
        slot.fireInterval = 0.19f;
    });
    WeaponProjectile& slot = weapon.projectiles[0];

    // The flame is seen through its emitter and hurts through its trigger. Both, and the object
    // that carries the trigger, must agree, so a mismatch fails the calling test whatever value is
    // returned.
    bool Burns() const {
        const bool seen = slot.flameParticle->emitters[0]->emitting;
        EXPECT_EQ(slot.flameTrigger->enabled(), seen);
        EXPECT_EQ(slot.flameTrigger->object().active(), seen);
        return seen;
    }
};

} // namespace

TEST_F(Flame, HurtsWhoStandsInItOnceEveryIntervalButNotBehindCover) {
    Target& open = MakeTarget({-1, 0, 5});
    Target& covered = MakeTarget({1, 0, 5});
    // The cover spans x from 0.1 to 1.9 at z = 3. The line from the weapon to the covered target
    // passes there at x = 0.6 and is blocked; the line to the open one passes at x = -0.6 and is
    // free.
    Target& cover = MakeTarget({1, 0, 3}, {1.8f, 3, 0.2f}, "Untagged");
    weapon.damageFactor = 3;
    Play(0.5);
    EXPECT_TRUE(open.hits.empty());

    weapon.StartFire();
    // At an interval of 0.19 s the shots come at about 0, 0.19, 0.38, 0.57 and 0.76 s, which makes
    // five. The next one falls into the 0.2 s that are played after the cover is gone.
    Play(0.9);
    ASSERT_EQ(open.hits.size(), 5u);
    const HitEventArgs& hit = open.hits[0];
    EXPECT_EQ(std::tuple(hit.damage(), hit.hitType(), hit.source, hit.tag),
              std::tuple(20.0f, HitType::Flame, HitSource::Player, "Player"));
    EXPECT_TRUE(covered.hits.empty());

    // The covered target has been in the volume from the start, so it must be hurt without
    // entering anew.
    cover.object().setActive(false);
    Play(0.2);
    EXPECT_EQ(covered.hits.size(), 1u);
    weapon.StopFire();
    Play(1);
    EXPECT_EQ(covered.hits.size(), 1u);
}

TEST_F(Flame, HurtsOnceForEachRoundThatItBurns) {
    // The whole supply fits into one clip. A reload during the burst would refill the clip and
    // spoil the count of spent rounds below.
    slot.clipSize = slot.maxAmmo;
    // The intervals include zero and ones that are not a whole number of frames, where hits and
    // rounds could drift apart.
    for (const float interval : {0.0f, 0.06f, 0.1f, 0.2f, 0.3f}) {
        Target& target = MakeTarget({0, 0, 5});
        slot.fireInterval = interval;
        slot.setClipAmmo(slot.clipSize);
        weapon.StartFire();
        Play(3);
        weapon.StopFire();
        EXPECT_EQ(std::ssize(target.hits), slot.clipSize - slot.clipAmmo()) << interval;
        // The old target must be gone before the next round, or it would stand in the same flame
        // as the new one.
        target.object().Destroy();
        Play(1);
    }
}

TEST_F(Flame, IsOnExactlyWhileItsSlotFires) {
    EXPECT_FALSE(Burns());
    // No frame runs between the calls and the checks: the flame has to switch within StartFire and
    // within either way of stopping.
    for (const auto stop : {&Weapon::StopFire, &Weapon::ForceStopFire}) {
        weapon.StartFire();
        EXPECT_TRUE(Burns());
        (weapon.*stop)();
        EXPECT_FALSE(Burns());
    }

    weapon.StartFire();
    // The trigger stays held. The flame goes out while the second slot is selected and comes back
    // with the first, without another StartFire.
    for (const int index : {1, 0}) {
        weapon.ChangeProjectile(index);
        Play(0.3);
        EXPECT_EQ(Burns(), index == 0);
    }

    // Nothing calls StopFire from here on. With automatic at 2 the flame must go out by itself,
    // although autoStopFire is off.
    weapon.autoStopFire = false;
    slot.automatic = 2;
    Play(1);
    EXPECT_FALSE(Burns());
}
