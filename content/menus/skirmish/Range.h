// The shooting range that is visible behind the skirmish page.
#pragma once

namespace Olvex::Game {
class SkirmishScene;
}

namespace Olvex::Content::Menus {

Game::SkirmishScene& BuildRange(); // inactive at first

} // namespace Olvex::Content::Menus
