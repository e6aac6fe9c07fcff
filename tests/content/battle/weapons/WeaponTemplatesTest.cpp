// Tests the templates of all weapons: shots, rockets, pellets, beams and grenades.
#include "content/battle/weapons/Rounds.h"
#include "content/battle/weapons/UnitWeapons.h"
#include "engine/physics/Body.h"
#include "engine/picture/renderers/LineRenderer.h"
#include "engine/sound/SoundSource.h"
#include "framework/core/pool/CacheBehavior.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/gameplay/explosions/ExplosionParams.h"
#include "game/battle/actors/LayerValidator.h"
#include "game/battle/actors/weapons/ThrownWeapons.h"
#include "game/battle/actors/weapons/WeaponKinds.h"
#include "game/battle/actors/weapons/bullets/Beams.h"
#include "game/battle/actors/weapons/bullets/GrenadeBullet.h"
#include "game/battle/actors/weapons/bullets/Rockets.h"
#include "tests/content/battle/weapons/FiringLine.h"

using namespace Engine;
using namespace Olvex;
using namespace Olvex::Game;
using Content::UnitWeapon;
using Framework::CacheBehavior;
using Framework::Weapons::Bullet;
using Framework::Weapons::WeaponItem;

namespace {

// Fires weapon templates from a rehearsed firing line and judges them by ammunition, damage,
// projectiles in flight and what returns to the pools. FireOnce and FireAll work the trigger frame
// by frame. TryOut builds on FireAll: it sets up the figures, empties two clips, checks the
// outcome and clears the line again. The parameterized tests send the whole catalogue and all unit
// weapons through TryOut for both sides, while the other tests look at the special behaviour of
// single weapons.
class WeaponTemplatesTest : public FiringLine {
protected:
    static void Wait(double seconds) { Rehearsal::Pass(seconds); }

    static void FireOnce(GameWeapon& weapon, const Vector3& target) {
        const int before = weapon.selectedProjectile().clipAmmo();
        weapon.target = target;
        weapon.StartFire();
        // Ends when the clip count changes, or after 200 frames of 0.02 s, which is four seconds.
        // Running out of frames raises no failure here, so the caller's own expectations have to
        // notice a shot that never came.
        for (int i = 0; i < 200 && weapon.selectedProjectile().clipAmmo() == before; ++i) Rehearsal::Frame(0.02);
        weapon.StopFire();
    }

    // Pulls the trigger again and again, and reloads when needed. Returns the number of reloads.
    static int FireAll(GameWeapon& weapon, const Vector3& target) {
        int reloads = 0;
        weapon.target = target;
        // The limit of 2000 passes, or 40 seconds, ends the loop for a weapon that never runs
        // empty. TryOut then fails on hasAmmo().
        for (int i = 0; i < 2000 && weapon.hasAmmo(); ++i) {
            const bool wasReloading = weapon.state() == Framework::Weapons::WeaponState::Reloading;
            // Once the weapon has ceased firing, the trigger is released, so that the next
            // StartFire is a new pull.
            if (!weapon.isFiring()) weapon.StopFire();
            if (weapon.selectedProjectile().clipAmmo() > 0) {
                weapon.StartFire();
            } else if (!wasReloading) {
                weapon.RequestReload();
            }
            Rehearsal::Frame(0.02);
            // Counts only the change into the reloading state during this frame, as wasReloading
            // was read before it. A reload that lasts many frames thus counts once.
            reloads += !wasReloading && weapon.state() == Framework::Weapons::WeaponState::Reloading;
        }
        weapon.StopFire();
        return reloads;
    }

    // Fires two short clips at an enemy. There is a figure of the shooter's side before him, and another enemy behind
    // him.
    static void TryOut(GameWeapon& weapon, bool ofPlayer, float distance) {
        // Both belong to the shooter's side, so damage to either reveals friendly fire. At 22 m
        // they stand at 11 m, in the line of fire, and at 22.8 m, close enough to the foe to feel
        // a blast.
        const auto &between = MakeDummy(distance / 2, ofPlayer), &behind = MakeDummy(distance + 0.8f, ofPlayer);
        const auto& foe = MakeDummy(distance, !ofPlayer);
        auto& slot = weapon.selectedProjectile();
        slot.setClipAmmo(3);
        // The reserve is read back from the clip, so it equals whatever the clip holds now. Three
        // rounds in each mean that exactly one reload is needed to empty the weapon.
        slot.setAmmo(slot.clipAmmo());

        EXPECT_EQ(FireAll(weapon, {0, 1.3f, distance}), 1);
        EXPECT_FALSE(weapon.hasAmmo());
        // Gives the last projectiles and their effects time to land, burst and return to their
        // pools before the checks below.
        Wait(10);
        // Asks for the damage of one instant hit at least, not for the sum of all shots. The
        // factor 0.99 leaves room for rounding.
        EXPECT_GE(DamageOf(foe), slot.instantHitDamage * weapon.damageFactor * 0.99f) << "at " << distance << " m";
        EXPECT_EQ(DamageOf(between) + DamageOf(behind), 0);
        // The weapon itself may be an active pooled object. Anything else still active was not
        // returned.
        for (const CacheBehavior* out : Active<CacheBehavior>()) {
            EXPECT_EQ(&out->object(), &weapon.object()) << out->object().name << " is not back in its pool";
        }
        if (slot.bulletPrefab) {
            EXPECT_TRUE(Framework::CacheManager::GetCacheObject(*slot.bulletPrefab, ""));
        }
        EXPECT_EQ(Rehearsal::Logged(), Rehearsal::Lines{});

        // The callers run TryOut in a loop, so the figures and the holder must be gone before the
        // next weapon is tried on the same line.
        for (Object* each : {&between.object(), &behind.object(), &foe.object(), weapon.owner.get()}) each->Destroy();
        Rehearsal::Frame();
    }

    // A weapon in the hands of a unit.
    static GameWeapon& HoldAsUnit(UnitWeapon id, bool ofPlayer) {
        auto& weapon = Content::UnitWeapons::TemplateOf(id).Copy().Need<GameWeapon>();
        MakeHolder<WalkerInventory>(ofPlayer).Pickup(weapon.Find<WeaponItem>());
        weapon.source = ofPlayer ? HitSource::PlayerFriend : HitSource::EnemyFriend;
        LayerValidator::Validate(weapon);
        // Explosion parameters are optional, and their layers are checked separately for the side
        // that holds the weapon.
        if (auto& blast = weapon.selectedProjectile().explosionParams) LayerValidator::Validate(*blast, ofPlayer);
        Rehearsal::Frames(2, 0.02);
        return weapon;
    }

    static bool IsSeen(const GameWeapon& weapon) { return weapon.object().Child("Model")->Need<Renderer>().enabled(); }
};

// The parameter is true for the player's side. Each TEST_P of this suite runs once with false and
// once with true.
class EitherSideTest : public WeaponTemplatesTest, public testing::WithParamInterface<bool> {};
INSTANTIATE_TEST_SUITE_P(Weapons, EitherSideTest, testing::Bool());

TEST_P(EitherSideTest, EachOfTheCatalogueFiresReloadsRunsEmptyAndHurtsOnlyTheOtherSide) {
    for (const Ref<WeaponEntity>& entity : *Game::Weapons::instance()) {
        SCOPED_TRACE(entity->object().name);
        // The cast relies on the ids in the catalogue being the values of WeaponNames.
        GameWeapon& weapon = Hold(static_cast<WeaponNames>(entity->weaponId), GetParam());
        EXPECT_EQ(bool(weapon.scope), entity->type == WeaponType::SniperRifle);
        EXPECT_EQ(bool(weapon.curve),
                  entity->type == WeaponType::Grenade || entity->type == WeaponType::GrenadeLauncher);
        TryOut(weapon, GetParam(), 22);

        // The object for the menu must be something to look at, with a renderer below it, but must
        // not carry a working weapon itself.
        const Object& shown = Templates::at(entity->menuPath());
        EXPECT_TRUE(shown.FindBelow<Renderer>() && !shown.Find<GameWeapon>());
    }
}

TEST_P(EitherSideTest, SoDoesEachOfTheUnits) {
    for (const UnitWeapon id : Content::UnitWeapons::Ids()) {
        GameWeapon& weapon = HoldAsUnit(id, GetParam());
        SCOPED_TRACE(weapon.object().name);
        if (id == UnitWeapon::Charge) weapon.throwCurveProjectiles = false;
        // A charge is tried at 1.5 m, which puts the shooter's own side at 0.75 m and 2.3 m, a
        // flame thrower at 6 m and the others at 15 m.
        TryOut(weapon, GetParam(), id == UnitWeapon::Charge ? 1.5f : id == UnitWeapon::FlameThrower ? 6 : 15);
    }
}

TEST_F(WeaponTemplatesTest, TheRocketsThatClimbFindTargetsNearAndFar) {
    for (const WeaponNames id : {WeaponNames::Cerberus, WeaponNames::Javelin}) {
        for (const float distance : {6.0f, 10.0f, 15.0f, 30.0f, 40.0f}) {
            GameWeapon& launcher = Hold(id);
            const auto& foe = MakeDummy(distance, false);
            FireOnce(launcher, {0, 1.3f, distance});
            Wait(0.5);
            // The aim is only 1.3 m high, so a rocket above 3 m after half a second has really
            // climbed. For 6 m and 10 m only the damage is checked.
            if (distance >= 15) {
                EXPECT_GT(Active<Bullet>().at(0)->place().position().y, 3);
            }
            Wait(6);
            EXPECT_GT(DamageOf(foe), launcher.info().damage / 2) << launcher.object().name << " at " << distance;
            // Otherwise the nearer dummy would stand in the way when the next distance is tried.
            foe.object().Destroy();
        }
    }
}

TEST_F(WeaponTemplatesTest, FasterRocketsTurnFasterAndALauncherRefusesWhatCannotSteer) {
    // A static_cast checks nothing at run time, so this holds only while the RPG's template
    // carries an RpgWeapon.
    auto& launcher = static_cast<RpgWeapon&>(Hold(WeaponNames::RPG));
    launcher.initialSpeedFactor = 0.5f;
    launcher.ShootBulletsInstantly(1);
    EXPECT_FLOAT_EQ(Active<RpgBullet>().at(0)->rotationSpeed.max, 1.05f);
    launcher.selectedProjectile().bulletPrefab = Hold(WeaponNames::Javelin).selectedProjectile().bulletPrefab;
    EXPECT_THROW(launcher.ShootBulletsInstantly(1), InvalidCast);
}

TEST_F(WeaponTemplatesTest, AShotgunThrowsEightPelletsForARound) {
    GameWeapon& shotgun = Hold(WeaponNames::W97);
    FireOnce(shotgun, {0, 1.3f, 40});
    // Counted straight after the shot, with the target 40 m away, so that the pellets are still in
    // flight.
    EXPECT_EQ(Active<Bullet>().size(), 8u);
    EXPECT_EQ(shotgun.selectedProjectile().clipAmmo(), shotgun.info().magazine - 1);
}

TEST_F(WeaponTemplatesTest, TheTripleLauncherLandsOneOnTheTargetAndOneToEitherSideAndEachCounts) {
    GameWeapon& launcher = Hold(WeaponNames::TitanTriple);
    const auto& foe = MakeDummy(20, false);
    FireOnce(launcher, {0, 1.3f, 20});
    Wait(1.5);
    std::vector<float> sides;
    for (const Bullet* grenade : Active<Bullet>()) sides.push_back(grenade->place().position().x);
    std::ranges::sort(sides);
    // Must stop the test, since the lines below index three entries. After sorting they are the
    // left, middle and right grenade.
    ASSERT_EQ(sides.size(), 3u);
    EXPECT_LT(sides[0], -0.5f);
    EXPECT_NEAR(sides[1], 0, 0.1f);
    EXPECT_GT(sides[2], 0.5f);
    Wait(3);
    // Two grenades at the nominal damage give just twice that value, so more than two have to
    // contribute.
    EXPECT_GT(DamageOf(foe), 2 * launcher.info().damage);
}

TEST_F(WeaponTemplatesTest, AMinigunSpinsUpBeforeItsFirstShot) {
    GameWeapon& minigun = Hold(WeaponNames::Heavy);
    minigun.StartFire();
    Wait(0.25);
    EXPECT_EQ(minigun.selectedProjectile().clipAmmo(), minigun.info().magazine);
    EXPECT_GT(Quaternion::Angle(minigun.object().FindNamed("Barrels")->place().localRotation(), {}), 1);
    Wait(2);
    EXPECT_LT(minigun.selectedProjectile().clipAmmo(), minigun.info().magazine - 10);
}

TEST_F(WeaponTemplatesTest, TheElectricBeamStaysBetweenMuzzleAndSparks) {
    GameWeapon& rifle = Hold(WeaponNames::DragonFly);
    rifle.selectedProjectile().accuracy = 1;
    // The dummy's centre is at 20.2 m, yet the beam has to end at its front, at 20 m. The sparks
    // sit another 0.2 m nearer, at 19.8 m.
    MakeDummy(20.2f, false);
    FireOnce(rifle, {0, 1.4f, 20});
    Rehearsal::Frames(3, 0.02);
    const ElectricBullet& beam = *Active<ElectricBullet>().at(0);
    const std::vector<Vector3>& points = beam.object().FindBelow<LineRenderer>()->points();
    ASSERT_FALSE(points.empty());
    EXPECT_TRUE(Rehearsal::Near(points.front(), rifle.spawnPosition(), 0.01f));
    EXPECT_TRUE(Rehearsal::Near(points.back(), {0, 1.4f, 20}, 0.01f));
    EXPECT_TRUE(beam.particle->active());
    EXPECT_NEAR(beam.particle->place().position().z, 19.8f, 0.01f);

    Wait(1);
    // Aims 30 m high, far above the dummy. The beam hits nothing, so there must be no sparks.
    FireOnce(rifle, {0, 30, 20});
    EXPECT_FALSE(Active<ElectricBullet>().at(0)->particle->active());
}

TEST_F(WeaponTemplatesTest, OnlyThePlayersCommanderFiresThePaleTracers) {
    EXPECT_EQ(Hold(WeaponNames::Ak47, true).selectedProjectile().bulletPrefab->name, "Tracer");
    EXPECT_EQ(Hold(WeaponNames::Ak47, false).selectedProjectile().bulletPrefab->name, "FoeTracer");
}

TEST_F(WeaponTemplatesTest, AGrenadeLeavesTheHandUntilTheNextIsTakenAndNeverBurstsThere) {
    auto& weapon = static_cast<GrenadeWeapon&>(Hold(WeaponNames::Grenade));
    weapon.fuseTime = {0.1f, 0.1f};
    weapon.selectedProjectile().infinitClip = true;
    for (int i = 0; i < 4; ++i) { // more shots than the pool has projectiles
        FireOnce(weapon, {0, 0, 20});
        EXPECT_FALSE(IsSeen(weapon));
        // This wait is ten times the fuse time of 0.1 s, yet the grenade must still be there. It
        // is gone three seconds later, when the next one shows in the hand.
        Wait(1);
        EXPECT_EQ(Active<GrenadeBullet>().size(), 1u);
        Wait(3);
        EXPECT_TRUE(IsSeen(weapon));
        EXPECT_EQ(Active<GrenadeBullet>().size(), 0u);
    }
}

TEST_F(WeaponTemplatesTest, AGrenadeIsHeardWhenItLands) {
    // In free fall under normal gravity, 1.5 m take about 0.55 s. The grenade is thus still in the
    // air after 0.4 s and has landed after 0.7 s.
    const Object& grenade = Content::Rounds::GrenadeOf(WeaponNames::Grenade).Copy({0, 1.5f, 0}, {});
    const auto& knock = grenade.Need<SoundSource>();
    Wait(0.4);
    EXPECT_FALSE(knock.playing());
    EXPECT_FALSE(Rehearsal::DrawsByChance([] { Wait(0.3); }));
    EXPECT_TRUE(knock.playing());
}

TEST_F(WeaponTemplatesTest, WhatIsDroppedGoesOffOnlyIfItIsAChargeOrAGrenadeAboutToBeThrown) {
    const struct {
        UnitWeapon id;
        bool shootOnDrop, goesOff;
    } cases[] = {{UnitWeapon::Charge, false, true},
                 {UnitWeapon::Grenade, true, true},
                 {UnitWeapon::Grenade, false, false},
                 {UnitWeapon::Rpg, false, false}};
    const auto& foe = MakeDummy(1, false);
    for (const auto& [id, shootOnDrop, goesOff] : cases) {
        const Ref<GameWeapon> weapon = &HoldAsUnit(id, true);
        if (shootOnDrop) weapon->Find<GrenadeWeapon>()->shootOnDrop = true;
        Object::Make().Add<Framework::CacheGroup>().Add(Content::UnitWeapons::TemplateOf(id), 0);
        // All cases share one foe whose damage adds up, so each compares with the value just
        // before the drop.
        const float before = DamageOf(foe);
        weapon->owner->Need<WalkerInventory>().DropEquipped();
        Wait(3);
        EXPECT_EQ(DamageOf(foe) > before, goesOff) << weapon->object().name;
        EXPECT_LT(weapon->place().position().y, 0.5f);
        EXPECT_LT(weapon->place().position().z, 0);
        Wait(2);
        // The reference may be empty by now if the weapon was destroyed, which counts as not
        // running.
        EXPECT_FALSE(weapon && weapon->running());
    }
}

} // namespace
