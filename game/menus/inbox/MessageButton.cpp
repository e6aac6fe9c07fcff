#include "game/menus/inbox/MessageButton.h"

namespace Olvex::Game {

void MessageButton::ShowForceIfExist() {}

} // namespace Olvex::Game
