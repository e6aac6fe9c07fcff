// Tests where the shots of a weapon go: spread, speed and thrown arcs.
#include <gtest/gtest.h>

#include "engine/physics/Physics.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/weapons/WeaponExtraShot.h"
#include "tests/framework/gameplay/Armoury.h"

using namespace Armoury;

namespace {

// Fires single shots and checks where they go, how fast and how often, for straight, raycast and
// thrown bullets. Most tests set a target, an accuracy or an angle on the weapon, call Shoot and
// read the direction or speed of the bullet it returns, often before a frame has run. The rest
// play on until the bullets land, die or are joined by more.
Object& Grenade() {
    return Pooled([](Object& object) { AddBall(object, true); });
}

// Needs a bullet with a Body, as those made with AddBall have, since the result of Find is used
// unchecked.
float SpeedOf(const Bullet& bullet) { return bullet.Find<Body>()->velocity().length(); }

} // namespace

TEST(Shots, GoWhereTheWeaponIsToldToSendThem) {
    using enum Weapon::BulletDirectType;
    Weapon& weapon = MakeWeapon(ProjectileType::Raycast, Tracer());
    EXPECT_EQ(Shoot(weapon).direction, Vector3::Forward);
    weapon.target = Vector3(4, 3, 0);
    const std::pair<Weapon::BulletDirectType, Vector3> cases[] = {
        {DirectToTarget, {0.8f, 0.6f, 0}}, {SpawnDirection, {0, 0, 1}}, {DirectToTargetXZ, {0.8f, 0, 0}}};
    // The target (4, 3, 0) is 5 away, which gives (0.8, 0.6, 0). DirectToTargetXZ drops the height
    // without stretching the rest back to length 1, so the bullet's direction is (0.8, 0, 0) while
    // its forward axis is a full unit.
    for (const auto& [kind, direction] : cases) {
        weapon.directBullets = kind;
        const Bullet& bullet = Shoot(weapon);
        EXPECT_EQ(bullet.direction, direction);
        EXPECT_EQ(bullet.place().forward(), direction.normalized());
    }
}

TEST(Shots, AreSpreadAsOftenAsTheAccuracySaysAndNoWider) {
    Object& tracer = Tracer();
    for (const ProjectileType type : {ProjectileType::StraightLine, ProjectileType::Raycast}) {
        // The share of spread shots is what the accuracy lacks to 1, except that 0.01 already
        // spreads every shot.
        for (const auto& [accuracy, share] : {std::pair(1.0f, 0.0), {0.75f, 0.25}, {0.01f, 1.0}}) {
            Weapon& weapon = MakeWeapon(type, tracer);
            weapon.selectedProjectile().accuracy = accuracy;
            weapon.selectedProjectile().spread = {2, 10};
            int spread = 0;
            Vector2 widest;
            for (int i = 0; i < 500; ++i) {
                Bullet& bullet = Shoot(weapon);
                spread += bullet.direction != Vector3::Forward;
                // The x of the spread limits the vertical angle and the y the horizontal one.
                widest.x = std::max(widest.x, std::abs(MathHelper::VerticalAngle(bullet.direction)));
                widest.y = std::max(widest.y, std::abs(MathHelper::HorizontalAngle(bullet.direction)));
                bullet.Kill();
            }
            // Only the share of a quarter is left to chance. Over 500 shots it strays by about
            // 0.02, so 0.06 leaves three times that.
            EXPECT_NEAR(spread / 500.0, share, share == 0.25 ? 0.06 : 0);
            // The widest of many shots should come near the limit but not pass it: 1.9 with a
            // tolerance of 0.101 accepts 1.8 to 2 degrees, and the line below 9 to 10.
            EXPECT_NEAR(widest.x, share > 0 ? 1.9 : 0, 0.101);
            EXPECT_NEAR(widest.y, share > 0 ? 9.5 : 0, 0.501);
        }
    }
}

TEST(Shots, ThatHitAtSpawnDoSoOnceAndTheirBulletEndsThere) {
    // The pool holds a single bullet, so the second shot reuses the first one and shows whether
    // its state was reset.
    Weapon& weapon = MakeWeapon(ProjectileType::Raycast,
                                Pooled([](Object& object) { object.Add<StraightLineBullet>().damageFallOf = 1; }, 1));
    weapon.selectedProjectile().hitAtSpawn = true;
    weapon.owner = &Object::Make("holder");
    weapon.damageFactor = 2;
    Target& wall = MakeWall(9);
    for (size_t shots = 1; shots <= 2; ++shots) { // the second bullet comes from the pool
        auto& bullet = static_cast<StraightLineBullet&>(Shoot(weapon));
        // No frame has run yet: the hit is dealt within Shoot, before the bullet has flown.
        ASSERT_EQ(wall.hits.size(), shots);
        EXPECT_EQ(wall.hits.back().damage(), 40);
        EXPECT_EQ(wall.hits.back().hitType(), HitType::Bullet | HitType::Raycast);
        // The hit names the holder of the weapon, not the weapon itself.
        EXPECT_EQ(wall.hits.back().hitter, weapon.owner);
        EXPECT_EQ(bullet.raycastDestination, Vector3(0, 0, 9));
        // At 30 m/s the 9 m take 0.3 s. By now the bullet has reached the wall, where it must die
        // without hurting it again.
        Play(0.34);
        EXPECT_TRUE(bullet.isDead());
        EXPECT_EQ(wall.hits.size(), shots);
    }
}

TEST(Shots, WithABodyKeepTheirSpeedInSlowMotionWhenToldTo) {
    Weapon& weapon = MakeWeapon(ProjectileType::StraightLine, Pooled([](Object& object) {
                                    AddBall(object, false);
                                    // The mass must not matter: the speed is the same as for any
                                    // other body.
                                    object.Need<Body>().setMass(5);
                                }));
    Time::setScale(0.25f);
    EXPECT_FLOAT_EQ(SpeedOf(Shoot(weapon)), 30);
    weapon.ignoreTimeScale = true;
    // Time runs at a quarter, so the speed is divided by 0.25: 30 becomes 120, which covers 30 m
    // in a real second.
    EXPECT_FLOAT_EQ(SpeedOf(Shoot(weapon)), 120);
}

TEST(Shots, OfATemplateWithoutABulletAreSpawnedAllTheSame) {
    // The template carries a Target instead of a bullet, so that the spawned objects can be
    // counted: three types with two each make six.
    Object& confetti = Pooled([](Object& object) { object.Add<Target>(); });
    for (const ProjectileType type : {ProjectileType::StraightLine, ProjectileType::Raycast, ProjectileType::Curve}) {
        MakeWeapon(type, confetti).ShootBulletsInstantly(2);
    }
    EXPECT_EQ(Active<Target>().size(), 6u);
    EXPECT_EQ(TakeLog(), "");
}

TEST(CurveShots, FromTheShoulderLandWithinHalfAMetreOfTheirTarget) {
    // Centred at -0.5 and 1 high, the ground has its surface at 0, the height of the targets.
    Target& ground = MakeTarget({0, -0.5f, 0}, {200, 1, 200}, "Untagged");
    Weapon& weapon = MakeWeapon(ProjectileType::Curve, Grenade(), {0, 1.4f, 0});
    for (const double frameRate : {15, 30, 60}) {
        for (const float distance : {10.0f, 20.0f, 30.0f, 40.0f}) {
            // Each distance gets another direction, from 70 degrees at 10 m to 280 at 40 m.
            weapon.target = Quaternion::Euler(0, distance * 7, 0) * Vector3::Forward * distance;
            Shoot(weapon);
            // The farthest throw is in the air for about 3 s, so 4 s are enough for it to land.
            // Low frame rates make the steps of the flight coarser, and the same half metre has to
            // hold.
            Play(4, frameRate);
            ASSERT_EQ(ground.hits.size(), 1u) << distance << " m at " << frameRate;
            EXPECT_LT(Vector3::Distance(ground.hits[0].point, *weapon.target), 0.5f) << distance << " at " << frameRate;
            ground.hits.clear();
        }
    }
}

TEST(CurveShots, GetTheSpeedThatTheirTargetNeedsOrDropWhereThereIsNone) {
    // On level ground a throw at 45 degrees reaches v * v / g, so 20 m need the root of 196.2,
    // about 14 m/s.
    const auto reaching = [](float metres) { return std::sqrt(metres * 9.81f); };
    const struct {
        std::optional<Vector3> target;
        float angle, speed;
    } cases[] = {
        {{}, 45, 30},
        {Vector3(0, 0, 20), 45, reaching(20)},
        {Vector3(0, 8, 20), 45, reaching(20 + 8 + 3)},
        {Vector3(0, 0, 90), 45, reaching(50)}, // limited by the range
        {Vector3(0, -30, 5), 45, 0},
        {Vector3(0, 0, 20), 0, 0},
    };
    Weapon& weapon = MakeWeapon(ProjectileType::Curve, Grenade());
    // Without a target the slot's own speed of 30 is used. A target 8 m up counts as 20 + 8 + 3 =
    // 31 m away. The last two cases have no usable throw, and the bullet just drops with speed 0.
    for (const auto& each : cases) {
        weapon.target = each.target;
        weapon.selectedProjectile().curveParams.throwAngle = each.angle;
        EXPECT_NEAR(SpeedOf(Shoot(weapon)), each.speed, 0.001);
    }
    weapon.target.reset();
    // Without a target this would leave with 30, as in the first case, but with throwing switched
    // off the bullet starts at rest.
    weapon.throwCurveProjectiles = false;
    EXPECT_EQ(SpeedOf(Shoot(weapon)), 0);
}

TEST(CurveShots, TheBestThrowArrivesInTime) {
    const Vector3 from(1, 2, 3);
    const Vector3 to(-7, 5, 9);
    // The way fallen is half of g * t * t, which is twice the gravity for t = 2.
    const Vector3 arrival = from + Weapon::CalculateBestThrowSpeed(from, to, 2) * 2 + Physics::gravity() * 2;
    EXPECT_LT(Vector3::Distance(arrival, to), 1e-4);
}

TEST(ExtraShots, FollowEachShotForFreeAlsoWhenTheTriggerIsLetGo) {
    Weapon& weapon = MakeWeapon(ProjectileType::Raycast, Tracer());
    weapon.object().Add<WeaponExtraShot>([](WeaponExtraShot& extra) {
        extra.shotCount = 2;
        extra.bulletCount = 3;
    });
    weapon.StartFire();
    Steps();
    weapon.StopFire();
    // The shot itself gives one bullet, and two extra shots of three follow, 4 and then 7. The
    // last check shows that no third one comes.
    for (const size_t bullets : {1u, 4u, 7u, 7u}) {
        EXPECT_EQ(Active<Bullet>().size(), bullets);
        Play(0.12);
    }
    // Seven bullets have cost one round of the 30 in the clip.
    EXPECT_EQ(weapon.selectedProjectile().clipAmmo(), 29);
}
