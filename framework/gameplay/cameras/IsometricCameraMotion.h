// Changes the settings of an IsometricCamera gradually.
#pragma once

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/values/Lerp.h"

namespace Olvex::Framework {

class IsometricCamera;

// Belongs on the camera's object. Follows the camera's choice of game time or real time. Enabled only during a change.
class IsometricCameraMotion : public DynamicBehaviour {
public:
    bool smoothStep = true; // distances change slower at both ends; angles always change evenly, the short way round

    IsometricCamera* camera() const { return camera_.get(); }

    // Each starts from the camera's present value. Times are in seconds.
    void MotionFov(float finalFov, float motionTime); // the value is wrapped into 0..180
    void MotionAroundAngle(float finalAroundAngle, float motionTime);
    void MotionLookAngle(float finalLookAngle, float motionTime);
    void MotionPreview(float finalPreview, float motionTime);
    void MotionZoomIn(float finalZoomIn, float motionTime);
    void MotionZoomOut(float finalZoomOut, float motionTime);
    void MotionCustomOffset(const Engine::Vector3& finalCustomOffset, float motionTime);

    void FrameStep() override;

protected:
    void GetReferences() override;

private:
    template <class Motion, class Value>
    void Begin(Motion& motion, const Value& now, const Value& last, float seconds);

    Engine::Ref<IsometricCamera> camera_;
    LerpAngle aroundAngle_;
    LerpAngle lookAngle_;
    LerpAngle fov_;
    Lerp preview_;
    Lerp zoomIn_;
    Lerp zoomOut_;
    Lerp3 customOffset_;
};

} // namespace Olvex::Framework
