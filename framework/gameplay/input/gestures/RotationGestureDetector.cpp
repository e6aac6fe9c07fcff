/*
 * Measures the angle of a line, either between two fingers or from `origin` to one finger, and
 * reports how far it turns. `Turn` compares it with the last accepted angle; `Detection` then
 * raises the event and derives the result from the total.
 */
#include "framework/gameplay/input/gestures/RotationGestureDetector.h"

namespace Olvex::Framework::IO {

namespace Math = Engine::Math;
using Engine::Vector2;
using enum GestureDetectionResult;

void RotationGestureDetector::BeginDetection() {
    isStarted_ = false;
    deltaRotation_ = totalRotation_ = 0;
    previousRotation_ = AngleBetweenPoints();
}

GestureDetectionResult RotationGestureDetector::Detection() {
    if (!IsTrackingTouchesValid()) return Failed;
    if (!isStarted_ && lockTouches) UnlockTrackingTouches();

    deltaRotation_ = 0;
    if (IsAnyTrackingTouchesMoved()) Turn();
    // A turn in the frame where a finger lifts counts in the total but raises no `rotate`.
    if (IsAnyTrackingTouchesEnded()) return totalRotation_ == 0 ? Failed : Detected;
    if (deltaRotation_ != 0) OnRotate();
    return totalRotation_ == 0 ? None : Detecting;
}

void RotationGestureDetector::Turn() {
    const float angle = AngleBetweenPoints();
    // Crossing 0 is no jump: from 10 to 350 is 20 degrees clockwise.
    deltaRotation_ = Math::DeltaAngle(angle, previousRotation_);
    if (!isStarted_ && std::abs(deltaRotation_) >= minimumRotation) {
        if (lockTouches) LockTrackingTouches();
        isStarted_ = true;
        OnRotateStart();
    }
    // Keeps the old angle until the start, so small turns add up. Also reached when a
    // `rotateStart` handler has reset the detector.
    if (!isStarted_) return;
    previousRotation_ = angle;
    totalRotation_ += deltaRotation_;
}

float RotationGestureDetector::AngleBetweenPoints() const {
    const Vector2 first = GetTrackingToucheByIndex(0).position;
    const Vector2 line = origin ? first - *origin : GetTrackingToucheByIndex(1).position - first;
    // `atan2` gives negative angles below the horizontal; -90 becomes 270.
    return Math::Repeat(std::atan2(line.y, line.x) * Math::DegreesPerRadian, 360);
}

void RotationGestureDetector::OnRotate() { rotate(*this, {MakeArgs(), deltaRotation_, totalRotation_}); }

void RotationGestureDetector::OnRotateStart() { rotateStart(*this, MakeArgs()); }

void RotationGestureDetector::Reset() {
    isStarted_ = false;
    deltaRotation_ = totalRotation_ = 0;
    LockerGestureDetector::Reset();
}

} // namespace Olvex::Framework::IO
