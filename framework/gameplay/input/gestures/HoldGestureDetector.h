// Detects fingers that are held still.
#pragma once

#include "framework/gameplay/input/gestures/GestureDetector.h"

namespace Olvex::Framework::IO {

struct HoldGestureEventArgs : GestureEventArgs {
    float duration = 0; // the detector's `duration`
};

class HoldGestureDetector : public LockerGestureDetector {
public:
    float duration = 0.5f;        // seconds
    float allowableMovement = 10; // pixels; moving further ends the gesture, even after `hold`

    GestureEvent<HoldGestureEventArgs> hold; // raised once, after the duration
    Engine::Event<> end;                     // raised when a finger lifts after `hold`

    void Reset() override;

protected:
    void BeginDetection() override;
    GestureDetectionResult Detection() override;
    virtual void OnHold();
    virtual void OnEnd();

private:
    Engine::Vector2 beginLocation_;
    double startTime_ = 0;
    bool isHoldRaised_ = false;
    bool isEndRaised_ = false;
};

} // namespace Olvex::Framework::IO
