// Another way to see a battle: from above the player's commander.
#pragma once

#include "framework/gameplay/cameras/IsometricCamera.h"

namespace Olvex::Framework {
class IsometricCameraMotion;
}

namespace Olvex::Game {

class WalkerLocomotion;

// One of its views.
class CameraMode : public Engine::Component {
public:
    float fov = 60;
    float lookAngle = 0;
    float zoomIn = 8;
    float zoomOut = 16;
    Engine::Vector3 customOffset;
    float motionTime = 0.5f; // seconds of the change to it

    void Apply(Framework::IsometricCameraMotion* motion, bool fast) const; // nothing happens to none
};

// It turns with his cover and picks its view by what he does. It needs an IsometricCameraMotion beside it.
class IsometricPlayerCamera : public Framework::IsometricCamera {
public:
    // A cover's middle counts as its left.
    struct CoverViews {
        Engine::Ref<CameraMode> right;
        Engine::Ref<CameraMode> left;
        Engine::Ref<CameraMode> rightAim;
        Engine::Ref<CameraMode> leftAim;
    };

    Engine::Ref<CameraMode> run;
    Engine::Ref<CameraMode> vault;
    CoverViews hiCover;
    CoverViews loCover;

    CameraMode* selectedMode() const { return selectedMode_.get(); } // none at first
    void ChangeMode(CameraMode* mode);

    void Created() override;
    void FrameStep() override;

private:
    void Follow(const WalkerLocomotion& walker);
    CameraMode* ViewOf(const WalkerLocomotion& walker) const;

    Engine::Ref<Framework::IsometricCameraMotion> motion_;
    Engine::Ref<CameraMode> selectedMode_;
    float lastAngle_ = 0; // of a cover
};

} // namespace Olvex::Game
