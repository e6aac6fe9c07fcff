// How a camera is shaken.
#pragma once

#include <vector>

#include "engine/math/Curve.h"
#include "engine/math/Vector3.h"

namespace Olvex::Framework {

struct CameraShakeParams {
    static constexpr Engine::Vector3 DefaultDirection{0, 0.2f, 0};

    int priority = 0;       // a running shake gives way to one of the same or a higher priority
    float duration = 1;     // seconds
    float frequency = 0.1f; // seconds of one swing there and back
    float roll = 0.5f;      // degrees to each side
    float range = 50;       // from the source, at which nothing is left of it
    bool byDistance = true; // else it is as strong everywhere
    Engine::Curve intensity{Engine::CurveKey{0, 1}, Engine::CurveKey{1, 0}}; // stretched over the duration
    std::vector<Engine::Vector3> directions = {DefaultDirection};            // along the camera's axes; one a swing

    void Validate(); // brings all within its limits and fills in what is missing
};

} // namespace Olvex::Framework
