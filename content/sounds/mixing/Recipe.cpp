/*
 * Turns layers into one finished sound. Play puts the strokes of its layers into a wave of fixed
 * length; Mix then distorts this sum, cuts off its top, adds the room's answer and hands it to
 * Finish. Apart from Add, the functions that change Layers return a copy, so shared groups stay as
 * they are. The seed of a stroke follows from the recipe's name, the take and the stroke's place
 * in the order.
 */
#include "content/sounds/mixing/Recipe.h"

namespace Olvex::Content::Mixing {

namespace {

// The index wraps around, so take 4 has the pitch of take 0 again, but another seed.
constexpr float TakeSemitones[] = {0, 0.3f, -0.3f, 0.6f};

uint32_t SeedOf(std::string_view name) {
    uint32_t seed = 0;
    for (const char letter : name) seed = seed * 31 + static_cast<uint8_t>(letter);
    return seed;
}

} // namespace

Layers::Layers(std::initializer_list<Layers> parts) {
    for (const Layers& part : parts) Add(part);
}

void Layers::Add(const Layers& more) { all.insert(all.end(), more.all.begin(), more.all.end()); }

Layers Layers::At(float time) const {
    Layers later = *this;
    for (Layer& layer : later.all) layer.at += time;
    return later;
}

Layers Layers::Gain(float factor) const {
    Layers louder = *this;
    for (Layer& layer : louder.all) layer.gain *= factor;
    return louder;
}

Layers Layers::Shaped(float swell, float hold, float decay) const {
    Layers shaped = *this;
    for (Layer& layer : shaped.all) layer = layer.Swell(swell).Hold(hold).Decay(decay);
    return shaped;
}

Wave Layers::Play(const Playing& playing) const {
    Wave sum(playing.room);
    Playing each = playing;
    for (const Layer& layer : all) {
        for (int i = 0; i < layer.count; ++i) {
            const size_t at = FramesOf(layer.at + static_cast<float>(i) * layer.interval);
            // Without a loop, a stroke gets only the frames left after its start, or 0 if it
            // starts past the end.
            each.room = playing.loop ? sum.size() : sum.size() - std::min(at, sum.size());
            ++each.seed;
            Mixing::Add(sum, layer.Play(each), at, 1, playing.loop);
        }
    }
    return sum;
}

Engine::Samples Recipe::Mix(int take, float pitch) const {
    const float detuning = Semitones(TakeSemitones[static_cast<size_t>(take) % std::size(TakeSemitones)]);
    const uint32_t seed = SeedOf(name) + 1'000 * static_cast<uint32_t>(take);
    Wave wave = layers.Play({pitch * detuning, seed, FramesOf(seconds), treatment.loop});
    Overdrive(wave, treatment.drive);
    Filter{treatment.top}.Apply(wave, Filter::Pass::Low, treatment.loop);
    Add(wave, treatment.room.Answer(wave, treatment.loop), 0, 1, treatment.loop);
    return Finish({std::move(wave)}, treatment.peak, treatment.loop);
}

} // namespace Olvex::Content::Mixing
