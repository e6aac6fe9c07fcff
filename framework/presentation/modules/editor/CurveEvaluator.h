// Settings for a tool that previews a curve. Not used in the game.
#pragma once

#include "engine/math/Curve.h"
#include "engine/objects/Component.h"
#include "framework/core/values/MinMax.h"

namespace Olvex::Framework::Modules {

class CurveEvaluator : public Engine::Component {
public:
    Engine::Curve curve;
    int max = 100;
    MinMaxInt map{1, 200};
    MinMaxInt view{1, 20};
};

} // namespace Olvex::Framework::Modules
