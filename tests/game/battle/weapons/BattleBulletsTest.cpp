// Tests the bullets that only this game has: grenades, rockets and beams.
#include "engine/picture/renderers/LineRenderer.h"
#include "game/battle/actors/weapons/bullets/ArrowBullet.h"
#include "game/battle/actors/weapons/bullets/Beams.h"
#include "game/battle/actors/weapons/bullets/GrenadeBullet.h"
#include "game/battle/actors/weapons/bullets/Rockets.h"
#include "game/battle/flow/GameEvents.h"
#include "tests/framework/Rehearsal.h"
#include "tests/framework/gameplay/Armoury.h"

using namespace Armoury;
using Olvex::Game::ArrowBullet;
using Olvex::Game::CerberusBullet;
using Olvex::Game::GameEvents;
using Olvex::Game::GrenadeBullet;
using Olvex::Game::KatyushaBullet;
using Olvex::Game::LineBullet;
using Rehearsal::Near;

namespace {

// Records the battle's events.
struct Ear : Component {
    std::string heard;

    void Created() override {
        // GameEvents holds some events back while no battle runs, so the battle is switched on
        // before anything is fired.
        Olvex::Game::BattleManager::battleEnable = true;
        GameEvents::grenadeSpawned.Add(this, &Ear::Thrown);
        GameEvents::grenadeGrounded.Add(this, &Ear::Grounded);
        GameEvents::rpgSpawned.Add(this, &Ear::Rocket);
    }
    void Thrown(GrenadeBullet&) { heard += "thrown "; }
    void Grounded(GrenadeBullet&) { heard += "grounded "; }
    void Rocket(Bullet&) { heard += "rocket "; }
};

// The pool has only one grenade, so each throw uses the same one.
Weapon& MakeThrower(float fuse, const Vector3& position) {
    // Copies the fuse, so the builder doesn't depend on this function's parameters after it has
    // returned.
    const auto build = [=](Object& object) {
        auto& grenade = AddBall<GrenadeBullet>(object, true);
        // The grenade has to outlive its bounces, or there would be no fuse left to measure.
        grenade.dieOnCollision = false;
        grenade.lifeTime = fuse;
    };
    return MakeWeapon(ProjectileType::Curve, Pooled(build, 1), position);
}

template <class Kind>
Weapon& MakeLauncher(const Vector3& position = {}) {
    Object& blast = Blast();
    const auto build = [&](Object& object) {
        auto& rocket = AddRocket<Kind>(object);
        // Far longer than the flights of about two seconds that are measured here, so age doesn't
        // end a rocket first.
        rocket.lifeTime = 20;
        rocket.explosions = {&blast};
        rocket.explosionPos = &object;
    };
    return MakeWeapon(ProjectileType::StraightLine, Pooled(build), position);
}

// The height is that of the upper surface: the slab is 1 thick, so its centre lies 0.5 lower.
void MakeFloor(float height) { MakeTarget({0, height - 0.5f, 0}, {100, 1, 100}, "Untagged"); }

// In seconds.
float SecondsUntil(const std::function<bool()>& done) {
    int steps = 0;
    for (; steps < 1000 && !done(); ++steps) Steps();
    return static_cast<float>(steps) * Time::physicsStep();
}

TEST(GrenadeBulletTest, ItsFuseBurnsFromTheFirstBounceAndShorterOnARoof) {
    // Both grenades get a fuse of 2 seconds, but the one that lands at a height of 3 is expected
    // to burst 0.6 seconds after its landing.
    for (const auto& [floor, fuse] : {std::pair{0.0f, 2.0f}, {3.0f, 0.6f}}) {
        const Ear& ear = Object::Make().Add<Ear>();
        MakeFloor(floor);
        Weapon& thrower = MakeThrower(2, {0, floor + 1, 0});
        thrower.source = HitSource::PlayerFriend;
        thrower.target = {0, floor, 30};
        const Bullet& grenade = Shoot(thrower);

        // The flight alone takes longer than the fuse of 2 seconds, so a fuse that burned from the
        // throw would have ended it before it landed.
        EXPECT_GT(SecondsUntil([&] { return ear.heard.ends_with("grounded "); }), 2.2f);
        const Vector3 landed = grenade.place().position();
        // Ten steps are 0.2 seconds, which are added again to the measured fuse below. In this
        // time the grenade must stay about where it landed.
        Steps(10);
        EXPECT_TRUE(Near(grenade.place().position(), landed, 0.4f));
        EXPECT_NEAR(0.2f + SecondsUntil([&] { return grenade.isDead(); }), fuse, 0.05f);
        // The exact text also shows that later bounces don't report the landing again.
        EXPECT_EQ(ear.heard, "thrown grounded ");
    }
}

TEST(GrenadeBulletTest, OnlyACommandersIsLedToItsTarget) {
    MakeFloor(0);
    Weapon& thrower = MakeThrower(1, {0, 1, 0});
    // The thrower doesn't aim the curve itself now, so a grenade that still ends at the target
    // must have been led there during its flight.
    thrower.throwCurveProjectilesOnTarget = false;
    thrower.selectedProjectile().initialSpeed = 10;
    thrower.target = {8, 0.3f, 8};
    for (const HitSource source : {HitSource::Player, HitSource::Enemy, HitSource::EnemyFriend}) {
        thrower.source = source;
        const Bullet& grenade = Shoot(thrower);
        Vector3 last;
        SecondsUntil([&] {
            // Taken only while the grenade lives, so the last value is the place just before the
            // burst.
            if (!grenade.isDead()) last = grenade.place().position();
            return grenade.isDead();
        });
        // Those thrown by the player and by the enemy must end within 0.5 of the target, the one
        // of the enemy's friend must not.
        EXPECT_EQ(bool(Near(last, *thrower.target, 0.5f)), source != HitSource::EnemyFriend);
    }
}

TEST(GrenadeBulletTest, OneThatBurstWhileItWasLedIsThrownAsEver) {
    Weapon& thrower = MakeThrower(1, {});
    thrower.target = {0, 0, 20};
    Bullet& grenade = Shoot(thrower);
    // A kinematic body is the sign that the grenade is being led. Without this state the rest
    // would prove nothing, so the test stops if it doesn't come within 2 seconds.
    ASSERT_LT(SecondsUntil([&] { return grenade.Find<Body>()->kinematic(); }), 2);
    grenade.Kill();
    // The pool holds one grenade, so the same object has to come back, with whatever its last life
    // left in it.
    ASSERT_EQ(&Shoot(thrower), &grenade);
    Play(1);
    // A height of about 5 after one second shows that it flies in an arc again and isn't held by
    // the leading that was broken off.
    EXPECT_NEAR(grenade.place().position().y, 5, 0.3f);
}

TEST(RocketsTest, AnArtilleryRocketBurstsAtTheGroundsHeightWhereThereIsNone) {
    Weapon& launcher = MakeLauncher<KatyushaBullet>({0, 5, 0});
    // The target lies at -5 and there is no floor, but the burst is expected just below 0, between
    // -0.31 and 0.01. The height of the target therefore doesn't decide it.
    launcher.target = {0, -5, 20};
    Shoot(launcher);
    Play(1);
    EXPECT_NEAR(Active<Explosion>().at(0)->place().position().y, -0.15f, 0.16f);
}

TEST(RocketsTest, ATwoStageRocketThatHasPassedItsTargetBurstsAndOneWithoutFliesOn) {
    const Ear& ear = Object::Make().Add<Ear>();
    Weapon& launcher = MakeLauncher<CerberusBullet>();
    launcher.selectedProjectile().range = 500;
    // Shot before the launcher has a target. The next one is shot after the target is set, so the
    // same launcher gives one rocket of each kind.
    const Bullet& aimless = Shoot(launcher);
    launcher.target = {0, 0, 60};
    const Bullet& aimed = Shoot(launcher);

    EXPECT_NEAR(SecondsUntil([&] { return aimed.isDead(); }), 2.1f, 0.15f);
    // The test puts nothing solid at the target, so the burst doesn't come from a hit. The wide
    // tolerance leaves room for the way flown past it.
    EXPECT_TRUE(Near(Active<Explosion>().at(0)->place().position(), *launcher.target, 6));
    EXPECT_FALSE(aimless.isDead());
    EXPECT_NEAR(aimless.place().position().y, 0, 0.01f);
    EXPECT_EQ(ear.heard, "rocket rocket ");
}

TEST(ArrowBulletTest, ItMovesWithWhatItHasHitForTwoSeconds) {
    Weapon& bow = MakeWeapon(ProjectileType::StraightLine, Pooled(AddRocket<ArrowBullet>, 1));
    // The pool has one arrow, so the second life shows that nothing of the first target sticks to
    // it.
    for (int life = 0; life < 2; ++life) {
        Target& target = MakeTarget({0, 0, 10});
        const Bullet& arrow = Shoot(bow);
        SecondsUntil([&] { return !target.hits.empty(); });
        // How far the arrow's position lies from the target's centre along z, negative in front of
        // it. The turn by 90 degrees makes z into x, so with a depth of -0.5 the arrow would have
        // to be at x = 4.5.
        const float depth = arrow.place().position().z - 10;
        target.place().Set({5, 0, 10}, Quaternion::Euler(0, 90, 0));
        // 1.9 seconds and then 0.2 more enclose the end of the two seconds from both sides.
        Play(1.9);
        ASSERT_TRUE(arrow.running());
        EXPECT_TRUE(Near(arrow.place().position(), {5 + depth, 0, 10}));
        EXPECT_TRUE(Near(arrow.place().forward(), Vector3::Right));
        Play(0.2);
        EXPECT_FALSE(arrow.running());
        // The arrow stays in the target for two seconds but must count as a single hit.
        EXPECT_EQ(target.hits.size(), 1u);
    }

    // Both targets now stand at x = 5, out of the line of fire, so this arrow meets nothing.
    const Bullet& missed = Shoot(bow);
    SecondsUntil([&] { return missed.isDead(); });
    const Vector3 end = missed.place().position();
    Play(1);
    EXPECT_TRUE(Near(missed.place().position(), end)); // must not return to the object that it hit before
    // A dead arrow stays for two seconds as well: one has been played above and one is left.
    EXPECT_NEAR(SecondsUntil([&] { return !missed.running(); }), 1, 0.05f);
}

TEST(LineBulletTest, ItStandsBetweenTheMuzzleAndTheHitAndKeepsOutOfThePlayersView) {
    MakeWall(10);
    // The collider is switched off, so it can't stop a shot. It's there as a mark by which the
    // spark is found below.
    Object& spark = Pooled([](Object& object) { object.Add<SphereCollider>().setEnabled(false); });
    Weapon& rifle = MakeWeapon(ProjectileType::Raycast, Pooled([&](Object& object) {
                                   object.Add<LineRenderer>();
                                   object.Add<LineBullet>().particle = &spark;
                               }));
    rifle.selectedProjectile().hitAtSpawn = true;
    // The gap is the distance from the muzzle at which the line begins: 2.1 for the player's own
    // rifle, 0.1 for an opponent's.
    for (const auto& [tag, gap] : {std::pair{"Player", 2.1f}, {"Opponent", 0.1f}}) {
        rifle.object().setTag(tag);
        const Bullet& line = Shoot(rifle);
        Play(1);
        EXPECT_TRUE(Near(line.place().position(), {}));
        EXPECT_TRUE(Near(line.Find<LineRenderer>()->points()[0], {0, 0, gap}));
        EXPECT_TRUE(Near(line.Find<LineRenderer>()->points()[1], {0, 0, 10}));
        EXPECT_TRUE(Near(Active<SphereCollider>().at(0)->place().position(), {0, 0, 10}));
        // The line is still in place after one second and must be gone after two, before the next
        // round shoots.
        Play(1);
        EXPECT_FALSE(line.running());
    }
}

} // namespace
