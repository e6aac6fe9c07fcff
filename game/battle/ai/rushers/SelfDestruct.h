// The end of a unit whose attack that is.
#pragma once

#include <string>

#include "framework/core/battle/Health.h"
#include "game/battle/actors/Actor.h"

namespace Olvex::Game {

// By a hit that it deals itself, which is put down to the source. Nothing happens to one that is dead already.
inline void SelfDestruct(Actor& unit, Framework::HitSource source, const std::string& tag = {}) {
    if (unit.isDead()) return;
    Framework::HitEventArgs hit(&unit.object(), nullptr, Framework::HitType::None, source, nullptr);
    hit.setDamage(unit.health()->currentHealth() + unit.health()->kevlar() + 1);
    hit.tag = tag;
    unit.events()->RaiseHit(&unit, hit);
}

} // namespace Olvex::Game
