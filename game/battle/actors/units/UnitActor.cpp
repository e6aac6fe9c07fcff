#include "game/battle/actors/units/UnitActor.h"

#include "engine/objects/Object.h"
#include "framework/core/battle/Health.h"
#include "game/database/army/Units.h"

namespace Olvex::Game {

UnitEntity* UnitActor::entity() const {
    if (!entity_) entity_ = Units::instance()->GetUnit(unitId());
    return entity_.get();
}

bool UnitActor::IsOf(UnitCategory category) const { return entity() && entity()->category == category; }

const Framework::HitEventArgs* UnitActor::lastHit() const { return health() ? health()->lastHit() : nullptr; }

ActorType UnitActor::actorType() const {
    return object().tag() == "Player" ? ActorType::PlayerFriend : ActorType::EnemyFriend;
}

} // namespace Olvex::Game
