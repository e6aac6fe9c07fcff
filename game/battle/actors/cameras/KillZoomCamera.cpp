#include "game/battle/actors/cameras/KillZoomCamera.h"

#include "engine/objects/Object.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "framework/core/sequences/SlowMotionController.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/cameras/CameraShake.h"
#include "framework/gameplay/cameras/OrbitCamera.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/cameras/PlayerCameraTarget.h"
#include "game/battle/actors/cameras/TPSPlayerCamera.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/ai/commanders/OpponentController.h"
#include "game/battle/flow/GameEvents.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Object;
using Engine::Physics;
using Engine::Quaternion;
using Engine::Ref;
using Engine::Vector3;

namespace {

// The camera's final pitch and its distance from the body, while the outcome is shown.
constexpr float LastPitch = 35, LastRadius = 5;
constexpr float TurnStep = 15; // degrees
constexpr float Margin = 5; // degrees on both sides of a view that are looked at too, so that nothing grazes the body

// The motion's value in this frame, including its last one; none once it has ended.
template <class Motion>
std::optional<float> Step(Motion& motion) {
    if (!motion.isEnabled()) return {};
    if (motion.isOver()) motion.End();
    return motion.value();
}

} // namespace

void KillZoomCamera::GetReferences() {
    DynamicBehaviour::GetReferences();
    camera_ = &object().Need<Engine::Camera>();
    orbit_ = &object().Need<OrbitCamera>();
    orbit_->pitchLimit = {-99999, 99999};
    fov_.smoothStep = pitch_.smoothStep = around_.smoothStep = true;
}

void KillZoomCamera::StartMotion(Object& target, float radius, float deltaAroundAngle) {
    if (!orbit_) GetReferences();
    isMotionEnable = true;
    setEnabled(true);
    AllowShake(false);

    target_ = &target;
    if (!movingTarget_) movingTarget_ = &Object::Make("CameraTarget");
    movingTarget_->place().setPosition(place().position() + place().forward() * radius);
    orbit_->LookAt(movingTarget_.get());
    orbit_->setEnabled(true);

    targetPosition_.Begin(movingTarget_->place().position(), target.place().position(), zoomDuration, true);
    fov_.Begin(camera_->fieldOfView, zoomFov, 0.5f, true);
    pitch_.Begin(orbit_->pitchAngle(), zoomPitch, zoomDuration, true);
    around_.Begin(orbit_->aroundAngle(), HeadingTo(target) + deltaAroundAngle, zoomDuration, true);
    slowWatch_.End();

    SlowMotionController::RaiseSlowAll(
        this, {.freez = zoomDuration, .duration = slowDuration + zoomDuration, .timeScale = timeScale, .pitch = 1});
}

float KillZoomCamera::HeadingTo(const Object& target) const {
    return MathHelper::ClampAngle360(MathHelper::HorizontalAngle(target.place().position() - place().position()));
}

void KillZoomCamera::EndMotion() {
    AllowShake(true);
    isMotionEnable = false;
}

// A shake enables itself when it begins, so only its `disable` flag keeps it out.
void KillZoomCamera::AllowShake(bool allow) const {
    CameraShake* shake = Find<CameraShake>();
    if (!shake) return;
    shake->disable = !allow;
    if (!allow) shake->ForceStop();
}

void KillZoomCamera::FrameStep() {
    if (!target_) return;
    FollowTarget();
    if (slowWatch_.isEnabledAndOver()) {
        slowWatch_.End();
        EndMotion();
    }
    if (const auto fov = Step(fov_)) camera_->fieldOfView = *fov;
    if (const auto pitch = Step(pitch_)) orbit_->setPitchAngle(*pitch);
    if (const auto around = Step(around_)) orbit_->setAroundAngle(*around);
}

void KillZoomCamera::FollowTarget() {
    targetPosition_.to = target_->place().position();
    movingTarget_->place().setPosition(targetPosition_.value());
    if (targetPosition_.isEnabledAndOver()) {
        targetPosition_.End();
        slowWatch_.Begin(slowDuration, true);
        pitch_.Begin(orbit_->pitchAngle(), finalPitch, slowDuration, true);
    } else if (!targetPosition_.isEnabled()) {
        orbit_->setRadius(orbit_->radius() + radiusSpeed * Engine::Time::frameTime());
        orbit_->RotateAround(aroundSpeed * Engine::Time::frameTime());
    }
}

void KillZoomCamera::Destroyed() {
    isMotionEnable = false;
    DynamicBehaviour::Destroyed();
}

// ---- A commander's death ----

DeadCamera::DeadCamera() {
    zoomDuration = 1;
    zoomPitch = 20;
    zoomFov = 35;
    slowDuration = 3;
    timeScale = 0.3f;
    finalPitch = LastPitch;
    radiusSpeed = 0.7f;
}

void DeadCamera::HookEvents() {
    KillZoomCamera::HookEvents();
    GameEvents::playerKilled.Add(this, &DeadCamera::OnPlayerKilled);
    GameEvents::opponentKilled.Add(this, &DeadCamera::OnOpponentKilled);
}

// Both are shown from the front, unless something is in the way.
void DeadCamera::OnPlayerKilled(PlayerController& commander) { SwingTo(commander, 180); }

void DeadCamera::OnOpponentKilled(OpponentController& commander) { SwingTo(commander, 0); }

void DeadCamera::SwingTo(const HumanControllerBase& commander, float aroundAngle) {
    if (TPSPlayerCamera* playerCamera = Find<TPSPlayerCamera>()) playerCamera->setEnabled(false);
    fallen_ = &commander.object().Need<PlayerCameraTarget>();
    Object& hips = *fallen_->dead;
    side_ = commander.walker().bodyState().direction == CoverDirection::Left ? -1 : 1;
    check_.Begin(zoomDuration, true); // the view is first checked when the camera has arrived
    fall_.Begin(zoomDuration + slowDuration, true);
    object().Need<OrbitCamera>().radiusLimit.max = LastRadius;

    float turn = 0;
    int least = std::numeric_limits<int>::max();
    for (float turned = 30; turned < 390; turned += TurnStep) {
        const float candidate = aroundAngle + turned * side_;
        const int hidden = CountHidden(HeadingTo(hips) + candidate, TurnStep);
        if (hidden >= least) continue;
        least = hidden;
        turn = candidate;
    }
    heading_.Reset(HeadingTo(hips) + turn);
    StartMotion(hips, 3, turn);
}

// The view is checked again and again, as other things still move. The camera drifts on slowly, but not behind the next
// wall.
void DeadCamera::FrameStep() {
    constexpr float Drift = 2;       // degrees a second
    constexpr float Interval = 0.1f; // seconds between two checks, as each may take a thousand rays
    if (fallen_) {
        if (check_.isOver()) {
            check_.Begin(Interval);
            if (fall_.isOver()) heading_.target = ClearestNear(heading_.target);
            const int hiddenNext = CountHidden(heading_.target + TurnStep * side_, Margin);
            if (hiddenNext <= CountHidden(heading_.target, Margin)) heading_.target += Drift * Interval * side_;
        }
        object().Need<OrbitCamera>().setAroundAngle(heading_.Update({.smoothTime = 0.3f}));
    }
    KillZoomCamera::FrameStep(); // until the camera has arrived, this turns it
}

float DeadCamera::ClearestNear(float aroundAngle) const {
    float clearest = aroundAngle;
    int least = CountHidden(aroundAngle, Margin);
    for (float turn = TurnStep; turn <= 180 && least > 0; turn += TurnStep) {
        for (const float candidate : {aroundAngle + turn * side_, aroundAngle - turn * side_}) {
            const int hidden = CountHidden(candidate, Margin);
            if (hidden >= least) continue;
            least = hidden;
            clearest = candidate;
        }
    }
    return clearest;
}

int DeadCamera::CountHidden(float aroundAngle, float margin) const {
    return CountHidden(aroundAngle - margin) + CountHidden(aroundAngle) + CountHidden(aroundAngle + margin);
}

int DeadCamera::CountHidden(float aroundAngle) const {
    // Soldiers who walk past don't count, or the camera would flee from each of them.
    constexpr auto Hiders =
        Engine::LayerMask::Of(Layer::TransparentFX, Layer::PlayerBodyExplosion, Layer::OppBodyExplosion);
    constexpr MinMax Free{-0.14f, 0.085f}; // the part of the view without texts: height over distance
    const Quaternion rotation = Quaternion::Euler(LastPitch, aroundAngle, 0);
    const Vector3 eye = fallen_->dead->place().position() - rotation * Vector3::Forward * LastRadius;
    return static_cast<int>(std::ranges::count_if(fallen_->body, [&](const Ref<Object>& bone) {
        const Vector3 point = bone->place().position();
        const Vector3 seen = rotation.Inverse() * (point - eye);
        if (const float height = seen.y / seen.z; height < Free.min || height > Free.max) return true;
        return Physics::CastLine(point, eye, Layers::Solid, Engine::Triggers::Ignored) ||
               Physics::CastLine(eye, point, Hiders);
    }));
}

} // namespace Olvex::Game
