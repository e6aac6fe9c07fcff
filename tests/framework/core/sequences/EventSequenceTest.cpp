// Tests sequences that raise events at given times.
#include "framework/core/sequences/EventSequence.h"

#include <gtest/gtest.h>

#include "engine/objects/World.h"
#include "framework/core/app/Global.h"

using namespace Olvex::Framework;
using Engine::Object;

namespace {

// Records which events a sequence raises by appending their one-letter names, so that a single
// string shows both which events came and in what order. The fixture joins the two and returns
// what was heard in each stretch of simulated time.
class Listener : public StaticBehaviour {
public:
    std::string heard;
    void Hear(EventSequence& sequence, int index) { heard += sequence.timeEvents[static_cast<size_t>(index)].name; }
};

class EventSequenceTest : public testing::Test {
protected:
    EventSequenceTest() {
        // Deliberately out of order, since the sequence has to sort by time itself.
        sequence.timeEvents = {{"c", 3}, {"a", 1}, {"b", 1.25f}};
        sequence.event.Add(&listener, &Listener::Hear);
    }

    std::string RunFor(double seconds, double frame = 0.125) {
        // Cleared first, so the result holds just the events of this run.
        listener.heard.clear();
        for (; seconds > 0; seconds -= frame) Engine::World::Current().RunFrame(frame);
        return listener.heard;
    }

    EventSequence& sequence = Object::Make().Add<EventSequence>();
    Listener& listener = Object::Make().Add<Listener>();
};

TEST_F(EventSequenceTest, RaisesEventsInOrderOfTime) {
    Global::isGamePaused = true;
    EXPECT_EQ(RunFor(4), "");
    Global::isGamePaused = false;
    EXPECT_EQ(RunFor(0.875), "");
    // One long frame goes from 0.875 to 1.375 and passes both 1 and 1.25; both events come, the
    // earlier one first.
    EXPECT_EQ(RunFor(0.5, 0.5), "ab");
    sequence.Seek(0.5f);
    EXPECT_EQ(RunFor(1), "") << "it never goes back";
    EXPECT_EQ(RunFor(2), "c");
    EXPECT_TRUE(sequence.finished());
    EXPECT_EQ(RunFor(4), "");
    sequence.Reset();
    sequence.Seek(1);
    // From 1 the run ends at exactly 3, which is enough for c. The event at the starting point
    // itself isn't heard in the run.
    EXPECT_EQ(RunFor(2), "bc");
}

TEST_F(EventSequenceTest, EachRoundBeginsAtTheLastEvent) {
    sequence.loop = true;
    // The first frame ends at 1.75 and raises a and b, the second at 3.5 and raises c. The round
    // is 3 seconds long, so the 0.5 left over counts for the next one.
    EXPECT_EQ(RunFor(3.5, 1.75), "abc");
    EXPECT_EQ(RunFor(0.375), "");
    EXPECT_EQ(RunFor(0.125), "a") << "half a second of the round had gone by";
}

} // namespace
