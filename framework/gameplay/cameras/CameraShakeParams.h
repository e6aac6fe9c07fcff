// The settings of one kind of camera shake.
#pragma once

#include <vector>

#include "engine/math/Curve.h"
#include "engine/math/Vector3.h"

namespace Olvex::Framework {

struct CameraShakeParams {
    static constexpr Engine::Vector3 DefaultDirection{0, 0.2f, 0};

    int priority = 0;       // replaces a running shake of the same or a lower priority
    float duration = 1;     // seconds
    float frequency = 0.1f; // seconds of game time for one swing there and back
    float roll = 0.5f;      // degrees to each side
    float range = 50;       // metres from the source at which the shake has faded to nothing
    bool byDistance = true; // false: equally strong everywhere
    Engine::Curve intensity{Engine::CurveKey{0, 1}, Engine::CurveKey{1, 0}}; // over the whole duration
    std::vector<Engine::Vector3> directions = {DefaultDirection};            // in the camera's space; one a swing

    void Validate(); // limits all values to their valid ranges and adds missing ones
};

} // namespace Olvex::Framework
