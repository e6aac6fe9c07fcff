// One component of a sound: a sound source with filters and an envelope. Times are in seconds, pitches in Hz.
//
//     Noise().Low({4000, 400, .06}).Decay(.2).Gain(.8)
#pragma once

#include <cstdint>
#include <string_view>

#include "content/sounds/mixing/Wave.h"

namespace Olvex::Content::Mixing {

// Parameters for playing a layer.
struct Playing {
    float pitch = 1;   // multiplied with all pitches and filter frequencies
    uint32_t seed = 0; // for all random parts of the sound
    size_t room = 0;   // length in frames; the rest is cut off
    bool loop = false; // layers without decay then fill the length with whole periods
};

struct Layer {
    enum class Source { Noise, Crackle, Sine, Saw, Square, Metal, Chime, Pluck, Recording };

    struct Sway {
        Glide rate;
        float depth = 0;
    };

    Source source = Source::Noise;
    Glide pitch;
    std::string_view recording;
    float skipped = 0; // seconds skipped at the beginning of the recording

    Filter low, high, band;
    float drive = 0;

    float at = 0;
    float attack = 0.0005f;
    float hold = 0;
    float decay = 0; // 0: the layer lasts until the end
    float gain = 1;

    Sway vibrato, pulse, flutter;

    int count = 1;
    float interval = 0;

    // ---- Sound colour ----
    Layer Low(Glide cutoff, float q = 0.7f) const { return With(&Layer::low, {cutoff, q}); }
    Layer High(Glide cutoff, float q = 0.7f) const { return With(&Layer::high, {cutoff, q}); }
    Layer Band(Glide middle, float q = 2) const { return With(&Layer::band, {middle, q}); }
    Layer Drive(float amount) const { return With(&Layer::drive, amount); } // distortion, applied before the filters

    // ---- Time and volume ----
    Layer At(float time) const { return With(&Layer::at, time); }
    Layer Skip(float time) const { return With(&Layer::skipped, time); }
    Layer Swell(float time) const { return With(&Layer::attack, time); }
    Layer Hold(float time) const { return With(&Layer::hold, time); }
    Layer Decay(float time) const { return With(&Layer::decay, time); } // until it is 60 dB quieter
    Layer Gain(float peak) const { return With(&Layer::gain, peak); }   // the peak after all filters
    Layer Repeat(int times, float every) const { return With(&Layer::count, times).With(&Layer::interval, every); }

    // ---- Modulation; `depth` is a share of the pitch or the volume ----
    Layer Vibrato(Glide rate, float depth) const { return With(&Layer::vibrato, {rate, depth}); }
    Layer Pulse(Glide rate, float depth = 1) const { return With(&Layer::pulse, {rate, depth}); } // sharp beats
    Layer Flutter(float rate, float depth) const { return With(&Layer::flutter, {rate, depth}); } // irregular

    Wave Play(const Playing& playing) const; // once, without its delay (`at`)

private:
    template <class T>
    Layer With(T Layer::* field, const T& value) const {
        Layer changed = *this;
        changed.*field = value;
        return changed;
    }
};

inline Layer Noise() { return {}; }
inline Layer Crackle(Glide perSecond) { return {Layer::Source::Crackle, perSecond}; }
inline Layer Sine(Glide pitch) { return {Layer::Source::Sine, pitch}; }
inline Layer Saw(Glide pitch) { return {Layer::Source::Saw, pitch}; }
inline Layer Square(Glide pitch) { return {Layer::Source::Square, pitch}; }
inline Layer Metal(float pitch) { return {Layer::Source::Metal, pitch}; } // struck metal; overtones out of tune
inline Layer Chime(float pitch) { return {Layer::Source::Chime, pitch}; } // struck metal; overtones in tune
inline Layer Pluck(float pitch) { return {Layer::Source::Pluck, pitch}; } // a plucked string
inline Layer Recording(std::string_view name, Glide speed = 1) { return {Layer::Source::Recording, speed, name}; }

} // namespace Olvex::Content::Mixing
