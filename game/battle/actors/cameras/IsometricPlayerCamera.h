// Another way to see a battle: from above the player's commander.
#pragma once

#include "framework/gameplay/cameras/IsometricCamera.h"

namespace Olvex::Framework {
class IsometricCameraMotion;
}

namespace Olvex::Game {

class WalkerLocomotion;

// One view of the isometric camera.
class CameraMode : public Engine::Component {
public:
    float fov = 60;
    float lookAngle = 0;
    float zoomIn = 8;
    float zoomOut = 16;
    Engine::Vector3 customOffset;
    float motionTime = 0.5f; // seconds of the change to this view

    void Apply(Framework::IsometricCameraMotion* motion, bool fast) const; // does nothing without a motion
};

// Turns with the cover of the player's commander and picks a view by what he does. Needs an IsometricCameraMotion
// beside it.
class IsometricPlayerCamera : public Framework::IsometricCamera {
public:
    // The left views also serve a commander in the middle of his cover.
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
    float lastAngle_ = 0; // heading of the last cover
};

} // namespace Olvex::Game
