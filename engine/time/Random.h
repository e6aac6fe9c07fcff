// Chance: every draw of the system comes from here.
#pragma once

#include <cstdint>
#include <functional>

namespace Engine {

struct Vector3;

// The same seed gives the same draws, to the bit, on every machine. Until it is seeded it begins like seed 0. Each
// thread has draws and a seed of its own.
class Random {
public:
    static void Seed(uint64_t seed);
    static void SeedFromDevice(); // another run every time

    // A whole number from a up to, but not including, b; a when b is not above it. Nothing is drawn where there is no
    // choice.
    static int Range(int a, int b);
    // From a to b, both included.
    static float Range(float a, float b);
    // From 0 up to, but not including, 1.
    static float value();

    static Vector3 Direction();     // of length 1, all alike
    static Vector3 PointInSphere(); // of radius 1, evenly spread

    // All draws take their 64 bits from this source, until it is none again.
    static void Use(std::function<uint64_t()> source);

    // As long as one lives, draws come from a second source, for what is only seen or heard: a retuned effect must not
    // change what a seed plays.
    class ForShow {
    public:
        ForShow();
        ForShow(const ForShow&) = delete;
        ~ForShow();
    };
};

} // namespace Engine
