// A camera behind the shoulder of its target.
#pragma once

#include <limits>
#include <optional>
#include <string>
#include <vector>

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/values/Lerp.h"
#include "framework/core/values/Smoothing.h"
#include "framework/gameplay/cameras/CameraLimits.h"

namespace Olvex::Framework {

// Stands behind the target of the selected mode and looks in the target's direction. The pointer turns the target and
// tilts the camera. When the mode changes, position, rotation and field of view blend from the old mode to the new one.
class TPSCamera : public DynamicBehaviour {
public:
    struct TPSMode {
        std::string name = "Default";
        bool smooth = true;          // false: pitch and yaw change at once
        float rotationSmoothing = 4; // higher values follow faster
        float minPitch = -80;        // negative angles look up
        float maxPitch = 80;
        float minYaw = std::numeric_limits<float>::lowest(); // only for derived classes; this one turns without limits
        float maxYaw = std::numeric_limits<float>::max();
        Engine::Ref<Engine::Object> target;    // without a target the camera doesn't move
        Engine::Vector3 targetOffset{0, 1, 0}; // from the target to the point to look at, in the camera's space
        float offset = 1.5f;                   // distance of the camera from that point
        float rotationSpeedX = 3;              // degrees for each unit of input
        float rotationSpeedY = 3;
        float fieldOfView = 60;
        float changeTime = 0.5f; // seconds for blending into this mode
        float aimOffset = 0.5f;
        float aimFieldOfView = 45;

        TPSMode Clone() const; // the copy's name ends in "_Clone"
    };

    float aimSmoothing = 5;                // for distance and field of view; higher values follow faster
    std::vector<TPSMode> modes{TPSMode{}}; // includes those for derived classes; the first one is selected at the start
    bool isAim = false;
    bool invertX = false;
    bool invertY = false;

    // These have no effect for a null pointer or the selected mode. A mode that isn't in `modes` throws ArgumentError.
    const TPSMode* selectedMode() const; // none until the camera is enabled for the first time
    void setSelectedMode(const TPSMode* mode) { ChangeMode(mode, false); }
    void ChangeMode(const TPSMode* mode, bool resetAim);
    void ChangeMode(const TPSMode* mode, float duration, bool resetAim);
    void ChangeMode(const TPSMode* mode, float duration) = delete;

    float pitch() const { return pitch_.value(); }
    float yaw() const { return yaw_.value(); }
    void setPitch(float pitch);
    void setYaw(float yaw);
    // Change the angle gradually within so many seconds. Until then other calls can't set it.
    void ResetPitch(float duration, float pitch) { pitch_.GlideTo(pitch, duration); }
    void ResetYaw(float duration, float yaw) { yaw_.GlideTo(yaw, duration); }

    void Enabled() override;
    void FrameStep() override;
    void LateStep() override;

protected:
    void GetReferences() override;

    virtual void OnSelectedModeChanged() {}
    virtual Engine::Vector3 ConvertToTargetSpace(const Engine::Vector3& direction) const;
    virtual float GetDeltaX(); // the input of this frame
    virtual float GetDeltaY();
    virtual float Offset(); // each call moves the distance by one frame towards that of the mode
    virtual float FieldOfView();
    virtual void RotateTarget(float deltaRotation);
    virtual float GetTargetRotation(); // its heading in degrees

private:
    struct Angle {
        LerpSmoothingAngle smoothed;
        Lerp glide;

        float value() const { return glide.isEnabled() ? glide.value() : smoothed.current(); }
        void Set(float angle, const TPSMode& mode);
        void GlideTo(float angle, float duration);
        void Update(const TPSMode* mode);
    };

    Engine::Object* target() const; // that of the selected mode
    void BeginBlend(float duration, float fieldOfView);

    Engine::Ref<Engine::Camera> camera_;
    CameraLimits limits_;
    std::optional<size_t> currentMode_;

    Angle pitch_;
    Angle yaw_;
    LerpSmoothing offset_;
    LerpSmoothingAngle fieldOfView_;

    TimeWatch blendWatch_;
    Engine::Vector3 preModePosition_; // where the blend starts
    Engine::Quaternion preModeRotation_;
    float preModeFieldOfView_ = 0;
};

} // namespace Olvex::Framework
