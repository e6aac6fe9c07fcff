/*
 * Derives a unit's side from its tag at each call; any tag but "Player" means EnemyFriend.
 */
#include "game/battle/actors/UnitActor.h"

#include "engine/objects/Object.h"

namespace Olvex::Game {

ActorType UnitActor::actorType() const {
    return object().tag() == "Player" ? ActorType::PlayerFriend : ActorType::EnemyFriend;
}

} // namespace Olvex::Game
