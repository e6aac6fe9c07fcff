// Tests bullets: hits, ranges, trails, arcs and pauses.
#include <gtest/gtest.h>

#include "engine/picture/renderers/ParticleSystem.h"
#include "framework/core/app/Global.h"
#include "framework/core/pool/CacheLifeTime.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/bullets/BulletDirection.h"
#include "tests/Allocations.h"
#include "tests/framework/gameplay/Armoury.h"

using namespace Armoury;

namespace {

// Shoots pooled bullets from weapons built in code, plays simulated time, and then reads what the
// targets recorded and which bullets and explosions are still active. EveryBullet runs its tests
// once for each entry of Kinds, with a fixture that gives each kind the same life time and
// explosion. The other tests build a weapon for one kind of bullet and change single settings. The
// order inside a test matters: a bullet is shot before its own fields are changed, and lists of
// hits grow from shot to shot unless a test empties them.
struct Kind {
    const char* name;
    ProjectileType type;
    // Adds the bullet to an object of the pool and returns it, so that the fixture can set it up
    // through the base class. A plain function pointer is enough because the lambdas in Kinds
    // capture nothing.
    Bullet& (*add)(Object&);

    // GoogleTest finds this by argument-dependent lookup and takes the text as the suffix of the
    // test's name. Names must therefore be unique and consist of letters, digits and underscores.
    friend void PrintTo(const Kind& kind, std::ostream* out) { *out << kind.name; }
};

const Kind Kinds[] = {
    {"Tracer", ProjectileType::Raycast, [](Object& object) -> Bullet& { return object.Add<RaycastBullet>(); }},
    {"Rocket", ProjectileType::StraightLine,
     [](Object& object) -> Bullet& { return AddRocket<StraightLineBullet>(object); }},
    {"HomingRocket", ProjectileType::StraightLine,
     [](Object& object) -> Bullet& { return AddRocket<AutoTargetBullet>(object); }},
    {"Ball", ProjectileType::StraightLine, [](Object& object) -> Bullet& { return AddBall(object, false); }},
    {"BallWithARange", ProjectileType::StraightLine,
     [](Object& object) -> Bullet& { return AddBall<StraightLineBullet>(object, false); }},
};

class EveryBullet : public testing::TestWithParam<Kind> {
protected:
    // Must stay above weapon: members are initialised in the order of their declaration, and the
    // lambda that sets up the bullets reads blast through this.
    Object& blast = Blast(0);
    Weapon& weapon = MakeWeapon(GetParam().type, Pooled([this](Object& object) {
                                    Bullet& bullet = GetParam().add(object);
                                    // Longer than the slowest flight of the first test, 22 / 10 +
                                    // 0.3 = 2.5 s, so there a bullet ends by its hit and not by
                                    // its age.
                                    bullet.lifeTime = 6;
                                    bullet.explosions = {&blast};
                                    bullet.explosionPos = &object;
                                }));

    void SetUp() override { // its explosions hit nothing
        // A burst that reached a target would add to its list of hits, and the tests that expect
        // exactly one hit a shot would fail.
        blast.Need<ExplosionParams>().affectedLayer = LayerMask::None;
        weapon.selectedProjectile().explosionParams = blast.Find<ExplosionParams>();
    }
};

// A target with the size of a chest, on a kinematic body.
Target& MakeSoldier(float z) {
    // The centre lies half the depth behind z, so the front is at z itself: for 10 it is 10.15 -
    // 0.15 = 10. Tests can thus compare distances with the front of a soldier.
    Target& chest = MakeTarget({0, 0, z + 0.15f}, {0.44f, 0.42f, 0.3f});
    // Collisions do not push a kinematic body, so the soldier keeps its distance through a long
    // series of shots.
    chest.object().Add<Body>().setKinematic(true);
    return chest;
}

// T has to be named by the caller, since it cannot be deduced from a lambda. The inner lambda
// holds configure by reference, so it may be used only while the caller's expression lasts.
template <class T>
Weapon& MakeWeaponOf(const std::function<void(T&)>& configure, ProjectileType type = ProjectileType::Raycast) {
    return MakeWeapon(type, Pooled([&](Object& object) { configure(object.Add<T>()); }));
}

} // namespace

// With an empty prefix the names begin with the suite, as in "EveryBullet.<test>/Tracer".
INSTANTIATE_TEST_SUITE_P(, EveryBullet, testing::ValuesIn(Kinds), testing::PrintToStringParamName());

// Fires 96 shots for each kind: 2 targets, 4 distances, 3 frame rates and 4 speeds. At 100 m/s and
// 15 fps a bullet covers 6.7 m in a frame, far more than the depth of a soldier, so a check of its
// position alone would miss. The wall at 22 m shows that nothing got through.
TEST_P(EveryBullet, HitsASoldierOrAThinWallOnceAndBurstsThereAtAnyFrameRateAndSpeed) {
    weapon.target = Vector3(0, 0, 40);
    Target& behind = MakeWall(22);
    for (const auto make : {&MakeSoldier, &MakeWall}) {
        for (const float distance : {0.5f, 10.0f, 13.37f, 20.0f}) {
            Target& target = make(distance);
            for (const double frameRate : {15, 30, 60}) {
                for (const float speed : {10.0f, 30.0f, 60.0f, 100.0f}) {
                    SCOPED_TRACE(testing::Message() << distance << " m, " << speed << " m/s, " << frameRate << " fps");
                    weapon.selectedProjectile().initialSpeed = speed;
                    Shoot(weapon);
                    // Long enough to reach the wall behind if the target were missed: 2.5 s at 10
                    // m/s, 0.52 s at 100 m/s.
                    Play(22 / speed + 0.3, frameRate);
                    // Emptying the list makes each shot count for itself. The assertions stop the
                    // test here because front() below needs an explosion.
                    ASSERT_EQ(std::exchange(target.hits, {}).size(), 1u);
                    ASSERT_EQ(Active<Explosion>().size(), 1u);
                    Object& burst = Active<Explosion>().front()->object();
                    EXPECT_NEAR(burst.place().position().z, distance - 0.08f, 0.1f);
                    // Takes the explosion out of the active ones, or the next shot would find two.
                    CacheManager::DestroyCache(&burst);
                }
            }
            // Targets stand in one line, so the one at 0.5 m would otherwise stop the shots meant
            // for those further away.
            target.object().setActive(false);
        }
    }
    EXPECT_TRUE(behind.hits.empty());
    EXPECT_TRUE(Active<Bullet>().empty());
    EXPECT_EQ(TakeLog(), "");
}

// The first shot checks what a hit tells about its origin; the second loses its weapon in flight
// and must still do its full damage.
TEST_P(EveryBullet, TellsWhoseItIsAndHitsWithoutAHitterWhenItsWeaponIsGone) {
    weapon.selectedProjectile().hitType = HitType::Hit1;
    weapon.selectedProjectile().pain = PainDegree::Large;
    weapon.owner = &Object::Make("holder");
    // Any pointer will do, as the test only checks that the hit carries the same one.
    weapon.userData = &blast;
    Target& soldier = MakeSoldier(5);
    Shoot(weapon);
    Play(1);
    ASSERT_EQ(soldier.hits.size(), 1u);
    const HitEventArgs hit = soldier.hits[0];
    EXPECT_TRUE(hit.ContainsOf(HitType::Bullet | HitType::Hit1));
    EXPECT_EQ(std::tuple(hit.damage(), hit.source, hit.tag, hit.pain),
              std::tuple(20.0f, HitSource::Player, "Player", PainDegree::Large));
    EXPECT_EQ(hit.hitter, weapon.owner);
    EXPECT_EQ(hit.shooter, &weapon);
    EXPECT_EQ(hit.userData, weapon.userData);
    EXPECT_EQ(hit.affectedCollider, soldier.Find<Collider>());
    EXPECT_LT(Vector3::Angle(hit.normal, Vector3::Back), 1);
    EXPECT_EQ(Active<Explosion>().at(0)->hitter, weapon.owner);

    Shoot(weapon);
    // The bullet is already under way and must not depend on the weapon any more, neither in its
    // flight nor in its hit.
    weapon.object().Destroy();
    Play(1);
    ASSERT_EQ(soldier.hits.size(), 2u);
    EXPECT_FALSE(soldier.hits[1].hitter);
    EXPECT_EQ(soldier.hits[1].damage(), 20);
    // The explosion of the first shot is still active and is counted too.
    EXPECT_EQ(Active<Explosion>().size(), 2u);
    EXPECT_EQ(TakeLog(), "");
}

// The three targets stand in a row at 3, 6 and 9 m, so a hit on the wall proves that the shot went
// through both others.
TEST(Bullet, PassesItsOwnSideAndTriggers) {
    Weapon& weapon =
        MakeWeapon(ProjectileType::StraightLine, Pooled([](Object& object) { AddRocket<StraightLineBullet>(object); }));
    Target& comrade = MakeTarget({0, 0, 3}, Vector3::One, "Player");
    Target& zone = MakeTarget({0, 0, 6});
    zone.Find<Collider>()->setTrigger(true);
    Target& wall = MakeWall(9);
    Shoot(weapon);
    Play(1);
    EXPECT_EQ(std::tuple(comrade.hits.size(), zone.hits.size(), wall.hits.size()), std::tuple(0u, 0u, 1u));
}

TEST(Bullet, WithABodyBouncesOffItsOwnSideOnlyWhenItDoesNotDieOnCollision) {
    Weapon& weapon = MakeWeapon(ProjectileType::StraightLine, Pooled([](Object& object) { AddBall(object, false); }));
    Target& comrade = MakeTarget({0, 0, 3}, Vector3::One, "Player");
    // The list of hits is not emptied between the shots. The one that dies adds the single hit;
    // the one that survives bounces off and leaves the count at 1.
    for (const bool dies : {true, false}) {
        Bullet& bullet = Shoot(weapon);
        bullet.dieOnCollision = dies;
        Play(0.5);
        EXPECT_EQ(bullet.isDead(), dies);
        EXPECT_EQ(comrade.hits.size(), 1u);
    }
}

TEST(Bullet, BurstsAtItsTargetAndByTimeOnlyWithoutACollider) {
    Object& blast = Blast();
    // The bullet with a collider comes first, while no explosion is active. In the other order the
    // explosion of the first run would spoil the expected 0.
    for (const bool hasCollider : {true, false}) {
        Weapon& weapon = MakeWeaponOf<StraightLineBullet>([&](StraightLineBullet& bullet) {
            if (hasCollider) bullet.object().Add<SphereCollider>();
            // The two checks lie on either side of this time: at 0.18 s the bullet lives, at 0.18
            // + 0.04 = 0.22 s it is gone.
            bullet.lifeTime = 0.2f;
            bullet.explosions = {&blast};
            bullet.explosionOffset = -1;
        });
        weapon.target = Vector3(0, 0, 40);
        const Bullet& bullet = Shoot(weapon);
        Play(0.18);
        EXPECT_FALSE(bullet.isDead());
        Play(0.04);
        EXPECT_FALSE(bullet.object().active());
        EXPECT_EQ(Active<Explosion>().size(), hasCollider ? 0u : 1u);
    }
    // The offset of -1 moves the burst back from the target along the flight: 40 - 1 = 39.
    EXPECT_EQ(Active<Explosion>().at(0)->place().position(), Vector3(0, 0, 39));
}

TEST(Bullet, CarriesItsTrailAndLeavesItBehindToFade) {
    Object& smoke = Pooled(
        [](Object& object) {
            // Counts from the death of the bullet and not from the shot, as the trail still emits
            // after a flight of 1 s. After the death it runs on at 0.2 s and has ended at 0.4 s.
            object.Add<CacheLifeTime>().lifeTime = 0.3f;
            object.Add<ParticleSystem>();
        },
        1);
    Weapon& weapon = MakeWeaponOf<StraightLineBullet>([&](StraightLineBullet& bullet) {
        bullet.trail = &smoke;
        bullet.trailPosition = &bullet.object();
    });
    // The second flight shows that a trail which has faded once emits again when it is reused.
    for (int flight = 0; flight < 2; ++flight) {
        Bullet& bullet = Shoot(weapon);
        Play(1);
        const ParticleSystem& trail = *Active<ParticleSystem>().at(0);
        EXPECT_TRUE(trail.emitting);
        EXPECT_EQ(trail.place().position(), bullet.place().position());
        bullet.Kill();
        Play(0.2);
        EXPECT_TRUE(trail.running());
        EXPECT_FALSE(trail.emitting);
        Play(0.2);
        EXPECT_FALSE(trail.running());
    }
}

TEST(StraightLineBullet, EndsAtItsRangeLessItsLengthAndWaitsInAPause) {
    Bullet& bullet = Shoot(MakeWeaponOf<StraightLineBullet>([](StraightLineBullet& made) {
        // With 0 no life time ends the flight, so only the range can.
        made.lifeTime = 0;
        made.length = 2;
    }));
    Global::isGamePaused = true;
    Play(1);
    EXPECT_EQ(bullet.place().position(), Vector3::Zero);
    // The flag is global and would stop the bullets of later tests if it stayed set.
    Global::isGamePaused = false;
    // The high frame rate keeps the last step short, so that the end can be checked to within 0.06
    // m.
    Play(5, 300);
    EXPECT_TRUE(bullet.isDead());
    EXPECT_NEAR(bullet.place().position().z, 48.05, 0.06);
}

TEST(StraightLineBullet, WithATriggerHitsWhatItPassesInTheLastStepOfItsRangeAndNothingBeyond) {
    Weapon& weapon =
        MakeWeapon(ProjectileType::StraightLine, Pooled([](Object& object) { AddRocket<AutoTargetBullet>(object); }));
    // At 100 m/s the range is flown in 0.2 s. The wall at 19.9 m leaves only the last 0.1 m for
    // the hit, and at 15 fps that is a small part of a frame's 6.7 m.
    weapon.selectedProjectile().range = 20;
    weapon.selectedProjectile().initialSpeed = 100;
    const Target& beyond = MakeWall(22);
    Target& wall = MakeWall(19.9f);
    for (const double frameRate : {15, 30, 60, 144}) {
        // Several shots, because frames and physics steps coincide differently for each.
        for (int shot = 0; shot < 6; ++shot) {
            Shoot(weapon);
            Play(0.41, frameRate);
            EXPECT_EQ(std::exchange(wall.hits, {}).size(), 1u) << frameRate << " fps, shot " << shot;
        }
    }

    wall.object().setActive(false);
    const Bullet& bullet = Shoot(weapon);
    // Without the range the bullet would fly 25 m in this time and hit the wall at 22 m.
    Play(0.25, 60);
    EXPECT_TRUE(bullet.isDead());
    EXPECT_TRUE(beyond.hits.empty());
}

TEST(StraightLineBullet, FliesAnArcUnderItsGravity) {
    Weapon& weapon = MakeWeaponOf<RaycastBullet>([](RaycastBullet& bullet) {
        bullet.gravity = -9.81f;
        bullet.lifeTime = 0;
    });
    weapon.selectedProjectile().initialSpeed = 20;
    // Points 30 degrees upwards along x. At 20 m/s that gives 17.32 m/s forwards and 10 m/s up, so
    // after 1 s the height is 10 - 9.81 / 2 = 5.095.
    weapon.place().setEulerAngles({-30, 90, 0});
    Target& floor = MakeTarget({35, -0.1f, 0}, {20, 0.2f, 20});
    const Bullet& bullet = Shoot(weapon);
    Play(1);
    EXPECT_LT(Vector3::Distance(bullet.place().position(), {17.32f, 5.095f, 0}), 0.01);
    EXPECT_NEAR(MathHelper::VerticalAngle(bullet.place().forward()), 1, 0.2);
    Play(2, 15); // the visible direction is behind the real one now
    ASSERT_EQ(floor.hits.size(), 1u);
    // The top of the floor is at height 0, where the arc returns after 2 * 10 / 9.81 = 2.04 s, at
    // x = 17.32 * 2.04 = 35.3.
    EXPECT_NEAR(floor.hits[0].point.x, 35.3, 0.05);
}

TEST(RaycastBullet, LosesDamageWithDistanceAndStillHitsInTheLastStepOfItsRange) {
    Weapon& weapon = MakeWeaponOf<RaycastBullet>([](RaycastBullet& bullet) {
        bullet.damageFallOf = 0.5f;
        bullet.minDamage = 5;
    });
    weapon.selectedProjectile().initialSpeed = 100;
    // The far wall comes first because walls stay standing, and the near one would stop its shot.
    // Of 20 damage, 10 m leave 20 - 0.5 * 10 = 15; at 49.5 m the sum is -4.75, which minDamage
    // raises to 5.
    for (const auto& [distance, damage] : {std::pair(49.5f, 5.0f), {10.0f, 15.0f}}) {
        Target& wall = MakeWall(distance);
        Shoot(weapon);
        Play(1, 15);
        ASSERT_EQ(wall.hits.size(), 1u);
        EXPECT_NEAR(wall.hits[0].damage(), damage, 0.001);
        // The distance counts from the shot, not from the beginning of the last frame's step.
        EXPECT_NEAR(wall.lastRay.distance, distance, 0.001);
        EXPECT_EQ(wall.hits[0].shooter, &weapon);
    }
}

TEST(AutoTargetBullet, TurnsTheFasterTheNearerItsTargetIsOnTheAxesThatItMay) {
    Weapon& weapon = MakeWeaponOf<AutoTargetBullet>([](auto&) {});
    // The bullet leaves along the weapon and not towards the target, so its sideways direction
    // after one step comes from turning alone.
    weapon.directBullets = Weapon::BulletDirectType::SpawnDirection;
    const auto directionAfterAStep = [&](const Vector3& target, const std::function<void(AutoTargetBullet&)>& change) {
        weapon.target = target;
        // The cast is valid because this weapon's pool holds nothing but AutoTargetBullets.
        auto& bullet = static_cast<AutoTargetBullet&>(Shoot(weapon));
        change(bullet);
        Steps();
        return bullet.direction;
    };
    const auto asItIs = [](AutoTargetBullet&) {};
    EXPECT_NEAR(directionAfterAStep({4, 0, 0}, asItIs).x, 0.02, 1e-4);
    EXPECT_NEAR(directionAfterAStep({50, 0, 0}, asItIs).x, 0.002, 1e-4);

    const Vector3 level = directionAfterAStep({2, 2, 0}, [](AutoTargetBullet& bullet) { bullet.y = false; });
    EXPECT_EQ(level.y, 0);
    EXPECT_GT(level.x, 0);
    // Moves the weapon's target to the other side after the shot. With weaponTarget the bullet
    // follows it there, so x becomes negative.
    const auto guide = [&](AutoTargetBullet& bullet) {
        bullet.weaponTarget = true;
        weapon.target = Vector3(-4, 0, 0);
    };
    EXPECT_LT(directionAfterAStep({4, 0, 0}, guide).x, 0);
}

// An arrow stays in what it has hit, and disappears after another life time.
TEST(AutoTargetBullet, OfADerivedKindMayOutlastItsDeath) {
    class Arrow : public AutoTargetBullet {
    public:
        // Ignored while the arrow is stuck, so that its death does not take it out of the scene.
        void DestroySelf() override {
            if (!stuck_) AutoTargetBullet::DestroySelf();
        }

    protected:
        // Runs twice for an arrow. The first call, at the hit or the end of the range, sets stuck_
        // and starts 2 more seconds; the second, when they are over, clears it and lets the arrow
        // go, ready for its next use. The flag has to change before the base call, so that a
        // DestroySelf made there already obeys it.
        void OnDie(Collider* struck) override {
            stuck_ = !stuck_;
            AutoTargetBullet::OnDie(struck);
            if (!stuck_) return DestroySelf();
            RescheduleLifeTime(2);
            collider()->setEnabled(false);
        }

    private:
        bool stuck_ = false;
    };
    Weapon& weapon = MakeWeapon(ProjectileType::StraightLine, Pooled([](Object& object) { AddRocket<Arrow>(object); }));
    weapon.selectedProjectile().range = 10;
    const Target& wall = MakeWall(9.5f);
    const Bullet& hit = Shoot(weapon);
    // Turns only the second shot away from the wall, so it dies by its range. Both ways of dying
    // must leave the arrow in place.
    weapon.place().setForward(Vector3::Back);
    const Bullet& missed = Shoot(weapon);
    Play(2.2, 15);
    EXPECT_EQ(wall.hits.size(), 1u);
    EXPECT_NEAR(hit.place().position().z, 9.35, 0.05);
    for (const Bullet* arrow : {&hit, &missed}) EXPECT_TRUE(arrow->isDead() && arrow->running());
    Play(0.4, 15);
    EXPECT_TRUE(Active<Bullet>().empty());
}

TEST(BulletDirection, TurnsAThrownBulletAlongItsWay) {
    Weapon& weapon = MakeWeapon(ProjectileType::Curve, Pooled([](Object& object) {
                                    // The component sits on a child, so it turns the visible model
                                    // and leaves the bullet's own body alone.
                                    object.MakeChild("model").Add<BulletDirection>().bullet = &AddBall(object, true);
                                }));
    const Bullet& bullet = Shoot(weapon);
    for (int second = 0; second < 4; ++second) {
        Play(1);
        const Vector3 looks = bullet.object().Child("model")->place().forward();
        EXPECT_LT(Vector3::Angle(looks, bullet.Find<Body>()->velocity()), 5);
    }
}

// Fires for 10 s, about 100 shots, to let the pools and lists reach their size, and then expects 5
// s more to allocate nothing.
TEST_P(EveryBullet, IsShotWithoutAllocatingOnceItsPoolIsWarm) {
    WeaponProjectile& slot = weapon.selectedProjectile();
    slot.bulletPrefab = &Pooled([](Object& object) { GetParam().add(object); }, 10);
    slot.fireInterval = 0.1f;
    slot.infinitAmmo = true;
    // Without this the wall would record each hit, and its growing list would count as an
    // allocation.
    MakeWall(10).Find<EventManager>()->hit.Clear();
    weapon.StartFire();
    Play(10);
    const size_t before = allocations();
    Play(5);
    EXPECT_EQ(allocations(), before);
}
