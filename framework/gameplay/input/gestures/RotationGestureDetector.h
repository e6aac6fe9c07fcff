// Detects two fingers that rotate around each other, or one that rotates around a point.
#pragma once

#include "framework/gameplay/input/gestures/GestureDetector.h"

namespace Olvex::Framework::IO {

struct RotationGestureEventArgs : GestureEventArgs {
    float deltaRotation = 0; // degrees clockwise since the last event; until the start: since the fingers came down
    float totalRotation = 0; // since the fingers came down; 0 until the rotation has started
};

// Starts once the fingers have turned far enough. Before that it locks no touches, but already raises `rotate`.
class RotationGestureDetector : public LockerGestureDetector {
public:
    float minimumRotation = 0;             // degrees
    std::optional<Engine::Vector2> origin; // if set, one finger rotates around this point; not set during a gesture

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
    float AngleBetweenPoints() const; // 0 to 360, anticlockwise; 0 is to the right
    void Turn();

    float previousRotation_ = 0;
    float deltaRotation_ = 0;
    float totalRotation_ = 0;
    bool isStarted_ = false;
};

} // namespace Olvex::Framework::IO
