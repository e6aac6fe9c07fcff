/*
 * Raises events by index as the elapsed time passes them. FrameStep advances the time, and Pass
 * moves next_ over the events that are due; Seek does the same without raising them.
 */
#include "framework/core/sequences/EventSequence.h"

#include "engine/time/Time.h"
#include "framework/core/app/Global.h"

namespace Olvex::Framework {

void EventSequence::Started() {
    DynamicBehaviour::Started();
    // Pass stops at the first event that isn't due, so it needs ascending times.
    std::ranges::stable_sort(timeEvents, {}, &TimeEvent::time);
    Reset();
}

void EventSequence::Reset() {
    finished_ = false;
    elapsed_ = 0;
    next_ = 0;
}

void EventSequence::Seek(float time) {
    elapsed_ = time;
    Pass(false);
}

void EventSequence::FrameStep() {
    if (Global::isGamePaused) return;
    if (loop) finished_ = false;
    if (finished_) return;
    elapsed_ += Engine::Time::frameTime();
    Pass(true);
}

void EventSequence::Pass(bool raise) {
    if (timeEvents.empty()) return;
    while (next_ < timeEvents.size() && timeEvents[next_].time <= elapsed_) {
        const size_t due = next_++; // before the call, since a handler may seek or reset
        if (raise) OnEvent(static_cast<int>(due));
    }
    if (next_ < timeEvents.size()) return;
    if (loop) {
        next_ = 0;
        // Keeps the excess: with the last event at 5 and 5.1 elapsed, the next round starts at
        // 0.1.
        elapsed_ -= timeEvents.back().time;
    } else {
        finished_ = true;
    }
}

} // namespace Olvex::Framework
