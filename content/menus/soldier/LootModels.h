// The templates of what stands before the camera while loot boxes are opened.
#pragma once

namespace Olvex::Content::Menus {

inline constexpr const char* LootBoxTemplate = "Menus/Loot box";
inline constexpr const char* MannequinTemplate = "Menus/Mannequin"; // wears what was won
inline constexpr const char* LootHighlightTemplate = "Menus/Loot highlight";

void RegisterLootModels();

} // namespace Olvex::Content::Menus
