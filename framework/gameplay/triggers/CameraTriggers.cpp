/*
 * Hands the settings of an entered trigger to a camera component or to the scene's limit planes.
 * The three camera triggers look for a missing component in Created and later pass through Enter,
 * which calls Apply only if the trigger differs from the last one of its class.
 * IsometricCameraTrigger sets damping and the largest offset, while IsometricCameraMotionTrigger
 * sets angles, zoom and field of view, so each leaves the other's settings alone.
 */
#include "framework/gameplay/triggers/CameraTriggers.h"

#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "engine/picture/Camera.h"
#include "framework/gameplay/cameras/CameraLimitPlane.h"
#include "framework/gameplay/cameras/IsoCamera.h"
#include "framework/gameplay/cameras/IsometricCamera.h"
#include "framework/gameplay/cameras/IsometricCameraMotion.h"

namespace Olvex::Framework {

using Engine::Camera;

namespace {

// Doesn't use Camera::Main, which is none while the scene is being created.
template <class T>
T* FindOnCameras() {
    // The fallback if no enabled camera with the main tag has a T; stays null if no enabled camera
    // has one.
    T* first = nullptr;
    for (const Camera* camera : Engine::World::Current().FindAll<Camera>()) {
        T* found = camera->enabled() ? camera->Find<T>() : nullptr;
        if (found && camera->object().tag() == Camera::MainTag) return found;
        if (!first) first = found;
    }
    return first;
}

// The static exists once for each trigger class, so an IsoCameraTrigger doesn't hold back an
// IsometricCameraTrigger. Entering A, A, B, A applies A, B, A. Without a camera it returns before
// the exchange, so the trigger isn't noted as applied and can still apply at a later entry.
template <class T, class... Arguments>
bool Enter(T& trigger, const Engine::Component* camera, Arguments... toApply) {
    static Engine::Ref<T> lastTrigger;
    if (!camera) {
        Engine::Log::Error("Miisin reference to IsometricCameraMotion", &trigger);
        return false;
    }
    if (std::exchange(lastTrigger, &trigger) != &trigger) trigger.Apply(toApply...);
    return true;
}

} // namespace

bool CameraLimitPlaneTrigger::OnEnter(Engine::Collider&) {
    CameraLimitPlane* limit = CameraLimitPlane::instance();
    // Replaces the former planes rather than adding to them.
    if (limit) limit->limits = limits;
    return limit != nullptr;
}

// ---- IsoCamera ----

void IsoCameraTrigger::Created() {
    Trigger::Created();
    if (!camera) camera = FindOnCameras<IsoCamera>();
}

bool IsoCameraTrigger::OnEnter(Engine::Collider&) { return Enter(*this, camera.get()); }

void IsoCameraTrigger::Apply() {
    // Apply is public, so it can't rely on the check in Enter.
    if (!camera) return;
    camera->damping = damping;
    camera->maxOffset = maxOffset;
    camera->fov = fov;
    camera->preview = preview;
    camera->around = aroundAngle;
    camera->look = lookAngle;
    camera->zoomIn = zoomIn;
    camera->zoomOut = zoomOut;
    camera->customOffset = customOffset;
}

// ---- IsometricCamera ----

void IsometricCameraTrigger::Created() {
    Trigger::Created();
    if (!camera) camera = FindOnCameras<IsometricCamera>();
}

bool IsometricCameraTrigger::OnEnter(Engine::Collider&) { return Enter(*this, camera.get()); }

void IsometricCameraTrigger::Apply() {
    if (!camera) return;
    camera->damping = damping;
    camera->offsetDamping = offsetDamping;
    camera->zoomDamping = zoomDamping;
    camera->maxOffset = maxOffset;
    camera->fastTarget = fastTarget;
}

// ---- IsometricCameraMotion ----

void IsometricCameraMotionTrigger::Created() {
    Trigger::Created();
    if (!motion) motion = FindOnCameras<IsometricCameraMotion>();
}

bool IsometricCameraMotionTrigger::OnEnter(Engine::Collider&) { return Enter(*this, motion.get(), false); }

// Entering passes false, so the jump is for direct callers. If the motion has no camera, even a
// fast call takes the gradual way below.
void IsometricCameraMotionTrigger::Apply(bool fast) {
    if (!motion) return;
    if (IsometricCamera* camera = motion->camera(); fast && camera) {
        camera->fov = fov;
        camera->cameraPreview = preview;
        camera->aroundAngle = aroundAngle;
        camera->lookAngle = lookAngle;
        camera->zoomIn = zoomIn;
        camera->zoomOut = zoomOut;
        camera->customOffset = customOffset;
        return camera->FastUpdate();
    }
    motion->MotionFov(fov, motionTime);
    motion->MotionAroundAngle(aroundAngle, motionTime);
    motion->MotionLookAngle(lookAngle, motionTime);
    motion->MotionPreview(preview, motionTime);
    motion->MotionZoomIn(zoomIn, motionTime);
    motion->MotionZoomOut(zoomOut, motionTime);
    motion->MotionCustomOffset(customOffset, motionTime);
}

} // namespace Olvex::Framework
