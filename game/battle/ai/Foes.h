// Whom a side has against it. `player` is the side that asks.
#pragma once

#include "game/battle/actors/ActorManager.h"

namespace Olvex::Game::Foes {

// The living.
inline AliveActors Units(bool player) { return ActorManager::FriendsAlive(!player); }
inline AliveActors Commanders(bool player) { // with their buddies and decoys
    return player ? ActorManager::EnemiesAlive() : ActorManager::PlayersAlive();
}
inline bool AnybodyAlive(bool player) { return !Units(player).empty() || !Commanders(player).empty(); }

// One of the living, or none.
inline Actor* RandomUnit(bool player) { return ActorManager::GetRandomAliveFriend(!player); }
inline Actor* RandomCommander(bool player) {
    return player ? ActorManager::GetRandomAliveEnemy() : ActorManager::GetRandomAlivePlayer();
}

// For an actor that has been kept in mind: a unit that has gone back to its pool has its health again.
inline bool IsAlive(const Actor* actor) { return actor && !actor->isDead() && actor->isRegistered(); }

} // namespace Olvex::Game::Foes
