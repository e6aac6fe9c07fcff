// How the items of a group of the catalogue grow with their levels.
#pragma once

#include <string_view>

#include "engine/math/Curve.h"
#include "engine/objects/Component.h"

namespace Olvex::Framework::Modules {
class LinearCurve;
}

namespace Olvex::Game {

class EntityCurves : public Engine::Component {
public:
    // From the first level to the last, 0 to 1: where a value lies in its range.
    Engine::Curve defaultCurve = Engine::Curve::Linear(0, 0, 1, 1);

    // For designers; the game reads none of them.
    Engine::Curve upgradePrice;
    Engine::Curve upgradeTime;
    int maxIndexOffset = 100;

    Framework::Modules::LinearCurve* GetLinearCurve(std::string_view name) const; // on the same object, or none
};

} // namespace Olvex::Game
