// The categories of units, by their task.
#pragma once

#include <cstdint>
#include <string_view>

namespace Olvex::Game {

// An army has two units of each of the first four. Extra units come with cards, missions and invasions. Nobody owns
// them, and they are found only by their ids.
enum class UnitCategory : int32_t { Shooter, Defender, Rusher, Explosive, Extra };

// In the order of the enumeration; text keys are made of them.
inline constexpr std::string_view UnitCategoryNames[] = {"Shooter", "Defender", "Rusher", "Explosive", "Extra"};
constexpr std::string_view NameOf(UnitCategory category) { return UnitCategoryNames[static_cast<size_t>(category)]; }

inline constexpr UnitCategory ArmyCategories[] = {UnitCategory::Shooter, UnitCategory::Defender, UnitCategory::Rusher,
                                                  UnitCategory::Explosive};

} // namespace Olvex::Game
