#include "game/menus/boards/BestWinnerUsers.h"

namespace Olvex::Game {

void BestWinnerUsers::Invalidate() {}

} // namespace Olvex::Game
