// The maps of the game. The numbers are stored.
#pragma once

#include <cstdint>
#include <string_view>

namespace Olvex::Game {

enum class BattleScene : uint8_t { Random, Village, Port, Road, BrokenCity, SnowField, Factory, Max };

// The names of the scenes, which are also their text keys. Indexed by BattleScene.
inline constexpr std::string_view BattleSceneNames[] = {"Random",     "Village",   "Port",   "Road",
                                                        "BrokenCity", "SnowField", "Factory"};

} // namespace Olvex::Game
