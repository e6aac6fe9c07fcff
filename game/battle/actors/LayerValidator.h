// Moves pooled objects, which serve both sides, to the layers and the tag of one side.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Framework::Dynamics {
class ExplosionParams;
}
namespace Olvex::Framework::Weapons {
class Weapon;
}

namespace Olvex::Game {

// Marks an object that keeps its layer and tag, as do all objects below it.
class StopLayerValidation : public Engine::Component {};

namespace LayerValidator {

// Gives the whole tree the side's tag, and moves objects from the other side's layers to the same layers of this side.
void Validate(Engine::Object& root, bool player);
// Sets what the weapon's selected slot can hit, by the side of the weapon's source. Without a side only a flame
// changes: it stops at the ground and at walls.
void Validate(Framework::Weapons::Weapon& weapon);
// Makes a blast of this side hurt only the other side.
void Validate(Framework::Dynamics::ExplosionParams& blast, bool player);

} // namespace LayerValidator

} // namespace Olvex::Game
