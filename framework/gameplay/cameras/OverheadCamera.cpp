/*
 * Places a camera above its target and finds what the pointer is over. FrameStep casts the
 * pointer's ray into the scene. LateStep lets the derived class follow its settings, computes the
 * lean towards the point of interest, eases the zoom and calls UpdateCamera, which turns all this
 * into a pose. With `fast` set, UpdateCamera skips the easing of zoom, offset and position.
 * Otherwise two smoothings follow each other: first the offset, then the position.
 */
#include "framework/gameplay/cameras/OverheadCamera.h"

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/math/Plane.h"
#include "engine/objects/Object.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"

namespace Olvex::Framework {

using Engine::Quaternion;
using Engine::Vector2;
using Engine::Vector3;

void OverheadCamera::Created() {
    DynamicBehaviour::Created();
    // From the middle of the screen, the pointer causes no preview shift until FrameStep has read
    // its real position.
    cursorScreenPosition_ = Engine::Display::area().center();
    zoom_ = BeginView(); // already here, since FastUpdate may be called before the start
    camera_ = Find<Engine::Camera>();
    if (camera_) return limits_.Collect(object());
    Engine::Log::Error("No Camera was found on \"" + object().name + "\": an isometric camera belongs on one", this);
}

void OverheadCamera::Started() {
    ValidateZoom();
    zoom_ = BeginView();
    UpdateCamera(true);
}

Vector2 OverheadCamera::HandleMousePosition() { return Engine::Input::mousePosition(); }

void OverheadCamera::FrameStep() {
    cursorScreenPosition_ = HandleMousePosition();
    if (Global::isGamePaused || !camera_) return;
    cursorScreenRay_ = camera_->ScreenRay(cursorScreenPosition_);
    const auto hit = Engine::Physics::CastRay(cursorScreenRay_, Engine::Math::Infinity, worldRayastLayerMask);
    raycastWorldPosition_ = hit ? hit->point : cursorScreenRay_.at(camera_->far);
}

void OverheadCamera::LateStep() {
    if (Global::isGamePaused) return;
    const float zoomDamping = FollowSettings();
    lean_ = target && pointOfInterest ? Vector3::ClampLength(*pointOfInterest - target->place().position(), maxOffset)
                                      : Vector3::Zero;
    ValidateZoom();
    zoom_ = Engine::Math::Lerp(zoom_, wantedZoom(), frameTime() * zoomDamping);
    UpdateCamera(false);
}

float OverheadCamera::frameTime() const {
    return ignoreTimeScale ? Engine::Time::realFrameTime() : Engine::Time::frameTime();
}

float OverheadCamera::wantedZoom() const {
    // With zooms of 8 and 16 and a maxOffset of 6, a lean of 3 gives 12. The lower bound keeps a
    // maxOffset of 0 from dividing by zero.
    return Engine::Math::Lerp(zoomIn, zoomOut, lean_.length() / std::max(maxOffset, 0.01f));
}

// zoomIn comes first because it is the lower bound of zoomOut.
void OverheadCamera::ValidateZoom() {
    zoomIn = std::max(zoomIn, 0.0f);
    zoomOut = std::max(zoomOut, zoomIn);
}

void OverheadCamera::UpdateCamera(bool fast) {
    // Stores the new target and compares the old one. After a change the last position is
    // forgotten, so the limits don't judge the jump between the targets.
    if (std::exchange(preTarget_, target) != target) limits_.previousPosition.reset();
    if (!target || !camera_) return;
    const View view = currentView();
    if (fast) zoom_ = wantedZoom();
    // Holds the heading without the tilt, so directions turned by it stay level. The custom offset
    // and the preview shift below need it up to date.
    screenSpace_ = Quaternion::Euler(0, view.around, 0);
    camera_->fieldOfView = view.fov;
    FindCursorOnPlane();

    const Vector3 wantedOffset = ignoreCustomOffset ? lean_ : lean_ + screenSpace_ * customOffset;
    offset_ = fast ? wantedOffset : Vector3::Lerp(offset_, wantedOffset, frameTime() * view.offsetDamping);
    const Quaternion rotation = Quaternion::Euler(view.look, view.around, 0);
    const Vector3 lookPoint = target->place().position() + offset_ + PreviewShift(view.preview);
    const Vector3 wanted = limits_.Apply(lookPoint + rotation * Vector3::Back * zoom_);

    Vector3 position = fast ? wanted : Vector3::Lerp(place().position(), wanted, frameTime() * damping);
    // Cuts the lag, not the position: with a maxOffset of 6, a camera 9 metres from the wanted
    // point is put 6 metres from it.
    if (view.limitLag) position = wanted + Vector3::ClampLength(position - wanted, maxOffset);
    place().Set(position, rotation);
    limits_.previousPosition = position;
}

void OverheadCamera::FindCursorOnPlane() {
    const Engine::Plane plane(Vector3::Up, target->place().position() + Vector3::Down * cursorPlaneHeight);
    const std::optional<float> distance = plane.Hit(cursorScreenRay_);
    cursorPlanePosition_ = distance ? cursorScreenRay_.at(*distance) : raycastWorldPosition_;
}

Vector3 OverheadCamera::PreviewShift(float preview) const {
    // A lean at least as long as the preview replaces it. A preview of 0 also ends here.
    if (lean_.length() >= preview) return Vector3::Zero;
    const Vector2 middle = Engine::Display::area().center();
    // Both axes are divided by the larger half, so equal pointer distances shift the view equally.
    // At 1920 x 1080 the side edges give 1, the upper and lower ones 0.5625.
    const Vector2 pointer = (cursorScreenPosition_ - middle) / std::max(middle.x, middle.y);
    return screenSpace_ * Vector3(pointer.x, 0, pointer.y) * preview;
}

} // namespace Olvex::Framework
