#include "game/database/EqualSettings.h"

#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"

namespace Olvex::Game {

// In a mission for two the other player is a partner. Its invitation has the setting, too, though it doesn't show it.
const UserData* EqualOpponent() {
    return BattleManager::equalSettings && !BattleManager::isDailyMission() ? GameBoard::opponent().get() : nullptr;
}

} // namespace Olvex::Game
