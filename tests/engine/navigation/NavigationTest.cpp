// Tests the search for ways on the navigation mesh.
#include "engine/navigation/Navigation.h"

#include <gtest/gtest.h>

#include "engine/navigation/NavigationObstacle.h"
#include "engine/physics/Body.h"
#include "engine/physics/MeshCollider.h"
#include "engine/picture/MeshBuilder.h"
#include "engine/storage/Assets.h"
#include "tests/engine/navigation/Field.h"

using namespace Engine;

namespace {

// Adds up the distances between neighbouring corners. A path with one corner or none has length 0.
float LengthOf(const NavigationPath& path) {
    float length = 0;
    for (size_t i = 1; i < path.corners.size(); ++i) length += Vector3::Distance(path.corners[i - 1], path.corners[i]);
    return length;
}

TEST(Navigation, FindsTheWayRoundAWallOrAsFarAsItGoes) {
    Field field({40, 0, 20});
    // The wall reaches from z = -10 to 6 on ground that ends at 10, which leaves a gap of 4 m.
    field.AddBox({0, 1, -2}, {0.5f, 2, 16}); // open only at its far end
    field.AddBox({15, 1, 0}, {0.5f, 2, 20}); // without a gap
    NavigationPath path;

    // Both points are at z = -5, so the way leads up past the end of the wall at z = 6 and down
    // again, about 25.8 m instead of the straight 10.
    EXPECT_TRUE(Navigation::FindPath({-5, 0, -5}, {5, 0, -5}, path));
    EXPECT_EQ(path.status, PathStatus::Complete);
    EXPECT_EQ(path.corners.front(), Vector3(-5, 0, -5));
    EXPECT_EQ(path.corners.back(), Vector3(5, 0, -5));
    // The path goes around the corners at a distance of 0.4 m.
    EXPECT_NEAR(LengthOf(path), 2 * std::hypot(4.4f, 11.5f) + 1.2f, 0.5f);

    // An unreachable goal gives false but still a usable path, which ends as near to the goal as
    // possible: at the wall's face, 14.75, less the 0.4 m kept from it.
    EXPECT_FALSE(Navigation::FindPath({5, 0, 0}, {18, 0, 0}, path));
    EXPECT_EQ(path.status, PathStatus::Partial);
    EXPECT_NEAR(path.corners.back().x, 15 - 0.25f - 0.4f, 0.2f);

    // The goal is far off the ground, which ends at x = 20. The same path object still holds the
    // corners of the partial way, so they have to be cleared.
    EXPECT_FALSE(Navigation::FindPath({5, 0, 0}, {100, 0, 0}, path));
    EXPECT_EQ(path.status, PathStatus::None);
    EXPECT_TRUE(path.corners.empty());
}

TEST(Navigation, FollowsTheHeightOfTheGround) {
    Object& hill = Object::Make();
    std::vector<float> heights;
    // There are 41 samples a side for 40 m, one each metre, and the height depends on the column
    // only. The terrain is centred, so column 0 lies at x = -20. At x = -10, column 10, the height
    // is sin(3) * 2, about 0.28.
    for (int i = 0; i < 41 * 41; ++i) heights.push_back(std::sin(static_cast<float>(i % 41) * 0.3f) * 2);
    MeshBuilder builder;
    builder.AddTerrain({40, 40}, 41, heights);
    const Ref<Mesh> mesh = Assets::Create<Mesh>();
    builder.Build(*mesh);
    hill.Add<MeshCollider>().setMesh(mesh);
    hill.Add<NavigationSurface>();
    for (float x = -18; x < 18; x += 0.7f) {
        // The heights run from -2 to 2, so a search from height 0 with a reach of 2.5 m finds the
        // ground everywhere.
        const auto point = Navigation::NearestPoint({x, 0, 3}, 2.5f);
        ASSERT_TRUE(point);
        EXPECT_NEAR(point->y, std::sin((point->x + 20) * 0.3f) * 2, 0.12f) << x;
    }
    // The ground is at least 6 m below this point, more than the reach.
    EXPECT_FALSE(Navigation::NearestPoint({0, 8, 3}, 2.5f));
}

TEST(Navigation, LeavesOutWhatIsNotAPartOfTheGround) {
    Field field({20, 0, 20});
    // A trigger and a box with a Body are left out of the ground. If either counted, the nearest
    // point would not be exactly the one asked for.
    field.object.MakeChild().Add<BoxCollider>().setTrigger(true);
    Object& barrel = field.object.MakeChild();
    barrel.place().setPosition({5, 0, 0});
    barrel.Add<BoxCollider>();
    barrel.Add<Body>();
    EXPECT_EQ(Navigation::NearestPoint({0, 0, 0}, 1), Vector3::Zero);
    EXPECT_EQ(Navigation::NearestPoint({5, 0, 0}, 1), Vector3(5, 0, 0));
    field.object.setActive(false);
    EXPECT_FALSE(Navigation::NearestPoint({0, 0, 0}, 1));
}

TEST(Navigation, ObstaclesCarveTheGroundWhereTheyStand) {
    Field field({30, 0, 6});
    Object& tank = Object::Make();
    auto& obstacle = tank.Add<NavigationObstacle>();
    // With a depth of 8 the obstacle overlaps both edges of ground that is 6 m deep, so no way is
    // left past it.
    obstacle.size = {3, 2, 8};
    NavigationPath path;
    // No frame runs between the changes and the searches in this test, so each search must already
    // see where the obstacle is now.
    const auto isOpen = [&] { return Navigation::FindPath({-10, 0, 0}, {10, 0, 0}, path); };
    EXPECT_FALSE(isOpen());
    tank.place().setPosition({0, 5, 0});
    EXPECT_TRUE(isOpen()); // the obstacle is above the ground
    // Turned by 90 degrees the obstacle covers x from 1 to 9 and z from -1.5 to 1.5, which leaves
    // 1.5 m of ground at either edge. The way becomes a little longer than the straight 20 m.
    tank.place().Set({5, 0, 0}, Quaternion::Euler(0, 90, 0));
    EXPECT_TRUE(isOpen()); // the obstacle is beside the path
    EXPECT_GT(LengthOf(path), 20.1f);
    EXPECT_FALSE(Navigation::NearestPoint({5, 0, 0}, 1));
    // Without carving the hole has to close again, so that the way is straight once more.
    obstacle.setCarving(false);
    EXPECT_TRUE(isOpen());
    EXPECT_NEAR(LengthOf(path), 20, 0.01f);
}

} // namespace
