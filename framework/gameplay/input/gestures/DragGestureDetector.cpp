/*
 * Follows the average position of the fingers and reports its movement. Each frame `Measure`
 * compares it with the last accepted location, and `Accept` adds the difference to the total and
 * moves that location on. A drag accepts nothing until the distance reaches its minimum, whereas a
 * touch starts at once. Handlers may reset the detector in the middle of `Detection`, so the state
 * is checked again after the start events.
 */
#include "framework/gameplay/input/gestures/DragGestureDetector.h"

#include "engine/time/Time.h"

namespace Olvex::Framework::IO {

using Engine::Time;
using Engine::Vector2;
using enum GestureDetectionResult;

// ---- Following ----

void TranslationGestureDetector::BeginDetection() {
    deltaTranslation_ = totalTranslation_ = Vector2::Zero;
    previousLocation_ = TouchLocation();
    isStarted_ = false;
}

void TranslationGestureDetector::Reset() {
    deltaTranslation_ = totalTranslation_ = Vector2::Zero;
    isStarted_ = false;
    LockerGestureDetector::Reset();
}

// Doesn't move `previousLocation_`, so small movements add up until `Accept`: with a minimum of 2,
// two frames of 1 pixel in the same direction start a drag.
bool TranslationGestureDetector::Measure() {
    const bool moved = IsAnyTrackingTouchesMoved();
    deltaTranslation_ = moved ? TouchLocation() - previousLocation_ : Vector2::Zero;
    return moved;
}

void TranslationGestureDetector::Start() {
    isStarted_ = true;
    lastDragTime_ = Time::exactNow();
}

bool TranslationGestureDetector::Accept() {
    totalTranslation_ += deltaTranslation_;
    previousLocation_ = TouchLocation();
    return deltaTranslation_.squaredLength() > 0;
}

void TranslationGestureDetector::OnDrag() {
    const auto seconds = static_cast<float>(Time::exactNow() - lastDragTime_);
    lastDragTime_ = Time::exactNow();
    const Vector2 velocity = seconds > 0 ? deltaTranslation_ / seconds : Vector2::Zero;
    drag(*this, {MakeArgs(), deltaTranslation_, totalTranslation_, velocity});
}

// ---- Drag ----

GestureDetectionResult DragGestureDetector::Detection() {
    if (!IsTrackingTouchesValid()) return Failed;
    // The touches were locked while being gathered. Until the drag starts, others must be able to
    // take them.
    if (!isStarted() && lockTouches) UnlockTrackingTouches();

    const bool moved = Measure();
    if (moved && !isStarted() && deltaTranslation().length() >= minimumDrag) {
        if (lockTouches) LockTrackingTouches();
        Start();
        OnDragStart();
    }
    // `isStarted` is asked again because a `dragStart` handler may have reset the detector.
    const bool reportDue = moved && isStarted() && Accept();

    // Movement in the last frame still counts in the total that decides here, but raises no
    // `drag`.
    if (IsAnyTrackingTouchesEnded()) {
        if (totalTranslation() == Vector2::Zero) return Failed;
        OnDragEnd();
        return Detected;
    }
    if (reportDue) OnDrag();
    return totalTranslation() == Vector2::Zero ? None : Detecting;
}

void DragGestureDetector::OnDragStart() {
    dragStartTime_ = Time::now();
    const std::span<const Vector2> positions = GetPositionOfTrackingTouches();
    dragStartPoints_.assign(positions.begin(), positions.end());
    // Takes back the movement so far: a finger now at 105 after moving 5 started at 100. Several
    // fingers all get the average movement.
    for (Vector2& point : dragStartPoints_) point -= deltaTranslation();
    dragStart(*this, {dragStartPoints_, fingerCount()});
}

void DragGestureDetector::OnDragEnd() {
    dragEndTime_ = Time::now();
    dragEnd(*this, MakeArgs());
}

// ---- Touch ----

GestureDetectionResult TouchGestureDetector::Detection() {
    if (!IsTrackingTouchesValid()) return Failed;
    if (!isStarted()) {
        Start();
        OnTouchStart();
        // A `touchStart` handler has reset the detector, so there are no touches left to follow.
        if (!isStarted()) return None;
    }
    if (Measure() && Accept()) OnDrag();
    if (!IsAnyTrackingTouchesEnded()) return Detecting;
    OnTouchEnd();
    // `Detected` would mark the touches as used, so even a completed touch ends this way.
    return Failed;
}

void TouchGestureDetector::OnTouchStart() {
    touchStartTime_ = Time::now();
    const GestureEventArgs args = MakeArgs();
    touchStartPoints_.assign(args.positions.begin(), args.positions.end());
    touchStart(*this, args);
}

void TouchGestureDetector::OnTouchEnd() {
    touchEndTime_ = Time::now();
    touchEnd(*this, MakeArgs());
}

} // namespace Olvex::Framework::IO
