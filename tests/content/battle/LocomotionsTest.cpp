// Tests how the machines move: flyers, cars and tanks.
#include <numbers>

#include "engine/navigation/NavigationObstacle.h"
#include "engine/physics/Wheel.h"
#include "engine/picture/renderers/LineRenderer.h"
#include "engine/storage/Assets.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/core/values/MathHelper.h"
#include "framework/presentation/Scheduler.h"
#include "framework/presentation/effects/CharacterTrail.h"
#include "framework/presentation/modules/UVShift.h"
#include "game/battle/actors/ActorHealth.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/actors/machines/FastLocomotion.h"
#include "game/battle/actors/machines/FlyerLocomotion.h"
#include "game/battle/actors/machines/TankController.h"
#include "game/battle/actors/machines/VehicleController.h"
#include "game/battle/actors/machines/VehicleLocomotion.h"
#include "game/battle/actors/units/MachineUnits.h"
#include "game/presentation/bodies/Wrecks.h"
#include "tests/content/catalogue/NewPlayer.h"
#include "tests/engine/navigation/Field.h"
#include "tests/framework/Rehearsal.h"
#include "tests/framework/gameplay/Armoury.h"

using namespace Engine;
using namespace Olvex::Game;
using Olvex::Framework::CacheManager;
using Olvex::Framework::Effects::CharacterTrail;
using Rehearsal::Near;
namespace MathHelper = Olvex::Framework::MathHelper;

namespace {

// A unit without a behaviour tree.
template <class Kind, UnitNames Name>
struct Mindless : Kind {
    UnitNames unitId() const override { return Name; }
    UnitFightMode fightMode() const override { return UnitFightMode::Mechanical; }
    bool isAboutFiring() const override { return false; }
    // There is no tree that would have to be stopped.
    void StopBattle() override {}
};

void BuildFlyer(Object& object) {
    // Kinematic, so that gravity and forces leave the movement to the locomotion.
    object.Add<Body>().setKinematic(true);
    object.Add<BoxCollider>();
    object.Add<UnitHealth>();
    object.Add<FlyerInput>();
    object.Add<FlyerLocomotion>();
    object.Add<FlyerDestroyBody>();
    object.Add<Mindless<FlyerUnit, UnitNames::DefenderDrone>>();
}

// What tanks and cars have in common. Without a body and a controller it works out steering and
// torque but doesn't drive, which a test of the steering uses.
void BuildVehicle(Object& object) {
    object.Add<NavigationObstacle>().size = {1.2f, 2, 1.6f};
    object.Add<UnitHealth>();
    object.Add<VehicleInput>();
    object.Add<VehicleLocomotion>();
    object.Add<VehicleDestroyBody>();
    object.Add<Mindless<VehicleUnit, UnitNames::ExplosiveTank>>();
}

void BuildTank(Object& object) {
    object.Add<Body>().setKinematic(true);
    BuildVehicle(object);
    object.Need<VehicleLocomotion>().rotateDistance = 1;
    auto& tank = object.Add<TankController>();
    tank.maxSpeed = 2;
    tank.steeringFactor = 150;
    object.MakeChild("Wheel").Add<TankWheel>().factor = 100;
}

void BuildCar(Object& object) {
    Object& hull = object.MakeChild("Hull");
    hull.setLayer(Layer::PlayerBodyExplosion);
    // The box reaches from 0.6 to 1.2 above the ground, so that the car rests on its wheels and
    // not on its hull.
    hull.place().setLocalPosition({0, 0.9f, 0});
    hull.Add<BoxCollider>().setSize({1.6f, 0.6f, 3});
    auto& body = object.Add<Body>();
    body.setMass(1200);
    body.setDrag(0.6f);
    BuildVehicle(object);

    const auto addWheel = [&](float x, float z) {
        // The hub holds the wheel of the physics, and a separate tyre shows where that wheel is
        // and how it is turned.
        Object& hub = object.MakeChild("Hub");
        hub.place().setLocalPosition({x, 0.4f, z});
        Wheel& wheel = hub.Add<Wheel>();
        object.MakeChild("Tyre").Add<VehicleWheelVisual>().wheel = &wheel;
        return &wheel;
    };
    auto& car = object.Add<VehicleController>();
    car.breakTorque = 2000;
    car.centerOfMass = &object.MakeChild("Center");
    // Lies below the hull, which keeps the car from tipping over in bends.
    car.centerOfMass->place().setLocalPosition({0, 0.4f, 0});
    // The front axle, at z = 1, has the second flag and the rear one the first. Accordingly the
    // front tyres are the ones that turn in ACarsTyresShowItsSteering.
    car.axleInfos = {{addWheel(-0.8f, 1), addWheel(0.8f, 1), false, true},
                     {addWheel(-0.8f, -1), addWheel(0.8f, -1), true, false}};
}

// Level ground with a wall across its middle.
class Locomotions : public NewPlayer {
protected:
    Locomotions() {
        Field field({80, 0, 80});
        // The wall stands on the ground and reaches from -4 to 4 along x, so whatever drives along
        // x = 0 has to go round one of its ends.
        field.AddBox({0, 1.5f, 0}, {8, 3, 1});
        field.object.setLayer(Layer::Ground);
        Object::Make("Scheduler").Add<Olvex::Framework::Modules::Scheduler>();
    }

    // The pool holds a single object. That is why spawning again after a death gives the same
    // machine, whose state has to be reset.
    static Object& MakePool(void (*build)(Object&)) {
        return Armoury::Pooled(
            [&](Object& object) {
                object.setTag("Player");
                build(object);
            },
            1);
    }
    static Object& Spawn(Object& pool, const Vector3& position) {
        Object& object = *CacheManager::Spawn(&pool, position, Quaternion::Identity);
        ::Pass(0.1);
        return object;
    }
    static Object& Spawn(void (*build)(Object&), const Vector3& position) { return Spawn(MakePool(build), position); }

    // Whether the condition became true in this time.
    static bool Within(double seconds, const std::function<bool()>& done) {
        // Plays frame by frame until the condition is true, and takes no time if it already is.
        // The condition is asked once more for the result, so it must not have side effects.
        for (double time = 0; time < seconds && !done(); time += 1 / 60.0) ::Pass(1 / 60.0);
        return done();
    }
    static float Distance(const Object& object, const Vector3& point) {
        return MathHelper::HorizontalDistance(object.place().position(), point);
    }
};

// ---- All that fly or drive ----

struct Machine {
    const char* name;
    void (*build)(Object&);
    // How far above its destination the machine comes to rest.
    float height;
};

class AMachine : public Locomotions, public testing::WithParamInterface<Machine> {
protected:
    static void Send(Object& object, const Vector3& destination) {
        // A flyer otherwise keeps facing a given heading, so it is told to face its way instead.
        // Vehicles have no FlyerInput and take the other branch.
        if (auto* flyer = object.Find<FlyerInput>()) {
            flyer->setNoHeading(true);
            flyer->setDestination(destination);
        } else {
            object.Need<VehicleInput>().setDestination(destination);
        }
        ::Pass(0.1);
    }
    static void ExpectToReach(Object& object, const Vector3& destination) {
        Send(object, destination);
        const auto& locomotion = object.Need<ObjectLocomotion>();
        EXPECT_TRUE(locomotion.isMoving());
        // The locomotion may stop before the machine does, so it gets three seconds to roll out or
        // settle. Another second then has to leave it in place within 0.02, which tells rest from
        // slow drifting.
        EXPECT_TRUE(Within(40, [&] { return !locomotion.isMoving(); }));
        ::Pass(3);
        const Vector3 rest = object.place().position();
        EXPECT_TRUE(Near(rest, destination + Vector3::Up * GetParam().height, 2));
        ::Pass(1);
        EXPECT_TRUE(Near(object.place().position(), rest, 0.02f));
    }
};

TEST_P(AMachine, ReachesItsDestinationDiesOnTheWayOnAndComesBackAsNew) {
    Object& pool = MakePool(GetParam().build);
    const Vector3 start{10, GetParam().height, -20};
    Object& machine = Spawn(pool, start);
    ExpectToReach(machine, {16, 0, 5});

    // Two seconds are too short for these 30 units, so the machine dies while it is moving and has
    // speed and a destination left over.
    Send(machine, {20, 0, 35});
    ::Pass(2);
    machine.Need<UnitHealth>().Kill();
    // A wreck goes back to the pool when its time is over, which shows by its being inactive.
    ASSERT_TRUE(Within(10, [&] { return !machine.activeInTree(); }));

    ASSERT_EQ(&Spawn(pool, start), &machine);
    ::Pass(2);
    EXPECT_FALSE(machine.Need<Actor>().isDead());
    // Neither the old destination nor the old speed may carry it away, and it has to stand upright
    // again after lying there as a wreck.
    EXPECT_TRUE(Near(machine.place().position(), start, 0.1f));
    EXPECT_GT(machine.place().up().y, 0.99f);
    ExpectToReach(machine, {20, 0, 35});
}

INSTANTIATE_TEST_SUITE_P(, AMachine,
                         testing::Values(Machine{"Flyer", BuildFlyer, 8}, Machine{"Tank", BuildTank, 0},
                                         Machine{"Car", BuildCar, 0}),
                         [](const auto& test) { return test.param.name; });

// ---- Flyers ----

TEST_F(Locomotions, AFlyerLeansIntoItsWayWhileItFacesItsHeading) {
    auto& flyer = Spawn(BuildFlyer, {0, 8, 0}).Need<FlyerLocomotion>();
    // So far away that the direction hardly changes while the flyer moves aside.
    flyer.input().setHeading({0, 8, 10'000});
    flyer.input().setDestination({100, 0, 0});
    flyer.input().setFlyHeight(4);
    ::Pass(3);
    // The speed nears 12 at a rate of 0.3 a second: after 3 seconds it is 12 * (1 - 0.407) = 7.1.
    // The height nears 4 in the same way, from 8 down to 5.6.
    EXPECT_NEAR(flyer.velocity().x, 12 * (1 - std::exp(-0.3f * 3)), 0.1f);
    EXPECT_NEAR(flyer.place().position().y, 4 + 4 * std::exp(-0.3f * 3), 0.1f);
    EXPECT_GT(flyer.place().forward().z, 0.99f);
    // The lean grows with the speed up to 70 degrees at 12, so here it is 70 * 7.1 / 12 = 41.5
    // degrees, with a sine of 0.66.
    EXPECT_NEAR(flyer.place().up().x, std::sin(70 * flyer.velocity().x / 12 * std::numbers::pi / 180), 0.01f);

    // With no time passing, a speed found by dividing through the frame's time would not be a
    // finite number.
    Time::setScale(0);
    ::Pass(0.1);
    EXPECT_TRUE(std::isfinite(flyer.velocity().x));
}

TEST_F(Locomotions, AFlyerCreepsUntilItHasTurnedAndIgnoresWhatIsNear) {
    auto& flyer = Spawn(BuildFlyer, {0, 8, 0}).Need<FlyerLocomotion>();
    // Height doesn't count here: the point is 8 units below but just 1.5 away on the map, which is
    // too near for the flyer to set off.
    flyer.input().setDestination({0, 0, 1.5f});
    ::Pass(1);
    EXPECT_EQ(flyer.place().position(), Vector3(0, 8, 0));

    // Strong acceleration makes the speed follow its limit closely, so that the test sees the
    // limit of 1 during the turn and not a slow start.
    flyer.acceleration = 50;
    flyer.input().setNoHeading(true);
    flyer.input().setDestination({1, 0, -100});
    ::Pass(0.5);
    EXPECT_NEAR(flyer.velocity().length(), 1, 0.2f);
    ::Pass(3);
    EXPECT_LT(flyer.velocity().z, -7);
}

// ---- Vehicles ----

TEST_F(Locomotions, AVehicleSteersByHowFarAsideItsPointLies) {
    auto& vehicle = Spawn(BuildVehicle, {0, 0, -30}).Need<VehicleLocomotion>();
    EXPECT_TRUE(vehicle.brake);
    // A point 10 ahead and 0.3 aside gives twice the offset as steering, 0.6, and from 0.5 on the
    // steering is full. The torque drops by half of aside through ahead, at most to 0.5: for 5
    // aside it is 1 - 0.25 = 0.75, and for 15 the ratio counts as 1.
    for (const auto [aside, steering, torque] :
         {std::array{0.0f, 0.0f, 1.0f}, {0.3f, 0.6f, 0.985f}, {-5.0f, -1.0f, 0.75f}, {15.0f, 1.0f, 0.5f}}) {
        vehicle.SetPath({Vector3(aside, 0, -20)});
        ::Pass(0.1);
        EXPECT_NEAR(vehicle.steeringAngle(), steering, 0.001f);
        EXPECT_NEAR(vehicle.torque(), torque, 0.001f);
        EXPECT_FALSE(vehicle.brake);
    }
}

TEST_F(Locomotions, ATankGoesRoundAWallAndIsInTheWayOnlyWhileItStands) {
    Object& tank = Spawn(BuildTank, {0, 0, -8});
    auto& vehicle = tank.Need<VehicleLocomotion>();
    const auto& obstacle = tank.Need<NavigationObstacle>();
    const Place& wheel = tank.FindBelow<TankWheel>()->place();
    for (const float z : {8.0f, -8.0f}) {
        vehicle.input().setDestination({1, 0, z});
        // The product turns positive once the tank is on the same side of the wall as its
        // destination. At that moment it has to be out near an end of the wall.
        EXPECT_TRUE(Within(20, [&] { return tank.place().position().z * z > 0; }));
        EXPECT_GT(std::abs(tank.place().position().x), 3.5f);
        // A standing tank is cut out of the ground on which others find their way. While it drives
        // this has to be off, or it would block its own way.
        EXPECT_FALSE(obstacle.carving());
        EXPECT_TRUE(Within(20, [&] { return obstacle.carving(); }));
        EXPECT_LT(Distance(tank, {1, 0, z}), 1);

        const Vector3 spoke = wheel.localRotation() * Vector3::Up;
        EXPECT_TRUE(Within(5, [&] { return tank.Need<TankController>().speed() == 0; }));
        // The obstacle is back before the tank has quite stopped. With a factor of 100 the wheel
        // turns by about 67 degrees in the 2/3 of a unit that it still rolls from its speed of 2.
        EXPECT_NEAR(Vector3::Angle(spoke, wheel.localRotation() * Vector3::Up), 100 * 2 / 3.0f, 10);
    }
}

TEST_F(Locomotions, ATankTakesPointsOneByOneAlsoAfterItHasArrived) {
    Object& tank = Spawn(BuildTank, {10, 0, 0});
    auto& vehicle = tank.Need<VehicleLocomotion>();
    // Points are added to the path and don't replace it, so the tank has to pass the first on its
    // way to the second.
    vehicle.AdPathPoint({10, 0, 5});
    vehicle.AdPathPoint({15, 0, 5});
    EXPECT_TRUE(Within(5, [&] { return Distance(tank, {10, 0, 5}) < 1; }));
    EXPECT_TRUE(Within(5, [&] { return !vehicle.isMoving(); }));
    EXPECT_LT(Distance(tank, {15, 0, 5}), 1);

    // The tank already stands as an obstacle. A new point has to wake it up as a new destination
    // would.
    vehicle.AdPathPoint({20, 0, 5});
    ::Pass(0.5);
    EXPECT_FALSE(tank.Need<NavigationObstacle>().carving());
    EXPECT_TRUE(Within(5, [&] { return Distance(tank, {20, 0, 5}) < 1; }));
}

TEST_F(Locomotions, ATankTurnsToAPointRightBehindIt) {
    Object& tank = Spawn(BuildTank, {10, 0, 0});
    // The point lies 0 aside, which for a point ahead means no steering at all. The tank must turn
    // nevertheless and not drive away from it.
    tank.Need<VehicleInput>().setDestination({10, 0, -10});
    EXPECT_TRUE(Within(12, [&] { return Distance(tank, {10, 0, -10}) < 1; }));
}

TEST_F(Locomotions, ATankThatIsSentOnAsItArrivesGoesOn) {
    Object& tank = Spawn(BuildTank, {10, 0, 0});
    auto& vehicle = tank.Need<VehicleLocomotion>();
    // The first point is so near that the tank arrives at once, while the way to the new
    // destination is still due. Arriving must not cancel that order.
    vehicle.SetPath({Vector3(10, 0, 0.5f)});
    vehicle.input().setDestination({10, 0, 10});
    ::Pass(1);
    EXPECT_FALSE(tank.Need<NavigationObstacle>().carving());
    EXPECT_TRUE(Within(8, [&] { return Distance(tank, {10, 0, 10}) < 1; }));
}

TEST_F(Locomotions, ATanksTracksRunWithItWhileTheyAreSeen) {
    // Stands behind the tank and looks along its way, so that the tracks stay in view until the
    // camera is switched off.
    Camera& camera = Rehearsal::MakeMainCamera({10, 1, -10});
    Object& tank = Spawn(BuildTank, {10, 0, 0});
    Object& track = tank.MakeChild("Track");
    auto& renderer = track.Add<LineRenderer>();
    renderer.setMaterial(Assets::Create<Material>());
    track.Add<Olvex::Framework::Modules::UVShift>().speed = {0, 0.5f};
    track.Add<TankWheelMaterial>();
    const auto runInASecond = [&] {
        const float before = renderer.material()->textureOffset().y;
        ::Pass(1);
        return renderer.material()->textureOffset().y - before;
    };
    EXPECT_EQ(runInASecond(), 0);

    tank.Need<VehicleInput>().setDestination({10, 0, 30});
    ::Pass(3);
    // At its full speed of 2 and a shift of 0.5 for each unit, the texture moves by 2 * 0.5 = 1 in
    // a second.
    EXPECT_NEAR(runInASecond(), 1, 0.02f);
    camera.setEnabled(false);
    ::Pass(0.1);
    EXPECT_EQ(runInASecond(), 0);
}

TEST_F(Locomotions, ACarsTyresShowItsSteering) {
    Object& car = Spawn(BuildCar, {10, 0, 0});
    car.Need<VehicleLocomotion>().SetPath({Vector3(35, 0, 0)});
    ::Pass(0.5);
    const auto tyres = car.FindAllBelow<VehicleWheelVisual>();
    // When a wheel turns to the right, its own right side swings backwards. A value of 0.3 means
    // that it has turned by at least 17 degrees, while the rear tyres stay straight.
    EXPECT_GT(Vector3::Dot(tyres.front()->place().right(), -car.place().forward()), 0.3f);
    EXPECT_NEAR(Vector3::Dot(tyres.back()->place().right(), car.place().forward()), 0, 0.1f);
    EXPECT_TRUE(Near(tyres.front()->place().position(), tyres.front()->wheel->position(), 0.05f));
}

// ---- Dashers ----

class ADasher : public Locomotions {
protected:
    // The order of these members matters: trail and dash are added to the object, so it has to be
    // made first.
    Object& object = MakeAgent({0, 0, -20}).object();
    CharacterTrail& trail = object.Add<CharacterTrail>();
    FastLocomotion& dash = object.Add<FastLocomotion>([](FastLocomotion& it) { it.delay = 0.5f; });
};

TEST_F(ADasher, WaitsAndThenRushesRoundTheWallWithATrail) {
    dash.GoTo({0, 0, 24});
    ::Pass(0.4);
    EXPECT_LT(Distance(object, {0, 0, -20}), 0.01f);
    EXPECT_FALSE(trail.isActive());

    // The dasher has now come as far as the wall's near face, so it has to be past the wall's end
    // at 4.
    EXPECT_TRUE(Within(1, [&] { return object.place().position().z > -0.5f; }));
    EXPECT_GT(std::abs(object.place().position().x), 4);
    EXPECT_TRUE(trail.isActive());
    // The trail outlasts this moment by more than 0.7 but at most 0.9 seconds, so it has to go out
    // by itself at the end of the rush.
    EXPECT_FALSE(Within(0.7, [&] { return !trail.isActive(); }));
    EXPECT_TRUE(Within(0.2, [&] { return !trail.isActive(); }));
    ::Pass(1);
    EXPECT_LT(Distance(object, {0, 0, 24}), 0.001f);
}

TEST_F(ADasher, WithoutAWayTakesThatOfHisAgentOrStays) {
    // The ground ends at 40, so no way leads there and the dasher stays where it is.
    dash.GoTo({0, 0, 500});
    ::Pass(2);
    EXPECT_LT(Distance(object, {0, 0, -20}), 0.01f);

    dash.GoTo({0, 0, 500});
    // The agent gets this destination during the delay. When the dash finds no way of its own, it
    // takes the agent's.
    object.Need<NavigationAgent>().setDestination({20, 0, -20});
    EXPECT_TRUE(Within(1.5, [&] { return Distance(object, {20, 0, -20}) < 0.5f; }));
}

} // namespace
