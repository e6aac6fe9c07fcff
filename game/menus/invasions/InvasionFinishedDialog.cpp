#include "game/menus/invasions/InvasionFinishedDialog.h"

namespace Olvex::Game {

void InvasionFinishedDialog::Show(const InvasionFinish&) { ShowDialog(); }

} // namespace Olvex::Game
