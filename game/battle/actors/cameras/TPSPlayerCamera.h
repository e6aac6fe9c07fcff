// The view over the shoulder of the player's commander, and the gestures that steer him.
#pragma once

#include <memory>

#include "engine/base/Transient.h"
#include "framework/core/app/ScreenSizeChange.h"
#include "framework/gameplay/cameras/TPSCamera.h"
#include "framework/gameplay/input/gestures/DragGestureDetector.h"
#include "framework/gameplay/input/gestures/SwipeGestureDetector.h"

namespace Olvex::Game {

class Cover;
class GameWeapon;
class PlayerController;
class WalkerInput;

// A drag in the upper left looks around. Elsewhere a swipe up aims, one down takes cover, and one to a side changes the
// cover. Belongs on the camera, with a CameraTarget; a SmartCover and an ActionCamera beside it are optional.
class TPSPlayerCamera : public Framework::TPSCamera {
public:
    // The order of its `modes`.
    enum class Mode {
        Run,
        Vault,
        Hi_CoverR,
        Hi_CoverL,
        Lo_CoverR,
        Lo_ForceCoverR,
        Lo_CoverL,
        Lo_ForceCoverL,
        Standing,
        Crouched
    };

    float bufferTime = 0.5f;  // seconds for which a swipe waits until the commander is in his cover
    float aimFactor = 0.4f;   // share of a drag that counts while he aims
    float scopeFactor = 0.2f; // the same while he looks through a scope

    // Gestures that are allowed. The boot camp allows one after the other.
    bool aimEnable = true;
    bool leanEnable = true;
    bool coverEnable = true;

    using TPSCamera::ChangeMode;
    void ChangeMode(Mode mode);
    void AimDown();
    // Turns until the point is this far to the right of the view's middle; a negative angle puts it to the left.
    void LookBeside(const Engine::Vector3& point, float degrees);
    bool isScoped() const { return isScoped_; }

    void Enabled() override;
    void Started() override;
    void PhysicsStep() override;
    void FrameStep() override;
    void LateStep() override;
    void Disabled() override;
    void Destroyed() override;

protected:
    Engine::Vector3 ConvertToTargetSpace(const Engine::Vector3& direction) const override;
    float GetDeltaX() override;
    float GetDeltaY() override { return std::exchange(drag_.y, 0.0f); }
    float FieldOfView() override;
    void RotateTarget(float deltaRotation) override;
    float GetTargetRotation() override;

private:
    using SwipeDirection = Framework::IO::SwipeDirection;

    WalkerInput& input() const;
    GameWeapon* weapon() const; // in his hands, or none
    bool followsPickedEnemy() const;

    void FindCommander();
    void FitGesturesToScreen();
    void OnSwipe(Framework::IO::GestureDetector&, const Framework::IO::SwipeGestureEventArgs& swipe);
    void OnDrag(Framework::IO::GestureDetector&, const Framework::IO::DragGestureEventArgs& drag);

    void StepInCover(const Cover& cover);
    void SetPlayerTarget();
    void PitchToPickedEnemy();
    void CarryOut(SwipeDirection swipe);
    void AimUp();
    void ChooseMode(const Cover& cover);
    void CheckScope();
    bool IsNarrowing() const; // whether the field of view is still shrinking to that of the scope
    void SetNearPlane(float distance) const;

    Engine::Ref<PlayerController> player_;
    float bodyRotation_ = 0;            // the heading of his cover
    float aimRotation_ = 0;             // the view's heading, relative to that
    std::optional<float> pitchInCover_; // the pitch to return to when he lowers his weapon
    bool isScoped_ = false;
    bool aimAsistEnable_ = false; // an enemy is in the middle of the view

    Engine::Transient<std::shared_ptr<Framework::IO::DragGestureDetector>> aimDrag_;
    Engine::Transient<std::shared_ptr<Framework::IO::SwipeGestureDetector>> leanDrag_;
    Framework::ScreenSizeChange screenSizeChange_;
    Engine::Vector2 drag_; // since the last frame
    float usualFrameTime_ = 1.0f / 60;
    SwipeDirection pendingSwipe_ = SwipeDirection::None;
    Framework::TimeWatch swipeWatch_;
    Framework::TimeWatch autoAimDownWatch_;

    Framework::Smoothing3 aimPoint_;
    Framework::Lerp3 sway_; // lets the view through a scope sway until he holds it steady
};

} // namespace Olvex::Game
