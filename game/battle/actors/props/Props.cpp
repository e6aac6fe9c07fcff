/*
 * Gives targets their kind and distance, announces a barrel's explosion after the base has handled
 * its death, and removes a decoy whose time is up.
 */
#include "game/battle/actors/props/Props.h"

#include "game/battle/actors/ActorManager.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/flow/GameEvents.h"

namespace Olvex::Game {

float DummyActor::distanceToPlayer() const { return HorizontalDistanceTo(ActorManager::mainPlayer()); }

void ExplosiveActor::HandleDie(Framework::EventManager::Sender sender) {
    DummyActor::HandleDie(sender);
    GameEvents::RaiseBarrelExploded();
}

// Reads the tag at each call, so a decoy counts as a commander of whichever side it is tagged for.
ActorType DecoyActor::actorType() const { return IsTaggedPlayer(object()) ? ActorType::Player : ActorType::Enemy; }

void DecoyActor::FrameStep() {
    if (!autoDestroyWatch_.isEnabledAndOver()) return;
    autoDestroyWatch_.End();
    DestroySelf();
}

} // namespace Olvex::Game
