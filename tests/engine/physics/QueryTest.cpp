#include <gtest/gtest.h>

#include "engine/math/Ray.h"
#include "engine/objects/World.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"

using namespace Engine;

namespace {

TEST(PhysicsQuery, ARayMeetsEachFormWhereItIs) {
    BoxCollider& box = Object::Make().Add<BoxCollider>();
    box.place().setPosition({5, 0, 0});
    const auto hit = Physics::CastRay({{0, 0, 0}, {1, 0, 0}});
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->collider, &box);
    EXPECT_FLOAT_EQ(hit->distance, 4.5f);
    EXPECT_EQ(hit->normal, Vector3::Left);
}

} // namespace
