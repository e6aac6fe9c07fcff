#include "game/menus/boards/BestSquadUsers.h"

namespace Olvex::Game {

int BestSquadUsers::GetPointsIfExist(const std::string&) { return 0; }

} // namespace Olvex::Game
