// The dialogs that show the player his results and rewards at the end of a season.
#pragma once

namespace Olvex::Game {
class GameMainMenu;
}

namespace Olvex::Content::Menus {

void AddSeasonEnds(Game::GameMainMenu& menu);

} // namespace Olvex::Content::Menus
