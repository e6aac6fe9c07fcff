/*
 * Stamps each hit with the game time at which it is created, and lets one record be refilled for
 * further hits.
 */
#include "framework/core/battle/HitEventArgs.h"

#include "engine/objects/Object.h"
#include "engine/physics/Collider.h"
#include "engine/time/Time.h"

namespace Olvex::Framework {

HitEventArgs::HitEventArgs() : time(Engine::Time::now()) {}

HitEventArgs::HitEventArgs(Engine::Object* hitter, const Engine::Ref<Weapons::Weapon>& shooter, HitType hitType,
                           HitSource source, Engine::Collider* causedCollider)
    : source(source),
      hitter(hitter),
      shooter(shooter),
      causedCollider(causedCollider),
      time(Engine::Time::now()),
      hitType_(hitType) {}

void HitEventArgs::Copy(const HitEventArgs& other) {
    // The assignment below overwrites all fields, so this one has to be saved first.
    const Engine::Ref<Engine::Collider> affected = affectedCollider;
    *this = other;
    affectedCollider = affected;
}

// The blank record is created here, so its time is now, not 0.
void HitEventArgs::Reset() { HitEventArgs::Copy(HitEventArgs()); }

float HitEventArgs::elapsedTime() const { return Engine::Time::now() - time; }

} // namespace Olvex::Framework
