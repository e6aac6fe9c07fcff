// Random numbers: the only source of them in the system.
#pragma once

#include <cstdint>
#include <functional>

namespace Engine {

struct Vector3;

// The same seed gives the same numbers on every machine. Without a call of Seed the seed is 0. Each thread has its own
// numbers and its own seed.
class Random {
public:
    static void Seed(uint64_t seed);
    static void SeedFromDevice(); // a different seed every time

    // A whole number from a up to, but not including, b. If that leaves only one or none, returns a without drawing a
    // number.
    static int Range(int a, int b);
    // From a to b, including both.
    static float Range(float a, float b);
    // From 0 up to, but not including, 1.
    static float value();

    static Vector3 Direction();     // of length 1, evenly distributed
    static Vector3 PointInSphere(); // of radius 1, evenly distributed

    // Takes the random bits from this source instead, except under ForShow; null ends that.
    static void Use(std::function<uint64_t()> source);

    // While an object of this class exists, numbers come from a second generator. It is for what is only seen or heard,
    // so that changing an effect doesn't change how a seed plays. Not for what falls or flies with a body of its own:
    // it may get into the way of something that counts.
    class ForShow {
    public:
        ForShow();
        ForShow(const ForShow&) = delete;
        ~ForShow();
    };
};

} // namespace Engine
