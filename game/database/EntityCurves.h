// The curves by which a group of catalogue items grows with its levels.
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
    // Maps a level (0 for the first, 1 for the last) to a value's position in its range, 0 to 1.
    Engine::Curve defaultCurve = Engine::Curve::Linear(0, 0, 1, 1);

    // For designers; not used by the game.
    Engine::Curve upgradePrice;
    Engine::Curve upgradeTime;
    int maxIndexOffset = 100;

    Framework::Modules::LinearCurve* GetLinearCurve(std::string_view name) const; // on the same object, or none
};

} // namespace Olvex::Game
