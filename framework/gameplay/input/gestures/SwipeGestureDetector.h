// Detects quick, straight movements of fingers.
#pragma once

#include "framework/gameplay/input/gestures/GestureDetector.h"

namespace Olvex::Framework::IO {

enum class SwipeDirection : int32_t {
    None = 0,
    Left = 1,
    Right = 2,
    Up = 4,
    Down = 16,
    Horizontal = Left | Right,
    Vertical = Up | Down,
    AnyDirection = Horizontal | Vertical
};

constexpr SwipeDirection operator|(SwipeDirection a, SwipeDirection b) {
    return static_cast<SwipeDirection>(static_cast<int32_t>(a) | static_cast<int32_t>(b));
}
constexpr bool Includes(SwipeDirection directions, SwipeDirection anyOf) {
    return (static_cast<int32_t>(directions) & static_cast<int32_t>(anyOf)) != 0;
}

struct SwipeGestureEventArgs : GestureEventArgs {
    float velocity = 0; // pixels a second along the direction
    SwipeDirection direction = SwipeDirection::None;
    Engine::Vector2 startPosition;
};

// Raises `swipe` once the movement is long enough, while the fingers are still down. Moving back too far within one
// frame rules out the direction for the rest of the gesture.
class SwipeGestureDetector : public LockerGestureDetector {
public:
    float directionThreshold = 1.5f; // if above 1: the least ratio of the movement's length to its sideways deviation

    GestureEvent<SwipeGestureEventArgs> swipe;

    SwipeDirection swipesToDetect() const { return swipesToDetect_; }
    void setSwipesToDetect(SwipeDirection directions); // None throws ArgumentError
    float timeToSwipe() const { return timeToSwipe_; }
    void setTimeToSwipe(float seconds) { timeToSwipe_ = std::max(seconds, 0.0f); }
    float minimumDistance() const { return minimumDistance_; } // the movement must be longer, in pixels
    void setMinimumDistance(float pixels) { minimumDistance_ = std::max(pixels, 0.0f); }
    float allowedVariance() const { return allowedVariance_; } // largest sideways deviation in pixels
    void setAllowedVariance(float pixels) { allowedVariance_ = std::max(pixels, 0.0f); }
    float allowedStepBack() const { return allowedStepBack_; } // pixels in one frame
    void setAllowedStepBack(float pixels) { allowedStepBack_ = std::max(pixels, 0.0f); }

    SwipeDirection detectedSwipeDirection() const { return detectedSwipeDirection_; } // that of the last swipe

    void FitToScreen() override;

protected:
    void BeginDetection() override;
    GestureDetectionResult Detection() override;
    virtual void OnSwipe(SwipeDirection direction, float velocity);

private:
    void RuleOut(SwipeDirection direction);
    bool CheckForEvent(SwipeDirection direction, float distance, float deviation); // whether it has raised the event
    float elapsedTime() const;

    SwipeDirection swipesToDetect_ = SwipeDirection::AnyDirection;
    float timeToSwipe_ = 1;
    float minimumDistance_ = 40;
    float allowedVariance_ = 35;
    float allowedStepBack_ = 0;

    SwipeDirection detectedSwipeDirection_ = SwipeDirection::None;
    SwipeDirection possible_ = SwipeDirection::None; // not yet ruled out in this gesture
    Engine::Vector2 startPoint_;
    double startTime_ = 0;
};

} // namespace Olvex::Framework::IO
