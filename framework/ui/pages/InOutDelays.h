// The durations of the animations with which pages and dialogs open and close.
#pragma once

#include "engine/base/Event.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework {

// Show and Hide are complete when the delay has passed. Until then the back key has no effect.
class InOutDelays {
public:
    float inDelay = 1; // seconds
    float outDelay = 1;
    bool realTime = true; // false: game time

    // Raised when an animation starts.
    Engine::Event<> in;
    Engine::Event<> out;

    bool isComing() const { return timer_.isEnabled() && isComing_; }
    bool isGoing() const { return timer_.isEnabled() && !isComing_; }

protected:
    ~InOutDelays() = default;

    // Overrides can start animations. They must call the base version.
    virtual void OnIn() { in(); }
    virtual void OnOut() { out(); }

    // Each cancels the delay that is running.
    void BeginIn();
    void BeginOut();
    void EndDelay() { timer_.End(); }

    // Call it once a frame. Returns what is complete now.
    enum class Due : uint8_t { Nothing, Show, Hide };
    Due TakeDue();

private:
    TimeWatch timer_;
    bool isComing_ = false;
};

} // namespace Olvex::Framework
