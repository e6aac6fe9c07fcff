/*
 * Picks the pool group of a side. Player and PlayerFriend share the player's group, and None is
 * sorted out before the remaining types fall to the opponent.
 */
#include "game/battle/flow/spawning/UnitCache.h"

namespace Olvex::Game {

Framework::CacheGroup* UnitCache::GetGroup(bool player) {
    if (!instance_) return nullptr;
    return (player ? instance_->player : instance_->opponent).get();
}

Framework::CacheGroup* UnitCache::GetGroup(ActorType type) {
    if (type == ActorType::None) return nullptr;
    return GetGroup(type == ActorType::Player || type == ActorType::PlayerFriend);
}

} // namespace Olvex::Game
