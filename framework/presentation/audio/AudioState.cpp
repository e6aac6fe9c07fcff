/*
 * Plays one part of a clip on a SoundSource, with starts and ends set on the audio clock and fades
 * worked out from the position in the clip. Validate must come first, since it assigns the source
 * and sorts the break points. PrepareForPlay then fixes the start position, from which
 * ScheduleStartTime computes the length, so it has to be called before it. Update builds the
 * volume anew each time, so fades don't add up from frame to frame.
 */
#include "framework/presentation/audio/AudioState.h"

#include "engine/sound/Sound.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "framework/presentation/audio/UserVolume.h"

namespace Olvex::Framework {

using namespace Engine;

namespace {

constexpr float MinFadeTime = 0.01f; // seconds; shorter fades are left out

float FadeWithin(double length, float fade) {
    // A fade can't last longer than the sound: 2 seconds within a length of 1.5 give 1.5, and a
    // negative length gives 0.
    return fade > MinFadeTime ? std::clamp(static_cast<float>(length), 0.0f, fade) : 0;
}

} // namespace

void AudioState::Validate(SoundSource& source) {
    audio_ = &source;
    source.setClip(clip);
    const float length = clip ? static_cast<float>(clip->length()) : 0;
    // `end` goes first because `begin` is limited by it. Without a clip the length is 0, and so
    // all positions become 0.
    end = Math::Clamp(end, 0.0f, length);
    begin = Math::Clamp(begin, 0.0f, end);
    for (float& point : breakPoints) point = Math::Clamp(point, 0.0f, length);
    std::sort(breakPoints.begin(), breakPoints.end());
}

AudioState AudioState::Clone() const {
    AudioState clone = *this;
    clone.nextStateError = 0;
    return clone;
}

double AudioState::FindBreakPoint(double time) const {
    // Relies on the order made by Validate. With break points at 10 and 20, time 12 gives 20, time
    // 20 also gives 20, and time 21 gives `end`.
    const auto found = std::find_if(breakPoints.begin(), breakPoints.end(), [=](float point) { return point >= time; });
    return found != breakPoints.end() ? *found : end;
}

float AudioState::volume() const {
    const std::optional<float> user = UserVolume(category);
    return user ? Math::Clamp01(volumeFactor * *user) : volumeFactor;
}

bool AudioState::isPlaying() const { return audio_ && audio_->clip() && audio_->playing(); }
double AudioState::audioTime() const { return audio_ ? audio_->position() : 0; }

void AudioState::PrepareForPlay(bool fadeIn, double syncTime) {
    if (audio_) {
        audioStartTime_ = syncTime > 0 && syncTime <= end ? syncTime : begin;
        audio_->Stop();
        audio_->setPosition(audioStartTime_);
        audio_->volume = fadeIn ? 0 : volume();
    }
    fadeInDuration_ = 0;
    fadeOutDuration_ = 0;
    // Drops an end set by an earlier ScheduleEndTime.
    audioEndTime_ = end;
}

void AudioState::ScheduleStartTime(double timeFromNow, float fadeIn) {
    const double length = end - audioStartTime_;
    startDspTime_ = Sound::now() + timeFromNow;
    endDspTime_ = startDspTime_ + length;
    if (audio_) audio_->PlayAt(startDspTime_);
    fadeInDuration_ = FadeWithin(length, fadeIn);
}

void AudioState::ScheduleEndTime(double timeFromNow, float fadeOut) {
    if (!audio_) return;
    fadeOutDuration_ = isPlaying() ? FadeWithin(timeFromNow, fadeOut) : 0;
    // At position 50 with `end` at 60, 15 seconds from now still give 60.
    audioEndTime_ = std::min<double>(end, audio_->position() + timeFromNow);
    endDspTime_ = Sound::now() + timeFromNow;
    audio_->EndAt(endDspTime_);
}

void AudioState::Update(float factor) {
    if (!isPlaying()) return;
    const double time = audio_->position();
    const auto part = [](double done, float whole) { return Math::Clamp01(static_cast<float>(done) / whole); };
    audio_->volume = volume() * factor;
    // The limit also keeps `part` from dividing by 0. With a start at 10 and a fade of 2 seconds,
    // position 10.5 gives a quarter of the volume.
    if (fadeInDuration_ > MinFadeTime && time < audioStartTime_ + fadeInDuration_) {
        audio_->volume *= part(time - audioStartTime_, fadeInDuration_);
    } else if (fadeOutDuration_ > MinFadeTime && time > audioEndTime_ - fadeOutDuration_) {
        fadeInDuration_ = 0;
        audio_->volume *= part(audioEndTime_ - time, fadeOutDuration_);
    } else {
        fadeOutDuration_ = 0;
    }
}

void AudioState::Stop() {
    if (audio_) audio_->Stop();
}

} // namespace Olvex::Framework
