// What the player is told and paid when a season has ended.
#pragma once

namespace Olvex::Game {
class GameMainMenu;
}

namespace Olvex::Content::Menus {

void AddSeasonEnds(Game::GameMainMenu& menu);

} // namespace Olvex::Content::Menus
