// Measures properties of a sound: loudness, pitch and rhythm.
#pragma once

#include <numbers>
#include <numeric>

#include "engine/sound/SoundClip.h"

class Ear {
public:
    // Mixes both channels into one. `stride`: how many frames to combine into one; this keeps the low tones and is
    // faster.
    explicit Ear(const Engine::SoundClip& clip, size_t stride = 1)
        : rate(clip.samples()->rate / static_cast<double>(stride)), wave(clip.samples()->frames() / stride) {
        const size_t group = stride * static_cast<size_t>(clip.samples()->channels);
        const int16_t* value = clip.samples()->values.data();
        for (double& frame : wave) {
            for (size_t i = 0; i < group; ++i) frame += *value++;
            frame /= 32768.0 * static_cast<double>(group);
        }
    }

    double rate;
    std::vector<double> wave;

    size_t FramesOf(double seconds) const { return static_cast<size_t>(seconds * rate); }
    std::span<const double> Stretch(double from, double seconds) const {
        const std::span<const double> rest = std::span(wave).subspan(FramesOf(from));
        return rest.first(std::min(rest.size(), FramesOf(seconds)));
    }

    static double Energy(std::span<const double> part) {
        return std::inner_product(part.data(), part.data() + part.size(), part.data(), 0.0);
    }

    // The loudness of the loudest fifth of a second, in decibels.
    double Loudness() const {
        double most = 0;
        for (double from = 0; FramesOf(from) < wave.size(); from += 0.1)
            most = std::max(most, Energy(Stretch(from, 0.2)));
        return 10 * std::log10(most / (0.2 * rate));
    }

    // The frequency around which most of the energy lies.
    double Brightness() const {
        std::vector<double> slope(wave.size());
        std::adjacent_difference(wave.begin(), wave.end(), slope.begin());
        return std::sqrt(Energy(slope) / Energy(wave)) * rate / (2 * std::numbers::pi);
    }

    // How much energy a part has at one frequency.
    double Power(std::span<const double> part, double pitch) const {
        const double pull = 2 * std::cos(2 * std::numbers::pi * pitch / rate);
        double last = 0, before = 0;
        for (const double *value = part.data(), *end = value + part.size(); value != end; ++value) {
            const double now = *value + pull * last - before;
            before = last;
            last = now;
        }
        return last * last + before * before - pull * last * before;
    }
};
