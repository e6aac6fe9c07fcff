/*
 * Computes one layer of a sound as a wave. Layer::Play hands the layer and the playing to a
 * Player, which fixes the number of frames, fills them from the source and then changes them step
 * by step: overdrive, filters, beats and flutter, envelope, level. A layer without decay in a
 * looping sound goes round: its steady pitches and rates are adjusted to whole periods so that the
 * end meets the beginning, and it gets no envelope. Random values depend only on the seed and the
 * position, so they can be repeated.
 */
#include "content/sounds/mixing/Layer.h"

#include <numbers>

#include "content/sounds/mixing/Recordings.h"

namespace Olvex::Content::Mixing {

namespace {

constexpr float Turn = 2 * std::numbers::pi_v<float>;
constexpr size_t GlideStep = 8; // frames after which a changing pitch is updated

struct Overtone {
    float ratio, gain;
    float seconds; // time in which it falls to a third, in addition to the layer's decay
};
// The ratios must rise, because Ring stops at the first overtone that is too high.
constexpr Overtone MetalOvertones[] = {
    {1, 1, 9}, {1.59f, .7f, .4f}, {2.14f, .6f, .2f}, {2.76f, .7f, .12f}, {4.07f, .4f, .06f}, {5.4f, .3f, .03f},
};
constexpr Overtone ChimeOvertones[] = {{1, 1, 9}, {2, .35f, .15f}, {3, .12f, .07f}, {4, .16f, .03f}};
constexpr Overtone PluckOvertones[] = {
    {1, 1, 9},       {2, .7f, .6f},   {3, .45f, .35f}, {4, .22f, .22f},  {5, .08f, .16f},  {6, .14f, .12f},
    {7, .16f, .09f}, {8, .12f, .07f}, {9, .08f, .05f}, {11, .06f, .03f}, {13, .05f, .02f},
};

// A random number from -1 to 1 that only depends on seed and index, so that the game's own random numbers aren't used
// up.
float Scatter(uint32_t seed, size_t index) {
    // The 1 is added because seed 0 with index 0 would otherwise stay 0 through all the steps.
    uint64_t bits = ((uint64_t{seed} << 32) + index + 1) * 0x9E3779B97F4A7C15;
    bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9;
    bits = (bits ^ bits >> 27) * 0x94D049BB133111EB;
    return static_cast<float>(static_cast<int32_t>(bits >> 32)) / 2147483648.0f;
}

// Smooths the jump at phase 0. Its highest overtones would otherwise be audible as false tones (aliasing).
float Edge(float phase, float step) {
    if (phase < step) return -(1 - phase / step) * (1 - phase / step);
    if (phase > 1 - step) return (1 + (phase - 1) / step) * (1 + (phase - 1) / step);
    return 0;
}

// The phase runs from 0 to 1. With a step of 0.1, the plain values 0.9 at phase 0.95 and -0.9 at
// 0.05 become 0.65 and -0.65, so the jump is spread over two frames.
float SawAt(float phase, float step) { return 2 * phase - 1 - Edge(phase, step); }
float SquareAt(float phase, float step) {
    // Two saws half a period apart differ by -1 in the first half and by 1 in the second, away
    // from the jumps. The second phase is wrapped because Edge needs it between 0 and 1.
    return SawAt(phase, step) - SawAt(phase < 0.5f ? phase + 0.5f : phase - 0.5f, step);
}

// Plays a layer once.
class Player {
public:
    Player(const Layer& layer, const Playing& playing)
        : layer_(layer), playing_(playing), goesRound_(playing.loop && layer.decay == 0), wave_(Frames()) {}

    Wave Play() && {
        // Without frames, Fitted would divide by a length of 0.
        if (wave_.empty()) return {};
        Sound();
        Overdrive(wave_, layer_.drive);
        Colour(layer_.low, Filter::Pass::Low);
        Colour(layer_.high, Filter::Pass::High);
        Colour(layer_.band, Filter::Pass::Band);
        if (layer_.pulse.depth > 0) Pulse();
        if (layer_.flutter.depth > 0) Flutter();
        if (!goesRound_) Shape();
        Normalize(wave_, layer_.gain);
        return std::move(wave_);
    }

private:
    size_t Frames() const {
        size_t frames = playing_.room;
        if (layer_.decay > 0) frames = std::min(frames, FramesOf(layer_.attack + layer_.hold + layer_.decay));
        return frames;
    }

    // In a loop, changes the pitch to the nearest one that fits with whole periods.
    Glide Fitted(Glide pitch) const {
        if (!goesRound_) return pitch;
        const float seconds = static_cast<float>(wave_.size()) / Rate;
        // A loop of 2 seconds at 100.3 Hz would hold 200.6 periods; 201 are taken, which gives
        // 100.5 Hz. At least one period is kept. Only `from` counts, so a fitted pitch doesn't
        // glide.
        return std::max(std::round(pitch.from * seconds), 1.0f) / seconds;
    }

    // Calls `visit` for each frame, with the number of periods so far and the part of a period that a frame takes.
    void Run(Glide pitch, const Layer::Sway& vibrato, const auto& visit) {
        const Glide sway = Fitted(vibrato.rate);
        double periods = 0, sways = 0;
        float step = 0;
        for (size_t i = 0; i < wave_.size(); ++i) {
            if (i % GlideStep == 0) {
                step = pitch.At(i) / Rate;
                if (vibrato.depth > 0) step *= 1 + vibrato.depth * std::sin(Turn * Phase(sways));
                sways += GlideStep * sway.At(i) / Rate;
            }
            visit(i, periods, step);
            periods += step;
        }
    }

    static float Phase(double periods) { return static_cast<float>(periods - std::floor(periods)); }

    void Oscillate(const auto& shape) {
        Run(Fitted(layer_.pitch * playing_.pitch), layer_.vibrato,
            [&](size_t i, double periods, float step) { wave_[i] = shape(Phase(periods), step); });
    }

    void Sound() {
        using enum Layer::Source;
        switch (layer_.source) {
            case Noise:
                return Hiss();
            case Crackle:
                return Sputter();
            case Sine:
                return Oscillate([](float phase, float) { return std::sin(Turn * phase); });
            case Saw:
                return Oscillate(SawAt);
            case Square:
                return Oscillate(SquareAt);
            case Metal:
                return Ring(MetalOvertones);
            case Chime:
                return Ring(ChimeOvertones);
            case Pluck:
                return Ring(PluckOvertones);
            case Recording:
                return Replay();
        }
    }

    void Hiss() {
        for (size_t i = 0; i < wave_.size(); ++i) wave_[i] = Scatter(playing_.seed, i);
    }

    // Random clicks: many quiet ones and a few loud ones.
    void Sputter() {
        Run(layer_.pitch, {}, [&](size_t i, double, float chance) {
            // A frame clicks with the probability `chance`, so a pitch of 30 gives about 30 clicks
            // a second.
            if (std::abs(Scatter(playing_.seed, i)) >= chance) return;
            // Needs another seed, since the number above is already known to be below `chance` and
            // would make each click tiny. Squaring with the sign kept then turns 0.9 into 0.81 but
            // 0.1 into 0.01.
            const float size = Scatter(~playing_.seed, i);
            wave_[i] = size * std::abs(size);
        });
    }

    void Ring(std::span<const Overtone> overtones) {
        for (const Overtone& overtone : overtones) {
            const double pitch = layer_.pitch.from * playing_.pitch * overtone.ratio;
            if (pitch > 0.4 * Rate) break;
            // Each value of a decaying sine wave is calculated from the two before it.
            const double kept = std::exp(-1.0 / (overtone.seconds * Rate));
            const double pull = 2 * kept * std::cos(Turn * pitch / Rate);
            double now = 0, next = overtone.gain * std::sin(Turn * pitch / Rate);
            // After 12 times `seconds` the overtone has fallen to about 0.000006 of its gain, so
            // the rest is left out: with 0.03 seconds it ends after 0.36.
            for (float& value : std::span(wave_).first(std::min(wave_.size(), FramesOf(12 * overtone.seconds)))) {
                value += static_cast<float>(now);
                now = std::exchange(next, pull * next - kept * kept * now);
            }
        }
    }

    void Replay() {
        const std::shared_ptr<const Wave> recording = RecordingOf(layer_.recording);
        const Wave& values = *recording;
        const auto fade = static_cast<float>(FramesOf(0.01));
        const size_t first = FramesOf(layer_.skipped);
        size_t heard = 0;
        // Run divides by Rate, so multiplying by it makes the position count values of the
        // recording: one per frame at pitch 1, two at pitch 2.
        Run(layer_.pitch * (playing_.pitch * Rate), layer_.vibrato, [&](size_t i, double position, float) {
            const size_t at = first + static_cast<size_t>(position);
            if (at + 1 >= values.size()) return;
            const float left = std::min(static_cast<float>(values.size() - at) / fade, 1.0f);
            wave_[i] = left * (values[at] + (values[at + 1] - values[at]) * Phase(position));
            heard = i + 1;
        });
        // Cuts off the silence after the end of the recording. A loop keeps its full length, to
        // which its other rates are fitted.
        if (!goesRound_) wave_.resize(heard);
    }

    void Colour(const Filter& filter, Filter::Pass pass) {
        Filter{filter.cutoff * playing_.pitch, filter.q}.Apply(wave_, pass, goesRound_);
    }

    // The volume rises at the beginning of each beat, and falls until the next.
    void Pulse() {
        Run(Fitted(layer_.pulse.rate), {}, [&](size_t i, double beats, float) {
            const float phase = Phase(beats);
            const float fall = (1 - phase) * (1 - phase);
            // The rise reaches 1 after a sixteenth of the beat, where the fall takes over, since
            // 15/16 to the fourth power is about 0.77. At half a beat 0.08 is left; with a depth
            // of 0.5 the volume is then 0.54.
            wave_[i] *= 1 - layer_.pulse.depth * (1 - std::min(phase * 16, fall * fall / 0.77f));
        });
    }

    // The volume changes smoothly between random values.
    void Flutter() {
        const Glide rate = Fitted(layer_.flutter.rate);
        const auto heights = static_cast<size_t>(std::round(rate.from * static_cast<float>(wave_.size()) / Rate));
        const auto height = [&](size_t index) {
            // In a loop the last height leads back to the first: 3 changes a second over 2 seconds
            // give 6 heights, and index 6 is 0 again. Fitted ensures at least one, so the
            // remainder is defined. The altered seed keeps the heights apart from the layer's
            // noise.
            return std::abs(Scatter(playing_.seed ^ 0xF1u, goesRound_ ? index % heights : index));
        };
        Run(rate, {}, [&](size_t i, double passed, float) {
            const auto index = static_cast<size_t>(passed);
            const float share = Phase(passed);
            const float from = height(index);
            wave_[i] *=
                1 - layer_.flutter.depth * (from + (height(index + 1) - from) * share * share * (3 - 2 * share));
        });
    }

    void Shape() {
        const size_t attack = FramesOf(layer_.attack);
        for (size_t i = 0; i < std::min(attack, wave_.size()); ++i) {
            const float share = static_cast<float>(i) / static_cast<float>(attack);
            wave_[i] *= share * share;
        }
        if (layer_.decay == 0) return;
        // The factor per frame that brings the volume to a thousandth after `decay` seconds, which
        // is where Frames ends the wave if the room suffices.
        const double kept = std::pow(0.001, 1.0 / (layer_.decay * Rate));
        double level = 1;
        for (size_t i = attack + FramesOf(layer_.hold); i < wave_.size(); ++i) {
            wave_[i] *= static_cast<float>(level *= kept);
        }
    }

    const Layer& layer_;
    const Playing& playing_;
    const bool goesRound_;
    // Must stay behind the references, because Frames reads them while this member is initialized.
    Wave wave_;
};

} // namespace

Wave Layer::Play(const Playing& playing) const { return Player(*this, playing).Play(); }

} // namespace Olvex::Content::Mixing
