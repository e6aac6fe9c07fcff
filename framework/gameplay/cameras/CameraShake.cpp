/*
 * Plays a shake as a series of swings and adds it to the camera's pose only while a picture is
 * drawn. Shake starts two watches, one for the whole shake and one for the present stroke.
 * FrameStep begins the next stroke whenever the last one is over, and ends the shake when its time
 * is up. BeforeDrawing saves the local pose before it moves the object, and RestorePose puts that
 * pose back.
 */
#include "framework/gameplay/cameras/CameraShake.h"

#include "engine/objects/Object.h"
#include "framework/core/app/Global.h"

namespace Olvex::Framework {

using Engine::Vector3;

namespace {

// A swing has three strokes: to one side, to the other side, back to the centre.
struct Stroke {
    float share; // the stroke's part of the swing's time
    float side;
};
// The shares add up to 1. A swing of 0.1 s has strokes of 0.025, 0.05 and 0.025 s; the middle one
// takes twice as long because it covers twice the way, from 1 to -1.
constexpr Stroke Strokes[] = {{0.25f, 1}, {0.5f, -1}, {0.25f, 0}};

} // namespace

Engine::Event<CameraShake::Sender, const CameraShakeEventArgs&>& CameraShake::shakeAll() {
    static auto* shakeAll = new Engine::Event<Sender, const CameraShakeEventArgs&>; // never deleted: may be used later
    return *shakeAll;
}

void CameraShake::Started() { shakeAll().Add(this, &CameraShake::HandleShakeAll); }

void CameraShake::HandleShakeAll(Sender, const CameraShakeEventArgs& args) {
    if (!disable) Shake(args.shake, args.source);
}

void CameraShake::Shake(const CameraShakeParams& shakeInfo, const Vector3& sourceOfShake) {
    // A shake whose time is up no longer blocks others, even if FrameStep hasn't ended it yet.
    if (shakeWatch_.isEnabledButNotOver() && shakeInfo.priority < params_.priority) return;
    // Must come before Validate, which would fill in a default direction. A throw here leaves the
    // running shake as it was.
    if (shakeInfo.directions.empty()) throw Engine::ArgumentError("Invalid CameraShakeParams: Directions");
    params_ = shakeInfo;
    params_.Validate();
    if (!relativeTo) relativeTo = &object();
    distanceFactor_ = StrengthAt(sourceOfShake);
    if (distanceFactor_ == 0) return;

    shakeWatch_.Begin(params_.duration, realTime);
    swings_ = stroke_ = 0;
    // A stroke of no length is over at once, so FrameStep goes straight on to the first real one.
    strokeWatch_.Begin(0);
    setEnabled(true);
}

// Reads params_ and relativeTo, so Shake sets both first. With a range of 50, a source 10 metres
// away gives 0.8. A range of 0 gives 0 without a division.
float CameraShake::StrengthAt(const Vector3& source) const {
    if (!params_.byDistance) return 1;
    const float distance = Vector3::Distance(relativeTo->place().position(), source);
    return distance < params_.range ? 1 - distance / params_.range : 0;
}

// Besides ending the shake, this puts offset and roll back to the centre; End alone leaves them
// where they are.
void CameraShake::ForceStop() {
    End();
    deltaPosition_.Begin(Vector3::Zero, Vector3::Zero, 0);
    deltaRoll_.Begin(0, 0, 0);
}

void CameraShake::End() {
    shakeWatch_.End();
    setEnabled(false);
}

void CameraShake::FrameStep() {
    if (Global::isGamePaused || !isShaking()) return;
    if (shakeWatch_.isOver()) return End();
    if (strokeWatch_.isEnabledAndOver()) Swing();
}

void CameraShake::Swing() {
    if (stroke_ == std::size(Strokes)) { // one frame without motion between two swings
        stroke_ = 0;
        ++swings_;
        return;
    }
    const auto [share, side] = Strokes[stroke_++];
    const float seconds = params_.frequency * share;
    strokeWatch_.Begin(seconds);
    // Successive swings take the directions in turn: with two of them, swings 0, 1 and 2 use 0, 1
    // and 0.
    deltaPosition_.Begin(params_.directions[swings_ % params_.directions.size()] * side, seconds, realTime);
    deltaRoll_.Begin(params_.roll * side, seconds, realTime);
}

void CameraShake::BeforeDrawing(Engine::Camera&) {
    if (Global::isGamePaused || !isShaking()) return;
    savedPose_ = {place().localPosition(), place().localRotation()};
    const Engine::Curve& intensity = params_.intensity;
    // The curve is stretched over the shake: if its last key is at 2, it is read at 1 when half
    // the time has passed.
    const float strength = intensity.at(intensity.lastTime() * shakeWatch_.percent()) * distanceFactor_;
    const Vector3 offset = place().DirectionToWorld(deltaPosition_.value()) * strength;
    const float angle = params_.roll > 0 ? deltaRoll_.value() * strength : 0;
    place().Move(offset);
    place().Turn({0, 0, angle});
    OnShaked(offset, angle);
}

// Runs after drawing and on disabling. Clearing the saved pose keeps a second call from undoing
// later moves of the camera.
void CameraShake::RestorePose() {
    if (!savedPose_) return;
    place().setLocalPosition(savedPose_->position);
    place().setLocalRotation(savedPose_->rotation);
    savedPose_.reset();
}

} // namespace Olvex::Framework
