// Widgets that show the player's dogtags, and the dialog to get new ones.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Game {
class InvasionDogtagsPanel;
}

namespace Olvex::Content::Menus {

void AddDogtags(Home& home); // the player's dogtags in the top bar, and the dialog to get more

// Contains a row of dogtags. It needs at least 400 by 200.
Game::InvasionDogtagsPanel& AddInvasionDogtags(Engine::Object& parent, const Widgets::Spot& spot);

} // namespace Olvex::Content::Menus
