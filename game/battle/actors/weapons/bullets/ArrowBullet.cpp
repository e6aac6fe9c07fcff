/*
 * Gives a bullet a second life after its flight: the first death fixes it to what it struck, the
 * second lets it be destroyed. The flag isAttached_ tells the two apart, and StartJourney clears
 * it along with the holder, so that each flight begins with the first death still to come.
 */
#include "game/battle/actors/weapons/bullets/ArrowBullet.h"

#include "engine/objects/Object.h"
#include "engine/physics/Collider.h"

namespace Olvex::Game {

using namespace Engine;

namespace {
constexpr float StuckTime = 2;
}

void ArrowBullet::StartJourney() {
    AutoTargetBullet::StartJourney();
    if (collider()) collider()->setEnabled(true);
    isAttached_ = false;
    attachedObject_ = nullptr;
}

// An arrow dies twice: when its flight ends, and when its time in the target is over.
void ArrowBullet::OnDie(Collider* struck) {
    // Flipped before the base class acts, because DestroySelf reads it: during the first death a
    // call to DestroySelf does nothing.
    isAttached_ = !isAttached_;
    AutoTargetBullet::OnDie(struck);
    isAttached_ ? StickIn(struck) : DestroySelf();
}

void ArrowBullet::StickIn(Collider* struck) {
    RescheduleLifeTime(StuckTime);
    // A stuck arrow must not strike anything more; StartJourney turns the collider on again.
    if (collider()) collider()->setEnabled(false);
    if (!struck) return;
    attachedObject_ = &struck->object();
    attachedPosition_ = struck->place().PointToLocal(place().position());
    attachedForward_ = struck->place().DirectionToLocal(place().forward());
}

void ArrowBullet::DestroySelf() {
    if (!isAttached_) AutoTargetBullet::DestroySelf();
}

void ArrowBullet::FrameStep() {
    AutoTargetBullet::FrameStep();
    if (!isAttached_ || !attachedObject_) return;
    const Place& holder = attachedObject_->place();
    place().setPosition(holder.PointToWorld(attachedPosition_));
    place().setForward(holder.DirectionToWorld(attachedForward_));
}

} // namespace Olvex::Game
