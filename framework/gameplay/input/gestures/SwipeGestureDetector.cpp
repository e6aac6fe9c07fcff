/*
 * Follows the tracked fingers from where detection began and raises one event when their movement
 * is long, straight and quick enough. BeginDetection copies the wanted directions to possible_,
 * which then only shrinks: Detection removes directions that a finger moves against, CheckForEvent
 * one that strays too far sideways. Lifting a finger before the swipe is recognised fails the
 * gesture.
 */
#include "framework/gameplay/input/gestures/SwipeGestureDetector.h"

#include "engine/picture/Display.h"
#include "engine/time/Time.h"

namespace Olvex::Framework::IO {

using Engine::Vector2;
using enum GestureDetectionResult;

void SwipeGestureDetector::setSwipesToDetect(SwipeDirection directions) {
    if (directions == SwipeDirection::None) throw Engine::ArgumentError("Invalid SwipeDirection to detect");
    swipesToDetect_ = directions;
}

void SwipeGestureDetector::FitToScreen() {
    minimumDistance_ = OfScreenHeight(0.055f);
    allowedVariance_ = 0.2f * Engine::Display::area().width;
    allowedStepBack_ = OfScreenHeight(Trembling);
}

void SwipeGestureDetector::BeginDetection() {
    possible_ = swipesToDetect_;
    startPoint_ = TouchLocation();
    startTime_ = Engine::Time::exactNow();
}

GestureDetectionResult SwipeGestureDetector::Detection() {
    if (IsAnyTrackingTouchesEnded()) {
        UnlockTrackingTouches();
        return Failed;
    }
    if (elapsedTime() > timeToSwipe_ || !IsTrackingTouchesValid()) return Failed;

    for (int finger = 0; finger < fingerCount(); ++finger) {
        const Vector2 step = GetTrackingToucheByIndex(finger).deltaPosition;
        // Each finger is checked by itself, and a step to the right beyond the limit strikes out
        // Left. In the next line y grows upwards, so a positive step strikes out Down.
        if (std::abs(step.x) > allowedStepBack_) RuleOut(step.x > 0 ? SwipeDirection::Left : SwipeDirection::Right);
        if (std::abs(step.y) > allowedStepBack_) RuleOut(step.y > 0 ? SwipeDirection::Down : SwipeDirection::Up);
    }

    const Vector2 way = TouchLocation() - startPoint_;
    const bool horizontal = std::abs(way.x) > std::abs(way.y);
    const float along = std::abs(horizontal ? way.x : way.y);
    const float across = std::abs(horizontal ? way.y : way.x);
    // With the default of 1.5, 60 pixels along and 50 across wait for a clearer movement, as 60 is
    // less than 75; nothing is ruled out here.
    if (directionThreshold > 1 && along < directionThreshold * across) return None;
    const SwipeDirection sideways = way.x < 0 ? SwipeDirection::Left : SwipeDirection::Right;
    const SwipeDirection upright = way.y < 0 ? SwipeDirection::Down : SwipeDirection::Up;
    return CheckForEvent(horizontal ? sideways : upright, along, across) ? Detected : None;
}

bool SwipeGestureDetector::CheckForEvent(SwipeDirection direction, float distance, float deviation) {
    if (!Includes(possible_, direction) || distance <= minimumDistance_) return false;
    if (deviation > allowedVariance_) {
        RuleOut(direction);
        return false;
    }
    // Set before the event, so that handlers can already read it.
    detectedSwipeDirection_ = direction;
    OnSwipe(direction, elapsedTime() > 0 ? distance / elapsedTime() : 0); // game time may stand still
    return true;
}

void SwipeGestureDetector::OnSwipe(SwipeDirection direction, float velocity) {
    swipe(*this, {MakeArgs(), velocity, direction, startPoint_});
}

void SwipeGestureDetector::RuleOut(SwipeDirection direction) {
    // Clears the direction's bits: AnyDirection is 23, and without Left (1) 22 remains.
    possible_ = static_cast<SwipeDirection>(static_cast<int32_t>(possible_) & ~static_cast<int32_t>(direction));
}

float SwipeGestureDetector::elapsedTime() const { return static_cast<float>(Engine::Time::exactNow() - startTime_); }

} // namespace Olvex::Framework::IO
