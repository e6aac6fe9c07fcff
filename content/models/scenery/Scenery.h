// What the six maps look like. It is only seen: colliders and covers are the battle's, which finds their measures here.
// A mesh is made when it is first shown, and shared. An unknown map or name is an error.
#pragma once

#include <string_view>
#include <vector>

#include "content/models/Daylight.h"
#include "engine/objects/Object.h"
#include "game/state/BattleScene.h"

namespace Olvex::Content {

// A prop stands on the middle of its foot, and its front looks along z.
struct PlacedProp {
    std::string_view name;
    Engine::Vector3 position = {};
    float heading = 0; // degrees from z towards x
    float scale = 1;

    Engine::Matrix4 placement() const;
};

// What every map has, in its own materials. The sizes are those of their boxes.
namespace Props {
inline constexpr std::string_view LowCover = "LowCover";           // 2.1 wide, 1.1 high, 0.6 thick
inline constexpr std::string_view OtherLowCover = "OtherLowCover"; // the same, for a change
inline constexpr std::string_view LongCover = "LongCover";         // 3.6, 1.1, 0.6
inline constexpr std::string_view HighCover = "HighCover";         // 2.1, 2.2, 0.6
inline constexpr std::string_view Terrace = "Terrace";             // 3, 1.4, 3: a sniper's
inline constexpr std::string_view Ramp = "Ramp";                   // 2.4, 1.4, 3.6: it rises along z
inline constexpr std::string_view Barrel = "Barrel";               // 0.64, 0.92, 0.64: one that doesn't explode
inline constexpr std::string_view Crate = "Crate";                 // 1, 1, 1
} // namespace Props

namespace Scenery {

// An object "Scenery" with light, sky, ground and horizon, and all that the map's list places. The ground is level at
// height 0. Nothing solid stands within x ±12 and z ±19, on the ways in from both ends up to z ±32, or in the four
// alleys, which are 4 wide at z ±12 and reach to x ±19. A camera must see 300 m far.
Engine::Object& Build(Game::BattleScene map);

// The sun stands behind the player's shoulder, so that the enemy is lit. As built, he is at the end where z is below 0.
void TurnSun(Engine::Object& scenery, bool playerAtFarEnd);

// A child, named as the prop.
Engine::Object& Add(Engine::Object& parent, Game::BattleScene map, const PlacedProp& prop);

// What is solid of a prop, in its own space: its collider. Without a size where nothing is, or nothing can get there.
// Only the ramp doesn't fill its box: it is the wedge below the diagonal.
Engine::Box BoxOf(Game::BattleScene map, std::string_view prop);
// The same where the prop stands, along the map's axes: larger than the prop when that stands askew.
Engine::Box FootprintOf(Game::BattleScene map, const PlacedProp& prop);

std::vector<PlacedProp> SolidsOf(Game::BattleScene map); // those that Build places and whose box has a size
std::vector<PlacedProp> CoversForShow();                 // of both sides: for pictures of a map without a battle

std::vector<Game::BattleScene> Maps();
std::vector<std::string_view> PropsOf(Game::BattleScene map);
const Daylight& DaylightOf(Game::BattleScene map);

} // namespace Scenery

} // namespace Olvex::Content
