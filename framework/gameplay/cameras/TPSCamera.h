// A camera that looks over somebody's shoulder.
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

// Stands behind the target of its mode and looks where that looks. The pointer turns the target and pitches the camera.
// Place, rotation and field of view blend from one mode into the next.
class TPSCamera : public DynamicBehaviour {
public:
    struct TPSMode {
        std::string name = "Default";
        bool smooth = true;          // else pitch and yaw follow at once
        float rotationSmoothing = 4; // a second
        float minPitch = -80;        // below 0 it looks up
        float maxPitch = 80;
        float minYaw = std::numeric_limits<float>::lowest(); // for derived cameras: this one turns freely
        float maxYaw = std::numeric_limits<float>::max();
        Engine::Ref<Engine::Object> target;    // without one the camera stays where it is
        Engine::Vector3 targetOffset{0, 1, 0}; // of the point that it looks at, along the camera's axes
        float offset = 1.5f;                   // behind that point
        float rotationSpeedX = 3;              // degrees for each unit of input
        float rotationSpeedY = 3;
        float fieldOfView = 60;
        float changeTime = 0.5f; // seconds of the blend into this mode
        float aimOffset = 0.5f;
        float aimFieldOfView = 45;

        TPSMode Clone() const; // with "_Clone" behind its name
    };

    float aimSmoothing = 5;                // a second, of distance and field of view
    std::vector<TPSMode> modes{TPSMode{}}; // all that it has, also those of a derived camera; it begins with the first
    bool isAim = false;
    bool invertX = false;
    bool invertY = false;

    // None and the selected mode change nothing. An ArgumentError for a mode that is not in `modes`.
    const TPSMode* selectedMode() const; // none before it was first switched on
    void setSelectedMode(const TPSMode* mode) { ChangeMode(mode, false); }
    void ChangeMode(const TPSMode* mode, bool resetAim);
    void ChangeMode(const TPSMode* mode, float duration, bool resetAim);
    void ChangeMode(const TPSMode* mode, float duration) = delete;

    float pitch() const { return pitch_.value(); }
    float yaw() const { return yaw_.value(); }
    void setPitch(float pitch);
    void setYaw(float yaw);
    // Glides there in so many seconds, in which nothing else can set the angle.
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
    virtual float Offset(); // each call moves it a frame's way towards that of the mode, aiming or not
    virtual float FieldOfView();
    virtual void RotateTarget(float deltaRotation);
    virtual float GetTargetRotation(); // its heading

private:
    struct Angle {
        LerpSmoothingAngle smoothed;
        Lerp glide;

        float value() const { return glide.isEnabled() ? glide.value() : smoothed.current(); }
        void Set(float angle, const TPSMode& mode);
        void GlideTo(float angle, float duration);
        void Update(const TPSMode* mode);
    };

    Engine::Object* target() const; // of the selected mode
    void BeginBlend(float duration, float fieldOfView);

    Engine::Ref<Engine::Camera> camera_;
    CameraLimits limits_;
    std::optional<size_t> currentMode_;

    Angle pitch_;
    Angle yaw_;
    LerpSmoothing offset_;
    LerpSmoothingAngle fieldOfView_;

    TimeWatch blendWatch_;
    Engine::Vector3 preModePosition_; // what the blend comes from
    Engine::Quaternion preModeRotation_;
    float preModeFieldOfView_ = 0;
};

} // namespace Olvex::Framework
