#include "engine/time/Random.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cmath>
#include <random>

#include "engine/math/Vector3.h"

namespace Engine {

namespace {

// The generator xoshiro256** by Blackman and Vigna, with its state filled by splitmix64.
class Generator {
public:
    constexpr explicit Generator(uint64_t seed) {
        for (uint64_t& word : state_) {
            seed += 0x9E3779B97F4A7C15;
            uint64_t mixed = seed;
            mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9;
            mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
            word = mixed ^ (mixed >> 31);
        }
    }

    uint64_t Next() {
        auto& [a, b, c, d] = state_;
        const uint64_t result = std::rotl(b * 5, 7) * 9;
        const uint64_t shifted = b << 17;
        c ^= a;
        d ^= b;
        b ^= c;
        a ^= d;
        c ^= shifted;
        d = std::rotl(d, 45);
        return result;
    }

private:
    std::array<uint64_t, 4> state_{};
};

// One for each thread, so that a server beside the game can't change the game's numbers.
constinit thread_local Generator generator(0);
constinit thread_local Generator showGenerator(~uint64_t{0});
constinit thread_local int showCount = 0; // number of existing ForShow objects
std::function<uint64_t()> replacement;

uint64_t Draw() {
    if (showCount > 0) return showGenerator.Next();
    return replacement ? replacement() : generator.Next();
}

constexpr int FloatBits = 24;
float DrawWhole() { return static_cast<float>(Draw() >> (64 - FloatBits)); } // exactly representable: 0 to 2^24 - 1

} // namespace

void Random::Seed(uint64_t seed) {
    generator = Generator(seed);
    showGenerator = Generator(~seed);
}

void Random::SeedFromDevice() {
    std::random_device device;
    Seed(static_cast<uint64_t>(device()) << 32 | device());
}

int Random::Range(int a, int b) {
    if (int64_t{b} - a <= 1) return a;
    const uint64_t width = static_cast<uint64_t>(int64_t{b} - a);
    const uint64_t draw = Draw();
    // The high part of the 96-bit product is evenly distributed for any width.
    const uint64_t offset = ((draw >> 32) * width + ((draw & 0xFFFFFFFF) * width >> 32)) >> 32;
    return static_cast<int>(a + static_cast<int64_t>(offset));
}

float Random::Range(float a, float b) {
    const float part = DrawWhole() / ((1 << FloatBits) - 1);
    const auto [low, high] = std::minmax(a, b);
    return std::clamp(a * (1 - part) + b * part, low, high);
}

float Random::value() { return DrawWhole() / (1 << FloatBits); }

// Tries random points, since sines and cosines differ between machines. The number of tries is limited, as a replaced
// source may repeat itself.
Vector3 Random::PointInSphere() {
    for (int trial = 0; trial < 100; ++trial) {
        const float x = Range(-1.0f, 1.0f);
        const float y = Range(-1.0f, 1.0f);
        const float z = Range(-1.0f, 1.0f);
        const Vector3 point(x, y, z);
        if (point.squaredLength() <= 1) return point;
    }
    return Vector3::Zero;
}

Vector3 Random::Direction() {
    for (int trial = 0; trial < 100; ++trial) {
        const Vector3 point = PointInSphere();
        if (point.squaredLength() > 1e-4f) return point.normalized();
    }
    return Vector3::Forward;
}

void Random::Use(std::function<uint64_t()> source) { replacement = std::move(source); }

Random::ForShow::ForShow() { ++showCount; }
Random::ForShow::~ForShow() { --showCount; }

} // namespace Engine
