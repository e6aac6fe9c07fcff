// Tests routines: their order, waiting, errors and ends.
#include "engine/objects/Routine.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "tests/engine/objects/Traces.h"

using namespace Engine;

namespace {

// Records when the local variables of a routine are destroyed.
class Guard {
public:
    explicit Guard(std::string name) : name_(std::move(name)) {}
    Guard(const Guard&) = delete;
    ~Guard() { trace += "~" + name_ + " "; }

private:
    std::string name_;
};

// Its routines write to the shared trace what they reach, so a test can check their order and
// their ends by comparing one text.
class Runner : public Component {
public:
    bool ready = false;
    int polls = 0;

    // A coroutine keeps its by-value parameters in its own frame; a reference to the caller's
    // temporary text would dangle after the first wait.
    Routine Steps(std::string id) {
        const Guard guard(id);
        for (int i = 0; i < 3; ++i) {
            trace += id + std::to_string(i) + " ";
            // No wait follows the last step, so the third word and the end of the guard fall into
            // one frame: "a2 ~a ".
            if (i < 2) co_await NextFrame();
        }
    }
    Routine Child(bool fails) {
        const Guard guard("child");
        co_await NextFrame();
        if (fails) throw std::runtime_error("child failed");
    }
    Routine Parent() {
        const Guard guard("parent");
        try {
            // A frame later the child throws: its guard goes first, then the error comes out of
            // this co_await, which gives "~child caught ".
            co_await Child(true);
        } catch (const std::exception&) {
            trace += "caught ";
        }
        co_await Child(false);
    }
    Routine UseNone() {
        const Guard guard("none");
        co_await NextFrame();
        Ref<Runner> none;
        none->ready = true;
    }
    Routine SwitchOff(bool atOnce) {
        const Guard guard("off");
        if (!atOnce) co_await NextFrame();
        // Switching off its own object doesn't cut the routine short: it runs on to its next
        // co_await and is destroyed there, hence "after ~off ".
        object().setActive(false);
        trace += "after ";
        co_await NextFrame();
        trace += "NEVER ";
    }
    Routine Polls() {
        // The captured text makes the condition own memory, so it must stay intact for the whole
        // wait; with an emptied text it would never become true.
        const auto isReady = [this, owned = std::string("a text that is long enough to live on the heap")] {
            ++polls;
            return ready && !owned.empty();
        };
        co_await Until(isReady);
        trace += "ready ";
    }
    Routine PollFails() {
        try {
            co_await Until([]() -> bool { throw std::runtime_error("at once"); });
        } catch (const std::exception&) {
            trace += "caught ";
        }
        // The first poll sets first to false and lets the wait begin; the second, a frame later,
        // throws outside the try block and so ends the routine.
        co_await Until([first = true]() mutable -> bool {
            if (!std::exchange(first, false)) throw std::runtime_error("later");
            return false;
        });
    }
    Routine Times() {
        co_await Seconds(0);
        trace += "zero ";
        // With frames of 0.1 seconds this takes three of them, as 0.2 is too little and 0.3 is
        // enough.
        co_await Seconds(0.25);
        trace += "game ";
        co_await RealSeconds(0.1);
        trace += "real ";
        co_await EndOfFrame();
        trace += "end1 ";
        // Requested at the end of a frame, this waits for the end of the next one, so "end1 " and
        // "end2 " are a frame apart.
        co_await EndOfFrame();
        trace += "end2 ";
    }
    Routine Nothing() { co_return; }
    Routine Many(int count) {
        for (int i = 0; i < count; ++i) co_await Nothing();
        trace += "many ";
    }
    Routine Deep(int depth) {
        if (depth == 0) {
            co_await NextFrame();
        } else {
            co_await Deep(depth - 1);
        }
    }
    Routine Follow(RoutineId other) {
        co_await Ended(other);
        trace += "followed ";
    }
};

class Routines : public testing::Test {
protected:
    // Must be declared before runner: members are initialised in this order, and runner is added
    // to this object.
    Object& object = Object::Make("runner");
    Runner& runner = object.Add<Runner>();
};

TEST_F(Routines, GoOnOnceAFrameInTheOrderInWhichTheyWereStarted) {
    runner.Start(runner.Steps("a"));
    runner.Start(runner.Steps("b"));
    EXPECT_EQ(TakeTrace(), "a0 b0 ");
    RunFrames(1);
    EXPECT_EQ(TakeTrace(), "a1 b1 ");
    RunFrames(2);
    EXPECT_EQ(TakeTrace(), "a2 ~a b2 ~b ");
}

TEST_F(Routines, ErrorsReachTheRoutineThatWaits) {
    runner.Start(runner.Parent());
    RunFrames(3);
    EXPECT_EQ(TakeTrace(), "~child caught ~child ~parent ");
}

TEST_F(Routines, AnErrorEndsOnlyItsRoutine) {
    Log::setEcho(false);
    runner.Start(runner.UseNone());
    runner.Start(runner.Steps("a"));
    RunFrames(1);
    EXPECT_EQ(TakeTrace(), "a0 ~none a1 ");
    ASSERT_EQ(Log::recent().size(), 1u);
    EXPECT_EQ(Log::recent()[0].message, "null reference");
}

TEST_F(Routines, EndWithTheirObjectAndNotWithTheirComponent) {
    runner.Start(runner.SwitchOff(false));
    RunFrames(2);
    EXPECT_EQ(TakeTrace(), "after ~off ");
    object.setActive(true);
    runner.Start(runner.SwitchOff(true));
    EXPECT_EQ(TakeTrace(), "after ~off ");

    Log::setEcho(false);
    // The object is still off after SwitchOff(true), so Start refuses: it returns an empty id,
    // logs one message and runs nothing of the routine.
    EXPECT_FALSE(runner.Start(runner.Steps("x")));
    EXPECT_EQ(Log::recent().size(), 1u);

    object.setActive(true);
    runner.Start(runner.Steps("a"));
    runner.setEnabled(false);
    RunFrames(1);
    EXPECT_EQ(TakeTrace(), "a0 a1 ");
    object.Destroy();
    EXPECT_EQ(TakeTrace(), "~a ");
    RunFrames(1);
}

TEST_F(Routines, WaitForNothingInASleepingCopy) {
    class Starter : public Runner {
    public:
        void Created() override { Start(Steps("s")); }
    };
    object.Add<Starter>();
    TakeTrace();
    // The copy's routine runs up to its first wait and ends there ("s0 ~s "), while that of the
    // original goes on with "s1 ".
    object.CopyAsleep();
    RunFrames(1);
    EXPECT_EQ(TakeTrace(), "s0 ~s s1 ");
}

TEST_F(Routines, PollAtOnceAndThenOnceAFrame) {
    Log::setEcho(false);
    runner.Start(runner.Polls());
    EXPECT_EQ(runner.polls, 1);
    RunFrames(2);
    EXPECT_EQ(runner.polls, 3);
    runner.ready = true;
    RunFrames(1);
    EXPECT_EQ(TakeTrace(), "ready ");
    runner.Start(runner.Polls());
    EXPECT_EQ(TakeTrace(), "ready ");

    runner.Start(runner.PollFails());
    RunFrames(1);
    EXPECT_EQ(TakeTrace(), "caught ");
    EXPECT_EQ(Log::recent().back().message, "later");
}

TEST_F(Routines, WaitForTimes) {
    runner.Start(runner.Times());
    RunFrames(1);
    EXPECT_EQ(TakeTrace(), "zero ");
    RunFrames(3);
    EXPECT_EQ(TakeTrace(), "game ");
    RunFrames(1);
    EXPECT_EQ(TakeTrace(), "real end1 ");
    RunFrames(1);
    EXPECT_EQ(TakeTrace(), "end2 ");
}

TEST_F(Routines, DoNotEatTheStack) {
    // All these children end without waiting, so the whole loop runs inside Start; if each return
    // nested another call, the stack would overflow.
    runner.Start(runner.Many(200000));
    EXPECT_EQ(TakeTrace(), "many ");
    // Only the innermost routine waits for a frame; its end must then wake 5000 waiting parents,
    // one after the other, within that frame.
    runner.Start(runner.Deep(5000));
    RunFrames(1);
    EXPECT_EQ(World::Current().routines().count(), 0u);
}

TEST_F(Routines, CanBeStoppedAndFollowed) {
    const RoutineId steps = runner.Start(runner.Steps("a"));
    runner.Start(runner.Follow(steps));
    runner.Stop(steps);
    // Stopping a routine that has already ended must do nothing: "~a " appears once, and the
    // follower still wakes.
    runner.Stop(steps);
    RunFrames(1);
    EXPECT_EQ(TakeTrace(), "a0 ~a followed ");
}

} // namespace
