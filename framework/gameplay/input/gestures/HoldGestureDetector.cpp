/*
 * Waits until the fingers have stayed near their starting place for longer than `duration`, raises
 * `hold` once, and raises `end` when a finger lifts after that.
 */
#include "framework/gameplay/input/gestures/HoldGestureDetector.h"

#include "engine/time/Time.h"

namespace Olvex::Framework::IO {

using Engine::Time;
using enum GestureDetectionResult;

void HoldGestureDetector::BeginDetection() {
    isHoldRaised_ = isEndRaised_ = false;
    beginLocation_ = TouchLocation();
    startTime_ = Time::exactNow();
}

GestureDetectionResult HoldGestureDetector::Detection() {
    if (!IsTrackingTouchesValid()) return Failed;
    // Measured from the start rather than from the last frame, so slow drifting counts too.
    // Exactly `allowableMovement` is still accepted.
    if (IsAnyTrackingTouchesMoved() && Engine::Vector2::Distance(TouchLocation(), beginLocation_) > allowableMovement) {
        return Failed;
    }
    // Comes before the time check: a finger that lifts in the first frame after the duration fails
    // without `hold`.
    if (IsAnyTrackingTouchesEnded()) {
        if (!isHoldRaised_) return Failed;
        if (!std::exchange(isEndRaised_, true)) OnEnd();
        return Detected;
    }
    if (Time::exactNow() - startTime_ <= duration) return None;
    if (!std::exchange(isHoldRaised_, true)) OnHold();
    return Detecting;
}

void HoldGestureDetector::OnHold() { hold(*this, {MakeArgs(), duration}); }

void HoldGestureDetector::OnEnd() { end(); }

void HoldGestureDetector::Reset() {
    isHoldRaised_ = isEndRaised_ = false;
    LockerGestureDetector::Reset();
}

} // namespace Olvex::Framework::IO
