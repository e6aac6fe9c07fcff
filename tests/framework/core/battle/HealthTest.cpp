// Tests health and armour: hits, explosions, death, healing and fire.
#include <gtest/gtest.h>

#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/physics/BoxCollider.h"
#include "engine/storage/Assets.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"
#include "framework/core/battle/DamageModifier.h"
#include "framework/core/battle/Health.h"
#include "framework/core/battle/HealthCollider.h"
#include "framework/core/battle/HealthRegenerator.h"
#include "framework/core/battle/PhysicsHitEventArgs.h"

using Engine::Object;
using namespace Olvex::Framework;

namespace {

// Records the events of its object.
class Witness : public Engine::Component {
public:
    int deaths = 0;
    std::vector<float> changes; // of the health
    std::vector<float> damages;
    std::string lastBlow;

    void Created() override {
        Find<EventManager>()->die.Add(this, &Witness::Die);
        Find<Health>()->healthChange.Add(this, &Witness::Change);
        Find<Health>()->damage.Add(this, &Witness::Damage);
    }

private:
    void Die(EventManager::Sender) { ++deaths; }
    void Change(Health&, const HealthChangeEventArgs& args) { changes.push_back(args.deltaHealth); }
    void Damage(const Engine::Vector3&, float damage, HitEventArgs& hit) {
        damages.push_back(damage);
        // The cast only succeeds if the event arrives as its derived class, so a distance in
        // lastBlow also proves that the hit wasn't cut down to its base on the way.
        const auto* ray = dynamic_cast<const RaycastHitEventArgs*>(&hit);
        lastBlow = hit.tag + (ray ? " at " + std::to_string(static_cast<int>(ray->raycastHit.distance)) : "");
    }
};

HitEventArgs MakeHit(float damage, HitType type = HitType::Bullet, HitBone bone = HitBone::Chest) {
    HitEventArgs hit(nullptr, nullptr, type, HitSource::Enemy, nullptr);
    hit.setDamage(damage);
    hit.bone = bone;
    return hit;
}

class HealthTest : public testing::Test {
protected:
    // Takes a copy, so whatever the handlers change in the event stays unseen by the caller. A
    // derived hit would lose its own part here, which is why the raycast hit further down is
    // raised directly on the events.
    void Hit(HitEventArgs hit) { unit.Find<EventManager>()->RaiseHit(nullptr, hit); }
    static void Pass(double seconds) { Engine::World::Current().RunFrame(seconds); }

    // Members are initialised in this order, and Witness looks for the other two components when
    // it is created, so it has to stay last.
    Object& unit = Object::Make("unit");
    EventManager& events = unit.Add<EventManager>();
    Health& health = unit.Add<Health>();
    Witness& witness = unit.Add<Witness>();
};

TEST_F(HealthTest, ArmourTakesItsShareAndWhatItCantHoldGoesOn) {
    // On chest and hips the armour takes all it can hold: 10 of 500 leaves 490. On the neck it
    // takes half, so 30 becomes 15 off the armour (50 to 35) and 15 off the health. With 10 of
    // armour, a head hit of 30 uses it up and 20 go on.
    const struct {
        float kevlar, damage;
        HitBone bone;
        float kevlarLeft, lost;
    } cases[] = {{0, 30, HitBone::Chest, 0, 30},  {50, 30, HitBone::Chest, 20, 0}, {10, 30, HitBone::Head, 0, 20},
                 {50, 30, HitBone::Neck, 35, 15}, {10, 30, HitBone::Hips, 0, 20},  {10, 500, HitBone::Hips, 0, 490}};
    for (const auto& each : cases) {
        SCOPED_TRACE(each.damage);
        // With 1000 health even the hit of 500 is survived, so the loss isn't cut off at zero.
        health.Reset(1000, 1000);
        health.setKevlar(each.kevlar);
        Hit(MakeHit(each.damage, HitType::Bullet, each.bone));
        EXPECT_FLOAT_EQ(health.kevlar(), each.kevlarLeft);
        EXPECT_FLOAT_EQ(health.currentHealth(), 1000 - each.lost);
        EXPECT_FLOAT_EQ(witness.damages.back(), each.lost);
    }
}

TEST_F(HealthTest, HitsThatDoNoDamageCountYet) {
    // Neither hit lowers the health or raises the damage event, the first for want of damage and
    // the second because of the invincibility. Both still count and are kept as the last hit, and
    // the second tag, "knife" after "rifle", ends the state of a single tag.
    HitEventArgs hit = MakeHit(0);
    hit.tag = "rifle";
    Hit(hit);
    EXPECT_TRUE(health.singleDamageTag());
    health.invincible = true;
    hit.setDamage(50);
    hit.tag = "knife";
    Hit(hit);
    EXPECT_FALSE(health.singleDamageTag());
    EXPECT_EQ(health.hitCount(), 2);
    EXPECT_EQ(health.lastHit()->damage(), 50);
    EXPECT_EQ(health.currentHealth(), 100);
    EXPECT_TRUE(witness.damages.empty());
}

// An explosion hits a body once for each of its parts, with the same event data.
TEST_F(HealthTest, OnlyTheWorstPieceOfABlastDoesDamage) {
    Object& arm = unit.MakeChild("arm");
    EventManager& armEvents = arm.Add<EventManager>();
    HealthCollider& part = arm.Add<HealthCollider>();
    part.health = &events;
    part.factor = 2;
    part.bone = HitBone::Head;
    health.setKevlar(1000);
    // The pieces wait for the next frame, where only the greatest counts. 25 times the part's
    // factor of 2 is 50, and armour on the head keeps back 40 percent, so 30 are lost.
    for (const float damage : {15.0f, 25.0f, 5.0f}) {
        HitEventArgs piece = MakeHit(damage, HitType::Explosion);
        piece.tag = "blast " + std::to_string(static_cast<int>(damage));
        armEvents.RaiseHit(nullptr, piece);
    }
    // A bullet doesn't wait: 40 less 40 percent is 24, so the health is 76 before the blast is
    // counted and 46 after it.
    Hit(MakeHit(40, HitType::Bullet, HitBone::Head));
    EXPECT_FLOAT_EQ(health.currentHealth(), 76);
    Pass(0.1);
    EXPECT_FLOAT_EQ(health.currentHealth(), 46);
    EXPECT_EQ(witness.lastBlow, "blast 25");
    // A further frame must not apply the same blast again.
    Pass(0.1);
    EXPECT_FLOAT_EQ(health.currentHealth(), 46);

    RaycastHitEventArgs flame(nullptr, nullptr, HitType::Flame, HitSource::Enemy, nullptr);
    flame.setDamage(10);
    flame.tag = "flame";
    flame.raycastHit.distance = 7;
    // Raised without the helper, which would copy only the base part and lose the distance.
    events.RaiseHit(nullptr, flame);
    Pass(0.1);
    EXPECT_EQ(witness.lastBlow, "flame at 7");
}

TEST_F(HealthTest, DiesOnceAfterItsDelayThatAPauseHolds) {
    health.dieDelay = 2;
    Hit(MakeHit(60));
    // The second hit takes just the 40 that are left. The third finds no health, so it is neither
    // recorded as a change nor counted, although the death itself is still to come.
    Hit(MakeHit(60));
    Hit(MakeHit(60));
    EXPECT_EQ(witness.changes, (std::vector<float>{60, 40}));
    EXPECT_EQ(health.hitCount(), 2);
    Pass(1.9);
    EXPECT_EQ(witness.deaths, 0);
    // The second that passes during the pause must not count towards the delay, so 1.9 and 0.1
    // seconds around it make up the 2. The flag is static and has to be cleared again, or it would
    // outlast this test.
    Global::isGamePaused = true;
    Pass(1);
    EXPECT_EQ(witness.deaths, 0);
    Global::isGamePaused = false;
    Pass(0.1);
    EXPECT_EQ(witness.deaths, 1);
    EXPECT_TRUE(health.isDead());
    EXPECT_EQ(health.deadTime(), Engine::Time::now());
    // Killing the dead must not raise a second death, not even after the delay has passed once
    // more.
    health.Kill();
    Pass(5);
    EXPECT_EQ(witness.deaths, 1);
}

TEST_F(HealthTest, OnlyAKillPassesTheMinimum) {
    health.setMinHealth(20);
    // The minimum stops a loss of 500 at 20, whereas Kill ignores it. No delay is set here, so the
    // death is seen without running a frame.
    Hit(MakeHit(500));
    EXPECT_EQ(health.currentHealth(), 20);
    EXPECT_FALSE(health.isDead());
    health.Kill();
    EXPECT_EQ(witness.deaths, 1);
}

TEST_F(HealthTest, AResetLeavesNothingOfTheLastLife) {
    health.dieDelay = 1;
    // Leaves two things pending: a blast that waits for the next frame and, once the bullet has
    // emptied the health, a death one second away. The reset must drop both, or the 50 (half of
    // 100) would shrink or a death be counted in the frames that follow.
    Hit(MakeHit(70, HitType::Explosion));
    Hit(MakeHit(100));
    health.Reset(0.5f);
    EXPECT_EQ(health.lastHit(), nullptr);
    Pass(2);
    Pass(2);
    EXPECT_EQ(health.currentHealth(), 50);
    EXPECT_EQ(witness.deaths, 0);

    health.Kill();
    Pass(1);
    ASSERT_EQ(witness.deaths, 1);
    health.Reset(80, 80);
    EXPECT_FALSE(health.isDead());
    // The new life must feel a blast of the same strength as the earlier one, so nothing
    // remembered of that one may hold it back: 80 less 70 is 10.
    Hit(MakeHit(70, HitType::Explosion));
    Pass(0.1);
    EXPECT_EQ(health.currentHealth(), 10);
}

TEST_F(HealthTest, HealsAfterAQuietTimeAndGoesOnUntilItIsWhole) {
    HealthRegenerator& regenerator =
        unit.Add<HealthRegenerator>([](HealthRegenerator& each) { each.regenerateSpeed = 10; });
    Pass(0.1);
    // With full health there is nothing to do, so the component has turned itself off; the hit
    // below has to wake it.
    EXPECT_FALSE(regenerator.enabled());
    Hit(MakeHit(50));
    Pass(2);
    // Starts the quiet time anew: 4 seconds after the first hit, but only 2 after this one,
    // nothing has healed yet.
    Hit(MakeHit(10));
    Pass(2);
    EXPECT_EQ(health.currentHealth(), 40);
    // Three seconds at 10 a second lift 40 to 70. The four that follow would give 40 more, but
    // healing stops at 100.
    Pass(1);
    Pass(1);
    Pass(1);
    EXPECT_FLOAT_EQ(health.currentHealth(), 70);
    for (int i = 0; i < 4; ++i) Pass(1);
    EXPECT_EQ(health.currentHealth(), 100);
    EXPECT_FALSE(regenerator.enabled());
    health.Kill();
    for (int i = 0; i < 5; ++i) Pass(1);
    EXPECT_EQ(health.currentHealth(), 0) << "the dead don't heal";
}

TEST_F(HealthTest, BurnsDownWithoutDelay) {
    // A negative speed takes health away. After the first hit it starts at once, without a quiet
    // time: 90 less 50 is 40, and the next second uses up the rest and kills.
    unit.Add<HealthRegenerator>([](HealthRegenerator& each) { each.regenerateSpeed = -50; });
    Pass(1);
    EXPECT_EQ(health.currentHealth(), 100) << "not before the first damage";
    Hit(MakeHit(10));
    Pass(1);
    EXPECT_EQ(health.currentHealth(), 40);
    Pass(1);
    EXPECT_EQ(witness.deaths, 1);
}

TEST_F(HealthTest, ShowsParticlesAndDecalsWhereItIsHit) {
    // Throws if no root has the name, so the test can also use it to show that nothing was
    // spawned.
    const auto spawned = [](const std::string& name) -> Engine::Place& {
        for (Object* root : Engine::Scenes::active().roots()) {
            if (root->name == name) return root->place();
        }
        throw Engine::Error("there is no " + name);
    };
    health.hitParticles = {&Engine::Templates::Make([] { Object::Make("blood"); })};
    health.decals = {&Engine::Templates::Make([] { Object::Make("hole"); })};
    health.inverseHit = true;
    Engine::BoxCollider& bullet = Object::Make().Add<Engine::BoxCollider>();
    HitEventArgs hit(nullptr, nullptr, HitType::Bullet, HitSource::Enemy, &bullet);
    hit.point = {3, 0, 0};
    hit.normal = {1, 0, 0};
    Hit(hit);
    // The first hit doesn't ask for particles, so it must leave nothing behind although the
    // templates are set.
    EXPECT_THROW(spawned("blood"), Engine::Error);
    hit.causeParticle = true;
    Hit(hit);
    EXPECT_EQ(spawned("blood").position(), hit.point);
    // Because of inverseHit the particles face against the normal, while the decal still faces
    // along it.
    EXPECT_EQ(spawned("blood").forward(), -hit.normal);
    // The decal ignores the far hit point at 3 and lies just off the collider: the face of a box
    // one unit wide around the origin is at 0.5, and 0.1 along the normal is added.
    EXPECT_EQ(spawned("hole").position(), Engine::Vector3(0.6f, 0, 0));
    EXPECT_EQ(spawned("hole").forward(), hit.normal);
}

TEST_F(HealthTest, ADecalIsOnWhatWasHitAlsoIfTheBulletIsStillOnItsWay) {
    health.decals = {&Engine::Templates::Make([] { Object::Make("hole"); })};
    Engine::BoxCollider& wall = unit.Add<Engine::BoxCollider>();
    Engine::BoxCollider& bullet = Object::Make().Add<Engine::BoxCollider>();
    // Keeps the bullet away from the wall, so a decal placed by the bullet's collider would end up
    // far from 0.6. The affected collider has to win.
    bullet.place().setPosition({3, 0, 0});
    HitEventArgs hit(nullptr, nullptr, HitType::Bullet, HitSource::Enemy, &bullet);
    hit.affectedCollider = &wall;
    hit.point = {0.5f, 0, 0};
    hit.normal = {1, 0, 0};
    hit.causeParticle = true;
    Hit(hit);
    // The decal was made after all other roots, so it is the last one.
    EXPECT_EQ(Engine::Scenes::active().roots().back()->place().position(), Engine::Vector3(0.6f, 0, 0));
}

TEST(DamageModifier, TheFirstRowThatMatchesCounts) {
    using Comparison = DamageModifier::HitTypeComparison;
    const Engine::Ref<DamageModifier> modifier = Engine::Assets::Create<DamageModifier>();
    // The order of the rows matters: the row for the head must precede the one for any bone. Exact
    // wants the same flags, Contains wants all flags of the row in the hit, and Intersect wants at
    // least one in common. A flame alone lacks the bullet for the third row and ends at 0.5; a
    // bullet with a raycast fits none and keeps the factor 1.
    modifier->modifies = {
        {HitSource::Enemy, HitType::Bullet, Comparison::Exact, HitBone::Head, 4},
        {HitSource::Enemy, HitType::Bullet, Comparison::Exact, HitBone::AnyBone, 2},
        {HitSource::Enemy, HitType::Bullet | HitType::Flame, Comparison::Contains, HitBone::AnyBone, 3},
        {HitSource::Enemy, HitType::Explosion | HitType::Flame, Comparison::Intersect, HitBone::AnyBone, 0.5f}};
    const struct {
        HitType type;
        HitBone bone;
        float factor;
    } cases[] = {{HitType::Bullet, HitBone::Head, 4},
                 {HitType::Bullet, HitBone::Chest, 2},
                 {HitType::Bullet | HitType::Flame | HitType::Raycast, HitBone::Head, 3},
                 {HitType::Flame, HitBone::Head, 0.5f},
                 {HitType::Bullet | HitType::Raycast, HitBone::Head, 1}};
    for (const auto& each : cases) {
        HitEventArgs hit = MakeHit(1, each.type, each.bone);
        EXPECT_EQ(modifier->GetFactor(hit), each.factor);
        // The source has to match too; with another one no row applies, whatever the type and
        // bone.
        hit.source = HitSource::Player;
        EXPECT_EQ(modifier->GetFactor(hit), 1);
    }
}

} // namespace
