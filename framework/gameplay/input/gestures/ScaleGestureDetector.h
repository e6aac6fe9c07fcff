// Detects two fingers that pinch or spread.
#pragma once

#include "framework/gameplay/input/gestures/GestureDetector.h"

namespace Olvex::Framework::IO {

struct ScaleGestureEventArgs : GestureEventArgs {
    float totalScale = 0; // the fingers' distance divided by their distance at the start
};

// Doesn't work with a mouse, whose two buttons are always at the same position.
class ScaleGestureDetector : public LockerGestureDetector {
public:
    GestureEvent<ScaleGestureEventArgs> scale;
    GestureEvent<> scaleStart; // raised when both fingers are down

    int fingerCount() const override { return 2; }
    void setFingerCount(int) override {}
    void Reset() override;

protected:
    void BeginDetection() override;
    GestureDetectionResult Detection() override;
    virtual void OnScale();
    virtual void OnScaleStart();

private:
    float totalScale_ = 0; // 0 until the distance changes
    float initialDistance_ = 0;
    float previousDistance_ = 0;
};

} // namespace Olvex::Framework::IO
