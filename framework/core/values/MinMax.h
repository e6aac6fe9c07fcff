// Ranges from which the game takes its values.
#pragma once

namespace Olvex::Framework {

// A designer sets both ends; the game draws, blends or limits with them. A range whose ends are turned round works
// backwards.
struct MinMax {
    float min = 0;
    float max = 0;

    constexpr float delta() const { return max - min; }
    constexpr float center() const { return (min + max) * 0.5f; }

    float Random() const; // both ends may be drawn
    float Clamp(float value) const;
    float Lerp(float t) const;
    float LerpAngle(float t) const; // the short way round, not wrapped
    float InverseLerp(float value) const;
    int Compare(float value) const; // -1 below, 0 within, 1 above
};

struct MinMaxInt {
    int min = 0;
    int max = 0;

    constexpr int delta() const { return max - min; }
    constexpr float center() const { return static_cast<float>(min + max) * 0.5f; }

    int Random() const; // the maximum is never drawn
    int Clamp(int value) const;
    int Lerp(float t) const; // to the nearest; a half goes to the even neighbour
    float InverseLerp(float value) const;
    int Compare(int value) const; // -1 below, 0 within, 1 above
};

} // namespace Olvex::Framework
