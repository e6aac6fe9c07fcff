// Tests calls that are made after some seconds or frames.
#include "framework/presentation/Scheduler.h"

#include <gtest/gtest.h>

#include "engine/objects/World.h"
#include "engine/time/Time.h"

using Engine::Object;
using Olvex::Framework::Modules::Scheduler;

namespace {

// Note makes a callback that appends its text to done. RunFrame clears done first, so what it
// returns was called in that frame, in that order.
class SchedulerTest : public testing::Test {
protected:
    std::function<void()> Note(const char* text) {
        return [this, text] { done += text; };
    }
    std::string RunFrame(double seconds = 0.25) {
        done.clear();
        Engine::World::Current().RunFrame(seconds);
        return done;
    }

    std::string done;
};

// Zero seconds still means the next frame, while a negative number of frames calls at once. At a
// time scale of 0 frames go on counting but seconds don't: the 0.5 s request uses up 0.25 s in the
// first frame, waits through two frozen ones and is due in the fourth.
TEST_F(SchedulerTest, WaitsForSecondsOrFrames) {
    Object::Make().Add<Scheduler>();
    Scheduler::Action(0, Note("0s "));
    Scheduler::Action(0.5f, Note("0.5s "));
    EXPECT_EQ(done, "");
    Scheduler::ActionAfter(-3, Note("-3f "));
    EXPECT_EQ(done, "-3f ");
    Scheduler::ActionAfter(1, Note("1f "));
    Scheduler::ActionAfter(2, Note("2f "));
    EXPECT_EQ(RunFrame(), "0s 1f ");
    Engine::Time::setScale(0);
    EXPECT_EQ(RunFrame(), "2f ");
    EXPECT_EQ(RunFrame(), "");
    Engine::Time::setScale(1);
    EXPECT_EQ(RunFrame(), "0.5s ");
}

// The request for gone outlives its object and must not disturb the others.
TEST_F(SchedulerTest, SwitchesWhatIsStillThere) {
    Scheduler& scheduler = Object::Make().Add<Scheduler>();
    Object& lamp = Object::Make();
    Object& gone = Object::Make();
    Scheduler::Deactivate(lamp, 0.25f);
    Scheduler::Activate(gone, 0.25f, false);
    Scheduler::Enable(scheduler, 0.5f, false);
    gone.Destroy();
    RunFrame();
    EXPECT_FALSE(lamp.active());
    Scheduler::Activate(lamp, 0.25f);
    RunFrame();
    EXPECT_TRUE(lamp.active());
    EXPECT_FALSE(scheduler.enabled());
}

// A request made without a scheduler is dropped, not kept for the next one, and a destroyed
// scheduler takes its requests with it.
TEST_F(SchedulerTest, RequestsEndWithTheScheduler) {
    Scheduler::Action(0, Note("nobody"));
    Object& first = Object::Make();
    first.Add<Scheduler>();
    Scheduler::Action(0.25f, Note("first"));
    first.Destroy();
    EXPECT_EQ(RunFrame(), "");
    Object::Make().Add<Scheduler>();
    Scheduler::Action(0, Note("second"));
    EXPECT_EQ(RunFrame(), "second");
}

} // namespace
