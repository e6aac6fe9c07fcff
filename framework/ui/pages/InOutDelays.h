// The time that a page or a dialog takes to come and to go.
#pragma once

#include "engine/base/Event.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework {

// A show or a hide is complete when its delay is over; until then the back key is refused.
class InOutDelays {
public:
    float inDelay = 1; // seconds
    float outDelay = 1;
    bool realTime = true; // else game time

    // Raised when an animation starts.
    Engine::Event<> in;
    Engine::Event<> out;

    bool isComing() const { return timer_.isEnabled() && isComing_; }
    bool isGoing() const { return timer_.isEnabled() && !isComing_; }

protected:
    ~InOutDelays() = default;

    // Start the animations here, and call the base version.
    virtual void OnIn() { in(); }
    virtual void OnOut() { out(); }

    // Each takes the place of the delay under way, which is never completed.
    void BeginIn();
    void BeginOut();
    void EndDelay() { timer_.End(); }

    // Once a frame: what is to be completed now.
    enum class Due : uint8_t { Nothing, Show, Hide };
    Due TakeDue();

private:
    TimeWatch timer_;
    bool isComing_ = false;
};

} // namespace Olvex::Framework
