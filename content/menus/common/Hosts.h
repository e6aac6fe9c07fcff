// Objects that each scene with menus needs once.
#pragma once

#include "engine/objects/Object.h"

namespace Olvex::Framework {
class InfoDialog;
class MenuManager;
} // namespace Olvex::Framework
namespace Olvex::Game {
class IconHost;
class IconMaker;
} // namespace Olvex::Game

namespace Olvex::Content::Menus {

Game::IconHost& MakeIconHost();
Game::IconMaker& MakeIconMaker(); // works far below the scene, on its own layer with its own light
Framework::InfoDialog& AddInfoDialog(Framework::MenuManager& menu); // shows its messages in dialogs of three sizes

} // namespace Olvex::Content::Menus
