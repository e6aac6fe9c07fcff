// Where a battle takes place.
#pragma once

#include <cstdint>
#include <string_view>

namespace Olvex::Game {

enum class BattleScene : uint8_t { Random, Village, Port, Road, BrokenCity, SnowField, Factory, Max };

// By number: the scenes themselves, and their text keys.
inline constexpr std::string_view BattleSceneNames[] = {"Random",     "Village",   "Port",   "Road",
                                                        "BrokenCity", "SnowField", "Factory"};

} // namespace Olvex::Game
