// The common parts of the units page and the weapons page: their layout, and the panel for a running upgrade.
#pragma once

#include "content/menus/common/Displays.h"
#include "game/menus/upgrades/TaskPanel.h"

namespace Olvex::Content::Menus {

// Places in the page's body: the list, the model's stage with the name above it, the panel with the item's values, and
// the main button at its bottom.
inline constexpr float ItemListWidth = 420, ItemPanelWidth = 380;
inline constexpr Widgets::Spot ItemListSpot{Widgets::Start(0, ItemListWidth), {}};
inline constexpr Widgets::Span ItemStage = Widgets::Between(ItemListWidth, ItemPanelWidth);
inline constexpr Widgets::Spot ItemNameSpot{Widgets::Middle(368), Widgets::Top(-14, 52)};
inline constexpr Widgets::Spot ItemPanelSpot{Widgets::End(0, ItemPanelWidth), {}};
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
    Engine::Object& running;  // the progress, and the button to finish the upgrade at once
    Engine::Button& deliver;  // "Deliver now", with the price in gold
    Engine::Object& due;      // only the button to accept the finished upgrade
    Engine::Button& activate; // "Claim"
};

// Adds both states to a box of ItemFootSpot's size. The caller switches between them and connects the buttons.
TaskPanelParts AddTaskPanel(Engine::Object& box);

} // namespace Olvex::Content::Menus
