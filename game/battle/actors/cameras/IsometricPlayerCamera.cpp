/*
 * Follows the player's walker, turns with the heading of its cover and changes between preset
 * views. FrameStep hands the walker to Follow, which asks ViewOf for the fitting view and passes
 * it to ChangeMode. The changes run on the IsometricCameraMotion that Created looks up, so Created
 * has to come before the first frame.
 */
#include "game/battle/actors/cameras/IsometricPlayerCamera.h"

#include "engine/objects/Object.h"
#include "framework/gameplay/cameras/IsometricCameraMotion.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"

namespace Olvex::Game {

using namespace Framework;

void CameraMode::Apply(IsometricCameraMotion* motion, bool fast) const {
    if (!motion) return;
    // If the motion has no camera, a fast change falls through to the timed one below.
    if (IsometricCamera* camera = fast ? motion->camera() : nullptr) {
        camera->fov = fov;
        camera->lookAngle = lookAngle;
        camera->zoomIn = zoomIn;
        camera->zoomOut = zoomOut;
        camera->customOffset = customOffset;
        return camera->FastUpdate();
    }
    motion->MotionFov(fov, motionTime);
    motion->MotionLookAngle(lookAngle, motionTime);
    motion->MotionZoomIn(zoomIn, motionTime);
    motion->MotionZoomOut(zoomOut, motionTime);
    motion->MotionCustomOffset(customOffset, motionTime);
}

void IsometricPlayerCamera::ChangeMode(CameraMode* mode) {
    // Follow asks for a view every frame, so the current one must not restart its motions. A view
    // that isn't assigned leaves the old one in place.
    if (!mode || mode == selectedMode()) return;
    selectedMode_ = mode;
    mode->Apply(motion_.get(), false);
}

void IsometricPlayerCamera::Created() {
    IsometricCamera::Created();
    lastAngle_ = aroundAngle;
    motion_ = &object().Need<IsometricCameraMotion>();
}

void IsometricPlayerCamera::FrameStep() {
    // Without a target nobody is followed; with one, Follow replaces it by the walker's own
    // object.
    if (const PlayerController* player = target ? GameActorManager::player() : nullptr) Follow(player->walker());
    IsometricCamera::FrameStep();
}

void IsometricPlayerCamera::Follow(const WalkerLocomotion& walker) {
    target = &walker.object();
    // The turn takes a second, so it begins only when the heading differs from the last one, not
    // in every frame.
    if (const Cover* cover = walker.currentCover(); cover && cover->actorAngle() != lastAngle_) {
        lastAngle_ = cover->actorAngle();
        motion_->MotionAroundAngle(lastAngle_, 1);
    }
    ChangeMode(ViewOf(walker));
}

CameraMode* IsometricPlayerCamera::ViewOf(const WalkerLocomotion& walker) const {
    // Vaulting and running are tested first, as they overrule whatever posture and side the
    // animator holds.
    if (walker.isVaulting()) return vault.get();
    if (walker.isGoingToCover()) return run.get();
    const WalkerAnimatorManager& animator = walker.animatorManager();
    const CoverViews& views = Posture(animator.posture->value()) == Posture::Standing ? hiCover : loCover;
    const bool right = CoverDirection(animator.coverDir->value()) == CoverDirection::Right;
    if (walker.input().isAim()) return (right ? views.rightAim : views.leftAim).get();
    return (right ? views.right : views.left).get();
}

} // namespace Olvex::Game
