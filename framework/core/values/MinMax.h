// Ranges of numbers.
#pragma once

namespace Olvex::Framework {

// A designer sets both ends. The game draws a random value from the range, blends between its ends or limits a value to
// it. `min` may be greater than `max`.
struct MinMax {
    float min = 0;
    float max = 0;

    constexpr float delta() const { return max - min; }
    constexpr float center() const { return (min + max) * 0.5f; }

    float Random() const; // including both ends
    float Clamp(float value) const;
    float Lerp(float t) const;
    float LerpAngle(float t) const; // the short way round; not kept within 0..360
    float InverseLerp(float value) const;
    int Compare(float value) const; // -1 below, 0 within, 1 above
};

struct MinMaxInt {
    int min = 0;
    int max = 0;

    constexpr int delta() const { return max - min; }
    constexpr float center() const { return static_cast<float>(min + max) * 0.5f; }

    int Random() const; // excluding the maximum
    int Clamp(int value) const;
    int Lerp(float t) const; // rounded; halves go to the even number
    float InverseLerp(float value) const;
    int Compare(int value) const; // -1 below, 0 within, 1 above
};

} // namespace Olvex::Framework
