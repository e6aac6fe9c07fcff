// Swings the camera to somebody who is killed.
#pragma once

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/values/Lerp.h"
#include "framework/core/values/Smoothing.h"

namespace Olvex::Framework {
class OrbitCamera;
}

namespace Olvex::Game {

class HumanControllerBase;
class OpponentController;
class PlayerCameraTarget;
class PlayerController;

// Belongs on the camera, beside an OrbitCamera. The game is paused while the camera zooms in. Then it circles in slow
// motion, and after that it drifts on.
class KillZoomCamera : public Framework::DynamicBehaviour {
public:
    // Seconds are those of real time, angles in degrees.
    float zoomDuration = 2;
    float zoomPitch = 20;
    float zoomFov = 45;
    float slowDuration = 5;
    float timeScale = 0.3f;
    float finalPitch = 25;
    float aroundSpeed = 0; // degrees a second of game time; the next is in metres
    float radiusSpeed = 0;

    static inline bool isMotionEnable = false;

    virtual void StartMotion(Engine::Object& target, float radius, float deltaAroundAngle);
    virtual void EndMotion();

    void FrameStep() override;
    void Destroyed() override;

protected:
    void GetReferences() override;

    float HeadingTo(const Engine::Object& target) const; // 0 to 360

private:
    void FollowTarget();
    void AllowShake(bool allow) const;

    Engine::Ref<Engine::Camera> camera_;
    Engine::Ref<Framework::OrbitCamera> orbit_;
    Engine::Ref<Engine::Object> target_;
    Engine::Ref<Engine::Object> movingTarget_; // the point that the orbit looks at
    Framework::Lerp3 targetPosition_;
    Framework::Lerp fov_;
    Framework::LerpAngle pitch_;
    Framework::LerpAngle around_;
    Framework::TimeWatch slowWatch_;
};

// Takes the camera from the player when a commander dies. Once he lies on the ground, the camera turns the shorter way
// to where most of the body is seen. It moves back until the body fits between the words of the outcome and the panel
// of the final hit.
class DeadCamera : public KillZoomCamera {
public:
    DeadCamera();

    void Started() override { setEnabled(isMotionEnable); }
    void FrameStep() override;

protected:
    void HookEvents() override;

private:
    void OnPlayerKilled(PlayerController& commander);
    void OnOpponentKilled(OpponentController& commander);
    void SwingTo(const HumanControllerBase& commander, float aroundAngle);
    float ClearestNear(float aroundAngle) const; // the nearest angle from which most of the body is seen
    // How many points of the body are hidden at this angle, from the camera's final distance and pitch. With a margin,
    // the sum for this angle and those on both sides of it.
    int CountHidden(float aroundAngle) const;
    int CountHidden(float aroundAngle, float margin) const;

    Engine::Ref<PlayerCameraTarget> fallen_;
    Framework::TimeWatch check_;        // runs until the view is checked again
    Framework::TimeWatch fall_;         // runs until he lies on the ground
    Framework::SmoothingAngle heading_; // the camera's angle around him
    float side_ = 1;                    // direction of the drift: 1 or -1
};

} // namespace Olvex::Game
