// Two fingers that turn about each other, or one about a point.
#pragma once

#include "framework/gameplay/input/gestures/GestureDetector.h"

namespace Olvex::Framework::IO {

struct RotationGestureEventArgs : GestureEventArgs {
    float deltaRotation = 0; // degrees clockwise since the last report
    float totalRotation = 0; // since the fingers came down; 0 until the rotation has started
};

// Starts when the fingers have turned far enough. Until then it locks nothing, but does report the turn so far.
class RotationGestureDetector : public LockerGestureDetector {
public:
    float minimumRotation = 0;             // degrees
    std::optional<Engine::Vector2> origin; // with one, a single finger turns about it; not set during a gesture

    GestureEvent<RotationGestureEventArgs> rotate;
    GestureEvent<> rotateStart;

    int fingerCount() const override { return origin ? 1 : 2; }
    void setFingerCount(int) override {}
    void Reset() override;

protected:
    void BeginDetection() override;
    GestureDetectionResult Detection() override;
    virtual void OnRotate();
    virtual void OnRotateStart();

private:
    float AngleBetweenPoints() const; // 0 to 360, anticlockwise from the right
    void Turn();

    float previousRotation_ = 0;
    float deltaRotation_ = 0;
    float totalRotation_ = 0;
    bool isStarted_ = false;
};

} // namespace Olvex::Framework::IO
