// A camera from above whose settings all change with the same damping.
#pragma once

#include "framework/core/values/Smoothing.h"
#include "framework/gameplay/cameras/OverheadCamera.h"

namespace Olvex::Framework {

// Never lags more than `maxOffset` behind its target.
class IsoCamera : public OverheadCamera {
public:
    float preview = 0; // how far the view shifts towards a pointer at the screen's edge
    float around = 0;  // heading in degrees
    float look = 45;   // degrees downwards

protected:
    float BeginView() override;
    float FollowSettings() override;
    View currentView() const override;

private:
    LerpSmoothingAngle around_;
    LerpSmoothingAngle look_;
    LerpSmoothing fov_;
};

} // namespace Olvex::Framework
