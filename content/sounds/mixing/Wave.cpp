/*
 * Shapes and combines waves for the mixing of sounds. Filter::Apply and Room::Answer send a wave
 * frame by frame through a Resonator or a Reverberation, which live only for that call. Both
 * remember earlier frames, so frames must be passed in order, and a loop is first led in with its
 * own end. Finish comes last, since it turns the floats into 16-bit samples.
 */
#include "content/sounds/mixing/Wave.h"

#include <numbers>

#include "engine/math/Round.h"

namespace Olvex::Content::Mixing {

namespace {

constexpr size_t TuningStep = 16; // frames after which a changing cutoff is updated
constexpr float Floor = 1e-15f;   // added to avoid extremely small numbers, with which processors are slow

// A state variable filter made of two integrators. It stays stable even if its frequency changes fast.
class Resonator {
public:
    void Tune(float cutoff, float q) {
        // The tangent grows without bound towards half the sample rate, so the cutoff is held at
        // 0.45 of the rate, which is 19845 Hz.
        slope_ = std::tan(std::numbers::pi_v<float> * std::min(cutoff / Rate, 0.45f));
        damping_ = 1 / q;
        scale_ = 1 / (1 + slope_ * (slope_ + damping_));
    }

    float Next(float value, Filter::Pass pass) {
        // Solves for the high part first, from the input and the two stored states; band and low
        // then follow from it. Thus one step yields all three, and `pass` only selects one.
        const float high = (value + Floor - (damping_ + slope_) * first_ - second_) * scale_;
        const float band = slope_ * high + first_;
        const float low = slope_ * band + second_;
        first_ = band + slope_ * high + Floor;
        second_ = low + slope_ * band;
        return pass == Filter::Pass::Low ? low : pass == Filter::Pass::Band ? band : high;
    }

private:
    float slope_ = 0, damping_ = 0, scale_ = 0;
    float first_ = 0, second_ = 0;
};

class Delay {
public:
    // Setting the lowest bit makes the length odd and at least 1, so that even a delay of 0
    // seconds has a frame to read.
    explicit Delay(float seconds) : line_(FramesOf(seconds) | 1) {}

    // The next Push overwrites this value, so it has to be read before.
    float oldest() const { return line_[at_]; }
    void Push(float value) {
        line_[at_] = value;
        if (++at_ == line_.size()) at_ = 0;
    }

private:
    Wave line_;
    size_t at_ = 0;
};

// A reverberation: the sound is diffused, and then passes through four delay lines that feed each other. Each pass
// makes it duller.
class Reverberation {
public:
    explicit Reverberation(const Room& room) {
        for (const float seconds : {0.0047f, 0.0083f, 0.0131f}) smears_.emplace_back(seconds * room.size);
        for (const float seconds : {0.0371f, 0.0469f, 0.0593f, 0.0733f}) {
            // A factor of 0.001 is 60 dB, spread over the passes that fit into the room's time.
            // With size 1 and 1 second, the first way keeps 0.001^0.0371, about 0.77, on each
            // pass.
            ways_.push_back({Delay(seconds * room.size), std::pow(0.001f, seconds * room.size / room.seconds)});
        }
    }

    float Next(float value) {
        for (Delay& smear : smears_) {
            const float late = smear.oldest();
            // Feeding `late` back and subtracting `kept` with the same factor makes an all-pass:
            // it smears the sound in time but leaves the balance of its frequencies.
            const float kept = value + 0.65f * late + Floor;
            smear.Push(kept);
            value = late - 0.65f * kept;
        }
        float sum = 0;
        // Each way moves 45% towards its oldest value, a low-pass that dulls every pass. All four
        // must be read before the first Push, because each needs the whole sum.
        for (Way& way : ways_) sum += way.heard += 0.45f * (way.delay.oldest() - way.heard);
        // With four ways, subtracting half of the sum mixes them without changing their total
        // energy, so only `kept` and the dulling let the sound die away.
        for (Way& way : ways_) way.delay.Push(value + (way.heard - sum / 2) * way.kept);
        return (ways_[0].heard - ways_[1].heard + ways_[2].heard - ways_[3].heard) / 2;
    }

private:
    struct Way {
        Delay delay;
        float kept;
        float heard = 0;
    };

    std::vector<Delay> smears_;
    std::vector<Way> ways_;
};

// Runs the end of a loop through an effect first, so that the loop's beginning already contains what remains of its
// end.
void LeadIn(const Wave& loop, double seconds, const auto& hear) {
    const size_t frames = FramesOf(seconds);
    // Starts where the last frame heard is the last of the loop. With 10 frames and a lead of 25,
    // it begins at frame 5 and then runs through the loop twice more. The loop must not be empty.
    for (size_t i = 0, at = loop.size() - frames % loop.size(); i < frames; ++i) hear(loop[at++ % loop.size()]);
}

// The fade at the beginning is so short that the crack of a shot isn't lost.
void FadeEnds(Wave& wave) {
    const size_t in = FramesOf(0.0005);
    const size_t out = std::min(FramesOf(0.05), wave.size() / 8);
    for (size_t i = 0; i < in; ++i) wave[i] *= static_cast<float>(i) / static_cast<float>(in);
    for (size_t i = 0; i < out; ++i) wave[wave.size() - 1 - i] *= static_cast<float>(i) / static_cast<float>(out);
}

} // namespace

size_t FramesOf(double seconds) { return Engine::Round::HalfAway<size_t>(seconds * Rate); }

float Glide::At(size_t frame) const {
    const float share = static_cast<float>(frame) / Rate / seconds;
    // Halfway from 4000 to 1000 the value is 2000. The test for equal ends also keeps a steady 0
    // from being divided by itself.
    return from == to || share >= 1 ? to : from * std::pow(to / from, share);
}

void Filter::Apply(Wave& wave, Pass pass, bool loop) const {
    if (cutoff.from == 0) return;
    Resonator resonator;
    float tuned = cutoff.from;
    resonator.Tune(tuned, q);
    if (loop) LeadIn(wave, 0.25, [&](float value) { resonator.Next(value, pass); });
    for (size_t i = 0; i < wave.size(); ++i) {
        // Once the glide is over, At returns exactly `to`, and the costly tuning stops.
        if (i % TuningStep == 0 && tuned != cutoff.to) resonator.Tune(tuned = cutoff.At(i), q);
        wave[i] = resonator.Next(wave[i], pass);
    }
}

// Returns only the reverberation and the echoes; the caller adds them to the dry sound.
Wave Room::Answer(const Wave& dry, bool loop) const {
    Wave answer(dry.size());
    if (wet > 0) {
        Reverberation reverberation(*this);
        if (loop) LeadIn(dry, 1.5 * seconds, [&](float value) { reverberation.Next(value); });
        for (size_t i = 0; i < dry.size(); ++i) answer[i] = wet * reverberation.Next(dry[i]);
    }
    if (echo > 0) {
        Wave dull = dry;
        Filter{1800}.Apply(dull, Filter::Pass::Low, loop);
        Add(answer, dull, FramesOf(0.09), echo, loop);
        Add(answer, dull, FramesOf(0.21), echo / 2, loop);
    }
    Filter{160}.Apply(answer, Filter::Pass::High, loop); // low frequencies would make the reverberation muddy
    return answer;
}

float PeakOf(std::span<const float> wave) {
    float peak = 0;
    for (const float value : wave) peak = std::max(peak, std::abs(value));
    return peak;
}

void Scale(Wave& wave, float factor) {
    for (float& value : wave) value *= factor;
}

void Normalize(Wave& wave, float peak) {
    if (const float now = PeakOf(wave); now > 0) Scale(wave, peak / now);
}

void Overdrive(Wave& wave, float amount) {
    if (amount <= 0) return;
    Normalize(wave, amount);
    // The result stays below 1 however large the input: a peak of 1 becomes 0.71, a peak of 7
    // becomes 0.99.
    for (float& value : wave) value /= std::sqrt(1 + value * value);
}

// In a loop of 10 frames, a wave of 8 added at 7 fills frames 7 to 9, then 0 to 4. A longer wave
// goes round several times.
void Add(Wave& to, std::span<const float> wave, size_t at, float gain, bool loop) {
    if (loop) at %= to.size();
    while (!wave.empty() && at < to.size()) {
        const size_t count = std::min(wave.size(), to.size() - at);
        for (size_t i = 0; i < count; ++i) to[at + i] += gain * wave[i];
        wave = wave.subspan(count);
        at = loop ? 0 : to.size();
    }
}

Engine::Samples Finish(std::vector<Wave> channels, float peak, bool loop) {
    float highest = 0;
    for (Wave& channel : channels) {
        Filter{24}.Apply(channel, Filter::Pass::High, loop); // inaudibly low frequencies would only cost volume
        if (!loop) FadeEnds(channel);
        highest = std::max(highest, PeakOf(channel));
    }
    // One factor for all channels keeps their balance. The peak is measured after filter and fade,
    // which both change it; -3 decibels give about 23198 of 32768.
    const float factor = 32768 * std::pow(10.0f, peak / 20) / highest;
    Engine::Samples samples{{}, static_cast<int>(channels.size()), Rate};
    samples.values.reserve(channels.size() * channels[0].size());
    for (size_t i = 0; i < channels[0].size(); ++i) {
        for (const Wave& channel : channels) {
            samples.values.push_back(Engine::Round::TowardsZero<int16_t>(channel[i] * factor));
        }
    }
    return samples;
}

} // namespace Olvex::Content::Mixing
