// Tests the random numbers: the same seed must always give the same ones.
#include "engine/time/Random.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/math/Vector3.h"

using namespace Engine;

TEST(Random, RepeatsARunToTheBit) {
    Random::Seed(42);
    const int first[] = {Random::Range(0, 1000), Random::Range(0, 1000), Random::Range(0, 1000)};
    const float part = Random::value();
    Random::Seed(42);
    for (const int each : first) EXPECT_EQ(Random::Range(0, 1000), each);
    EXPECT_EQ(Random::value(), part);
    Random::Seed(42);
    std::thread([] { Random::Range(0, 1000); }).join(); // each thread has random numbers of its own
    EXPECT_EQ(Random::Range(0, 1000), first[0]);
    // The fixed results of the generator. They must be the same on every machine, so that recorded runs stay valid.
    Random::Seed(0);
    EXPECT_EQ(Random::Range(0, 1'000'000'000), 601'262'999);
}

TEST(Random, DrawsWholeNumbersBelowTheUpperBound) {
    int counts[6] = {};
    for (int i = 0; i < 60'000; ++i) ++counts[Random::Range(-3, 3) + 3];
    for (const int count : counts) EXPECT_NEAR(count, 10'000, 500);
    EXPECT_EQ(Random::Range(5, 5), 5);
    EXPECT_EQ(Random::Range(5, -5), 5);

    Random::Seed(0);
    EXPECT_EQ(Random::Range(5, 6), 5);
    EXPECT_EQ(Random::Range(0, 1'000'000'000), 601'262'999) << "the only choice took no draw";
}

TEST(Random, ReachesTheEndsOfEveryRange) {
    constexpr int Lowest = std::numeric_limits<int>::min();
    constexpr int Highest = std::numeric_limits<int>::max();
    Random::Use([] { return uint64_t{0}; });
    EXPECT_EQ(Random::Range(Lowest, Highest), Lowest);
    EXPECT_EQ(Random::Range(0.1f, 0.7f), 0.1f);
    EXPECT_EQ(Random::value(), 0);
    Random::Use([] { return ~uint64_t{0}; });
    EXPECT_EQ(Random::Range(Lowest, Highest), Highest - 1);
    EXPECT_EQ(Random::Range(0.1f, 0.7f), 0.7f);
    EXPECT_EQ(Random::Range(0.7f, 0.1f), 0.1f);
    EXPECT_LT(Random::value(), 1);
    Random::Use(nullptr);
}

TEST(Random, SpreadsPointsAndDirectionsEvenly) {
    constexpr int Count = 20'000;
    Vector3 points, directions;
    int inner = 0;
    for (int i = 0; i < Count; ++i) {
        const Vector3 point = Random::PointInSphere();
        const Vector3 direction = Random::Direction();
        EXPECT_LE(point.length(), 1);
        EXPECT_NEAR(direction.length(), 1, 1e-6);
        inner += point.length() < 0.5f;
        points += point;
        directions += direction;
    }
    EXPECT_NEAR(inner, Count / 8, Count / 80); // half the radius contains an eighth of the volume
    EXPECT_LT(points.length() / Count, 0.02);
    EXPECT_LT(directions.length() / Count, 0.02);
    Random::Use([] { return uint64_t{0}; });
    EXPECT_EQ(Random::Direction().length(), 1);
}
