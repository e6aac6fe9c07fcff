// Moves what is pooled for both sides to one of them.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Framework::Dynamics {
class ExplosionParams;
}
namespace Olvex::Framework::Weapons {
class Weapon;
}

namespace Olvex::Game {

// Its object keeps its layer and tag, and so does all below it.
class StopLayerValidation : public Engine::Component {};

namespace LayerValidator {

// The whole tree gets the side's tag; what lies on a layer of the other side goes to that layer's twin.
void Validate(Engine::Object& root, bool player);
// What the selected slot hits follows the weapon's source. One of no side changes nothing.
void Validate(Framework::Weapons::Weapon& weapon);
// A blast of this side hurts the other one only.
void Validate(Framework::Dynamics::ExplosionParams& blast, bool player);

} // namespace LayerValidator

} // namespace Olvex::Game
