#include "engine/sound/SoundMixer.h"

#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"

namespace Engine {

namespace {

constexpr size_t MostVoices = 32;
constexpr float NearDistance = 10;   // metres up to which a sound has its full volume
constexpr double MostDrift = 0.1;    // seconds between the game's clock and the mix; beyond that the mix jumps
constexpr double MostDelay = 0.25;   // seconds by which a sound may start late; beyond that it loses its beginning
constexpr float RecoveryTime = 0.4f; // seconds in which a reduced volume rises by 9 dB
constexpr float Loudest = 0.9f;      // of the full scale; with louder samples a device could clip between them

struct Loudness {
    float left, right;
};

// For a device with one loudspeaker: both channels get the average of the two.
void JoinSides(std::span<float> stereo) {
    for (size_t i = 0; i + 1 < stereo.size(); i += 2) {
        stereo[i] = stereo[i + 1] = (stereo[i] + stereo[i + 1]) / 2;
    }
}

Loudness HeardFrom(const Camera* ears, const SoundSource& source) {
    if (!ears || source.spatialBlend <= 0) return {1, 1};
    const Vector3 way = source.place().position() - ears->place().position();
    const float distance = way.length();
    const float near = Math::Lerp(1, NearDistance / Math::Max(NearDistance, distance), source.spatialBlend);
    const float side = Vector3::Dot(way.normalized(), ears->place().right()) * Math::Clamp01(source.spatialBlend);
    return {near * Math::Min(1, 1 - side), near * Math::Min(1, 1 + side)};
}

} // namespace

// ---- The main thread ----

void SoundMixer::Hush() { HandOver({.time = Sound::now(), .voices = {}}); }

void SoundMixer::Listen() {
    Moment moment{Sound::now(), Sound::paused(), Sound::speakers() == Speakers::Mono, {}};
    if (const auto& film = Sound::apart()) {
        constexpr uint32_t FilmsNumber = 0; // no other voice has this number
        constexpr double Endless = 1e9;
        if (film->clip->samples()) {
            moment.voices.push_back(
                {FilmsNumber, film->clip->samples(), film->since, 0, film->since + Endless, 1, false, 0, 1, 1});
        }
    } else {
        moment.voices = VoicesOfTheGame();
    }
    HandOver(std::move(moment));
}

std::vector<SoundMixer::Heard> SoundMixer::VoicesOfTheGame() {
    std::vector<Heard> voices;
    const Camera* ears = Camera::Main();
    for (const Ref<SoundSource>& source : Sound::playing()) {
        if (!source) continue;
        const Loudness heard = HeardFrom(ears, *source);
        for (const Voice& voice : source->voices()) {
            const float volume = Math::Clamp01(source->volume) * voice.volume * Sound::volume();
            if ((volume <= 0 && !voice.clip->made()) || !voice.clip->samples()) continue;
            voices.push_back({voice.number, voice.clip->samples(), voice.since, voice.from, voice.end, source->pitch(),
                              voice.loop, source->priority, heard.left * volume, heard.right * volume});
        }
    }
    if (voices.size() > MostVoices) {
        std::stable_sort(voices.begin(), voices.end(), [](const Heard& a, const Heard& b) {
            return a.priority != b.priority ? a.priority < b.priority : a.left + a.right > b.left + b.right;
        });
        voices.erase(voices.begin() + MostVoices, voices.end());
    }
    return voices;
}

void SoundMixer::HandOver(Moment moment) {
    const std::lock_guard lock(handingOver_);
    std::swap(latest_, moment);
    isNew_ = true;
}

// ---- The mixing thread ----

void SoundMixer::Mix(std::span<float> stereo) {
    Adopt();
    std::fill(stereo.begin(), stereo.end(), 0.0f);
    for (Playing& voice : playing_) moment_.paused ? Silence(voice, stereo) : Mix(voice, stereo);
    std::erase_if(playing_, [](const Playing& voice) { return !voice.heardOf && (voice.over || voice.fades); });
    if (moment_.mono) JoinSides(stereo);
    Limit(stereo);
    if (!moment_.paused) time_ += static_cast<double>(stereo.size() / 2) / rate_;
}

// Shots and explosions together can exceed the full scale. Clipping the peaks would crackle, so the whole mix is turned
// down at once, and slowly up again.
void SoundMixer::Limit(std::span<float> stereo) {
    const float kept = std::exp(-1 / (RecoveryTime * static_cast<float>(rate_)));
    for (size_t i = 0; i + 1 < stereo.size(); i += 2) {
        const float level = std::max(std::abs(stereo[i]), std::abs(stereo[i + 1]));
        excess_ = std::max({1.0f, excess_ * kept, level / Loudest});
        stereo[i] /= excess_;
        stereo[i + 1] /= excess_;
    }
}

void SoundMixer::Adopt() {
    {
        const std::unique_lock lock(handingOver_, std::try_to_lock);
        if (!lock || !isNew_) return;
        std::swap(moment_, latest_);
        isNew_ = false;
    }
    if (std::abs(moment_.time - time_) > MostDrift) time_ = moment_.time;
    for (Playing& voice : playing_) voice.heardOf = false;
    for (const Heard& heard : moment_.voices) {
        const auto known = std::find_if(playing_.begin(), playing_.end(),
                                        [&](const Playing& voice) { return voice.heard.number == heard.number; });
        if (known == playing_.end()) {
            Begin(heard);
        } else {
            known->heard = heard;
            known->heardOf = true;
        }
    }
    for (Playing& voice : playing_) voice.fades = !voice.heardOf && !EndsSoon(voice);
}

void SoundMixer::Begin(const Heard& heard) {
    const double late = time_ - heard.since;
    const double from = heard.from + (late > MostDelay ? late * heard.pitch : 0);
    const float volume = from > MostDelay ? 0 : 1; // in the middle of a wave, it fades in
    playing_.push_back({heard, from * heard.samples->rate, volume * heard.left, volume * heard.right});
}

// The voice fades out, but stays where it is. After the pause it fades in from there.
void SoundMixer::Silence(Playing& voice, std::span<float> stereo) const {
    if (!voice.begun || voice.left + voice.right <= 0) return;
    Playing last = voice;
    last.fades = true;
    Mix(last, stereo);
    voice.left = voice.right = 0;
}

// The game's clock may be slightly ahead: a voice that has ended there is still played to its end.
bool SoundMixer::EndsSoon(const Playing& voice) const {
    if (!voice.begun) return false;
    if (voice.heard.end - time_ <= MostDrift) return true;
    const double left = static_cast<double>(voice.heard.samples->frames()) - voice.at;
    return !voice.heard.loop && left <= MostDrift * voice.heard.samples->rate * voice.heard.pitch;
}

// The frame of this block that belongs to a time. So one voice can end exactly where another begins.
size_t SoundMixer::FrameAt(double time, size_t frames) const {
    return static_cast<size_t>(std::clamp(std::round((time - time_) * rate_), 0.0, static_cast<double>(frames)));
}

void SoundMixer::Mix(Playing& voice, std::span<float> stereo) const {
    const Heard& heard = voice.heard;
    const Samples& samples = *heard.samples;
    const size_t frames = stereo.size() / 2;
    const size_t first = voice.begun ? 0 : FrameAt(heard.since, frames);
    const size_t end = FrameAt(heard.end, frames);
    if (first == frames) return;
    voice.begun = true;

    const size_t count = samples.frames();
    const size_t other = samples.channels > 1 ? 1 : 0;
    const double step = static_cast<double>(heard.pitch) * samples.rate / rate_;
    const float left = voice.fades ? 0 : heard.left;
    const float right = voice.fades ? 0 : heard.right;
    for (size_t frame = first; frame < end; ++frame) {
        if (voice.at >= static_cast<double>(count)) {
            voice.over = !heard.loop || count == 0;
            if (voice.over) break;
            voice.at = std::fmod(voice.at, static_cast<double>(count));
        }
        const auto at = static_cast<size_t>(voice.at);
        const size_t next = at + 1 < count ? at + 1 : heard.loop ? 0 : at;
        const auto between = static_cast<float>(voice.at - static_cast<double>(at));
        const auto value = [&](size_t channel) {
            const auto read = [&](size_t index) {
                return static_cast<float>(samples.values[index * static_cast<size_t>(samples.channels) + channel]);
            };
            return (read(at) + (read(next) - read(at)) * between) / 32768;
        };
        // A change of volume is spread over the block, since a sudden one would click.
        const float progress = static_cast<float>(frame) / static_cast<float>(frames);
        stereo[2 * frame] += value(0) * Math::Lerp(voice.left, left, progress);
        stereo[2 * frame + 1] += value(other) * Math::Lerp(voice.right, right, progress);
        voice.at += step;
    }
    voice.left = left;
    voice.right = right;
    voice.over = voice.over || end < frames;
}

} // namespace Engine
