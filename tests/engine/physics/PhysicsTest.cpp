// Tests that the same physical run always gives exactly the same result.
#include <gtest/gtest.h>

#include "engine/objects/Scene.h"
#include "tests/engine/physics/Ground.h"

using namespace Engine;

namespace {

// Runs everything that might differ between two runs: many contacts at once, bodies that are created and removed, and
// objects at other addresses in the second run.
TEST(Physics, TheSameRunGivesTheSameResultToTheBit) {
    Templates::Make([] { Object::Make().Add<BoxCollider>(); }); // exists in both runs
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
