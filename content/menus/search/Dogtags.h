// What shows the player's dogtags.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Game {
class InvasionDogtagsPanel;
}

namespace Olvex::Content::Menus {

void AddDogtags(Home& home); // their row in the top bar, and their dialog

// With its row of tags; 400 by 200 or more.
Game::InvasionDogtagsPanel& AddInvasionDogtags(Engine::Object& parent, const Widgets::Spot& spot);

} // namespace Olvex::Content::Menus
