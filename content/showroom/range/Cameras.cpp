/*
 * Steers the main camera and, with it, the soldier's walking and aiming. Make puts a camera
 * component for each view on one object and leaves them switched off; Choose then enables the one
 * for the view. Gestures come in through Steer, Drag, Twist and Zoom, which act according to the
 * view and change the soldier's way and heading or the camera's own angles and distances.
 * FrameStep turns him towards a picked target, sets the point at which he aims, and hands the
 * pitch to the shoulder camera.
 */
#include "content/showroom/range/Cameras.h"

#include "content/arsenal/QualityCamera.h"
#include "content/scenes/SceneParts.h"
#include "content/showroom/range/Range.h"
#include "engine/objects/NameTable.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Display.h"
#include "engine/storage/Files.h"
#include "engine/time/Time.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/cameras/CameraLimitPlane.h"
#include "framework/gameplay/cameras/CameraShake.h"
#include "framework/gameplay/cameras/IsometricCameraMotion.h"
#include "framework/presentation/modules/ScreenShot.h"

using namespace Engine;
using namespace Olvex::Framework;
using Olvex::Framework::Modules::ScreenQualityCamera;

namespace Olvex::Content::Range {

namespace {

constexpr float FieldOfView = 50;
constexpr float StickTurn = 130; // degrees per second
constexpr float DragTurn = 2;    // a drag over the screen's height turns by so many fields of view
constexpr float Tracking = 12;   // per second; the higher, the faster the soldier turns to a direction
constexpr float AimRange = 70;
constexpr MinMax Pitches{-35, 30};

// Without the mouse control of its base class: here gestures turn the camera.
class ShoulderCamera : public TPSCamera {
protected:
    // Both deltas are zero, so that the camera's pitch comes from setPitch in Cameras::FrameStep
    // alone.
    float GetDeltaX() override { return 0; }
    float GetDeltaY() override { return 0; }
};

TPSCamera& AddShoulder(Object& camera, Object& eye) {
    auto& shoulder = camera.Add<ShoulderCamera>();
    const TPSCamera::TPSMode plain{.name = "Plain",
                                   .rotationSmoothing = 25,
                                   .minPitch = Pitches.min,
                                   .maxPitch = Pitches.max,
                                   .target = &eye,
                                   .targetOffset = {0.85f, 0.75f, 0},
                                   .offset = 4.2f,
                                   .fieldOfView = FieldOfView,
                                   .aimOffset = 2.8f,
                                   .aimFieldOfView = 32};
    // Differs from the plain mode only in its narrower view while aiming. FrameStep picks the
    // modes by index, 0 for plain and 1 for scoped weapons, so their order matters.
    TPSCamera::TPSMode scope = plain.Clone();
    scope.aimFieldOfView = 14;
    shoulder.modes = {plain, scope};
    shoulder.aimSmoothing = 9;
    return shoulder;
}

template <class Kind>
Kind& AddOverhead(Object& camera, Object& eye, float distance) {
    auto& overhead = camera.Add<Kind>();
    overhead.target = &eye;
    overhead.damping = 5;
    overhead.fov = 42;
    overhead.zoomIn = distance;
    // The same ratio as in ZoomOverhead, so the first pinch doesn't make the far distance jump: 17
    // gives 22.1.
    overhead.zoomOut = distance * 1.3f;
    overhead.maxOffset = 3;
    overhead.customOffset = {0, 0, 2.5f};
    overhead.worldRayastLayerMask = Layer::Scenery;
    return overhead;
}

void ZoomOverhead(OverheadCamera& camera, float factor) {
    // A factor above 1 brings the camera nearer. From 17 a factor of 2 leads to 8.5, and another
    // to the limit of 8.
    camera.zoomIn = Math::Clamp(camera.zoomIn / factor, 8.0f, 45.0f);
    camera.zoomOut = camera.zoomIn * 1.3f;
}

void AddScreenShot(Object& camera) {
    auto& shot = camera.Add<Modules::ScreenShot>();
    shot.directory = Files::persistentFolder() + "/Screenshots";
    shot.imageName = "Range";
    shot.customSize = false;
    shot.jpg = false;
}

} // namespace

Cameras& Cameras::Make(Shooter& shooter) {
    Camera& camera = MakeMainCamera();
    camera.fieldOfView = FieldOfView;
    // Only a starting place, behind and above the soldier, until a view is chosen.
    camera.place().setPosition(shooter.place().position() + Vector3(0.85f, 3.5f, -7));
    Arsenal::MakeQualityCamera(camera);

    Object& object = camera.object();
    Object& eye = shooter.eye();
    // Adds the parts that work in any view, once, beside the cameras that take turns.
    object.Add<CameraShake>().relativeTo = &eye;
    object.Add<CameraLimitPlane>().limits = {&MakeFloorLimit()};
    AddScreenShot(object);

    auto& cameras = object.Add<Cameras>();
    cameras.shooter_ = &shooter;
    cameras.camera_ = &camera;
    cameras.middle_ = &object.Add<CameraTarget>();
    cameras.middle_->layers = Shootable;
    cameras.middle_->minDistance = 4.6f; // beyond the soldier, or the camera would aim at his back
    cameras.middle_->maxDistance = AimRange;

    cameras.shoulder_ = &AddShoulder(object, eye);
    cameras.follow_ = &object.Add<FollowCamera>();
    cameras.follow_->target = &eye;
    cameras.follow_->distance = 8;
    cameras.follow_->height = 2.4f;
    cameras.follow_->rotationDamping = 5;
    cameras.orbit_ = &object.Add<OrbitCamera>();
    cameras.orbit_->target = &eye;
    cameras.orbit_->radiusLimit = {2.5f, 16};
    cameras.orbit_->pitchLimit = {-15, 80};
    cameras.iso_ = &AddOverhead<IsoCamera>(object, eye, 17);
    cameras.iso_->look = 35;
    cameras.isometric_ = &AddOverhead<IsometricCamera>(object, eye, 24);
    cameras.isometric_->aroundAngle = 35;
    cameras.isometric_->lookAngle = 52;
    cameras.isometric_->cameraPreview = 1;
    object.Add<IsometricCameraMotion>();
    // Leaves the cameras off, so the main camera keeps still until Choose is called.
    cameras.Release();
    return cameras;
}

const NameTable* Cameras::names() const {
    static const NameTable table = NameTable(Component::names()).Operation("LookFromAbove", &Cameras::LookFromAbove);
    return &table;
}

// ---- Views ----

void Cameras::Choose(View view) {
    view_ = view;
    // The view's value is the index, so steerers() has to list the cameras in the order of View.
    const Component* chosen = steerers()[static_cast<size_t>(view)];
    // Switches the others off in the same pass, as two enabled cameras would both move the one
    // object.
    for (Component* each : steerers()) each->setEnabled(each == chosen);
    // The cameras of these two views don't set the field of view themselves.
    if (view == View::Follow || view == View::Orbit) camera_->fieldOfView = FieldOfView;
    // Starts from the heading the camera has now, so the change of view doesn't swing it round.
    if (view == View::Orbit) orbit_->Reset(place().eulerAngles().y, 15);
}

void Cameras::Release() {
    for (Component* each : steerers()) each->setEnabled(false);
    camera_->fieldOfView = FieldOfView;
}

Ray Cameras::RayAt(const Vector2& point) const {
    return camera_->ScreenRay(ScreenQualityCamera::instance()->ToScreenSpace(point));
}

std::optional<Vector2> Cameras::ToScreen(const Vector3& point) const {
    const Vector3 seen = camera_->ToViewport(point);
    // A point behind the camera would still give screen coordinates, and a marker would show up in
    // the wrong place; hence no result.
    if (seen.z <= 0) return std::nullopt;
    return Vector2::Scale(seen.xy(), Display::area().size());
}

// ---- Steering ----

void Cameras::Steer(const Vector2& stick) {
    // The stick's up and down becomes forward and back on the ground.
    const Vector3 way(stick.x, 0, stick.y);
    if (isBehind() && shooter_->picked) { // sideways steps then circle the target
        shooter_->way = shooter_->place().DirectionToWorld(way);
    } else if (isBehind()) {
        // The square keeps the sign and makes small movements finer: a stick pushed halfway turns
        // at a quarter of the speed, 32.5 degrees per second.
        Turn(stick.x * std::abs(stick.x) * StickTurn * Time::frameTime());
        // The sideways part has gone into the turn, so he walks only forward or back.
        shooter_->way = shooter_->place().forward() * stick.y;
    } else {
        // Uses the camera's heading but not its tilt, so up on the stick means away from the
        // viewer and the way stays level.
        shooter_->way = Quaternion::Euler(0, place().eulerAngles().y, 0) * way;
        // A stick at rest gives no direction to turn to, so he keeps his heading. With a picked
        // target it is Track that turns him, and he can walk one way while facing another.
        if (!shooter_->picked && way != Vector3::Zero) TurnTowards(shooter_->way);
    }
}

void Cameras::Drag(const Vector2& pixels) {
    // Scales with the current field of view, so aiming gets finer when the view narrows: over the
    // full height a drag turns by 100 degrees at 50, but by 28 at 14.
    const Vector2 degrees = pixels * (DragTurn * camera_->fieldOfView / Display::area().height);
    // Leaves early, so looking around in this view neither turns the soldier nor gives up his
    // target.
    if (view_ == View::Orbit) return orbit_->Rotate(degrees.x * 2, -degrees.y);
    // Must be cleared, or Track would turn him straight back to the target in the next frame.
    shooter_->picked = nullptr;
    Turn(degrees.x);
    if (view_ == View::Shoulder) pitch_ = Pitches.Clamp(pitch_ - degrees.y);
}

void Cameras::Twist(float degrees) {
    if (isBehind()) Turn(-degrees);
    if (view_ == View::Orbit) orbit_->RotateAround(-degrees);
    // In the two views from above the camera circles while the soldier keeps his heading.
    if (view_ == View::Iso) iso_->around -= degrees;
    if (view_ == View::Isometric) isometric_->aroundAngle -= degrees;
}

void Cameras::Zoom(float factor) {
    // This view knows no steps in between: a factor above 1 aims, and 1 or less stops aiming.
    if (view_ == View::Shoulder) shoulder_->isAim = factor > 1;
    if (view_ == View::Follow) follow_->distance = Math::Clamp(follow_->distance / factor, 4.0f, 16.0f);
    if (view_ == View::Orbit) orbit_->setRadius(orbit_->radius() / factor);
    if (view_ == View::Iso) ZoomOverhead(*iso_, factor);
    if (view_ == View::Isometric) ZoomOverhead(*isometric_, factor);
}

// ---- Aiming ----

void Cameras::FrameStep() {
    Ref<Target>& picked = shooter_->picked;
    // Comes first, so that a target that has fallen is neither tracked nor aimed at in this frame.
    if (picked && !picked->isStanding()) picked = nullptr;
    const std::optional<Vector3> interest = picked ? std::optional(picked->center()) : std::nullopt;
    // Also set when there is no target, so that the cameras from above let go of the last one.
    iso_->pointOfInterest = isometric_->pointOfInterest = interest;
    if (interest) Track(*interest);
    // A picked target comes first. Without one, the shoulder view aims at what lies in the middle
    // of the screen; the other views don't look along his aim, so there the point ahead of him
    // counts.
    shooter_->aimPoint = interest ? *interest : shoulder_->enabled() ? middle_->target() : PointAhead();

    if (!shoulder_->enabled()) return;
    // Chosen again in each frame, as the soldier may have changed his weapon. It needs a gun in
    // his hands whenever this view is on.
    shoulder_->setSelectedMode(&shoulder_->modes[shooter_->gun()->scoped ? 1 : 0]);
    shoulder_->setPitch(pitch_);
}

void Cameras::TurnTowards(const Vector3& direction) const {
    const float turn = Math::DeltaAngle(shooter_->place().eulerAngles().y, MathHelper::HorizontalAngle(direction));
    // Covers a share of the remaining angle: at 60 frames per second 12 / 60, so a fifth. The
    // clamp keeps a frame longer than 1/12 second from turning him past the direction.
    Turn(turn * Math::Clamp01(Tracking * Time::frameTime()));
}

// Turns towards the point. The shoulder camera stands beside the soldier, so there it is the camera that is aimed.
void Cameras::Track(const Vector3& point) {
    const Place& eye = shooter_->eye().place();
    if (!shoulder_->enabled()) return TurnTowards(point - eye.position());
    // Measures from where the camera's line passes, beside and above the eye. From the eye itself
    // the middle of the screen would miss the target by that offset, most visibly at close range.
    // Both modes have the same offset, so the first one serves for either.
    const Vector3 way = point - (eye.position() + place().DirectionToWorld(shoulder_->modes[0].targetOffset));
    TurnTowards(way);
    // The pitch counts downwards and the vertical angle upwards, hence the minus. The clamp holds
    // the same limits as a drag does.
    pitch_ = Pitches.Clamp(Math::Lerp(pitch_, -MathHelper::VerticalAngle(way), Tracking * Time::frameTime()));
}

Vector3 Cameras::PointAhead() const {
    const Ray ahead(shooter_->place().position() + Vector3::Up * 1.3f, shooter_->place().forward());
    const auto seen = Physics::CastRay(ahead, AimRange, Shootable);
    // Something 10 m ahead is aimed at where it stands. Beyond 25 m, or if the ray meets nothing,
    // the point lies at 25 m.
    return ahead.at(std::min(seen ? seen->distance : AimRange, 25.0f));
}

// ---- Limits ----

LimitPlane& MakeLimit(const Vector3& position, const Vector3& direction) {
    Object& object = Object::Make("Camera limit");
    // The plane's forward axis becomes its normal, so direction points to the side where the
    // camera may be.
    object.place().Set(position, Quaternion::FromTo(Vector3::Forward, direction));
    return object.Add<LimitPlane>();
}

// Lies 0.4 m above the ground and faces up, which keeps a low orbit from dipping into the floor.
LimitPlane& MakeFloorLimit() { return MakeLimit({0, 0.4f, 0}, Vector3::Up); }

} // namespace Olvex::Content::Range
