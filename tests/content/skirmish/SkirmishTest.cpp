// Tests the skirmish: soldiers who fight each other without the game.
#include "tests/content/skirmish/Skirmish.h"

#include <gtest/gtest.h>

#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/time/Random.h"
#include "tests/Allocations.h"
#include "tests/content/skirmish/Soldier.h"

using namespace Engine;
using namespace Olvex::Content;

namespace {

// Simulated time, not real time: 30 seconds are 1800 frames of equal length, run as fast as they
// can be computed.
void Pass(int seconds) {
    for (int i = 0; i < seconds * 60; ++i) World::Current().RunFrame(1 / 60.0);
}

// The positions of all soldiers after a minute, and the number of shots.
std::vector<float> Fight() {
    // The seed is set before the scene loads, because soldiers draw random numbers as soon as they
    // are enabled.
    Random::Seed(7);
    Scenes::Load("Skirmish");
    Pass(60);
    const Skirmish& skirmish = *World::Current().Find<Skirmish>();
    // The number of shots comes first, then seven numbers for each soldier: his position and the
    // rotation of his gun.
    std::vector<float> end{static_cast<float>(skirmish.shots())};
    for (const Ref<Soldier>& soldier : skirmish.soldiers) {
        const Vector3 position = soldier->place().position();
        const Quaternion rotation = soldier->gun->place().rotation();
        end.insert(end.end(), {position.x, position.y, position.z, rotation.x, rotation.y, rotation.z, rotation.w});
    }
    return end;
}

TEST(Skirmish, TheSameSeedGivesTheSameEnd) {
    RegisterSkirmish();
    const std::vector<float> end = Fight();
    // The floats are compared exactly, without a tolerance, so even the smallest difference
    // between the two runs counts.
    EXPECT_EQ(Fight(), end);
}

TEST(Skirmish, SoldiersFightOnTheGroundAndComeBack) {
    RegisterSkirmish();
    Scenes::Load("Skirmish");
    Pass(30);
    const Skirmish& skirmish = *World::Current().Find<Skirmish>();
    int vaults = 0;
    int costlyFrames = 0;
    // After 30 seconds in which the pools can fill, 1200 frames are 20 more seconds. Allocations
    // are counted in each frame, the soldiers are checked in every 30th.
    for (int frame = 0; frame < 1200; ++frame) {
        const size_t before = allocations();
        World::Current().RunFrame(1 / 60.0);
        // Only RunFrame lies between the two counts, so what the checks below allocate isn't
        // counted.
        if (allocations() != before) ++costlyFrames;
        if (frame % 30) continue;
        for (const Ref<Soldier>& soldier : skirmish.soldiers) {
            if (!soldier->stands()) continue;
            // On a link he is above the ground and close to a wall, so the checks below don't
            // apply to him.
            if (soldier->Find<NavigationAgent>()->link()) {
                ++vaults;
                continue;
            }
            const Vector3 position = soldier->place().position();
            EXPECT_NEAR(position.y, 0, 0.01f);
            // The sphere is narrower than his own collider, whose radius is 0.35. It may find him
            // or another soldier, but a collider without a Soldier means that he stands in
            // something solid.
            for (const Collider* near : Physics::FindInSphere(soldier->chest(), 0.3f)) {
                EXPECT_TRUE(near->Find<Soldier>()) << "in a wall at " << position.x << ", " << position.z;
            }
        }
    }
    // Frames with allocations, which are allowed only when more soldiers are on the field than ever before.
    EXPECT_LT(costlyFrames, 5);
    // Both counters run from the loading of the scene, so they include the first 30 seconds.
    EXPECT_GT(skirmish.shots(), 500);
    EXPECT_GT(skirmish.returns(), 10);
    EXPECT_GT(vaults, 5);
}

} // namespace
