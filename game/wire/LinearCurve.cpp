/*
 * Adds limits and a progress value to the LevelRange calculations, so that those see only levels
 * from 1 and positive values.
 */
#include "game/wire/LinearCurve.h"

namespace Zub::Service {

double LinearCurve::MaxValueOfLevel(int level) const {
    return level < 1 ? 0 : LevelRange::MaxValueOfLevel(levels, startValue, level);
}

int LinearCurve::LevelOfValue(double value) const {
    return value <= 0 ? 0 : LevelRange::LevelOfValue(levels, startValue, value);
}

int LinearCurve::LevelOfValue(double value, float& percent) const {
    const int level = LevelOfValue(value);
    const double from = MaxValueOfLevel(level - 1);
    const double to = MaxValueOfLevel(level);
    // At level 0 both bounds are 0, and the test avoids dividing by zero.
    percent = to == from ? 0 : static_cast<float>((value - from) / (to - from));
    return level;
}

} // namespace Zub::Service
