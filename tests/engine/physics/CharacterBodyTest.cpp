// Tests the body that characters walk with.
#include <gtest/gtest.h>

#include "engine/physics/CharacterBody.h"
#include "tests/engine/physics/Ground.h"

using namespace Engine;

namespace {

// Lets a character fall to the ground and walk into a slanted wall. In each frame Walk passes its
// `velocity` to the CharacterBody of the same object and keeps the result in `grounded`, so the
// test sets the one, runs steps and reads the other.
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
    walker.MakeChild().Add<BoxCollider>().setSize({1, 1, 2}); // its own colliders must not block it
    Walk& walk = walker.Add<Walk>();
    Step(5);
    EXPECT_FALSE(walk.grounded);
    Step(50);
    EXPECT_TRUE(walk.grounded);
    EXPECT_NEAR(walker.place().position().y, 1, 0.02f);

    // The upward part must have no effect: the walker stays on the ground.
    walk.velocity = {0, 5, 2};
    Step(200);
    EXPECT_NEAR(walker.place().position().y, 1, 0.02f);
    // Measured along the wall's own axes, where its face is at z = -0.5.
    const Vector3 fromWall = wall.place().rotation().Inverse() * (walker.place().position() - wall.place().position());
    EXPECT_NEAR(fromWall.z, -1, 0.03f);
    EXPECT_GT(std::abs(walker.place().position().x), 1);
}

} // namespace
