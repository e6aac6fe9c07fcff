/*
 * Derives playback from the clock instead of counting it forward: a voice stores when it began and
 * at which position, and everything else follows from these and now(). The pitch belongs to the
 * source, not the voice, so Settle must move the start of running voices to the present before it
 * changes. Play, PlayOnce and Resume join the source to Sound, and the mixer then asks it for
 * voices().
 */
#include "engine/sound/SoundSource.h"

#include "engine/objects/Object.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundClip.h"

namespace Engine {

namespace {
// Shared by all sources and raised before use, so the first voice gets 1. The mixer uses 0 for a
// film.
uint32_t lastNumber = 0;
}

// ---- State ----

bool SoundSource::CanPlay() const { return enabled() && object().activeInTree(); }

// While the source is paused its time stands still, and with it all positions and ends.
double SoundSource::now() const { return playback_->pausedAt ? *playback_->pausedAt : Sound::now(); }

double SoundSource::PositionOf(const Voice& voice) const {
    // A voice that still waits has a negative age, which counts as 0. With from 2, an age of 3
    // seconds and pitch 1.5 the result is 6.5; a looping clip of 4 seconds is then at 2.5, any
    // other at its end, 4.
    const double position = voice.from + std::max(0.0, now() - voice.since) * pitch_;
    const double length = voice.clip ? voice.clip->length() : 0;
    return voice.loop && length > 0 ? std::fmod(position, length) : std::min(position, length);
}

bool SoundSource::IsOver(const Voice& voice) const {
    if (!voice.clip || now() >= voice.end) return true;
    const double length = voice.clip->length();
    // A loop without length can't advance, so it is over as soon as it is due.
    if (voice.loop && length > 0) return false;
    return now() >= voice.since && PositionOf(voice) >= length;
}

void SoundSource::Settle() {
    const auto settle = [this](Voice& voice) {
        // A waiting voice keeps its start; otherwise a change of pitch would make it play at once.
        if (now() <= voice.since) return;
        voice.from = PositionOf(voice);
        voice.since = now();
    };
    if (playback_->main && IsOver(*playback_->main)) playback_->main.reset();
    if (playback_->main) settle(*playback_->main);
    std::erase_if(playback_->once, [this](const Voice& voice) { return IsOver(voice); });
    for (Voice& voice : playback_->once) settle(voice);
}

std::vector<Voice> SoundSource::voices() const {
    std::vector<Voice> voices;
    if (playback_->pausedAt) return voices;
    if (playback_->main && !IsOver(*playback_->main)) voices.push_back(*playback_->main);
    for (const Voice& voice : playback_->once) {
        if (!IsOver(voice)) voices.push_back(voice);
    }
    return voices;
}

bool SoundSource::playing() const {
    if (playback_->pausedAt) return false;
    if (playback_->main && !IsOver(*playback_->main)) return true;
    return std::any_of(playback_->once.begin(), playback_->once.end(),
                       [this](const Voice& voice) { return !IsOver(voice); });
}

double SoundSource::position() const {
    const std::optional<Voice>& main = playback_->main;
    return main && !IsOver(*main) ? PositionOf(*main) : playback_->start;
}

void SoundSource::setPosition(double seconds) {
    // Drops a clip that has ended, so that the position then counts for the next Play. For a
    // running one it sets the start to now, the time to which the new position belongs.
    Settle();
    const double position = std::clamp(seconds, 0.0, clip_ ? clip_->length() : 0.0);
    std::optional<Voice>& main = playback_->main;
    if (!main) {
        playback_->start = position;
        return;
    }
    // The mixer keeps its own position for a number it knows. Only a new number makes it begin at
    // the new place.
    main->number = ++lastNumber;
    main->from = position;
}

void SoundSource::setClip(const Ref<SoundClip>& clip) {
    if (clip_ == clip) return;
    clip_ = clip;
    // Clips of PlayOnce play on.
    playback_->main.reset();
    playback_->start = 0;
}

void SoundSource::setLoop(bool loop) {
    Settle();
    loop_ = loop;
    if (playback_->main) playback_->main->loop = loop;
}

void SoundSource::setPitch(float pitch) {
    Settle();
    pitch_ = std::max(pitch, 0.0f);
}

// ---- Playing ----

void SoundSource::Play() { PlayAt(Sound::now()); }

void SoundSource::PlayAt(double time) {
    if (!clip_ || !CanPlay()) return;
    // Without this a paused source would stay silent despite the new voice. Paused clips of
    // PlayOnce go on as well.
    Resume();
    Voice voice;
    voice.number = ++lastNumber;
    voice.clip = clip_;
    voice.loop = loop_;
    voice.since = std::max(time, Sound::now());
    voice.from = std::exchange(playback_->start, 0);
    playback_->main = voice;
    Sound::Join(*this);
}

void SoundSource::EndAt(double time) {
    // Call this after Play, since each Play makes a new voice with an infinite end.
    if (playback_->main) playback_->main->end = time;
}

void SoundSource::PlayOnce(const Ref<SoundClip>& clip, float volume) {
    if (!clip || !CanPlay() || Sound::paused()) return;
    // Removes clips that have ended, or the list would grow with each call.
    Settle();
    Voice voice;
    voice.number = ++lastNumber;
    voice.clip = clip;
    voice.volume = volume;
    // In a paused source this is the time of the pause, which Resume moves to the time of
    // resuming, so the clip then plays from its beginning.
    voice.since = now();
    playback_->once.push_back(voice);
    Sound::Join(*this);
    Sound::Note({this, clip, volume});
}

void SoundSource::Pause() {
    if (!playback_->pausedAt && playing()) playback_->pausedAt = Sound::now();
}

void SoundSource::Resume() {
    if (!playback_->pausedAt) return;
    // Paused at 10 and resumed at 14, a voice that began at 8 now counts from 12, and is 2 seconds
    // old as before. An infinite end stays infinite.
    const double pause = Sound::now() - *playback_->pausedAt;
    playback_->pausedAt.reset();
    const auto delay = [&](Voice& voice) {
        voice.since += pause;
        voice.end += pause;
    };
    if (playback_->main) delay(*playback_->main);
    for (Voice& voice : playback_->once) delay(voice);
    Sound::Join(*this);
}

void SoundSource::Stop() {
    playback_->main.reset();
    playback_->once.clear(); // clear() keeps the memory: pooled explosions are disabled all the time
    playback_->pausedAt.reset();
    playback_->start = 0;
}

void SoundSource::Enabled() {
    // A clip that has already been started isn't begun anew.
    if (playWhenEnabled && !playback_->main) Play();
}

void SoundSource::Disabled() { Stop(); }

} // namespace Engine
