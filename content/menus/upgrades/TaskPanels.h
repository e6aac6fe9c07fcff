// The two looks of a running upgrade, at the foot of the pages of units and of weapons.
#pragma once

#include "content/menus/Screens.h"
#include "game/menus/upgrades/TaskPanel.h"

namespace Olvex::Content::Menus {

struct TaskPanelParts {
    Game::TaskPanel& panel;
    Engine::Object& running;  // its progress, and the button
    Engine::Button& deliver;  // "Deliver now", with the price in gold
    Engine::Object& due;      // only the button
    Engine::Button& activate; // "Activate"
};

// Onto a box of about 330 by a large button's height, which both looks fill. The caller switches them and wires them.
TaskPanelParts AddTaskPanel(Engine::Object& box);

} // namespace Olvex::Content::Menus
