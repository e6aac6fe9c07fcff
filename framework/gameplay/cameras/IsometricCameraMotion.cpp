/*
 * Runs one interpolation for each camera setting that is to change, and writes the values into the
 * camera frame by frame. The public methods pass the present and the final value to Begin, which
 * starts the motion and enables the component. FrameStep advances the motions side by side and
 * disables the component once none is left. A new motion of the same setting replaces the old one.
 */
#include "framework/gameplay/cameras/IsometricCameraMotion.h"

#include "framework/core/app/Global.h"
#include "framework/gameplay/cameras/IsometricCamera.h"

namespace Olvex::Framework {

void IsometricCameraMotion::GetReferences() {
    DynamicBehaviour::GetReferences();
    camera_ = Find<IsometricCamera>();
    if (!camera_) throw Engine::MissingComponent("IsometricCamera missed");
}

// The type of the motion decides about smoothing: fov_ is a LerpAngle as well, so it changes as
// evenly as the two real angles.
template <class Motion, class Value>
void IsometricCameraMotion::Begin(Motion& motion, const Value& now, const Value& last, float seconds) {
    if (now == last) return motion.End(); // ends an earlier motion, which would change the value again
    motion.smoothStep = smoothStep && !std::is_same_v<Motion, LerpAngle>;
    motion.Begin(now, last, seconds, camera_->ignoreTimeScale);
    setEnabled(true);
}

// A final value of 190 becomes 10. Two values within the range are less than 180 apart, so the
// short way round is also the direct one.
void IsometricCameraMotion::MotionFov(float finalFov, float motionTime) {
    if (camera_) Begin(fov_, camera_->fov, Engine::Math::Repeat(finalFov, 180), motionTime);
}

void IsometricCameraMotion::MotionAroundAngle(float finalAroundAngle, float motionTime) {
    if (camera_) Begin(aroundAngle_, camera_->aroundAngle, finalAroundAngle, motionTime);
}

void IsometricCameraMotion::MotionLookAngle(float finalLookAngle, float motionTime) {
    if (camera_) Begin(lookAngle_, camera_->lookAngle, finalLookAngle, motionTime);
}

void IsometricCameraMotion::MotionPreview(float finalPreview, float motionTime) {
    if (camera_) Begin(preview_, camera_->cameraPreview, finalPreview, motionTime);
}

void IsometricCameraMotion::MotionZoomIn(float finalZoomIn, float motionTime) {
    if (camera_) Begin(zoomIn_, camera_->zoomIn, finalZoomIn, motionTime);
}

void IsometricCameraMotion::MotionZoomOut(float finalZoomOut, float motionTime) {
    if (camera_) Begin(zoomOut_, camera_->zoomOut, finalZoomOut, motionTime);
}

void IsometricCameraMotion::MotionCustomOffset(const Engine::Vector3& finalCustomOffset, float motionTime) {
    if (camera_) Begin(customOffset_, camera_->customOffset, finalCustomOffset, motionTime);
}

void IsometricCameraMotion::FrameStep() {
    if (!camera_ || Global::isGamePaused) return;
    bool moving = false;
    // The motion is counted after End, so one that finishes in this frame no longer keeps the
    // component enabled, but its setting is still written one last time.
    const auto advance = [&moving](auto& motion, auto& setting) {
        if (!motion.isEnabled()) return;
        if (motion.isOver()) motion.End();
        moving |= motion.isEnabled();
        setting = motion.value();
    };
    advance(aroundAngle_, camera_->aroundAngle);
    advance(lookAngle_, camera_->lookAngle);
    advance(fov_, camera_->fov);
    advance(preview_, camera_->cameraPreview);
    advance(zoomIn_, camera_->zoomIn);
    advance(zoomOut_, camera_->zoomOut);
    advance(customOffset_, camera_->customOffset);
    setEnabled(moving);
}

} // namespace Olvex::Framework
