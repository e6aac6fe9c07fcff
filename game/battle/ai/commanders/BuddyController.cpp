/*
 * Brings a called buddy into the battle with a user record of his own, and picks his actor type by
 * his tag and his cover by his side.
 */
#include "game/battle/ai/commanders/BuddyController.h"

#include "game/battle/actors/Sides.h"
#include "game/battle/flow/spawning/PlayerStart.h"

namespace Olvex::Game {

void BuddyController::SetData(std::shared_ptr<UserData> record) {
    data_ = std::move(record);
    // The record is stored first, since data() requires it.
    JoinBattle();
}

ActorType BuddyController::actorType() const { return IsTaggedPlayer(object()) ? ActorType::Player : ActorType::Enemy; }

Cover* BuddyController::startCover() const {
    const PlayerStart* start = PlayerStart::instance();
    if (!start) return nullptr;
    return (playerSide() ? start->playerInvader : start->opponentInvader).get();
}

} // namespace Olvex::Game
