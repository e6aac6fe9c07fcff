// The shooting range behind the skirmish page.
#pragma once

namespace Olvex::Game {
class SkirmishScene;
}

namespace Olvex::Content::Menus {

Game::SkirmishScene& BuildRange(); // switched off

} // namespace Olvex::Content::Menus
