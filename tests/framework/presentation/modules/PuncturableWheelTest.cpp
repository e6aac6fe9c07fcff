// Tests wheels that lose their air when they are hit.
#include "framework/presentation/modules/vehicles/PuncturableWheel.h"

#include "framework/core/pool/CacheObject.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Modules::Vehicles;
using namespace Rehearsal;

namespace {

// Wheels stand at height 1, share one chassis that is turned by 90 degrees, and are punctured by
// bullets and explosions. Hits go in through the wheel's event manager, as 100 points of damage at
// once, which is the whole health of a wheel, so one hit that counts is enough.
class PuncturableWheelTest : public testing::Test {
protected:
    PuncturableWheel& AddWheel() {
        Object& object = MakeAt({0, 1, 0});
        object.Add<EventManager>();
        auto& wheel = object.Add<PuncturableWheel>();
        wheel.chassis = &chassis;
        wheel.punctureHitType = HitType::Bullet | HitType::Explosion;
        return wheel;
    }
    static void Hit(const PuncturableWheel& wheel, HitType type) {
        HitEventArgs hit(nullptr, nullptr, type, HitSource::Enemy, nullptr);
        hit.setDamage(100);
        wheel.events()->RaiseHit(nullptr, hit);
    }

    PuncturableChassis& chassis = MakeAt({}, {0, 90, 0}).Add<PuncturableChassis>();
};

// The first puncture switches the chassis on for the time of its tilt. The second comes 0.5 s
// later and starts the time afresh: 0.75 s after it the chassis still moves, 1.25 s after it the
// chassis is off again. Each flat wheel adds 2 degrees about x and z, which makes 4 and leaves the
// heading of 90 alone.
TEST_F(PuncturableWheelTest, GoesFlatByCertainHitsAndTiltsTheVehicleFurtherEachTime) {
    PuncturableWheel& first = AddWheel();
    PuncturableWheel& second = AddWheel();
    Frame();
    EXPECT_FALSE(chassis.enabled());
    Hit(first, HitType::Flame);
    Frame(); // flames do their damage once a frame
    EXPECT_EQ(first.currentHealth(), 100);
    Hit(first, HitType::Bullet);
    EXPECT_TRUE(first.isDead());
    // A flat wheel sinks by 0.2.
    EXPECT_TRUE(Near(first.place().position(), {0, 0.8f, 0}));
    Pass(0.5);
    EXPECT_TRUE(chassis.enabled());
    Hit(second, HitType::Bullet);
    Pass(0.75);
    EXPECT_TRUE(chassis.enabled()) << "from the second one on";
    Pass(0.5);
    EXPECT_FALSE(chassis.enabled());
    EXPECT_TRUE(Near(chassis.place().eulerAngles(), {4, 90, 4}, 0.1f));

    // Being cached makes the wheel whole again: it is back at its full height and can be punctured
    // once more.
    first.events()->RaiseCached(nullptr, {});
    EXPECT_TRUE(Near(first.place().position(), {0, 1, 0}));
    chassis.place().setEulerAngles({0, 180, 0});
    Hit(first, HitType::Bullet);
    Pass(1);
    // The tilt is added to the angles that the chassis has by now. Going back to a remembered
    // rotation would turn the vehicle to its old heading of 90.
    EXPECT_TRUE(Near(chassis.place().eulerAngles(), {2, 180, 2}, 0.1f)) << "it has driven round a corner";
}

TEST_F(PuncturableWheelTest, SpawnsItsEffectWithoutAChassisToo) {
    PuncturableWheel& wheel = AddWheel();
    wheel.chassis = nullptr;
    wheel.place().setEulerAngles({0, 90, 0});
    wheel.puncturePrefab = &Object::Make("Hiss");
    Hit(wheel, HitType::Explosion);
    Frame();
    int effects = 0;
    World::Current().ForEachRoot([&](Object& each) {
        // The prefab is itself a root object with that name, so it has to be left out by its
        // identity.
        if (!each.name.starts_with("Hiss") || &each == wheel.puncturePrefab.get()) return;
        ++effects;
        // The effect appears at the height at which the wheel was hit and takes over its rotation:
        // a turn of 90 degrees makes forward point right.
        EXPECT_TRUE(Near(each.place().position(), {0, 1, 0}));
        EXPECT_TRUE(Near(each.place().forward(), Vector3::Right));
    });
    EXPECT_EQ(effects, 1);
}

} // namespace
