// What the pages of units and of weapons have in common: their layout, and the looks of an upgrade at their foot.
#pragma once

#include "content/menus/common/Displays.h"
#include "game/menus/upgrades/TaskPanel.h"

namespace Olvex::Content::Menus {

// In the page's body: the list, the name over the model, and the panel about it with its main button.
inline constexpr Widgets::Spot ItemListSpot{Widgets::Start(0, 420), {}};
inline constexpr Widgets::Spot ItemNameSpot{Widgets::Middle(368), Widgets::Top(-14, 52)};
inline constexpr Widgets::Spot ItemPanelSpot{Widgets::End(0, 380), {}};
inline constexpr Widgets::Spot ItemFootSpot{Widgets::Inside(),
                                            Widgets::Bottom(Widgets::PanelPadding, Widgets::LargeButton)};

struct CostButton {
    Engine::Button& button;
    Cost cost;
};
CostButton AddCostButton(Engine::Object& parent, std::string name, const Widgets::Spot& spot, Widgets::Tone tone,
                         const Key& key);

struct TaskPanelParts {
    Game::TaskPanel& panel;
    Engine::Object& running;  // its progress, and the button
    Engine::Button& deliver;  // "Deliver now", with the price in gold
    Engine::Object& due;      // only the button
    Engine::Button& activate; // "Activate"
};

// Onto a box of the foot's size, which both looks fill. The caller switches them and wires them.
TaskPanelParts AddTaskPanel(Engine::Object& box);

} // namespace Olvex::Content::Menus
