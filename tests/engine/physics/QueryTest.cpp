// Tests the search for colliders with rays, spheres and boxes.
#include <gtest/gtest.h>

#include "engine/math/Ray.h"
#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"
#include "engine/picture/Mesh.h"
#include "engine/storage/Assets.h"

using namespace Engine;

namespace {

// Places colliders and compares what rays, lines and spheres find with distances and sizes worked
// out by hand. Make puts one collider on a new object, and StandAskew moves, stretches and turns
// it; the tests of rays and of bounds share this pose, so both count on the same final sizes.
// Apart from the one after a Destroy, no frame runs between a change and the question, so the
// queries have to see new places, sizes and states at once.
template <class T>
T& Make(const Vector3& position = Vector3::Zero) {
    Object& object = Object::Make();
    object.place().setPosition(position);
    return object.Add<T>();
}

// A square of 2 by 2 metres that faces -z.
Ref<Mesh> MakeSquare() {
    const Ref<Mesh> mesh = Assets::Create<Mesh>();
    const Vector3 corners[] = {{-1, -1, 0}, {-1, 1, 0}, {1, 1, 0}, {1, -1, 0}};
    // Seen from -z, both triangles run clockwise, which makes that side the front. The order
    // matters, because a ray from behind is expected to pass through.
    const uint32_t triangles[] = {0, 1, 2, 0, 2, 3};
    mesh->setVertices(corners);
    mesh->setTriangles(triangles);
    return mesh;
}

// Moves a shape to (0, 0, 10), doubles its height and turns it by 90 degrees about z.
void StandAskew(Place& place) {
    place.Set({0, 0, 10}, Quaternion::Euler(0, 0, 90));
    // The scale acts along the shape's own axes, before the turn. The doubled height therefore
    // ends up along the world's x and becomes the width.
    place.setLocalScale({1, 2, 1});
}

TEST(PhysicsQuery, RaysAndSpheresMeetEachFormWhereItIs) {
    struct Case {
        const char* what;
        std::function<void()> make;
        Vector3 from, direction;
        float distance; // 0: no hit
        Vector3 normal;
    };
    const auto box = [] { StandAskew(Make<BoxCollider>().place()); };     // afterwards 2 m wide, 1 m high and deep
    // A ball stays a ball when it is stretched unevenly: the largest scale counts, 0.5 * 2 = 1.
    const auto ball = [] { StandAskew(Make<SphereCollider>().place()); }; // afterwards with a radius of 1
    // Afterwards with a radius of 0.5 and 4 m wide.
    const auto capsule = [] { StandAskew(Make<CapsuleCollider>().place()); };
    const auto square = [] {
        MeshCollider& collider = Make<MeshCollider>();
        collider.setMesh(MakeSquare());
        StandAskew(collider.place()); // afterwards 4 m wide and 2 m high
    };
    const auto wrapped = [square] {
        square();
        // The same square, now as part of a kinematic body, must give the same hit as without one.
        World::Current().Find<MeshCollider>()->object().Add<Body>().setKinematic(true);
    };
    const Vector3 ahead = Vector3::Forward;
    // Sine and cosine of 45 degrees. The capsule's round end has its middle at x = 1.5, so a ray
    // 0.5 * slant further out meets it where the normal points halfway between right and back.
    const float slant = std::sqrt(0.5f);
    const Case cases[] = {
        {"box from ahead", box, {0.9f, 0.4f, 0}, ahead, 9.5f, Vector3::Back},
        {"box from its end", box, {-5, 0, 10}, Vector3::Right, 4, Vector3::Left},
        {"beside the box", box, {0, 0.6f, 0}, ahead, 0, {}},
        {"box from a kilometre away", box, {0, 0, -1000}, ahead, 1009.5f, Vector3::Back},
        {"box behind the beginning", box, {0, 0, 12}, ahead, 0, {}},
        {"from within the box", box, {0, 0, 10}, ahead, 0, {}},
        {"ball", ball, {0, 0, 0}, ahead, 9, Vector3::Back},
        {"ball from above", ball, {0, 5, 10}, Vector3::Down, 4, Vector3::Up},
        {"from within the ball", ball, {0.1f, 0, 10}, ahead, 0, {}},
        {"capsule's side", capsule, {1.4f, 0, 0}, ahead, 9.5f, Vector3::Back},
        {"capsule's end", capsule, {5, 0, 10}, Vector3::Left, 3, Vector3::Right},
        {"capsule's end from ahead",
         capsule,
         {1.5f + 0.5f * slant, 0, 0},
         ahead,
         10 - 0.5f * slant,
         {slant, 0, -slant}},
        {"from within the capsule", capsule, {1.8f, 0, 10}, ahead, 0, {}},
        {"square from its front", square, {1.9f, 0.9f, 0}, ahead, 10, Vector3::Back},
        {"beside the square", square, {0, 1.1f, 0}, ahead, 0, {}},
        {"square from behind", square, {0, 0, 12}, Vector3::Back, 0, {}},
        {"square of a body", wrapped, {1.9f, 0.9f, 0}, ahead, 10, Vector3::Back},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.what);
        each.make();
        const std::optional<RayHit> hit = Physics::CastRay({each.from, each.direction});
        // A distance of 0 in the table stands for a ray that must find nothing, even if it starts
        // inside the shape.
        ASSERT_EQ(hit.has_value(), each.distance > 0);
        if (hit) {
            EXPECT_NEAR(hit->distance, each.distance, 2e-4f);
            EXPECT_NEAR(Vector3::Distance(hit->point, each.from + each.direction * each.distance), 0, 2e-4f);
            EXPECT_NEAR(Vector3::Distance(hit->normal, each.normal), 0, 1e-3f);

            // A sphere beside the hit point either just touches the surface or just doesn't.
            const Vector3 beside = hit->point + hit->normal * 0.3f;
            // The middle of the sphere is 0.3 off the surface, so a radius of 0.32 reaches 2 cm
            // into the shape and 0.28 stays 2 cm short of it.
            EXPECT_EQ(Physics::FindInSphere(beside, 0.32f), std::vector{hit->collider.get()});
            EXPECT_TRUE(Physics::FindInSphere(beside, 0.28f).empty());
        }
        // Removes the shape, or the next case would find it too.
        World::Current().End();
    }
}

TEST(PhysicsQuery, TheNearestOfTheLayersAskedForIsFound) {
    BoxCollider& glass = Make<BoxCollider>({0, 0, 3});
    glass.object().setLayer(5);
    SphereCollider& zone = Make<SphereCollider>({0, 0, 6});
    zone.setTrigger(true);
    BoxCollider& wall = Make<BoxCollider>({0, 0, 9});
    const auto ask = [](LayerMask layers, Triggers triggers) {
        const auto hit = Physics::CastLine({0, 0, 0}, {0, 0, 20}, layers, triggers);
        return hit ? hit->collider.get() : nullptr;
    };
    EXPECT_EQ(ask(LayerMask::All, Triggers::Included), &glass);
    // Without layer 5 the glass is skipped, and the trigger on layer 0 is the next in line.
    EXPECT_EQ(ask(LayerMask::Of(0, 3), Triggers::Included), &zone);
    EXPECT_EQ(ask(LayerMask::Of(0, 3), Triggers::Ignored), &wall);
    EXPECT_EQ(ask(LayerMask::Of(3), Triggers::Included), nullptr);
    // The wall's face is at 9 - 0.5 = 8.5, so the line ends 0.1 m before it.
    EXPECT_FALSE(Physics::CastLine({0, 0, 0}, {0, 0, 8.4f}, LayerMask::Of(0), Triggers::Ignored));
    // The sphere spans z from 3 to 9 and so reaches into both boxes; the trigger in its middle is
    // left out.
    EXPECT_EQ(Physics::FindInSphere({0, 0, 6}, 3, LayerMask::All, Triggers::Ignored),
              (std::vector<Collider*>{&glass, &wall}));
}

TEST(PhysicsQuery, WhatHasJustChangedIsFoundAsItIsNow) {
    Object& parent = Object::Make();
    Object& child = parent.MakeChild();
    BoxCollider& box = child.Add<BoxCollider>();
    const auto height = [] {
        const auto hit = Physics::CastRay({{0, 50, 0}, Vector3::Down});
        // -1 stands for no hit, since the box's top never gets that low in this test.
        return hit ? hit->point.y : -1;
    };
    EXPECT_FLOAT_EQ(height(), 0.5f);
    parent.place().setPosition({0, 7, 0});
    EXPECT_FLOAT_EQ(height(), 7.5f);
    box.setSize({1, 3, 1});
    // The box now reaches 1.5 m above its middle: 7 + 1.5.
    EXPECT_FLOAT_EQ(height(), 8.5f);
    parent.place().setLocalScale({1, 2, 1});
    // The parent's scale doubles the child's half height: 7 + 1.5 * 2.
    EXPECT_FLOAT_EQ(height(), 10);
    box.setEnabled(false);
    EXPECT_EQ(height(), -1);
    box.setEnabled(true);
    EXPECT_FLOAT_EQ(height(), 10);
    parent.setActive(false);
    EXPECT_EQ(height(), -1);
    parent.setActive(true);
    // With false the child keeps its local place instead of its place in the world. It returns to
    // the origin without the parent's scale, so its top is at 1.5.
    child.SetParent(nullptr, false);
    EXPECT_FLOAT_EQ(height(), 1.5f);
    box.Destroy();
    // The destroyed box is only asked about after a frame, here one of no length.
    World::Current().RunFrame(0);
    EXPECT_EQ(height(), -1);
}

TEST(PhysicsQuery, BoundsHoldTheTurnedAndScaledForm) {
    const auto check = [](Collider& collider, const Vector3& size) {
        StandAskew(collider.place());
        EXPECT_EQ(collider.bounds().center, Vector3(0, 0, 10));
        EXPECT_NEAR(Vector3::Distance(collider.bounds().size(), size), 0, 1e-5f);
    };
    check(Make<BoxCollider>(), {2, 1, 1});
    check(Make<SphereCollider>(), {2, 2, 2});
    // A capsule is 2 m high and 1 m thick at first; the stretch makes it 4 m long, and the turn
    // lays it along x.
    check(Make<CapsuleCollider>(), {4, 1, 1});
    MeshCollider& square = Make<MeshCollider>();
    square.setMesh(MakeSquare());
    // The square has no thickness, so its bounds must be flat along z.
    check(square, {4, 2, 0});
}

} // namespace
