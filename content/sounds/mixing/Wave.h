// The operations for mixing sounds. They have no common state, so any thread may use them.
#pragma once

#include <cmath>
#include <span>
#include <vector>

#include "engine/sound/SoundClip.h"

namespace Olvex::Content::Mixing {

constexpr int Rate = 44'100;

using Wave = std::vector<float>; // the samples of one channel

size_t FramesOf(double seconds);
inline float Semitones(float steps) { return std::exp2(steps / 12); } // as a factor of the frequency

// A value, usually a pitch, that is constant, or changes to another one within some seconds and stays there. It changes
// by equal factors in equal times, so that a pitch seems to rise or fall evenly.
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

    Glide cutoff;   // in Hz; 0: no filter
    float q = 0.7f; // higher values give a narrower, more resonant filter

    // For a loop, the result is as if it had been playing for ever, so that its ends fit.
    void Apply(Wave& wave, Pass pass, bool loop = false) const;
};

// The reverberation of the surroundings.
struct Room {
    float wet = 0;     // its volume
    float seconds = 1; // until it is 60 dB quieter
    float echo = 0;    // volume of an echo from two distant walls, for outdoor sounds
    float size = 1;    // slightly different sizes for left and right make a stereo effect

    Wave Answer(const Wave& dry, bool loop) const;
};

float PeakOf(std::span<const float> wave);
void Scale(Wave& wave, float factor);
void Normalize(Wave& wave, float peak = 1);
void Overdrive(Wave& wave, float amount); // distorts by rounding off the peaks; 1 is gentle

// Adds a wave at a position. What is beyond the end is cut off, or added at the beginning of a loop.
void Add(Wave& to, std::span<const float> wave, size_t at, float gain, bool loop);

// The last step of each sound: sets the highest peak to the given decibels. Unless it is a loop, the beginning and the
// end are faded.
Engine::Samples Finish(std::vector<Wave> channels, float peak, bool loop);

} // namespace Olvex::Content::Mixing
