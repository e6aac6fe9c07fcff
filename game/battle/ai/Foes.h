// The enemies of a side. `player` is the side that asks.
#pragma once

#include "game/battle/actors/ActorManager.h"

namespace Olvex::Game::Foes {

// All who are alive.
inline AliveActors Units(bool player) { return ActorManager::FriendsAlive(!player); }
inline AliveActors Commanders(bool player) { // with their buddies and decoys
    return player ? ActorManager::EnemiesAlive() : ActorManager::PlayersAlive();
}
inline bool AnybodyAlive(bool player) { return !Units(player).empty() || !Commanders(player).empty(); }

// One who is alive, or none.
inline Actor* RandomUnit(bool player) { return ActorManager::GetRandomAliveFriend(!player); }
inline Actor* RandomCommander(bool player) {
    return player ? ActorManager::GetRandomAliveEnemy() : ActorManager::GetRandomAlivePlayer();
}

// For an actor from an earlier frame. A unit that has returned to its pool has its health back, but isn't registered.
inline bool IsAlive(const Actor* actor) { return actor && !actor->isDead() && actor->isRegistered(); }

} // namespace Olvex::Game::Foes
