// A camera from above whose angles change at once.
#pragma once

#include "framework/gameplay/cameras/OverheadCamera.h"

namespace Olvex::Framework {

// Position, offset and zoom each have their own damping. IsometricCameraMotion can change the other settings gradually.
class IsometricCamera : public OverheadCamera {
public:
    float offsetDamping = 1;
    float zoomDamping = 3;
    float cameraPreview = 2; // how far the view shifts towards a pointer at the screen's edge
    float aroundAngle = 0;   // heading in degrees
    float lookAngle = 45;    // degrees downwards
    bool fastTarget = false; // never lag more than `maxOffset` behind the target

protected:
    float BeginView() override { return (zoomIn + zoomOut) / 2; }
    float FollowSettings() override { return zoomDamping; }
    View currentView() const override {
        return {aroundAngle, lookAngle, fov, cameraPreview, offsetDamping, fastTarget};
    }
};

} // namespace Olvex::Framework
