// A camera from above that follows all its settings at one pace.
#pragma once

#include "framework/core/values/Smoothing.h"
#include "framework/gameplay/cameras/OverheadCamera.h"

namespace Olvex::Framework {

// It never lags by more than `maxOffset`.
class IsoCamera : public OverheadCamera {
public:
    float preview = 0; // how far it shifts towards a pointer at the screen's side
    float around = 0;  // its heading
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
