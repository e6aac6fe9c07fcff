/*
 * Checks that logged errors carry their call stack, whether reported directly or thrown and caught
 * by the log, and that a listener can be replaced while it runs.
 */
#include "engine/base/Log.h"

#include <gtest/gtest.h>

#include "engine/base/Errors.h"

using namespace Engine;

namespace Faulty {

// Inlining would remove this function's own entry from the stack, for which the test searches.
[[gnu::noinline]] void Fail(int number) {
    if (number > 0) throw InvalidOperation("it fails");
    Log::Error("it fails");
}

} // namespace Faulty

namespace {

TEST(Log, AnErrorSaysWhichCallsLedToIt) {
    Log::setEcho(false);
    Faulty::Fail(0);
    Log::Contain("trying", nullptr, [] { Faulty::Fail(1); });
    for (const LogEntry& entry : Log::recent()) {
        EXPECT_NE(entry.stack.find("Faulty::Fail(int)"), std::string::npos) << entry.stack;
    }
    // One entry comes from the direct report, the other from the exception that Contain caught.
    EXPECT_EQ(Log::recent().size(), 2u);
    EXPECT_TRUE(Log::recent().back().stack.starts_with("trying\n"));
}

TEST(Log, AListenerMayTakeItselfAway) {
    Log::setEcho(false);
    std::string heard;
    Log::Listen([&heard, prefix = std::string("a text that is long enough for the heap: ")](const LogEntry& entry) {
        // This replaces the function that is still running. Its captures are used on the next
        // line, so the log must keep it alive until it returns.
        Log::Listen(nullptr);
        heard += prefix + entry.message;
    });
    Log::Plain("first");
    Log::Plain("second");
    EXPECT_EQ(heard, "a text that is long enough for the heap: first");
}

} // namespace
