// Tests sorted lists and the orders by distance and name.
#include <gtest/gtest.h>

#include "engine/base/Errors.h"
#include "engine/objects/Object.h"
#include "framework/core/values/IDistance.h"
#include "framework/core/values/ObjectNameComparer.h"
#include "framework/core/values/SortedIntList.h"

using namespace Olvex::Framework;

namespace {

TEST(SortedIntList, KeepsEachValueOnceAndInOrder) {
    SortedIntList list;
    list.AddRange({5, 1, 3});
    // A rejected duplicate leaves the list as it was, so the next line still finds 1, 3, 5.
    EXPECT_THROW(list.Add(3), Engine::ArgumentError);
    EXPECT_EQ(list.values(), std::vector({1, 3, 5}));
    EXPECT_EQ(list.IndexOf(5), 2);
    EXPECT_EQ(list.IndexOf(4), -1);
    EXPECT_TRUE(list.Remove(3));
    EXPECT_FALSE(list.Remove(3));
    // With 3 gone the list is 1, 5, so index 2 is one past the end.
    EXPECT_EQ(list[1], 5);
    EXPECT_THROW(list[2], Engine::OutOfRange);
    EXPECT_THROW(list.RemoveAt(-1), Engine::OutOfRange);
}

TEST(Comparers, SortByDistanceAndByName) {
    // NaN must have a fixed place, here the front, because std::sort needs a consistent order and
    // a plain `<` gives none for NaN.
    std::vector<IDistance> items{{3}, {NAN}, {1}, {2}};
    std::sort(items.begin(), items.end(), IDistanceComparer());
    EXPECT_TRUE(std::isnan(items[0].distance));
    EXPECT_EQ(items[1].distance, 1);
    std::sort(items.begin(), items.end(), IDistanceComparer{.descending = true});
    EXPECT_EQ(items[0].distance, 3);

    std::vector<Engine::Object*> objects;
    // Comparing bytes would give Bo, Zoe, ali, Émile. The expected order ignores case and puts É
    // between B and Z.
    for (const char* name : {"Zoe", "ali", "Émile", "Bo"}) objects.push_back(&Engine::Object::Make(name));
    std::sort(objects.begin(), objects.end(), ObjectNameComparer());
    EXPECT_EQ(objects[0]->name, "ali");
    EXPECT_EQ(objects[2]->name, "Émile");
}

} // namespace
