// Objects of battles that are neither units nor weapons: crates, parachutes, kits, targets and so on. For ropes see
// effects/Lines.h.
#pragma once

#include <string_view>
#include <vector>

#include "engine/math/Box.h"
#include "engine/objects/Object.h"

namespace Olvex::Content {

// Their front is along z, and they stand on their origin unless noted otherwise.
enum class BattleProp {
    Crate,
    OwnCrateDrone, // its origin is in its middle; the crate hangs at its "Slot"
    FoeCrateDrone,
    Parachute, // its lines meet at the origin
    MedicalKit,
    AmmoBox,
    Decoy,
    LootBox,     // its "Lid" opens backwards, about the x axis
    RoundTarget, // the "Plate" of this and the next one falls backwards, about the x axis
    FigureTarget,
    FuelBarrel,
};

namespace BattleProps {

// Adds a child "Model" in the colour of its side. Throws for an unknown id.
Engine::Object& Add(Engine::Object& parent, BattleProp id);

Engine::Box BoundsOf(BattleProp id);
std::vector<BattleProp> Ids();
std::string_view NameOf(BattleProp id);

} // namespace BattleProps

} // namespace Olvex::Content
