/*
 * Turns a machine's death into an explosion hit on its gunner, raised through his own events with
 * the carrier as sender.
 */
#include "game/battle/ai/crews/Crew.h"

#include "engine/objects/Object.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/units/UnitActor.h"

namespace Olvex::Game {

using namespace Framework;

void Crew::DiesWith(UnitActor& carrier, Controller* gunner, float damage) {
    // A gunner with events must have health as well, since it is read here without a check.
    if (!gunner || !gunner->events() || gunner->health()->isDead()) return;
    const HitSource foe = CommanderSource(!carrier.playerSide());
    const HitEventArgs* last = carrier.lastHit();
    HitEventArgs hit(&carrier.object(), nullptr, HitType::Explosion, last ? last->source : foe, nullptr);
    hit.setDamage(damage);
    hit.point = gunner->place().position();
    gunner->events()->RaiseHit(&carrier, hit);
}

} // namespace Olvex::Game
