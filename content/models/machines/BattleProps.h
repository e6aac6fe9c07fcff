// What is dropped, carried, opened and shot at. A rope is a line: see effects/Lines.h.
#pragma once

#include <string_view>
#include <vector>

#include "engine/math/Box.h"
#include "engine/objects/Object.h"

namespace Olvex::Content {

// They look along z and stand on their origin, unless something else is said.
enum class BattleProp {
    Crate,
    OwnCrateDrone, // about its origin; the crate stands on its "Slot"
    FoeCrateDrone,
    Parachute, // its lines meet at the origin
    MedicalKit,
    AmmoBox,
    Decoy,
    LootBox,     // its "Lid" opens backwards, about x
    RoundTarget, // the "Plate" of both targets falls backwards, about x
    FigureTarget,
    FuelBarrel,
};

namespace BattleProps {

// A child "Model", in the colour of its side. An unknown id is an error.
Engine::Object& Add(Engine::Object& parent, BattleProp id);

Engine::Box BoundsOf(BattleProp id);
std::vector<BattleProp> Ids();
std::string_view NameOf(BattleProp id);

} // namespace BattleProps

} // namespace Olvex::Content
