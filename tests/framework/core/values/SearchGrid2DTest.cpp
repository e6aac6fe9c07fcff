// Tests the grid that finds nearby objects on the ground.
#include "framework/core/values/SearchGrid2D.h"

#include <gtest/gtest.h>

#include "engine/objects/Object.h"

using Engine::Object;
using Engine::Vector3;
using Olvex::Framework::SearchGrid2D;

namespace {

// Makes an object of its own at the given place, for the grid to read its position from.
Object& ObjectAt(const Vector3& position) {
    Object& object = Object::Make();
    object.place().setPosition(position);
    return object;
}

TEST(SearchGrid2D, TilesTheGround) {
    SearchGrid2D grid(10, 1);
    for (const Vector3& position : {Vector3(3, 0, 3), Vector3(-3, 0, -3), Vector3(12, 0, -12)})
        grid.Add(ObjectAt(position));
    ASSERT_EQ(grid.grids().size(), 2);
    // Grids are centred on multiples of their size, and x and z give the lower corner. The first
    // reaches from -5 to 5 and holds both 3 and -3.
    EXPECT_EQ(grid.grids()[0].x(), -5);
    EXPECT_EQ(grid.grids()[1].x(), 5);
    // -12 is nearest to the centre at -10, so the grid begins at -15.
    EXPECT_EQ(grid.grids()[1].z(), -15);
}

TEST(SearchGrid2D, FindsWhatIsNearOnTheGround) {
    SearchGrid2D grid(10, 1);
    Object& high = ObjectAt({3, 50, 3});
    high.setTag("Player");
    Object& far = ObjectAt({3, 0, 5.5f}); // beyond the edge of the grid
    grid.Add(high);
    // An object that is added twice is listed once, as the counts below show.
    grid.Add(high);
    grid.Add(far);
    // The height of 50 doesn't count, so the object is found at a distance of 0, even with a
    // radius of 0.
    EXPECT_EQ(grid.OverlapCircle({3, 0, 3}, 0).size(), 1);
    // The radius is just the distance from z = 3 to 5.5 and still counts as within. The second
    // object is in the next grid, so the search must look there too.
    const auto both = grid.OverlapCircle({3, 0, 3}, 2.5f);
    ASSERT_EQ(both.size(), 2);
    EXPECT_EQ(both[1].sceneObject, &far);
    EXPECT_EQ(both[1].distance, 2.5f);
    EXPECT_EQ(grid.OverlapCircle({3, 0, 3}, 2.5f, "Player").size(), 1);
    // A huge radius must still end with both objects. Counting the grids across such a width would
    // be far beyond the range of an integer.
    EXPECT_EQ(grid.OverlapCircle({3, 0, 3}, 1e30f).size(), 2);
    EXPECT_TRUE(grid.OverlapCircle({3, 0, 3}, -1).empty());
}

// A point between two grids belongs to the grid that was created first.
TEST(SearchGrid2D, KeepsHoldOfWhatStandsOnAnEdge) {
    SearchGrid2D grid(10, 1);
    grid.Add(ObjectAt({0, 0, 0}));
    grid.Add(ObjectAt({8, 0, 0}));
    Object& object = ObjectAt({5, 0, 5});
    grid.Add(object);
    // The object hasn't moved, so the update must neither create a third grid nor list the object
    // a second time.
    grid.UpdateObject(object);
    EXPECT_EQ(grid.grids().size(), 2);
    // The centre of this circle lies in the second grid but the object is held by the first, so
    // the search can't stop at the grid of its centre.
    EXPECT_EQ(grid.OverlapCircle({5.2f, 0, 5}, 0.5f).size(), 1);
    EXPECT_TRUE(grid.Remove(object));
    EXPECT_TRUE(grid.OverlapCircle({5.2f, 0, 5}, 0.5f).empty());
}

TEST(SearchGrid2D, AnUpdatedObjectIsListedOnlyWhereItIs) {
    SearchGrid2D grid(10, 1);
    Object& object = ObjectAt({0, 0, 0});
    grid.Add(object);
    for (const Vector3& position : {Vector3(2, 0, 0), Vector3(9, 0, 0)}) { // in the same grid, in the next one
        object.place().setPosition(position);
        grid.UpdateObject(object);
        // The circle is wide enough to cover both grids. An entry left behind in the old one would
        // make the count 2.
        EXPECT_EQ(grid.OverlapCircle(position, 20).size(), 1);
    }
    EXPECT_TRUE(grid.Remove(object));
    EXPECT_TRUE(grid.OverlapCircle({0, 0, 0}, 20).empty());
}

TEST(SearchGrid2D, LosesWhatMovesWithoutAnUpdate) {
    SearchGrid2D grid(10, 1);
    Object& object = ObjectAt({0, 0, 0});
    grid.Add(object);
    object.place().setPosition({3, 0, 0});
    // The object is still within the same grid, yet it isn't found at its new position. After a
    // move, UpdateObject has to come before Remove.
    EXPECT_FALSE(grid.Remove(object));
}

} // namespace
