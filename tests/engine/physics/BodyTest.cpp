#include <gtest/gtest.h>

#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/SphereCollider.h"

using namespace Engine;

namespace {

TEST(Body, FallsOntoTheGroundAndRests) {
    Object::Make("ground").Add<BoxCollider>().setSize({100, 1, 100});
    Object& ball = Object::Make("ball");
    ball.place().setPosition({0, 3, 0});
    ball.Add<SphereCollider>();
    ball.Add<Body>();
    for (int i = 0; i < 200; ++i) World::Current().RunFrame(0.02);
    EXPECT_NEAR(ball.place().position().y, 1, 0.02f);
}

} // namespace
