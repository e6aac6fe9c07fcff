/*
 * Narrows the commanders found by the base manager with dynamic_cast, so a missing commander and
 * one of another class both come out as null.
 */
#include "game/battle/actors/GameActorManager.h"

#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/ai/commanders/OpponentController.h"

namespace Olvex::Game {

PlayerController* GameActorManager::player() { return dynamic_cast<PlayerController*>(mainPlayer()); }

OpponentController* GameActorManager::opponent() { return dynamic_cast<OpponentController*>(mainEnemy()); }

HumanControllerBase* GameActorManager::CommanderOf(bool player) {
    return dynamic_cast<HumanControllerBase*>(player ? mainPlayer() : mainEnemy());
}

// The first other commander in the list: decoys and buddies are registered later.
Actor* GameActorManager::coopFriend() {
    for (const Engine::Ref<Actor>& actor : Players()) {
        // Compares ids, so the main commander is skipped even if his actor has not been looked up
        // yet. The list also holds the dead, so the friend returned may be dead.
        if (actor->controllerId != mainPlayerId()) return actor.get();
    }
    return nullptr;
}

} // namespace Olvex::Game
