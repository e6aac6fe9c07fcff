/*
 * Sets up the partner's figure with the opponent's data from the GameBoard, a cover and its own
 * health, and reports its death.
 */
#include "game/battle/ai/commanders/CoopFriendController.h"

#include "framework/core/battle/Health.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/spawning/PlayerStart.h"
#include "game/database/army/PlayerEntity.h"

namespace Olvex::Game {

const UserData& CoopFriendController::data() const { return Required(GameBoard::opponent()); }

Cover* CoopFriendController::startCover() const {
    const PlayerStart* start = PlayerStart::instance();
    if (!start) return nullptr;
    // Each device shows the other's player here: the server's partner starts at playerFriend, and
    // on the other device the partner is the server's player, at player.
    return (BattleManager::isServer() ? start->playerFriend : start->player).get();
}

void CoopFriendController::Started() {
    OtherCommander::Started();
    const float full = PlayerEntity::instance()->coopFriendHealth();
    health()->Reset(full, full);
}

void CoopFriendController::HandleDie(Framework::EventManager::Sender sender) {
    OtherCommander::HandleDie(sender);
    GameEvents::RaiseCoopFriendKilled(*this);
}

} // namespace Olvex::Game
