/*
 * Recognises taps in two ways: one detector follows each finger through lifting and coming down
 * again, the other relies on the tap count that a touch carries. In the first, desiredPhase_
 * alternates between Ended and Began; Detection moves on only when all fingers have reached it,
 * and counts a tap at Ended. The second decides within a single Update.
 */
#include "framework/gameplay/input/gestures/TapGestureDetector.h"

namespace Olvex::Framework::IO {

using Engine::TouchPhase;
using enum GestureDetectionResult;

void TapGestureDetector::BeginDetection() {
    intervalWatch_.Begin(maxTapInterval_);
    phases_.assign(static_cast<size_t>(fingerCount()), TouchPhase::Began);
    desiredPhase_ = TouchPhase::Ended;
}

GestureDetectionResult TapGestureDetector::Detection() {
    if (intervalWatch_.isEnabledAndOver() || !IsTrackingTouchesValid()) return Failed;
    bool allThere = true;
    for (int finger = 0; finger < fingerCount(); ++finger) {
        const TouchState& touch = GetTrackingToucheByIndex(finger);
        TouchPhase& reached = phases_.at(static_cast<size_t>(finger));
        if (touch.phase == TouchPhase::Moved && touch.deltaPosition.length() >= maxDeltaMovement_) return Failed;
        if (Engine::Vector2::Distance(touch.position, touch.startPosition) >= maxMovement_) return Failed;
        // A finger that has reached the phase keeps it, so fingers may lift in different frames:
        // one already Ended waits while another is still Moved.
        if (reached != desiredPhase_) reached = touch.phase;
        if (reached != desiredPhase_) allThere = false;
    }
    if (!allThere) return None;

    if (desiredPhase_ == TouchPhase::Began) {
        desiredPhase_ = TouchPhase::Ended;
        return None;
    }
    if (++detectedTaps_ == tapCount_) {
        OnTap();
        return Detected;
    }
    // Restarted at a lift but not when the fingers return, so coming down and lifting again share
    // one interval.
    intervalWatch_.Begin(maxTapInterval_);
    desiredPhase_ = TouchPhase::Began;
    return None;
}

void TapGestureDetector::OnTap() { tap(*this, {MakeArgs(), tapCount_}); }

void TapGestureDetector::FitToScreen() {
    maxMovement_ = OfScreenHeight(Trembling);
    maxDeltaMovement_ = Engine::Math::Infinity;
}

void TapGestureDetector::Reset() {
    intervalWatch_.End();
    detectedTaps_ = 0;
    LockerGestureDetector::Reset();
}

GestureDetectionResult EngineTapGestureDetector::Update(ITouchStateProvider& provider) {
    int found = 0;
    for (TouchState& touch : provider.GetFreeTouches(TouchPhase::Began, boundaryFrame, excludes)) {
        if (touch.tapCount != tapCount_) continue;
        TrackTouch(touch);
        if (++found < fingerCount()) continue;
        OnDetect();
        return Detected;
    }
    // Some matching fingers came down in this update, but too few, such as one of two.
    return found > 0 ? Failed : None;
}

void EngineTapGestureDetector::OnDetect() { tap(*this, {MakeArgs(), tapCount_}); }

} // namespace Olvex::Framework::IO
