// Tests the functions for lists.
#include <gtest/gtest.h>

#include "framework/core/values/ArrayUtil.h"
#include "framework/core/values/ObjectDictionary.h"
#include "framework/core/values/RandomUtility.h"

using namespace Olvex::Framework;
using Texts = std::vector<std::string>;

namespace {

TEST(ArrayUtil, FindsAndRemovesTheFirst) {
    std::vector<int> list{1, 2, 1, 3};
    EXPECT_EQ(ArrayUtil::IndexOf(list, 3), 3);
    EXPECT_FALSE(ArrayUtil::Contains(list, 4));
    ArrayUtil::Remove(list, 1);
    // A value that isn't in the list leaves the list unchanged, without an error.
    ArrayUtil::Remove(list, 4);
    EXPECT_EQ(list, std::vector({2, 1, 3}));
    ArrayUtil::RemoveAt(list, 2);
    // The list has just shrunk to two items, so index 2 now lies one past the last.
    EXPECT_THROW(ArrayUtil::RemoveAt(list, 2), Engine::OutOfRange);
    EXPECT_THROW(ArrayUtil::RemoveAt(list, -1), Engine::OutOfRange);
}

// With random numbers of 0 each item, beginning with the last, is swapped with the first one.
TEST(ArrayUtil, ShufflesFromTheEnd) {
    std::vector<int> list{1, 2, 3, 4};
    Engine::Random::Use([] { return uint64_t{0}; });
    // The steps are 4 2 3 1, then 3 2 4 1, then 2 3 4 1. The first item needs no swap of its own.
    ArrayUtil::Shuffle(list);
    EXPECT_EQ(list, std::vector({2, 3, 4, 1}));
}

TEST(ArrayUtil, WritesTextsInOneLine) {
    struct Case {
        Texts texts;
        const char* line;
    };
    // Empty texts must survive in the middle and at the end, so "a|" is read as two texts. An
    // empty line is read as no texts at all, not as one empty text.
    for (const Case& each : {Case{{"a", "", "c"}, "a||c"}, {{"a", ""}, "a|"}, {{}, ""}}) {
        EXPECT_EQ(ArrayUtil::Serialize(each.texts), each.line);
        EXPECT_EQ(ArrayUtil::Deserialize(each.line), each.texts);
    }
}

TEST(RandomUtility, DrawsWithinWideRanges) {
    // The lowest and the highest possible draw show whether a result can leave the range at either
    // end.
    for (const uint64_t draw : {uint64_t{0}, ~uint64_t{0}, uint64_t{0x123456789ABCDEF}}) {
        Engine::Random::Use([=] { return draw; });
        // The last range is 2^64 - 1 wide, which doesn't fit into a signed 64-bit number, and the
        // second one is wider than 32 bits.
        for (const auto& [min, max] :
             {std::pair<int64_t, int64_t>{5, 10}, {-3, int64_t{1} << 33}, {INT64_MIN, INT64_MAX}}) {
            const int64_t value = RandomUtility::NextLong(min, max);
            EXPECT_GE(value, min);
            EXPECT_LT(value, max);
        }
    }
    // An empty range gives its minimum, although the maximum is otherwise excluded.
    EXPECT_EQ(RandomUtility::NextLong(5, 5), 5);
}

TEST(ObjectDictionary, SeesTheFirstOfEachName) {
    ObjectDictionary dictionary;
    dictionary.values = {{"a", "1"}, {"b", "2"}, {"a", "3"}};
    // Set changes the first "a" only. The later one keeps its "3" and comes to light once the
    // first is removed.
    dictionary.Set("a", "4");
    EXPECT_EQ(*dictionary.Find("a"), "4");
    EXPECT_TRUE(dictionary.Remove("a"));
    EXPECT_EQ(*dictionary.Find("a"), "3");
    // A new name is added at the end, and an empty text counts as a value.
    dictionary.Set("c", "");
    EXPECT_EQ(dictionary.values.back().name, "c");
    EXPECT_FALSE(dictionary.Remove("d"));
    EXPECT_FALSE(dictionary.Find("d"));
}

} // namespace

// In UTF-8 these characters take 1, 2, 3 and 4 bytes. The bytes within each must keep their order,
// or the result would no longer be valid text.
TEST(ArrayUtil, ReversesATextByCharacters) { EXPECT_EQ(Olvex::Framework::ArrayUtil::Reverse("aé€😀"), "😀€éa"); }
