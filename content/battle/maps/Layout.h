// Where things stand on a map. A layout gives the half of the player's side, which faces +z; the other half is the
// same, turned about the origin.
#pragma once

#include <cstdint>
#include <vector>

#include "content/models/scenery/Scenery.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/state/BattleScene.h"

namespace Olvex::Content {

// On the ground.
struct FieldPoint {
    float x = 0;
    float z = 0;

    Engine::Vector3 At(float height = 0) const { return {x, height, z}; }
};

// What stands before a cover.
enum class CoverKind {
    Open,
    Low,
    Long,    // a low one that can be vaulted
    High,    // only at the flanks: its occupant leans inwards
    Terrace, // a low one up on a terrace, with a ramp and a spawner behind it
};

// Who comes there.
enum class CoverUser {
    Unit,
    Commander, // and units
    Sniper,
    Helicopter,
    Invader, // the start of invaders and buddies: one of a layout, to which nobody else is sent
};

struct CoverSpot {
    uint16_t id; // below MirrorIds
    Game::CoverPosition position;
    CoverKind kind;
    CoverUser user;
    FieldPoint point; // where its occupant stands
};

struct Layout {
    static constexpr uint16_t MirrorIds = 100; // by so much those of the other half are higher

    Game::BattleScene id;
    std::vector<CoverSpot> covers; // no gap between their walls is narrower than 2.1 m, or walkers jam
    uint16_t start;                // the cover of the commander
    uint16_t friendsStart;
    std::vector<FieldPoint> barrels;
    std::vector<PlacedProp> obstacles = {}; // of the map's props, and so low that all can fire over them
};

const Layout& LayoutOf(Game::BattleScene map); // an error when it has none

} // namespace Olvex::Content
