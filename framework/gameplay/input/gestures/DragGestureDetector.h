// Detectors of fingers that move across the screen.
#pragma once

#include "framework/gameplay/input/gestures/GestureDetector.h"

namespace Olvex::Framework::IO {

struct DragGestureEventArgs : GestureEventArgs {
    Engine::Vector2 deltaTranslation; // pixels since the last event
    Engine::Vector2 totalTranslation; // since the fingers came down
    Engine::Vector2 velocity;         // pixels a second
};

// The base class: raises events when the average position of the fingers moves.
class TranslationGestureDetector : public LockerGestureDetector {
public:
    GestureEvent<DragGestureEventArgs> drag;

    void Reset() override;

protected:
    void BeginDetection() override;
    virtual void OnDrag();

    bool isStarted() const { return isStarted_; }
    const Engine::Vector2& deltaTranslation() const { return deltaTranslation_; }
    const Engine::Vector2& totalTranslation() const { return totalTranslation_; }

    bool Measure(); // the movement since the last Accept; false if no finger has moved
    void Start();
    bool Accept(); // adds the measured movement to the total; false if it is zero

private:
    Engine::Vector2 previousLocation_;
    Engine::Vector2 deltaTranslation_;
    Engine::Vector2 totalTranslation_;
    double lastDragTime_ = 0;
    bool isStarted_ = false;
};

// Starts once the fingers have moved far enough, so that a tap isn't a drag. Locks no touches before that.
class DragGestureDetector : public TranslationGestureDetector {
public:
    float minimumDrag = 1; // pixels

    GestureEvent<> dragStart; // the argument has the points where the fingers came down
    GestureEvent<> dragEnd;   // not raised if the fingers are exactly where they started

    const std::vector<Engine::Vector2>& dragStartPoints() const { return dragStartPoints_; }
    float dragStartTime() const { return dragStartTime_; }
    float dragEndTime() const { return dragEndTime_; }

    void FitToScreen() override { minimumDrag = OfScreenHeight(Trembling); }

protected:
    GestureDetectionResult Detection() override;
    virtual void OnDragStart();
    virtual void OnDragEnd();

private:
    std::vector<Engine::Vector2> dragStartPoints_;
    float dragStartTime_ = 0;
    float dragEndTime_ = 0;
};

// Starts as soon as the fingers are down. Never marks touches as used.
class TouchGestureDetector : public TranslationGestureDetector {
public:
    GestureEvent<> touchStart;
    GestureEvent<> touchEnd;

    const std::vector<Engine::Vector2>& touchStartPoints() const { return touchStartPoints_; }
    float touchStartTime() const { return touchStartTime_; }
    float touchEndTime() const { return touchEndTime_; }

protected:
    GestureDetectionResult Detection() override;
    virtual void OnTouchStart();
    virtual void OnTouchEnd();

private:
    std::vector<Engine::Vector2> touchStartPoints_;
    float touchStartTime_ = 0;
    float touchEndTime_ = 0;
};

} // namespace Olvex::Framework::IO
