// Sound while it is being mixed, and what can be done to it. Nothing here has state: any thread may mix.
#pragma once

#include <cmath>
#include <span>
#include <vector>

#include "engine/sound/SoundClip.h"

namespace Olvex::Content::Mixing {

constexpr int Rate = 44'100;

using Wave = std::vector<float>; // one channel

size_t FramesOf(double seconds);
inline float Semitones(float steps) { return std::exp2(steps / 12); } // as a factor

// A pitch that stays, or goes evenly to another and stays there.
struct Glide {
    float from = 0, to = 0;
    float seconds = 1;

    constexpr Glide() = default;
    constexpr Glide(float steady) : from(steady), to(steady) {}
    constexpr Glide(float from, float to, float seconds) : from(from), to(to), seconds(seconds) {}

    float At(size_t frame) const;
    Glide operator*(float factor) const { return {from * factor, to * factor, seconds}; }
};

struct Filter {
    enum class Pass { Low, Band, High };

    Glide cutoff;   // 0: there is no filter
    float q = 0.7f; // the higher, the narrower, and the more it rings

    // A loop comes out as if it had always been going round.
    void Apply(Wave& wave, Pass pass, bool loop = false) const;
};

// What the surroundings give back.
struct Room {
    float wet = 0;     // how much of it
    float seconds = 1; // until it is 60 dB down
    float echo = 0;    // of two walls outdoors
    float size = 1;    // two rooms of nearly one size answer differently: one for each ear

    Wave Answer(const Wave& dry, bool loop) const;
};

float PeakOf(std::span<const float> wave);
void Scale(Wave& wave, float factor);
void Normalize(Wave& wave, float peak = 1);
void Overdrive(Wave& wave, float amount); // rounds its peaks off, which makes it dense; 1 is gentle

// What reaches beyond the end is dropped; in a loop it comes round to the beginning.
void Add(Wave& to, std::span<const float> wave, size_t at, float gain, bool loop);

// The last step. Its highest peak is so many decibels; unless it is a loop, it begins and ends in silence.
Engine::Samples Finish(std::vector<Wave> channels, float peak, bool loop);

} // namespace Olvex::Content::Mixing
