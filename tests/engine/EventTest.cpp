/*
 * Checks that an event without listeners can be raised.
 */
#include "engine/base/Event.h"

#include <gtest/gtest.h>

TEST(Event, RaisesToNobody) {
    Engine::Event<int> event;
    event(1);
    EXPECT_EQ(event.count(), 0u);
}
