// What every scene with screens has once.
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
Game::IconMaker& MakeIconMaker(); // far below the scene, with a layer and a light of its own
Framework::InfoDialog& AddInfoDialog(Framework::MenuManager& menu); // with its three dialogs

} // namespace Olvex::Content::Menus
