// The base of cameras that follow their target from above, at a slant.
#pragma once

#include <optional>

#include "engine/math/Quaternion.h"
#include "engine/math/Ray.h"
#include "engine/objects/LayerMask.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/gameplay/cameras/CameraLimits.h"

namespace Olvex::Framework {

// The view leans towards a point of interest, and zooms out as it does; else it shifts towards the pointer. It also
// knows where in the world the pointer is. The derived class says how angles and zoom follow their settings.
class OverheadCamera : public DynamicBehaviour {
public:
    Engine::Ref<Engine::Object> target;
    float damping = 2; // the share of the gap that is closed in a second
    float zoomIn = 8;  // its distance when it doesn't lean
    float zoomOut = 16;
    float maxOffset = 6; // the furthest that it leans, and lags
    float fov = 60;
    float cursorPlaneHeight = 0;            // how far below the target that plane lies
    Engine::LayerMask worldRayastLayerMask; // what the pointer's ray hits
    bool ignoreTimeScale = false;
    Engine::Vector3 customOffset; // turns with the view's heading
    bool ignoreCustomOffset = false;
    std::optional<Engine::Vector3> pointOfInterest;

    void FastUpdate() { UpdateCamera(true); } // goes to its place at once, as after a cut

    Engine::Camera* camera() const { return camera_.get(); } // of the same object
    float zoom() const { return zoom_; }

    // The view's heading, for steering along the screen.
    const Engine::Quaternion& screenSpace() const { return screenSpace_; }
    Engine::Vector3 screenForward() const { return screenSpace_ * Engine::Vector3::Forward; }
    Engine::Vector3 screenRight() const { return screenSpace_ * Engine::Vector3::Right; }

    // The pointer.
    const Engine::Vector2& cursorScreenPosition() const { return cursorScreenPosition_; }
    const Engine::Ray& cursorScreenRay() const { return cursorScreenRay_; }
    const Engine::Vector3& raycastWorldPosition() const { return raycastWorldPosition_; } // else at the view's far end
    const Engine::Vector3& cursorPlanePosition() const { return cursorPlanePosition_; }   // else the same as that

    void Created() override;
    void Started() override;
    void FrameStep() override;
    void LateStep() override;

protected:
    // What holds for this frame.
    struct View {
        float around = 0;
        float look = 0;
        float fov = 0;
        float preview = 0;
        float offsetDamping = 0;
        bool limitLag = false;
    };

    virtual Engine::Vector2 HandleMousePosition();

    virtual float BeginView() = 0;      // takes the settings at once; answers the zoom to begin with
    virtual float FollowSettings() = 0; // once a frame; answers the damping of the zoom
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
    Engine::Vector3 lean_;   // towards the point of interest
    Engine::Vector3 offset_; // follows the lean and the custom offset

    Engine::Vector2 cursorScreenPosition_;
    Engine::Ray cursorScreenRay_;
    Engine::Vector3 raycastWorldPosition_;
    Engine::Vector3 cursorPlanePosition_;
};

} // namespace Olvex::Framework
