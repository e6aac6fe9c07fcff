/*
 * Keeps the list of touches that belong to a gesture and drives detectors that need a fixed number
 * of fingers. `Update` gathers touches over several frames, calls `BeginDetection` once they are
 * complete, and calls `Detection` from that same frame on. Locks taken while gathering are
 * temporary unless `lockTouches` is set.
 */
#include "framework/gameplay/input/gestures/GestureDetector.h"

#include "engine/picture/Display.h"

namespace Olvex::Framework::IO {

using Engine::Ref;
using Engine::Vector2;

void GestureDetector::setIsEnabled(bool enabled) {
    // Resets on the change from enabled to disabled, not on repeated calls.
    if (std::exchange(isEnabled_, enabled) && !enabled) Reset();
}

// A share of 0.02 on a screen 1080 high gives 21.6 pixels.
float GestureDetector::OfScreenHeight(float share) { return share * Engine::Display::area().height; }

void GestureDetector::Reset() {
    // Must precede the clearing: without the list, the detector could no longer find the touches
    // it has locked.
    UnlockTrackingTouches();
    tracked_.clear();
}

Vector2 GestureDetector::TouchLocation() const {
    Vector2 sum;
    for (const Ref<TouchState>& touch : tracked_) sum += touch->position;
    return tracked_.empty() ? sum : sum / static_cast<float>(tracked_.size());
}

float GestureDetector::DistanceBetweenTrackedTouches(int first, int second) const {
    return Vector2::Distance(GetTrackingToucheByIndex(first).position, GetTrackingToucheByIndex(second).position);
}

std::span<const Vector2> GestureDetector::GetPositionOfTrackingTouches() {
    positions_.clear();
    for (const Ref<TouchState>& touch : tracked_) positions_.push_back(touch->position);
    return positions_;
}

bool GestureDetector::IsAnyIn(Engine::TouchPhase phase) const {
    return std::ranges::any_of(tracked_, [&](const Ref<TouchState>& touch) { return touch->phase == phase; });
}

bool GestureDetector::IsTrackingTouchesValid() const {
    // Also true without touches, so it doesn't show that a gesture is in progress.
    return std::ranges::all_of(tracked_, [&](const Ref<TouchState>& touch) { return touch->IsValidFor(this); });
}

void GestureDetector::RemoveInvalidTouches() {
    std::erase_if(tracked_, [&](const Ref<TouchState>& touch) { return !touch->IsValidFor(this); });
}

void GestureDetector::LockTrackingTouches() {
    for (const Ref<TouchState>& touch : tracked_) touch->Lock(this);
}

void GestureDetector::UnlockTrackingTouches() {
    for (const Ref<TouchState>& touch : tracked_) {
        if (touch->IsLockedBy(this)) touch->UnLock(this);
    }
}

void GestureDetector::UseTouches() {
    for (const Ref<TouchState>& touch : tracked_) touch->Use();
}

GestureDetectionResult LockerGestureDetector::Update(ITouchStateProvider& provider) {
    if (trackingToucheCount() < fingerCount()) {
        Gather(provider);
        if (!hasItsFingers()) {
            // The touches stay in the list but become free for others. They have to be remembered,
            // because `Gather` asks for touches that have just begun.
            UnlockTrackingTouches();
            return GestureDetectionResult::None;
        }
        BeginDetection();
    }
    // A handler may have reset the detector.
    const GestureDetectionResult result = hasItsFingers() ? Detection() : GestureDetectionResult::None;
    if (!lockTouches) UnlockTrackingTouches();
    // A handler may also have reset the detector during `Detection`; without its fingers it must
    // not count as in progress.
    return result == GestureDetectionResult::Detecting && !hasItsFingers() ? GestureDetectionResult::None : result;
}

// Locks the touches it has already found, so that the provider doesn't offer them again.
void LockerGestureDetector::Gather(ITouchStateProvider& provider) {
    // Between frames the touches found so far were unlocked, so another detector or control may
    // have taken them.
    RemoveInvalidTouches();
    LockTrackingTouches();
    for (TouchState& touch : provider.GetFreeTouches(Engine::TouchPhase::Began, boundaryFrame, excludes)) {
        TrackTouch(touch);
        touch.Lock(static_cast<GestureDetector*>(this));
        // Leaves surplus fingers to others.
        if (hasItsFingers()) return;
    }
}

} // namespace Olvex::Framework::IO
