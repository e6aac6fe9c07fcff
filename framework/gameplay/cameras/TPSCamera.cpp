/*
 * Turns mouse movement into a turn of the target and a tilt of the camera, and places the camera
 * at an offset from the target. FrameStep updates the angles, and LateStep builds the pose from
 * them and applies the limits. The selected mode supplies target, speeds, offsets and pitch
 * limits. Enabling the component or changing from one mode to another saves the present pose, from
 * which LateStep blends to the new one while blendWatch_ runs.
 */
#include "framework/gameplay/cameras/TPSCamera.h"

#include "engine/input/Input.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "framework/core/values/MathHelper.h"

namespace Olvex::Framework {

using Engine::Quaternion;
using Engine::Vector3;

namespace {

constexpr float InputPerPixel = 0.1f;

} // namespace

TPSCamera::TPSMode TPSCamera::TPSMode::Clone() const {
    TPSMode clone = *this;
    clone.name += "_Clone";
    return clone;
}

// ---- Modes ----

const TPSCamera::TPSMode* TPSCamera::selectedMode() const {
    // Points at an element of modes, or is null when nothing is selected or the index no longer
    // fits the list.
    return currentMode_ && *currentMode_ < modes.size() ? &modes[*currentMode_] : nullptr;
}

// A target implies a selected mode, so code that has checked the target uses selectedMode()
// without another check.
Engine::Object* TPSCamera::target() const { return selectedMode() ? selectedMode()->target.get() : nullptr; }

void TPSCamera::ChangeMode(const TPSMode* mode, bool resetAim) {
    if (mode) ChangeMode(mode, mode->changeTime, resetAim);
}

void TPSCamera::ChangeMode(const TPSMode* mode, float duration, bool resetAim) {
    if (!mode || mode == selectedMode()) return;
    // Compares addresses, not contents: a clone is refused until it is itself an element of modes.
    const auto found = std::ranges::find_if(modes, [&](const TPSMode& each) { return &each == mode; });
    if (found == modes.end()) throw Engine::ArgumentError("\"" + mode->name + "\" is no mode of this camera");
    if (resetAim) isAim = false;
    // Has to run before currentMode_ changes, as it asks for the old mode. Without one there is
    // nothing to blend from, and LateStep takes the new pose at once.
    selectedMode() ? BeginBlend(duration, fieldOfView_.current()) : blendWatch_.End();
    currentMode_ = found - modes.begin();
    OnSelectedModeChanged();
}

void TPSCamera::BeginBlend(float duration, float fieldOfView) {
    preModePosition_ = place().position();
    preModeRotation_ = place().rotation();
    preModeFieldOfView_ = fieldOfView;
    blendWatch_.Begin(std::max(duration, 0.0f));
}

// ---- Pitch and yaw ----

void TPSCamera::Angle::Set(float angle, const TPSMode& mode) {
    // Input is ignored during a glide, so it can't move the angle away from the glide's end.
    if (glide.isEnabled()) return;
    smoothed.target = angle;
    if (!mode.smooth) smoothed.setCurrent(angle);
}

void TPSCamera::Angle::GlideTo(float angle, float duration) {
    glide.smoothStep = true;
    glide.Begin(value(), angle, duration);
    // Only after Begin has read the present value. The smoothed angle then waits at the final one
    // and can take over without a jump.
    smoothed.Reset(angle);
}

void TPSCamera::Angle::Update(const TPSMode* mode) {
    if (mode && mode->smooth) smoothed.Update(mode->rotationSmoothing);
    if (glide.isEnabledAndOver()) glide.End();
}

void TPSCamera::setPitch(float pitch) {
    const TPSMode* mode = selectedMode();
    if (mode) pitch_.Set(Engine::Math::Clamp(pitch, mode->minPitch, mode->maxPitch), *mode);
}

void TPSCamera::setYaw(float yaw) {
    if (const TPSMode* mode = selectedMode()) yaw_.Set(MathHelper::ClampAngle180(yaw), *mode);
}

// ---- Steps ----

void TPSCamera::GetReferences() {
    DynamicBehaviour::GetReferences();
    limits_.Collect(object());
    camera_ = Find<Engine::Camera>();
}

void TPSCamera::Enabled() {
    DynamicBehaviour::Enabled();
    // With an empty list, index 0 still selects nothing.
    if (!selectedMode()) currentMode_ = 0;
    if (camera_) fieldOfView_.Reset(camera_->fieldOfView);
    yaw_.smoothed.Reset(GetTargetRotation());
    pitch_.smoothed.Reset(-MathHelper::VerticalAngle(place().forward()));
    if (const TPSMode* mode = selectedMode()) BeginBlend(mode->changeTime, fieldOfView_.current());
}

void TPSCamera::FrameStep() {
    // Smoothing and glides go on even without a target.
    yaw_.Update(selectedMode());
    pitch_.Update(selectedMode());
    if (!target()) return;
    if (blendWatch_.isEnabledAndOver()) blendWatch_.End();

    const float turn = GetDeltaX() * (invertX ? -1.0f : 1.0f) * selectedMode()->rotationSpeedX;
    const float tilt = GetDeltaY() * (invertY ? 1.0f : -1.0f) * selectedMode()->rotationSpeedY;
    // The target turns first and its heading is read back below, so the yaw also follows turns
    // made by other code.
    RotateTarget(turn);
    // Adds to the smoothing's goal, not to its lagging value; otherwise part of a quick movement
    // would be lost.
    setPitch(pitch_.smoothed.target + tilt);
    setYaw(GetTargetRotation());
}

void TPSCamera::LateStep() {
    if (!target()) return;
    // A blend of 1 yields the new pose alone, so the saved one matters only while the watch runs.
    const float blend = blendWatch_.isEnabled() ? blendWatch_.percent() : 1;
    const Quaternion rotation = Quaternion::Euler(pitch(), yaw(), 0);
    place().setRotation(Quaternion::Lerp(preModeRotation_, rotation, blend));
    const float fieldOfView = Engine::Math::SmoothStep(preModeFieldOfView_, FieldOfView(), blend);
    if (camera_) camera_->fieldOfView = fieldOfView;

    // The offset is turned by the camera's own rotation, so this has to follow setRotation above.
    const Vector3 lookPoint = target()->place().position() + ConvertToTargetSpace(selectedMode()->targetOffset);
    const Vector3 position = limits_.Apply(lookPoint - rotation * Vector3(0, 0, Offset()));
    // Remembers the limited position before blending, not the one that is shown.
    limits_.previousPosition = position;
    place().setPosition(blend < 1 ? MathHelper::SmoothStep(preModePosition_, position, blend) : position);
}

// ---- Operations that derived classes may override ----

Vector3 TPSCamera::ConvertToTargetSpace(const Vector3& direction) const {
    return target() ? place().DirectionToWorld(direction) : direction;
}

float TPSCamera::GetDeltaX() { return Engine::Input::mouseMovement().x * InputPerPixel; }

float TPSCamera::GetDeltaY() { return Engine::Input::mouseMovement().y * InputPerPixel; }

// Each call advances the smoothing, as in FieldOfView, so LateStep calls both just once a frame.
float TPSCamera::Offset() {
    if (const TPSMode* mode = selectedMode()) offset_.target = isAim ? mode->aimOffset : mode->offset;
    return offset_.Update(aimSmoothing);
}

float TPSCamera::FieldOfView() {
    if (const TPSMode* mode = selectedMode()) fieldOfView_.target = isAim ? mode->aimFieldOfView : mode->fieldOfView;
    return fieldOfView_.Update(aimSmoothing);
}

void TPSCamera::RotateTarget(float deltaRotation) {
    if (target() && deltaRotation != 0) target()->place().Turn({0, deltaRotation, 0});
}

// Brings the heading into the half turn to either side: 270 becomes -90. Without a target it is 0.
float TPSCamera::GetTargetRotation() {
    return target() ? MathHelper::ClampAngle180(target()->place().eulerAngles().y) : 0;
}

} // namespace Olvex::Framework
