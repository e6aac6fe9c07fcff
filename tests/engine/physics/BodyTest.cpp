// Tests physical bodies: falls, forces, collisions and frozen axes.
#include <gtest/gtest.h>

#include "engine/math/Ray.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"
#include "engine/picture/Mesh.h"
#include "engine/storage/Assets.h"
#include "tests/engine/physics/Ground.h"

using namespace Engine;

namespace {

// Drops, pushes and freezes bodies and compares their places and speeds with values worked out by
// hand. MakeGround and MakeBody build the scene, and Step moves the world on by single physics
// steps. The expected numbers rest on a step of 0.02 s and a gravity of 9.81 m/s². Where only a
// force or a given speed is to act, the test switches gravity off first. Tests that try several
// cases in one world remove the bodies of one case before the next, so that they can't touch.
TEST(Body, FallsAndComesToRest) {
    MakeGround();
    Body& body = MakeBody({0, 5, 0});
    Step(25);
    // 25 steps are half a second: 9.81 * 0.5 = 4.905.
    EXPECT_NEAR(body.velocity().y, -4.905f, 0.01f);
    // The exact fall is 1.23 m. Adding it up in steps gives a slightly different sum, hence the
    // wide tolerance.
    EXPECT_NEAR(body.place().position().y, 5 - 9.81f / 2 * 0.25f, 0.1f);
    Step(200);
    // Compared exactly: the body must come to a full stop, not just become very slow.
    EXPECT_EQ(body.velocity(), Vector3::Zero);
    EXPECT_NEAR(body.place().position().y, 0.5f, 0.01f);
}

TEST(Body, WhatItRestsOnCanBeTakenAway) {
    Object& shelf = Object::Make();
    shelf.Add<BoxCollider>();
    Body& body = MakeBody({0, 1, 0});
    Step(300);
    ASSERT_NEAR(body.place().position().y, 1, 0.01f);
    // The body has been lying still for a while and must start to fall again although nothing
    // pushes it.
    shelf.setActive(false);
    Step(25);
    EXPECT_LT(body.place().position().y, 0);
}

// Hills of thin triangles. Small objects would slip through if only their contacts held them.
TEST(Body, NothingFallsThroughATerrain) {
    constexpr int side = 40;
    std::vector<Vector3> vertices;
    std::vector<uint32_t> triangles;
    for (uint32_t z = 0; z < side; ++z) {
        for (uint32_t x = 0; x < side; ++x) {
            vertices.push_back({2.0f * x - side, 2 * std::sin(0.3f * x) * std::cos(0.2f * z), 2.0f * z - side});
            const uint32_t at = z * side + x;
            // Each vertex with neighbours at lower x and z closes a cell of two triangles. Their
            // order makes the upper side the front, which the rays from above need in order to
            // hit.
            if (x > 0 && z > 0)
                triangles.insert(triangles.end(), {at - side - 1, at - 1, at - side, at - side, at - 1, at});
        }
    }
    const Ref<Mesh> hills = Assets::Create<Mesh>();
    hills->setVertices(vertices);
    hills->setTriangles(triangles);
    Object::Make().Add<MeshCollider>().setMesh(hills);
    const Ref<Mesh> wedge = Assets::Create<Mesh>();
    // A closed solid of four triangles, 20 cm wide, 10 cm high and 80 cm long.
    wedge->setVertices(std::vector<Vector3>{{-0.1f, 0, -0.4f}, {0.1f, 0, -0.4f}, {0, 0.1f, -0.4f}, {0, 0, 0.4f}});
    wedge->setTriangles(std::vector<uint32_t>{0, 2, 1, 0, 1, 3, 1, 2, 3, 2, 0, 3});

    std::vector<Body*> bodies;
    for (int i = 0; i < 80; ++i) {
        Object& object = Object::Make();
        // Keeps the objects out of the way of the ray below, which looks for the terrain on layer
        // 0 only.
        object.setLayer(3);
        // x runs from -28 to 27.3 and z from -15 to 14.2, well within the hills, whose tops are at
        // most 2 m high.
        object.place().Set({0.7f * i - 28, 8, 0.37f * i - 15}, Quaternion::Euler(40.0f * i, 70.0f * i, 0));
        switch (i % 4) {
            case 0:
                object.Add<BoxCollider>().setSize({0.3f, 0.1f, 0.2f});
                break;
            case 1:
                object.Add<SphereCollider>().setRadius(0.05f);
                break;
            case 2:
                object.Add<MeshCollider>().setMesh(wedge);
                break;
            default:
                object.Add<CapsuleCollider>().setRadius(0.05f);
                object.Find<CapsuleCollider>()->setHeight(0.4f);
        }
        Body& body = object.Add<Body>();
        // The form changes with i % 4 and the detection after every four objects, so each form is
        // tried ten times with either detection.
        body.setDetection(i % 8 < 4 ? Detection::Discrete : Detection::Continuous);
        body.AddForce({0, -10, 0}, ForceMode::VelocityChange);
        bodies.push_back(&body);
    }
    Step(500);
    for (size_t i = 0; i < bodies.size(); ++i) {
        const Vector3 position = bodies[i]->place().position();
        const auto ground = Physics::CastRay({{position.x, 50, position.z}, Vector3::Down}, 100, LayerMask::Of(0));
        ASSERT_TRUE(ground) << i;
        EXPECT_GT(position.y, ground->point.y - 0.01f) << i;
        EXPECT_LT(position.y, ground->point.y + 0.25f) << i;
    }
}

// A wall of 2 cm, which a fast body could pass between two steps.
TEST(Body, AFastBodyIsHeldUpByAThinWall) {
    // In one step of 0.02 s the body covers 0.6 m or 6 m, both far more than the wall's thickness.
    for (const float speed : {30.0f, 300.0f}) {
        for (const int colliders : {1, 2}) {
            SCOPED_TRACE(std::to_string(speed) + " m/s, colliders: " + std::to_string(colliders));
            Object& wall = Object::Make();
            wall.place().setPosition({0, 0, 5.03f});
            wall.Add<BoxCollider>().setSize({10, 10, 0.02f});
            Object& bullet = Object::Make();
            // The second sphere has a radius of 0.04 and lies inside the first, so the body must
            // stop at the same place with one or two.
            for (int i = 0; i < colliders; ++i) bullet.Add<SphereCollider>().setRadius(0.05f - 0.01f * i);
            Body& body = bullet.Add<Body>();
            body.setGravity(false);
            body.setDetection(Detection::Continuous);
            body.AddForce({0, 0, speed}, ForceMode::VelocityChange);
            Step(15);
            // The wall's front is at 5.03 - 0.01 = 5.02, and the larger sphere's radius of 0.05
            // leaves its centre at 4.97.
            EXPECT_NEAR(bullet.place().position().z, 4.97f, 0.03f);
            World::Current().End();
        }
    }
}

TEST(Body, EachModeOfForceKnowsMassAndTime) {
    // The speed after one step of 0.02 s for a strength of 10 and 2 kg: 10 * 0.02 / 2 = 0.1, 10 *
    // 0.02 = 0.2, 10 / 2 = 5, and 10 itself.
    const std::pair<ForceMode, float> cases[] = {{ForceMode::Force, 0.1f},
                                                 {ForceMode::Acceleration, 0.2f},
                                                 {ForceMode::Impulse, 5},
                                                 {ForceMode::VelocityChange, 10}};
    for (const auto& [mode, speed] : cases) {
        Body& body = MakeBody();
        body.setGravity(false);
        body.setMass(2);
        body.setAngularDrag(0);
        // Turned like this, the body's own z axis points along the world's x, where the speed is
        // checked.
        body.place().setEulerAngles({0, 90, 0});
        body.AddLocalForce({0, 0, 10}, mode);
        body.AddTorque({0, 0.1f, 0}, mode); // the moment of inertia of a cube of 2 kg and 1 m is 1/3
        Step();
        EXPECT_NEAR(body.velocity().x, speed, 1e-4f);
        const bool hasMass = mode == ForceMode::Force || mode == ForceMode::Impulse;
        // The torque is a hundredth of the force. `speed` already contains the division by 2 kg,
        // while the turn needs one by 1/3, so the factor is 2 * 3 = 6.
        EXPECT_NEAR(body.angularVelocity().y, speed / 100 * (hasMass ? 6 : 1), 1e-4f);
        body.object().Destroy();
        Step();
    }
}

TEST(Body, AForceBesideTheMiddleTurnsIt) {
    Body& body = MakeBody();
    body.setGravity(false);
    // The lever of 0.5 m gives a turn of -0.5 about y. With a moment of inertia of 1/6 that is
    // about -3 radians per second.
    body.AddForceAt({0, 0, 1}, {0.5f, 0, 0}, ForceMode::Impulse);
    Step();
    EXPECT_GT(body.velocity().z, 0.9f);
    EXPECT_LT(body.angularVelocity().y, -1); // the force acts on the right side, so the body turns from x towards z
    Step(10);
    EXPECT_GT(body.place().right().z, 0.1f);
}

TEST(Body, AnExplosionPushesAwayAndWeakensWithDistance) {
    const auto pushed = [](const Vector3& position, float lift) {
        Body& body = MakeBody(position);
        body.setGravity(false);
        body.AddExplosionForce(8, {0, 0, 0}, 2, lift, ForceMode::Impulse);
        // Read without a step in between, so the push must change the velocity at once.
        const Vector3 velocity = body.velocity();
        World::Current().End();
        return velocity;
    };
    EXPECT_EQ(pushed({1, 0, 0}, 0), Vector3(6, 0, 0)); // the nearest surface is 0.5 m away
    // The strength falls evenly to nothing at the radius of 2. Here the surface is 1.5 m away: 8 *
    // (1 - 1.5 / 2) = 2. At x = 3 it is 2.5 m away, which is out of reach.
    EXPECT_EQ(pushed({0, 0, -2}, 0), Vector3(0, 0, -2));
    EXPECT_EQ(pushed({3, 0, 0}, 0), Vector3::Zero);
    const Vector3 lifted = pushed({1, 0, 0}, 0.5f);
    EXPECT_NEAR(lifted.x, lifted.y, 1e-4f);
}

TEST(Body, StandsStillWhileTimeDoes) {
    Body& body = MakeBody({0, 5, 0});
    Step(3);
    const Vector3 position = body.place().position();
    const Vector3 velocity = body.velocity();
    Time::setScale(0);
    for (int i = 0; i < 10; ++i) World::Current().RunFrame(0.1);
    Time::setScale(1);
    // The second way to stop physics: time runs on, but a step has no length.
    Time::setPhysicsStep(0);
    for (int i = 0; i < 10; ++i) World::Current().RunFrame(0.1);
    EXPECT_EQ(body.place().position(), position);
    EXPECT_EQ(body.velocity(), velocity);
}

TEST(Body, GoesWhereItsObjectIsPut) {
    MakeGround();
    Body& falling = MakeBody({0, 5, 0});
    Step(10);
    falling.place().setPosition({7, 8, 0});
    Step();
    EXPECT_NEAR(falling.place().position().x, 7, 1e-4f);
    EXPECT_NEAR(falling.place().position().y, 8, 0.1f);

    Body& carrier = MakeBody({0, 1, 20});
    carrier.setKinematic(true);
    // The cubes start 0.2 m apart. The carrier moves 1 m in 50 steps, so it has to push the other
    // one along for the last 0.8 m, to about z = 22.
    Body& other = MakeBody({0, 1, 21.2f});
    other.setGravity(false);
    for (int i = 0; i < 50; ++i) {
        carrier.MoveTo(carrier.place().position() + Vector3::Forward * 0.02f);
        carrier.TurnTo(Quaternion::Identity);
        Step();
    }
    EXPECT_NEAR(carrier.place().position().z, 21, 1e-4f); // without gravity and drag
    EXPECT_GT(other.place().position().z, 21.9f);
}

TEST(Body, ComesBackAtRestWhenItIsUsedAgain) {
    Body& body = MakeBody();
    body.setGravity(false);
    body.setVelocity({5, 0, 0});
    body.MoveTo({0, 9, 0});
    // Must drop both the speed and the pending MoveTo, or the body would leave its place after the
    // activation.
    body.object().setActive(false);
    body.object().setActive(true);
    Step(2);
    EXPECT_EQ(body.place().position(), Vector3::Zero);
    body.object().setActive(false);
    body.setVelocity({5, 0, 0}); // must still be set after the activation
    body.object().setActive(true);
    Step();
    EXPECT_GT(body.place().position().x, 0.05f);
}

TEST(Body, FrozenWaysAreClosed) {
    Body& body = MakeBody({0, 5, 0});
    // Gravity stays on, so the frozen y axis has to hold against it as well as against the push,
    // which would also turn the body.
    body.setFrozen(Freeze::MoveY | Freeze::Turns);
    body.AddForceAt({1, 0, 1}, {0.5f, 5, 0}, ForceMode::Impulse);
    Step(10);
    EXPECT_FLOAT_EQ(body.place().position().y, 5);
    EXPECT_GT(body.place().position().x, 0.1f);
    EXPECT_EQ(body.place().rotation(), Quaternion::Identity);
}

} // namespace
