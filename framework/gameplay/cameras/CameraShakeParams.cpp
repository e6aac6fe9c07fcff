/*
 * Brings the settings of a shake into usable ranges, in place.
 */
#include "framework/gameplay/cameras/CameraShakeParams.h"

namespace Olvex::Framework {

void CameraShakeParams::Validate() {
    duration = std::max(duration, 0.1f);
    // The duration is the upper bound here, so it has to be corrected first; otherwise it could be
    // below 0.02.
    frequency = std::clamp(frequency, 0.02f, duration);
    roll = std::max(roll, 0.0f);
    range = std::max(range, 0.0f);
    if (intensity.keys().empty()) intensity.Add({0, 1});
    if (intensity.keys().size() == 1) intensity.Add({intensity.lastTime() + 1, 0});
    if (directions.empty()) directions.push_back(DefaultDirection);
}

} // namespace Olvex::Framework
