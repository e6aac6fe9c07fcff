// The camera's swing to somebody who falls.
#pragma once

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/values/Lerp.h"

namespace Olvex::Framework {
class OrbitCamera;
}

namespace Olvex::Game {

class HumanControllerBase;
class OpponentController;
class PlayerController;

// Stands on the camera, beside an OrbitCamera. Time stands still while it zooms in; then it circles in slow motion, and
// drifts on after that.
class KillZoomCamera : public Framework::DynamicBehaviour {
public:
    // Seconds are those of real time, angles in degrees.
    float zoomDuration = 2;
    float zoomPitch = 20;
    float zoomFov = 45;
    float slowDuration = 5;
    float timeScale = 0.3f;
    float finalPitch = 25;
    float aroundSpeed = 0; // a second of game time, as is the next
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
    Engine::Ref<Engine::Object> movingTarget_; // that the orbit looks at
    Framework::Lerp3 targetPosition_;
    Framework::Lerp fov_;
    Framework::LerpAngle pitch_;
    Framework::LerpAngle around_;
    Framework::TimeWatch slowWatch_;
};

// It takes the camera from the player when a commander dies. It turns on until nothing hides the body, and draws back
// until that has room between the words of the outcome and the plate of the final hit.
class DeadCamera : public KillZoomCamera {
public:
    void Started() override { setEnabled(isMotionEnable); }
    void FrameStep() override;

protected:
    void HookEvents() override;

private:
    void OnPlayerKilled(PlayerController& commander);
    void OnOpponentKilled(OpponentController& commander);
    void SwingTo(const HumanControllerBase& commander, float aroundAngle);
    bool IsBodySeenFrom(float aroundAngle) const; // in the end

    std::vector<Engine::Ref<Engine::Object>> body_; // bones of the fallen, the hips first
    float side_ = 1;                                // the sense in which it turns
    float searched_ = 0;                            // degrees, since he fell
};

} // namespace Olvex::Game
