// Tests the parts that aim: throws, turrets and lasers.
#include <gtest/gtest.h>

#include "engine/picture/renderers/LineRenderer.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/weapons/aiming/CurveWeaponAsist.h"
#include "framework/gameplay/weapons/aiming/LookAtWeaponTarget.h"
#include "framework/gameplay/weapons/aiming/WeaponDirector.h"
#include "framework/gameplay/weapons/aiming/WeaponLaser.h"
#include "tests/framework/gameplay/Armoury.h"

using namespace Armoury;

namespace {

// Checks where a weapon's aiming parts point, against points and angles that can be worked out by
// hand. The tests set the weapon's target or start its fire, advance some frames and read the
// result. The parts meet in weapon.target: the throw assistant writes it, while the director, the
// looker and the laser follow it.
class Aiming : public testing::Test {
protected:
    Weapon& weapon = MakeWeapon([](Weapon&, WeaponProjectile& slot) { slot.type = ProjectileType::Flame; });
};

// Pitch and yaw go through ClampAngle180 so that they can be compared with negative angles such as
// -36.87. Roll is returned as it comes.
Vector3 AnglesOf(const Component& component) {
    const Vector3 angles = component.place().eulerAngles();
    return {MathHelper::ClampAngle180(angles.x), MathHelper::ClampAngle180(angles.y), angles.z};
}

} // namespace

TEST_F(Aiming, TheThrowAssistantAimsWhereItsHolderLooksWhileTheWeaponFires) {
    Object& eye = Object::Make();
    eye.place().setPosition({0, 1, 0});
    auto& assistant = weapon.object().Add<CurveWeaponAsist>();
    assistant.aimDirection = &eye;
    Steps(2);
    EXPECT_FALSE(weapon.target);

    weapon.StartFire();
    EXPECT_EQ(weapon.target, Vector3(0, 0, 50));
    // The walls stay, so each new one must be nearer than the last to matter. A wall at 20 m gives
    // the point at the eye's height of 1, one at 4 m gives a point at height 0, and one at 2 m is
    // too near: the target stays 3 m ahead.
    for (const auto& [wall, target] : {std::pair(20.0f, Vector3(0, 1, 20)), {4.0f, {0, 0, 4}}, {2.0f, {0, 0, 3}}}) {
        MakeWall(wall);
        Steps();
        EXPECT_EQ(weapon.target, target);
    }

    assistant.minAngle = 10;
    // The throw angle is the weapon's upward pitch, held between minAngle and 45: 20 degrees down
    // gives 10, 30 up gives 30 and 60 up gives 45.
    for (const auto& [pitch, angle] : {std::pair(20.0f, 10.0f), {-30.0f, 30.0f}, {-60.0f, 45.0f}}) {
        weapon.place().setEulerAngles({pitch, 0, 0});
        Steps();
        EXPECT_NEAR(weapon.selectedProjectile().curveParams.throwAngle, angle, 0.01);
    }
    weapon.StopFire();
    // Cleared by hand, so that a target after the next frame could only come from an assistant
    // that still writes.
    weapon.target.reset();
    Steps();
    EXPECT_FALSE(weapon.target);
}

TEST_F(Aiming, TheDirectorEasesTowardsTheTargetWithinItsLimits) {
    using enum WeaponDirector::Axis;
    Object& turret = Object::Make();
    turret.place().setEulerAngles({0, 0, 20});
    auto& director = turret.Add<WeaponDirector>();
    director.weapon = &weapon;
    Steps();
    EXPECT_NEAR(AnglesOf(director).z, 20, 0.01);
    weapon.target = Vector3(10, 0, 10);
    // This is one frame of 1/30 s. The target lies at a yaw of 45, of which a tenth is covered,
    // 4.5, while the roll of 20 is gone at once.
    Play(1 / 30.0, 30);
    EXPECT_LT(Vector3::Distance(AnglesOf(director), {0, 4.5f, 0}), 0.01);

    // The second target lies steeply above and behind, so both limits apply: -10 and -70. NegX and
    // NegY turn the signs round: (3, 5, 4) would be -45 and 36.87. With byDistance the pitch
    // follows from how far the target is, though it lies level.
    const struct {
        Vector3 target;
        WeaponDirector::Axis pitchAxis, yawAxis;
        bool byDistance;
        float pitch, yaw;
    } cases[] = {
        {{0, -10, 10}, X, Y, false, 45, 0},          {{-10, 50, -1}, X, Y, false, -10, -70},
        {{3, 5, 4}, NegX, NegY, false, 45, -36.87f}, {{0, 0, 90}, X, Y, true, 70, 0},
        {{0, 0, 32.5f}, X, Y, true, 30, 0},
    };
    for (const auto& each : cases) {
        weapon.target = each.target;
        director.pitchAxis = each.pitchAxis;
        director.yawAxis = each.yawAxis;
        director.pitchByDistance = each.byDistance;
        // Each case starts from the pose of the one before, and five seconds let the easing settle
        // to within 0.01 degrees.
        Play(5);
        EXPECT_NEAR(AnglesOf(director).x, each.pitch, 0.01);
        EXPECT_NEAR(AnglesOf(director).y, each.yaw, 0.01);
    }
}

TEST_F(Aiming, ALookerFacesTheTargetAtOnce) {
    auto& looker = Object::Make().Add<LookAtWeaponTarget>();
    looker.weapon = &weapon;
    looker.place().setPosition({1, 0, 0});
    // Seen from the looker this is (0, 3, -4), which is 5 long, hence (0, 0.6, -0.8).
    weapon.target = Vector3(1, 3, -4);
    Steps();
    EXPECT_EQ(looker.place().forward(), Vector3(0, 0.6f, -0.8f));
}

TEST_F(Aiming, TheLaserEndsAtTheTargetElseAtWhatIsInTheWay) {
    const LineRenderer& line = weapon.object().Add<LineRenderer>();
    Object& dot = weapon.object().MakeChild();
    WeaponLaser& laser = weapon.object().Add<WeaponLaser>();
    laser.laserPoint = &dot;
    laser.layers = LayerMask::All;
    Steps();
    EXPECT_EQ(line.points()[1], Vector3(0, 0, 100));
    EXPECT_FALSE(dot.active());

    MakeWall(50);
    Steps();
    EXPECT_EQ(line.points()[1], Vector3(0, 0, 50));
    EXPECT_TRUE(dot.active());
    EXPECT_EQ(dot.place().localScale(), Vector3::One * 0.55f);

    // The target is off the beam. Only its distance counts, 5 for (3, 0, 4), measured along the
    // weapon's own forward axis, and it goes before the wall at 50.
    weapon.target = Vector3(3, 0, 4);
    Steps();
    EXPECT_EQ(dot.place().position(), Vector3(0, 0, 5));
}
