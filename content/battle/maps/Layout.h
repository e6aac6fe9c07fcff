// Where covers and obstacles stand on each map. A layout describes only the player's half, which faces +z. The
// opponent's half is the same, turned by 180 degrees about the origin.
#pragma once

#include <cstdint>
#include <vector>

#include "content/models/scenery/Scenery.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/state/BattleScene.h"

namespace Olvex::Content {

// A point on the ground.
struct FieldPoint {
    float x = 0;
    float z = 0;

    Engine::Vector3 At(float height = 0) const { return {x, height, z}; }
};

// The wall in front of a cover.
enum class CoverKind {
    Open,
    Low,
    Long,    // a low wall that can be vaulted
    High,    // a high wall, only at the flanks: its occupant leans out towards the middle
    Terrace, // a low wall up on a terrace, with a ramp and a spawner behind it
};

// Who may use the cover.
enum class CoverUser {
    Unit,
    Commander, // also for units
    Sniper,
    Helicopter,
    Invader, // where invaders and buddies start; each layout has one, and nobody else is sent there
};

struct CoverSpot {
    uint16_t id; // below MirrorIds
    Game::CoverPosition position;
    CoverKind kind;
    CoverUser user;
    FieldPoint point; // where its occupant stands
};

struct Layout {
    static constexpr uint16_t MirrorIds = 100; // added to an id for the same cover on the other side

    Game::BattleScene id;
    std::vector<CoverSpot> covers; // between their walls must be gaps of at least 2.1 m, or walkers get stuck
    uint16_t start;                // id of the commander's first cover
    uint16_t friendsStart;
    std::vector<FieldPoint> barrels;
    std::vector<PlacedProp> obstacles = {}; // props of the map, low enough to fire over
};

const Layout& LayoutOf(Game::BattleScene map); // throws if the map has no layout

} // namespace Olvex::Content
