// Tests the listeners of the log.
#include "engine/base/Log.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

TEST(Log, AListenerMayTakeItselfAway) {
    Log::setEcho(false);
    std::string heard;
    Log::Listen([&heard, prefix = std::string("a text that is long enough for the heap: ")](const LogEntry& entry) {
        Log::Listen(nullptr);
        heard += prefix + entry.message;
    });
    Log::Plain("first");
    Log::Plain("second");
    EXPECT_EQ(heard, "a text that is long enough for the heap: first");
}

} // namespace
