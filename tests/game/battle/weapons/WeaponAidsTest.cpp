// Tests the aids of weapons: aim assistance, lasers, arcs, rocket sights and magazines.
#include "engine/picture/renderers/LineRenderer.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "framework/core/app/Global.h"
#include "framework/core/battle/Health.h"
#include "framework/presentation/modules/Rotator.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/looks/RocketDirectionalTarget.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/aids/MovingParts.h"
#include "game/battle/actors/weapons/aids/Sights.h"
#include "game/battle/actors/weapons/aids/WeaponTargetPicker.h"
#include "game/presentation/weapons/WeaponEffects.h"
#include "tests/framework/Rehearsal.h"
#include "tests/framework/gameplay/Armoury.h"

using namespace Armoury;
using namespace Olvex::Game;
using Rehearsal::Near;

namespace {

// Gives each test a weapon of its own and a line for the aid to draw with. An aid does its work
// during the steps, so the tests change the weapon, run some steps and then look at the line or
// the parts.
class WeaponAidsTest : public testing::Test {
protected:
    // Adds the component to a child of the weapon, together with a line.
    template <class Aid>
    Aid& AddAid() {
        // On a child of its own an aid can turn without turning the weapon. The line is added
        // before the aid, so that it's already there when the aid is created.
        Object& child = weapon.object().MakeChild();
        line = &child.Add<LineRenderer>();
        return child.Add<Aid>([&](Aid& aid) { aid.weapon = &weapon; });
    }

    // One step with the trigger held and one after its release, so two calls in a row are two
    // separate pulls. Together they take 0.04 seconds.
    void FireOnce() {
        weapon.StartFire();
        Steps();
        weapon.StopFire();
        Steps();
    }

    static ParticleSystem& AddParticles(Object& object) {
        // Nothing is emitted by itself, so the particles counted in a test are those that an aid
        // has asked for.
        return object.Add<ParticleSystem>([](ParticleSystem& system) { system.emitting = false; });
    }

    Weapon& weapon = MakeWeapon(ProjectileType::Raycast, Tracer());
    Ref<LineRenderer> line;
};

// ---- Aim assist ----

class TargetPickerTest : public WeaponAidsTest {
protected:
    // An actor whose side can be set from outside, since actorType() only reads it back.
    struct Figure : Actor {
        ActorType side = ActorType::None;
        ActorType actorType() const override { return side; }
    };

    TargetPickerTest() {
        Global::Register(std::make_shared<ActorManager>());
        // The player stands behind the weapon, out of the line in which the enemies are placed.
        MakeFigure(ActorType::Player, {0, 0, -1}).controllerId = ActorManager::mainPlayerId();
        picker.lerp = Curve::Linear(0, 0, 1, 1);
    }

    static Figure& MakeFigure(ActorType side, const Vector3& position) {
        Object& object = Rehearsal::MakeAt(position);
        // The events and the health come before the actor, so they are already on the object when
        // the actor is created.
        object.Add<EventManager>();
        object.Add<Health>();
        return object.Add<Figure>([&](Figure& figure) {
            figure.side = side;
            // The object itself is the point to aim at, so a picked target equals the position
            // given here.
            figure.targets = {{&object}};
        });
    }

    // Initialised after the base class has made the weapon, but before the constructor's body
    // registers the ActorManager.
    WeaponTargetPicker& picker = weapon.object().Add<WeaponTargetPicker>();
};

TEST_F(TargetPickerTest, TheConeNarrowsWithTheDistance) {
    // Without this the picker does nothing while the weapon is at rest, as the next test shows.
    picker.alwaysAsist = true;
    Steps(3);
    const auto reaches = [&](float distance, float degrees) {
        return picker.IsInRange(Quaternion::Euler(0, degrees, 0) * Vector3::Forward * distance);
    };
    // The limit at a distance of 150 lies between 5.4 and 5.6 degrees, while at 1 it's still 9.9
    // or more. Beyond 300 even a target straight ahead is out of reach.
    EXPECT_TRUE(reaches(150, 5.4f));
    EXPECT_FALSE(reaches(150, 5.6f));
    EXPECT_TRUE(reaches(1, 9.9f));
    EXPECT_FALSE(reaches(300.5f, 0));
    // Equal distances leave no span over which the cone could narrow. A target at just this
    // distance must still be accepted.
    picker.minDistance = picker.maxDistance = 20;
    EXPECT_TRUE(reaches(20, 0));
}

TEST_F(TargetPickerTest, ItHoldsOnToOneEnemyWhileTheWeaponFiresAndPrefersCommanders) {
    // Seen from the weapon, the three stand at about 2.9, 5.7 and 36.9 degrees from straight
    // ahead. The second is expected to be picked although the first is closer to the middle, and
    // the third is outside the cone.
    MakeFigure(ActorType::EnemyFriend, {1, 0, 20});
    const Figure& later = MakeFigure(ActorType::EnemyFriend, {2, 0, 20});
    MakeFigure(ActorType::EnemyFriend, {15, 0, 20});
    Steps(3);
    EXPECT_FALSE(weapon.target);

    weapon.selectedProjectile().infinitAmmo = true;
    weapon.StartFire();
    Steps();
    EXPECT_TRUE(Near(weapon.target.value(), {2, 0, 20}));
    // A commander who turns up during the fire doesn't draw the aim away from a living target.
    // After that one's death he is preferred to the first soldier, who is just as far away on the
    // other side.
    MakeFigure(ActorType::Enemy, {-1, 0, 20});
    Steps(3);
    EXPECT_TRUE(Near(weapon.target.value(), {2, 0, 20}));
    later.health()->Kill();
    Steps(2);
    EXPECT_TRUE(Near(weapon.target.value(), {-1, 0, 20}));
    weapon.StopFire();
    Steps();
    EXPECT_FALSE(weapon.target);
}

// ---- Sights ----

TEST_F(WeaponAidsTest, ALaserTurnsToTheTargetAndEndsAtWhatIsInTheWay) {
    auto& laser = AddAid<LaserSight>();
    laser.offset = 0.5f;
    MakeTarget({10.5f, 0, 0});
    Steps(2);
    // With nothing in the way the line ends at 100 plus the offset of 0.5.
    EXPECT_TRUE(Near(line->points()[1], {0, 0, 100.5f}));
    weapon.target = {30, -1, 0};
    // Raises the point aimed at from y = -1 to 0, so the laser runs along the x axis and meets the
    // obstacle long before 30.
    laser.targetOffset = Vector3::Up;
    Steps();
    // The points are in the laser's own space, which has turned with it, so they are brought into
    // the world for the comparison.
    EXPECT_TRUE(Near(laser.place().PointToWorld(line->points()[1]), {10.5f, 0, 0}));
}

TEST_F(WeaponAidsTest, AnArcRisesToItsMiddleAndIsCutToTheRange) {
    auto& arc = AddAid<GrenadeCurve>();
    arc.endPoint = &AddParticles(Object::Make());
    arc.endPointSizeFactor = Curve::Linear(0, 1, 1, 3);
    weapon.target = {0, 0, 26};
    Steps(2);
    ASSERT_EQ(line->points().size(), 30u);
    // The arc runs from z = 1 to 26, so its middle is at 13.5, where it's 5 high.
    EXPECT_TRUE(Near(line->points()[14], {0, 5, 13.5f}));
    EXPECT_TRUE(Near(line->points()[29], *weapon.target));
    EXPECT_FLOAT_EQ(arc.endPoint->sizeFactor, 2);

    // The target is 25 away from the start, beyond both ranges, so the arc ends at z = 21 and then
    // at 1. The range of 0 is the edge case: the arc has no length, and the size must still be the
    // full 3.
    for (const float range : {20.0f, 0.0f}) {
        weapon.selectedProjectile().range = range;
        Steps();
        EXPECT_TRUE(Near(line->points()[29], {0, 0, 1 + range}));
        EXPECT_TRUE(Near(arc.endPoint->place().position(), {0, 0, 1 + range}));
        EXPECT_FLOAT_EQ(arc.endPoint->sizeFactor, 3);
    }
}

TEST_F(WeaponAidsTest, TheLandingSpotLiesOnTheSurfaceAndGrowsWithTheDistance) {
    auto& thrower = Object::Make().Add<GameWeapon>([](GameWeapon& added) { added.projectiles.emplace_back(); });
    thrower.target = {0, -1, 10};
    // The slab's upper surface is at -1.5 + 0.5 = -1, just the height of the target.
    MakeTarget({0, -1.5f, 0}, {50, 1, 50}).object().setLayer(Layer::Ground);
    Rehearsal::MakeMainCamera({0, 3, -3});
    auto& spot = Object::Make().Add<GrenadeGroundIndicator>();
    spot.weapon = &thrower;
    Steps(2);
    EXPECT_TRUE(Near(spot.place().position(), *thrower.target));
    EXPECT_TRUE(Near(spot.place().localScale(), {3, 3, 3}));
    EXPECT_TRUE(Near(spot.place().forward(), Vector3::Up));
}

TEST_F(WeaponAidsTest, ARocketSightShowsItsMarkerOverTheTargetWhileItRuns) {
    Object& marker = Templates::Make([] {
        Object& object = Object::Make();
        object.Add<RocketDirectionalTarget>().indicator = &object.MakeChild();
    });
    weapon.target = {3, 0, 20};
    auto& sight = weapon.object().Add<WeaponRocketSight>([&](WeaponRocketSight& added) {
        added.weapon = &weapon;
        added.targetPrefab = &marker;
    });
    const RocketDirectionalTarget& shown = *Active<RocketDirectionalTarget>().at(0);
    // The marker is expected 10 above the target. No step has run since the sight was added, so it
    // must be in place at once.
    EXPECT_TRUE(Near(shown.place().position(), {3, 10, 20}));
    EXPECT_TRUE(shown.indicator->active());
    sight.setEnabled(false);
    Play(2);
    EXPECT_FALSE(shown.indicator->active());
}

// ---- Moving parts ----

TEST_F(WeaponAidsTest, AMagazineDropsAtAReloadButNotTwiceInTwoSeconds) {
    weapon.selectedProjectile().reloadTime = 0.6f;
    auto& magazine = weapon.object().Add<WeaponReloadMagazine>();
    magazine.clipRenderer = &weapon.object().Add<LineRenderer>();
    magazine.clipPrefab = &Templates::Make([] { Object::Make().Add<Body>(); });
    Steps(2);
    // A round takes about 0.84 seconds, so the reloads come at roughly 0, 0.84, 1.68 and 2.52. The
    // two in the middle fall within two seconds of the first drop and the last one doesn't.
    for (const bool drops : {true, false, false, true}) {
        const size_t lying = Active<Body>().size();
        // The shot leaves something to reload before the reload is requested.
        FireOnce();
        weapon.RequestReload();
        Play(0.2);
        // Looked at in the middle of the reload of 0.6 seconds: the magazine on the weapon is
        // hidden only if one has dropped. After 0.6 more it must be back in either case.
        EXPECT_EQ(magazine.clipRenderer->enabled(), !drops);
        EXPECT_EQ(Active<Body>().size(), lying + drops);
        Play(0.6);
        EXPECT_TRUE(magazine.clipRenderer->enabled());
    }
}

TEST_F(WeaponAidsTest, AfterItsFirstShotALauncherGoesRoundItsTubes) {
    auto& tubes = weapon.object().Add<WeaponSPCircle>().spawnPositions;
    for (const char* name : {"a", "b", "c"}) tubes.push_back(&weapon.object().MakeChild(name));
    std::string used;
    for (int i = 0; i < 5; ++i) {
        // Read before the shot, since this is the place that the shot will use. The first one
        // still leaves from the weapon itself.
        used += weapon.selectedProjectile().spawnPoint->name + " ";
        FireOnce();
    }
    EXPECT_EQ(used, "weapon a b c a ");
}

TEST_F(WeaponAidsTest, BarrelsSpinUpFastAndRunDownSlowly) {
    const auto& rotator = weapon.object().Add<Modules::Rotator>();
    const auto& spin = weapon.object().Add<MinigunRotator>([&](MinigunRotator& added) { added.weapon = &weapon; });
    weapon.selectedProjectile().infinitAmmo = true;
    weapon.StartFire();
    Play(2);
    EXPECT_NEAR(rotator.speed, 10, 0.05f);
    weapon.StopFire();
    // After 1.4 seconds half of the spin is still left, while 2 seconds of fire were enough to
    // reach full speed.
    Play(1.4);
    EXPECT_NEAR(spin.weigth(), 0.5f, 0.02f);
}

TEST_F(WeaponAidsTest, TwoQuickShotsThrowTwoShellsButWorkTheSlideOnce) {
    Object &slide = weapon.object().MakeChild(), &port = weapon.object().MakeChild();
    const ParticleSystem& shells = AddParticles(port);
    port.Add<WeaponPookehController>();
    const auto& pump = slide.Add<ShotgunGolgendAnim>([&](ShotgunGolgendAnim& added) {
        added.target = &slide;
        added.endPosition = Vector3::Back;
        added.particle = &AddParticles(slide);
    });
    FireOnce();
    // The second shot falls into the slide's movement. Counted from the first shot, 0.04 + 0.16 +
    // 0.04 + 0.24 = 0.48 seconds pass until the slide is checked, and it must be fully back as if
    // there had been one shot.
    Play(0.16);
    FireOnce();
    Play(0.24);
    EXPECT_TRUE(Near(slide.place().localPosition(), Vector3::Back));
    Play(1);
    EXPECT_TRUE(Near(slide.place().localPosition(), {}));
    EXPECT_EQ(pump.particle->particles().size(), 1u);
    EXPECT_EQ(shells.particles().size(), 2u);

    FireOnce(); // deactivated during the movement
    // Again 0.48 seconds after the shot, the moment at which the slide stood fully back above.
    // Switching it off and on must bring it to its place of rest.
    Play(0.44);
    slide.setActive(false);
    slide.setActive(true);
    EXPECT_TRUE(Near(slide.place().localPosition(), {}));
    FireOnce();
    Play(1);
    // Particles of earlier shots are more than a second old by now, so a younger one proves that
    // the slide works again after the interruption.
    EXPECT_LT(pump.particle->particles().back().age, 1);
}

TEST_F(WeaponAidsTest, ABeamFollowsTheTargetAndStaysWhenThereIsNone) {
    auto& fix = AddAid<FixWeaponBeam>();
    fix.beam = &fix.object();
    weapon.target = {5, 0, 0};
    Steps(2);
    // Without a target the beam must keep its last direction and not turn back to the weapon's.
    weapon.target.reset();
    Steps();
    EXPECT_TRUE(Near(fix.place().forward(), Vector3::Right));
}

} // namespace
