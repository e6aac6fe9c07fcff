// The models that are shown while loot boxes are opened.
#pragma once

namespace Olvex::Content::Menus {

inline constexpr const char* LootBoxTemplate = "Menus/Loot box";
inline constexpr const char* MannequinTemplate = "Menus/Mannequin"; // a plain figure that wears the item which was won
inline constexpr const char* LootHighlightTemplate = "Menus/Loot highlight";

void RegisterLootModels();

} // namespace Olvex::Content::Menus
