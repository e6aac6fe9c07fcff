// The death of units that destroy themselves by their attack.
#pragma once

#include <string>

#include "framework/core/battle/Health.h"
#include "game/battle/actors/Actor.h"

namespace Olvex::Game {

// Kills the unit by a hit of its own, which counts for `source`. Does nothing to a dead unit.
inline void SelfDestruct(Actor& unit, Framework::HitSource source, const std::string& tag = {}) {
    if (unit.isDead()) return;
    Framework::HitEventArgs hit(&unit.object(), nullptr, Framework::HitType::None, source, nullptr);
    hit.setDamage(unit.health()->currentHealth() + unit.health()->kevlar() + 1);
    hit.tag = tag;
    unit.events()->RaiseHit(&unit, hit);
}

} // namespace Olvex::Game
