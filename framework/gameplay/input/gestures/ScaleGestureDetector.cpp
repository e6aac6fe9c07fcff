/*
 * Compares the distance between two tracked fingers with their distance at the start and reports
 * the ratio as it changes.
 */
#include "framework/gameplay/input/gestures/ScaleGestureDetector.h"

namespace Olvex::Framework::IO {

using enum GestureDetectionResult;

void ScaleGestureDetector::BeginDetection() {
    initialDistance_ = previousDistance_ = DistanceBetweenTrackedTouches(0, 1);
    OnScaleStart();
}

GestureDetectionResult ScaleGestureDetector::Detection() {
    if (!IsTrackingTouchesValid()) return Failed;

    const float distance = DistanceBetweenTrackedTouches(0, 1);
    // Fingers that start less than a pixel apart never scale, which keeps the divisor at 1 or
    // more; 100 pixels grown to 150 give 1.5.
    const bool changed = initialDistance_ >= 1 && IsAnyTrackingTouchesMoved() && distance != previousDistance_;
    if (changed) {
        previousDistance_ = distance;
        totalScale_ = distance / initialDistance_;
    }
    if (IsAnyTrackingTouchesEnded()) return totalScale_ == 0 ? Failed : Detected;
    if (changed) OnScale();
    return totalScale_ == 0 ? None : Detecting;
}

void ScaleGestureDetector::OnScale() { scale(*this, {MakeArgs(), totalScale_}); }

void ScaleGestureDetector::OnScaleStart() { scaleStart(*this, MakeArgs()); }

void ScaleGestureDetector::Reset() {
    // BeginDetection doesn't clear this, and a leftover ratio would make the next gesture
    // Detecting before it changed.
    totalScale_ = 0;
    LockerGestureDetector::Reset();
}

} // namespace Olvex::Framework::IO
