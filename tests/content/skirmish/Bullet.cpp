/*
 * Flies a bullet frame by frame. Enabled refills its range and fading time, so an object that is
 * switched on again starts afresh; FrameStep moves it until it hits or the range is spent, then
 * lets the trail fade and switches the object off.
 */
#include "tests/content/skirmish/Bullet.h"

#include "engine/math/Math.h"
#include "engine/math/Ray.h"
#include "engine/objects/Object.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/renderers/TrailRenderer.h"
#include "engine/time/Time.h"
#include "tests/content/skirmish/Soldier.h"

using namespace Engine;

namespace Olvex::Content {

void Bullet::Enabled() {
    rest_ = range;
    fade_ = Find<TrailRenderer>()->lifeTime;
}

void Bullet::FrameStep() {
    if (rest_ <= 0) {
        fade_ -= Time::frameTime();
        if (fade_ <= 0) object().setActive(false);
        return;
    }
    const Ray way(place().position(), place().forward());
    const float step = Math::Min(speed * Time::frameTime(), rest_);
    // The ray covers exactly this frame's way, so a thin wall between two positions is not
    // skipped.
    const auto hit = Physics::CastRay(way, step);
    place().setPosition(way.at(hit ? hit->distance : step));
    rest_ = hit ? 0 : rest_ - step;
    if (Soldier* soldier = hit ? hit->collider->Find<Soldier>() : nullptr) soldier->TakeHit();
}

} // namespace Olvex::Content
