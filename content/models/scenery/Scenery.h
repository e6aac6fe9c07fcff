// The visible part of the six maps. The battle adds the colliders and covers, and gets their sizes from here. Meshes
// are made when they are first shown, and then shared. The functions throw for an unknown map or name.
#pragma once

#include <string_view>
#include <vector>

#include "content/models/Daylight.h"
#include "engine/objects/Object.h"
#include "game/state/BattleScene.h"

namespace Olvex::Content {

// The origin of a prop is in the middle of its base, and its front is along z.
struct PlacedProp {
    std::string_view name;
    Engine::Vector3 position = {};
    float heading = 0; // in degrees, from z towards x
    float scale = 1;

    Engine::Matrix4 placement() const;
};

// The props that all maps have, each map in its own style. The numbers are width, height and depth of their colliders.
namespace Props {
inline constexpr std::string_view LowCover = "LowCover";           // 2.1 wide, 1.1 high, 0.6 thick
inline constexpr std::string_view OtherLowCover = "OtherLowCover"; // the same size with another look
inline constexpr std::string_view LongCover = "LongCover";         // 3.6, 1.1, 0.6
inline constexpr std::string_view HighCover = "HighCover";         // 2.1, 2.2, 0.6
inline constexpr std::string_view Terrace = "Terrace";             // 3, 1.4, 3; for a sniper
inline constexpr std::string_view Ramp = "Ramp";                   // 2.4, 1.4, 3.6; rises along z
inline constexpr std::string_view Barrel = "Barrel";               // 0.64, 0.92, 0.64; doesn't explode
inline constexpr std::string_view Crate = "Crate";                 // 1, 1, 1
} // namespace Props

namespace Scenery {

// Makes an object "Scenery" with light, sky, ground, horizon and all placed props. The ground is flat, at height 0.
// Some areas are free of solid things: the field (x ±12, z ±19), the ways in from both ends (up to z ±32), and four
// alleys, which are 4 m wide at z ±12 and reach to x ±19. Cameras must see 300 m far.
Engine::Object& Build(Game::BattleScene map);

// Puts the sun behind the player, so that he sees the lit side of his enemies. Build expects him at the end with
// negative z.
void TurnSun(Engine::Object& scenery, bool playerAtFarEnd);

// Adds a prop as a child with the prop's name.
Engine::Object& Add(Engine::Object& parent, Game::BattleScene map, const PlacedProp& prop);

// The collider of a prop, relative to the prop. Its size is 0 if the prop isn't solid, or nobody can get there. Only
// the ramp's collider isn't the whole box, but the wedge below the box's diagonal.
Engine::Box BoxOf(Game::BattleScene map, std::string_view prop);
// The box of a placed prop along the map's axes. It is larger than the prop if that isn't parallel to them.
Engine::Box FootprintOf(Game::BattleScene map, const PlacedProp& prop);

std::vector<PlacedProp> SolidsOf(Game::BattleScene map); // all props in Build that have a collider
std::vector<PlacedProp> CoversForShow();                 // covers of both sides, for pictures without a battle

std::vector<Game::BattleScene> Maps();
std::vector<std::string_view> PropsOf(Game::BattleScene map);
const Daylight& DaylightOf(Game::BattleScene map);

} // namespace Scenery

} // namespace Olvex::Content
