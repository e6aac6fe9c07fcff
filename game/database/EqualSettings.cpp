/*
 * Looks up the flag and the opponent anew on each call, caching neither.
 */
#include "game/database/EqualSettings.h"

#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"

namespace Olvex::Game {

const UserData* EqualOpponent() { return BattleManager::equalSettings ? GameBoard::opponent().get() : nullptr; }

} // namespace Olvex::Game
