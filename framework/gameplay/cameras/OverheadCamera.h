// The base class of cameras that follow their target from above.
#pragma once

#include <optional>

#include "engine/math/Quaternion.h"
#include "engine/math/Ray.h"
#include "engine/objects/LayerMask.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/gameplay/cameras/CameraLimits.h"

namespace Olvex::Framework {

// The view shifts towards a point of interest and zooms out meanwhile; without one it shifts towards the pointer. The
// class also finds the world position under the pointer. Derived classes define how angles and zoom follow their
// settings.
class OverheadCamera : public DynamicBehaviour {
public:
    Engine::Ref<Engine::Object> target;
    float damping = 2; // higher values follow faster
    float zoomIn = 8;  // distance from the target without a shift; zoomOut: at the largest shift
    float zoomOut = 16;
    float maxOffset = 6; // the largest shift towards a point of interest, and the largest lag
    float fov = 60;
    float cursorPlaneHeight = 0;            // distance of the pointer's plane below the target
    Engine::LayerMask worldRayastLayerMask; // the layers that the pointer's ray hits
    bool ignoreTimeScale = false;
    Engine::Vector3 customOffset; // turns with the camera's heading
    bool ignoreCustomOffset = false;
    std::optional<Engine::Vector3> pointOfInterest;

    void FastUpdate() { UpdateCamera(true); } // moves to the final position at once, as after a cut

    Engine::Camera* camera() const { return camera_.get(); } // on the same object
    float zoom() const { return zoom_; }

    // Directions on the ground as they appear on the screen, for controls that follow the picture.
    const Engine::Quaternion& screenSpace() const { return screenSpace_; }
    Engine::Vector3 screenForward() const { return screenSpace_ * Engine::Vector3::Forward; }
    Engine::Vector3 screenRight() const { return screenSpace_ * Engine::Vector3::Right; }

    // About the pointer: the point that its ray hits in the scene, and the point on a level plane near the target.
    const Engine::Vector2& cursorScreenPosition() const { return cursorScreenPosition_; }
    const Engine::Ray& cursorScreenRay() const { return cursorScreenRay_; }
    const Engine::Vector3& raycastWorldPosition() const { return raycastWorldPosition_; } // no hit: the ray's end
    const Engine::Vector3& cursorPlanePosition() const { return cursorPlanePosition_; } // no hit: raycastWorldPosition

    void Created() override;
    void Started() override;
    void FrameStep() override;
    void LateStep() override;

protected:
    // The settings for this frame.
    struct View {
        float around = 0;
        float look = 0;
        float fov = 0;
        float preview = 0;
        float offsetDamping = 0;
        bool limitLag = false;
    };

    virtual Engine::Vector2 HandleMousePosition();

    virtual float BeginView() = 0;      // applies all settings at once; returns the initial zoom
    virtual float FollowSettings() = 0; // called once a frame; returns the damping of the zoom
    virtual View currentView() const = 0;

private:
    float frameTime() const;
    float wantedZoom() const;
    void ValidateZoom();
    void UpdateCamera(bool fast);
    void FindCursorOnPlane();
    Engine::Vector3 PreviewShift(float preview) const;

    Engine::Ref<Engine::Camera> camera_;
    CameraLimits limits_;
    Engine::Ref<Engine::Object> preTarget_;

    Engine::Quaternion screenSpace_;
    float zoom_ = 0;
    Engine::Vector3 lean_;   // the shift towards the point of interest
    Engine::Vector3 offset_; // approaches lean_ plus the custom offset

    Engine::Vector2 cursorScreenPosition_;
    Engine::Ray cursorScreenRay_;
    Engine::Vector3 raycastWorldPosition_;
    Engine::Vector3 cursorPlanePosition_;
};

} // namespace Olvex::Framework
