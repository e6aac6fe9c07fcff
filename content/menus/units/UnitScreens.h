// The units page and its parts.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Game {
class ActiveUnitsDialog;
class MyUnitsTab;
class TrainUnitDialog;
} // namespace Olvex::Game

namespace Olvex::Content::Menus {

void AddUnitScreens(Home& home);

Game::MyUnitsTab& AddUnitList(Engine::Object& panel);
Game::TrainUnitDialog& AddTrainDialog(Engine::Object& page);
Game::ActiveUnitsDialog& AddActiveUnitsDialog(Framework::MenuManager& menu);

} // namespace Olvex::Content::Menus
