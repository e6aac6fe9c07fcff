// Tests the wheels of vehicles.
#include <gtest/gtest.h>

#include "engine/physics/Wheel.h"
#include "tests/engine/physics/Ground.h"

using namespace Engine;

namespace {

TEST(Wheel, CarriesDrivesSteersAndBrakes) {
    MakeGround();
    Object& car = Object::Make();
    car.place().setPosition({0, 1.2f, 0});
    car.Add<BoxCollider>().setSize({1.8f, 0.8f, 4});
    Body& body = car.Add<Body>();
    body.setMass(1200);
    // A low centre of mass keeps the car from leaning too far when it turns.
    body.setMassCenter({0, -0.3f, 0});
    std::vector<Wheel*> wheels;
    for (const Vector3& corner :
         {Vector3{-0.9f, -0.5f, 1.3f}, {0.9f, -0.5f, 1.3f}, {-0.9f, -0.5f, -1.3f}, {0.9f, -0.5f, -1.3f}}) {
        Object& object = car.MakeChild();
        object.place().setLocalPosition(corner);
        wheels.push_back(&object.Add<Wheel>());
    }
    const auto set = [&](float steer, float motor, float brake) {
        for (Wheel* wheel : wheels) {
            // Only the front wheels steer, those with a positive z in the space of the car.
            wheel->steerAngle = wheel->place().localPosition().z > 0 ? steer : 0;
            wheel->motorTorque = motor;
            wheel->brakeTorque = brake;
        }
    };
    Step(100);
    // Once settled, the wheel stands on the ground with its centre one radius above it. The
    // springs give way under the load, so it sits higher than the place it is mounted at.
    EXPECT_NEAR(wheels[0]->position().y, wheels[0]->radius, 0.01f);
    EXPECT_GT(wheels[0]->position().y, wheels[0]->place().position().y + 0.05f);

    set(0, 300, 0); // 4 wheels with 600 N each give 2 m/s²
    Step(100);
    // 2400 N on 1200 kg give 2 m/s², which makes 4 m/s in the 2 seconds of 100 steps.
    EXPECT_NEAR(body.velocity().z, 4, 0.2f);
    set(15, 0, 0);
    Step(50);
    EXPECT_GT(car.place().eulerAngles().y, 10);
    EXPECT_LT(car.place().eulerAngles().y, 90);
    // The wheel also spins about its axle. Comparing only the direction of the axle leaves the
    // spin out and shows the steering alone.
    EXPECT_EQ(wheels[0]->place().rotation() * Quaternion::Euler(0, 15, 0) * Vector3::Right,
              wheels[0]->rotation() * Vector3::Right);
    set(0, 0, 1000);
    Step(100);
    EXPECT_LT(body.velocity().length(), 0.05f);
}

} // namespace
