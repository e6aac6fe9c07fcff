/*
 * Assembles the main camera of a battle and the separate camera of its intro. BuildBattleCamera
 * puts all components that steer the main camera on one object; the view over the shoulder is
 * filled from the table Views, and a fixed plane serves as its floor. The shoulder and orbit
 * cameras start disabled, and nothing here enables them. AddPreviewCamera works on another object,
 * below the director.
 */
#include "content/battle/BattleCamera.h"

#include "content/battle/WarmUp.h"
#include "content/models/effects/Glows.h"
#include "engine/objects/Object.h"
#include "framework/core/values/CRSpline3D.h"
#include "framework/gameplay/cameras/CameraLimitPlane.h"
#include "framework/gameplay/cameras/CameraShake.h"
#include "framework/gameplay/cameras/CameraTarget.h"
#include "framework/gameplay/cameras/LimitPlane.h"
#include "framework/gameplay/cameras/OrbitCamera.h"
#include "framework/presentation/effects/RadialBlur.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/cameras/ActionCamera.h"
#include "game/battle/actors/cameras/BattlePreviewCamera.h"
#include "game/battle/actors/cameras/KillZoomCamera.h"
#include "game/battle/actors/cameras/TPSCameraLimiter.h"
#include "game/battle/actors/cameras/TPSPlayerCamera.h"
#include "game/battle/actors/covers/SmartCover.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Game;

namespace Olvex::Content {

namespace {

constexpr float FloorHeight = 0.4f;
constexpr float DegreesPerPixel = 0.25f; // how far dragging a finger turns the camera

// What differs from mode to mode. The defaults suit the cover, standing and crouched views, while
// Run and Vault replace them and use 4 both with and without aiming. A positive x in targetOffset
// belongs to the right side of a cover, a negative one to the left.
struct View {
    const char* name;
    Vector3 targetOffset;
    float offset = 3.8f;
    float aimOffset = 3;
    float changeTime = 0.4f;
};

// In the order of TPSPlayerCamera::Mode.
constexpr View Views[] = {
    {"Run", {0.5f, 0.6f, 0}, 4, 4, 0.5f}, {"Vault", {0.5f, 0.6f, 0}, 4, 4, 0.3f}, {"Hi_CoverR", {1.6f, 0.4f, 0}},
    {"Hi_CoverL", {-1.8f, 0.4f, 0}},      {"Lo_CoverR", {0.9f, 0.5f, 0}},         {"Lo_ForceCoverR", {0.9f, 0.7f, 0}},
    {"Lo_CoverL", {-0.6f, 0.5f, 0}},      {"Lo_ForceCoverL", {-0.9f, 0.7f, 0}},   {"Standing", {0.9f, 0.4f, 0}},
    {"Crouched", {0.9f, 0.4f, 0}},
};

void AddShoulderView(Object& camera) {
    auto& shoulder = camera.Add<TPSPlayerCamera>();
    shoulder.setEnabled(false);
    // A row's index must equal the value of its Mode, and an entry left in the list would shift
    // all rows behind it.
    shoulder.modes.clear();
    for (const View& view : Views) {
        // Values written out here are the same for all modes; the others come from the row.
        shoulder.modes.push_back({.name = view.name,
                                  .rotationSmoothing = 12,
                                  .minPitch = -45,
                                  .maxPitch = 20,
                                  .minYaw = -70,
                                  .maxYaw = 70,
                                  .targetOffset = view.targetOffset,
                                  .offset = view.offset,
                                  .rotationSpeedX = DegreesPerPixel,
                                  .rotationSpeedY = DegreesPerPixel,
                                  .fieldOfView = 45,
                                  .changeTime = view.changeTime,
                                  .aimOffset = view.aimOffset,
                                  .aimFieldOfView = 34});
    }
    camera.Add<CameraTarget>().layers = Layers::PlayerWeapon;
    camera.Add<SmartCover>();
    camera.Add<ActionCamera>().inRun = {Curve::EaseInOut(0, -0.6f, 0.3f, 0.6f),
                                        Curve::EaseInOut(0, -0.03f, 0.3f, 0.03f)};
}

void AddLimits(Object& camera) {
    camera.Add<TPSCameraLimiter>();
    // The floor is an object of its own and not a child of the camera, so it stays where it is
    // when the camera moves.
    Object& floor = Object::Make("CameraFloor");
    // A quarter turn about x makes the z axis of the plane vertical, so the plane itself lies
    // level.
    floor.place().Set({0, FloorHeight, 0}, Quaternion::Euler(-90, 0, 0));
    camera.Add<CameraLimitPlane>().limits = {&floor.Add<LimitPlane>()};
}

} // namespace

Camera& BuildBattleCamera() {
    Object& object = Object::Make("Main Camera");
    object.setTag("MainCamera");
    object.place().setPosition({0.5f, 2, -14});
    // Camera goes on first, so it already exists when the components that steer it are added.
    auto& camera = object.Add<Camera>();
    camera.near = 0.5f;
    camera.far = 300;

    AddShoulderView(object);
    AddLimits(object);
    object.Add<CameraShake>();
    object.Add<MoveOnPath>();
    object.Add<OrbitCamera>().setEnabled(false);
    object.Add<DeadCamera>();
    object.Add<Effects::RadialBlurCameraEffect>().blurShader = BlurShader();
    AddWarmUp(object);
    return camera;
}

void AddPreviewCamera(Object& director) {
    Object& object = director.MakeChild("BattlePreviewCamera");
    auto& preview = object.Add<BattlePreviewCamera>();
    preview.opponentPath = &object.MakeChild("OpponentPath").Add<CRSpline3D>();
    preview.playerPath = &object.MakeChild("PlayerPath").Add<CRSpline3D>();
    preview.playerSimplePath = &object.MakeChild("PlayerSimplePath").Add<CRSpline3D>();
    // All three paths are assigned before this call, so it finds none of them missing.
    preview.ResetPathNZ();
}

} // namespace Olvex::Content
