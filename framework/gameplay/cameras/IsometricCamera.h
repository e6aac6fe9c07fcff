// A camera from above whose angles hold as they are set.
#pragma once

#include "framework/gameplay/cameras/OverheadCamera.h"

namespace Olvex::Framework {

// Place, offset and zoom each follow at a pace of their own. An IsometricCameraMotion changes its settings gently.
class IsometricCamera : public OverheadCamera {
public:
    float offsetDamping = 1;
    float zoomDamping = 3;
    float cameraPreview = 2; // how far it shifts towards a pointer at the screen's side
    float aroundAngle = 0;   // its heading
    float lookAngle = 45;    // downwards
    bool fastTarget = false; // it never lags by more than `maxOffset`

protected:
    float BeginView() override { return (zoomIn + zoomOut) / 2; }
    float FollowSettings() override { return zoomDamping; }
    View currentView() const override {
        return {aroundAngle, lookAngle, fov, cameraPreview, offsetDamping, fastTarget};
    }
};

} // namespace Olvex::Framework
