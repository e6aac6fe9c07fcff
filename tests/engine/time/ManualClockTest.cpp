// Tests the clock that tests set by hand.
#include "engine/time/ManualClock.h"

#include <gtest/gtest.h>

TEST(ManualClock, CarriesWhatIsLeftOfAMillisecond) {
    Engine::ManualClock clock;
    const Engine::DateTime start = clock.utc;
    for (int frame = 0; frame < 200 * 60; ++frame) clock.Advance(1.0 / 60);
    EXPECT_EQ((clock.utc - start).totalSeconds(), 200);
    EXPECT_EQ(clock.tickCount, 200'000u);
}
