// Changes the settings of an isometric camera over time.
#pragma once

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/values/Lerp.h"

namespace Olvex::Framework {

class IsometricCamera;

// Stands on the camera's object and goes by its clock. It works only while something changes.
class IsometricCameraMotion : public DynamicBehaviour {
public:
    bool smoothStep = true; // distances change slowly at both ends; angles always evenly, the short way round

    IsometricCamera* camera() const { return camera_.get(); }

    // From what the camera has now, in so many seconds.
    void MotionFov(float finalFov, float motionTime); // wrapped into 0..180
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
