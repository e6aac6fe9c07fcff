#include <gtest/gtest.h>

#include "engine/math/Ray.h"
#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/BodyJoint.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/CharacterBody.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"
#include "engine/physics/Wheel.h"
#include "engine/picture/Mesh.h"
#include "engine/storage/Assets.h"
#include "engine/time/Time.h"

using namespace Engine;

namespace {

void Step(int count = 1) {
    for (int i = 0; i < count; ++i) World::Current().RunFrame(Time::physicsStep() * 1.001);
}

Body& MakeBody(const Vector3& position = Vector3::Zero) {
    Object& object = Object::Make("body");
    object.place().setPosition(position);
    object.Add<BoxCollider>();
    return object.Add<Body>();
}

void MakeGround() {
    Object::Make("ground").Add<BoxCollider>([](BoxCollider& box) {
        box.setCenter({0, -0.5f, 0});
        box.setSize({100, 1, 100});
    });
}

TEST(Body, FallsAndComesToRest) {
    MakeGround();
    Body& body = MakeBody({0, 5, 0});
    Step(25);
    EXPECT_NEAR(body.velocity().y, -4.905f, 0.01f);
    EXPECT_NEAR(body.place().position().y, 5 - 9.81f / 2 * 0.25f, 0.1f);
    Step(200);
    EXPECT_EQ(body.velocity(), Vector3::Zero);
    EXPECT_NEAR(body.place().position().y, 0.5f, 0.01f);
}

TEST(Body, WhatItRestsOnCanBeTakenAway) {
    Object& shelf = Object::Make();
    shelf.Add<BoxCollider>();
    Body& body = MakeBody({0, 1, 0});
    Step(300);
    ASSERT_NEAR(body.place().position().y, 1, 0.01f);
    shelf.setActive(false);
    Step(25);
    EXPECT_LT(body.place().position().y, 0);
}

// Hills of thin triangles, through which small things would slip if their contacts alone held them.
TEST(Body, NothingFallsThroughATerrain) {
    constexpr int side = 40;
    std::vector<Vector3> vertices;
    std::vector<uint32_t> triangles;
    for (uint32_t z = 0; z < side; ++z) {
        for (uint32_t x = 0; x < side; ++x) {
            vertices.push_back({2.0f * x - side, 2 * std::sin(0.3f * x) * std::cos(0.2f * z), 2.0f * z - side});
            const uint32_t at = z * side + x;
            if (x > 0 && z > 0)
                triangles.insert(triangles.end(), {at - side - 1, at - 1, at - side, at - side, at - 1, at});
        }
    }
    const Ref<Mesh> hills = Assets::Create<Mesh>();
    hills->setVertices(vertices);
    hills->setTriangles(triangles);
    Object::Make().Add<MeshCollider>().setMesh(hills);
    const Ref<Mesh> wedge = Assets::Create<Mesh>();
    wedge->setVertices(std::vector<Vector3>{{-0.1f, 0, -0.4f}, {0.1f, 0, -0.4f}, {0, 0.1f, -0.4f}, {0, 0, 0.4f}});
    wedge->setTriangles(std::vector<uint32_t>{0, 2, 1, 0, 1, 3, 1, 2, 3, 2, 0, 3});

    std::vector<Body*> bodies;
    for (int i = 0; i < 80; ++i) {
        Object& object = Object::Make();
        object.setLayer(3);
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

// A wall of 2 cm, which a fast body passes between two steps.
TEST(Body, AFastBodyIsHeldUpByAThinWall) {
    for (const float speed : {30.0f, 300.0f}) {
        for (const int colliders : {1, 2}) {
            SCOPED_TRACE(std::to_string(speed) + " m/s, colliders: " + std::to_string(colliders));
            Object& wall = Object::Make();
            wall.place().setPosition({0, 0, 5.03f});
            wall.Add<BoxCollider>().setSize({10, 10, 0.02f});
            Object& bullet = Object::Make();
            for (int i = 0; i < colliders; ++i) bullet.Add<SphereCollider>().setRadius(0.05f - 0.01f * i);
            Body& body = bullet.Add<Body>();
            body.setGravity(false);
            body.setDetection(Detection::Continuous);
            body.AddForce({0, 0, speed}, ForceMode::VelocityChange);
            Step(15);
            EXPECT_NEAR(bullet.place().position().z, 4.97f, 0.03f);
            World::Current().End();
        }
    }
}

TEST(Body, EachModeOfForceKnowsMassAndTime) {
    const std::pair<ForceMode, float> cases[] = {{ForceMode::Force, 0.1f},
                                                 {ForceMode::Acceleration, 0.2f},
                                                 {ForceMode::Impulse, 5},
                                                 {ForceMode::VelocityChange, 10}};
    for (const auto& [mode, speed] : cases) {
        Body& body = MakeBody();
        body.setGravity(false);
        body.setMass(2);
        body.setAngularDrag(0);
        body.place().setEulerAngles({0, 90, 0});
        body.AddLocalForce({0, 0, 10}, mode);
        body.AddTorque({0, 0.1f, 0}, mode); // a cube of 2 kg and 1 m has a moment of inertia of 1/3
        Step();
        EXPECT_NEAR(body.velocity().x, speed, 1e-4f);
        const bool hasMass = mode == ForceMode::Force || mode == ForceMode::Impulse;
        EXPECT_NEAR(body.angularVelocity().y, speed / 100 * (hasMass ? 6 : 1), 1e-4f);
        body.object().Destroy();
        Step();
    }
}

TEST(Body, AForceBesideTheMiddleTurnsIt) {
    Body& body = MakeBody();
    body.setGravity(false);
    body.AddForceAt({0, 0, 1}, {0.5f, 0, 0}, ForceMode::Impulse);
    Step();
    EXPECT_GT(body.velocity().z, 0.9f);
    EXPECT_LT(body.angularVelocity().y, -1); // the right side goes ahead: against the turn of z towards x
    Step(10);
    EXPECT_GT(body.place().right().z, 0.1f);
}

TEST(Body, AnExplosionPushesAwayAndWeakensWithDistance) {
    const auto pushed = [](const Vector3& position, float lift) {
        Body& body = MakeBody(position);
        body.setGravity(false);
        body.AddExplosionForce(8, {0, 0, 0}, 2, lift, ForceMode::Impulse);
        const Vector3 velocity = body.velocity();
        World::Current().End();
        return velocity;
    };
    EXPECT_EQ(pushed({1, 0, 0}, 0), Vector3(6, 0, 0)); // its near side is 0.5 m away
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
    Body& other = MakeBody({0, 1, 21.2f});
    other.setGravity(false);
    for (int i = 0; i < 50; ++i) {
        carrier.MoveTo(carrier.place().position() + Vector3::Forward * 0.02f);
        carrier.TurnTo(Quaternion::Identity);
        Step();
    }
    EXPECT_NEAR(carrier.place().position().z, 21, 1e-4f); // no gravity, no resistance
    EXPECT_GT(other.place().position().z, 21.9f);
}

TEST(Body, ComesBackAtRestWhenItIsUsedAgain) {
    Body& body = MakeBody();
    body.setGravity(false);
    body.setVelocity({5, 0, 0});
    body.MoveTo({0, 9, 0});
    body.object().setActive(false);
    body.object().setActive(true);
    Step(2);
    EXPECT_EQ(body.place().position(), Vector3::Zero);
    body.object().setActive(false);
    body.setVelocity({5, 0, 0}); // meant for its next life
    body.object().setActive(true);
    Step();
    EXPECT_GT(body.place().position().x, 0.05f);
}

TEST(Body, FrozenWaysAreClosed) {
    Body& body = MakeBody({0, 5, 0});
    body.setFrozen(Freeze::MoveY | Freeze::Turns);
    body.AddForceAt({1, 0, 1}, {0.5f, 5, 0}, ForceMode::Impulse);
    Step(10);
    EXPECT_FLOAT_EQ(body.place().position().y, 5);
    EXPECT_GT(body.place().position().x, 0.1f);
    EXPECT_EQ(body.place().rotation(), Quaternion::Identity);
}

// Bones that hang below each other, as in a body that has just died.
TEST(Body, JointsHoldALimpBodyTogether) {
    MakeGround();
    std::vector<Body*> bones;
    for (int i = 0; i < 8; ++i) {
        Object& bone = bones.empty() ? Object::Make() : bones.back()->object().MakeChild();
        bone.place().Set({0.4f * i, 3 + 0.1f * i, 0}, Quaternion::Euler(0, 0, 14));
        bone.Add<CapsuleCollider>([](CapsuleCollider& capsule) {
            capsule.setAxis(0);
            capsule.setRadius(0.08f);
            capsule.setHeight(0.38f);
        });
        Body& body = bone.Add<Body>();
        body.setKinematic(true);
        if (!bones.empty()) {
            bone.Add<BodyJoint>([&](BodyJoint& joint) {
                joint.other = bones.back();
                joint.anchor = {-0.2f, 0, 0};
            });
        }
        bones.push_back(&body);
    }
    Step(5);
    for (Body* bone : bones) {
        bone->setKinematic(false);
        bone->setDetection(Detection::Continuous);
    }
    bones.back()->AddForce({0, 0, 4}, ForceMode::VelocityChange);
    float widest = 0;
    for (int i = 0; i < 400; ++i) {
        Step();
        widest = 0;
        for (size_t k = 1; k < bones.size(); ++k) {
            const Vector3 end = bones[k - 1]->place().PointToWorld({0.206f, 0, 0});
            widest = std::max(widest, Vector3::Distance(bones[k]->place().PointToWorld({-0.2f, 0, 0}), end));
            ASSERT_GT(bones[k]->place().position().y, 0.03f) << i;
        }
        ASSERT_LT(widest, 0.15f) << i; // what hits the ground first is stopped a step earlier
    }
    EXPECT_LT(widest, 0.01f);
    EXPECT_LT(bones.back()->place().position().y, 0.2f);
    for (const Body* bone : bones) EXPECT_LT(bone->velocity().length(), 0.05f);
}

TEST(Wheel, CarriesDrivesSteersAndBrakes) {
    MakeGround();
    Object& car = Object::Make();
    car.place().setPosition({0, 1.2f, 0});
    car.Add<BoxCollider>().setSize({1.8f, 0.8f, 4});
    Body& body = car.Add<Body>();
    body.setMass(1200);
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
            wheel->steerAngle = wheel->place().localPosition().z > 0 ? steer : 0;
            wheel->motorTorque = motor;
            wheel->brakeTorque = brake;
        }
    };
    Step(100);
    EXPECT_NEAR(wheels[0]->position().y, wheels[0]->radius, 0.01f);
    EXPECT_GT(wheels[0]->position().y, wheels[0]->place().position().y + 0.05f);

    set(0, 300, 0); // 4 wheels push with 600 N each: 2 m/s²
    Step(100);
    EXPECT_NEAR(body.velocity().z, 4, 0.2f);
    set(15, 0, 0);
    Step(50);
    EXPECT_GT(car.place().eulerAngles().y, 10);
    EXPECT_LT(car.place().eulerAngles().y, 90);
    EXPECT_EQ(wheels[0]->place().rotation() * Quaternion::Euler(0, 15, 0) * Vector3::Right,
              wheels[0]->rotation() * Vector3::Right);
    set(0, 0, 1000);
    Step(100);
    EXPECT_LT(body.velocity().length(), 0.05f);
}

class Walk : public Component {
public:
    Vector3 velocity;
    bool grounded = false;

    void FrameStep() override { grounded = Find<CharacterBody>()->SimpleMove(velocity); }
};

TEST(CharacterBody, SettlesOnTheGroundAndSlidesAlongWalls) {
    MakeGround();
    Object& wall = Object::Make();
    wall.place().Set({0, 0, 3}, Quaternion::Euler(0, 30, 0));
    wall.Add<BoxCollider>().setSize({20, 4, 1});
    Object& walker = Object::Make();
    walker.place().setPosition({0, 2, 0});
    walker.Add<CharacterBody>();
    walker.MakeChild().Add<BoxCollider>().setSize({1, 1, 2}); // its own parts aren't in its way
    Walk& walk = walker.Add<Walk>();
    Step(5);
    EXPECT_FALSE(walk.grounded);
    Step(50);
    EXPECT_TRUE(walk.grounded);
    EXPECT_NEAR(walker.place().position().y, 1, 0.02f);

    walk.velocity = {0, 5, 2};
    Step(200);
    EXPECT_NEAR(walker.place().position().y, 1, 0.02f);
    const Vector3 fromWall = wall.place().rotation().Inverse() * (walker.place().position() - wall.place().position());
    EXPECT_NEAR(fromWall.z, -1, 0.03f);
    EXPECT_GT(std::abs(walker.place().position().x), 1);
}

// Everything that could go another way: many contacts at once, bodies that come and go, and a second run whose objects
// lie elsewhere in memory.
TEST(Physics, TheSameRunGivesTheSameResultToTheBit) {
    std::vector<std::unique_ptr<char[]>> litter;
    const auto run = [&] {
        MakeGround();
        std::vector<Body*> bodies;
        for (int i = 0; i < 40; ++i) {
            litter.push_back(std::make_unique<char[]>(static_cast<size_t>(1 + litter.size() * 37 % 900)));
            bodies.push_back(&MakeBody({0.3f * (i % 4), 1 + 0.7f * i, 0.2f * (i % 3)}));
        }
        std::vector<float> numbers;
        for (int i = 0; i < 150; ++i) {
            Step();
            bodies[i % 40]->object().setActive(i % 3 != 0);
            const Vector3 position = bodies[i * 7 % 40]->place().position();
            numbers.insert(numbers.end(), {position.x, position.y, position.z});
        }
        World::Current().End();
        return numbers;
    };
    const std::vector<float> first = run();
    EXPECT_EQ(run(), first);
}

} // namespace
