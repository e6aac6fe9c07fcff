/*
 * Changes clips in two fades that share `fade_`. Play only notes the new clip and starts the fade
 * to 0; FrameStep carries it on, and EndFade switches the clip and starts the second fade.
 */
#include "framework/presentation/audio/MusicPlayer.h"

#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "framework/core/app/Global.h"

namespace Olvex::Framework {

using namespace Engine;

namespace {
constexpr float EpsilonTime = 0.01f; // seconds; shorter fades are left out
constexpr float Silence = 0.01f;
} // namespace

void MusicPlayer::GetReferences() {
    DynamicBehaviour::GetReferences();
    audio_ = Find<SoundSource>();
}

void MusicPlayer::Play(const Ref<SoundClip>& clip, float volume, float fadeInTime, float fadeOutTime) {
    if (!audio_) return;
    nextClip_ = clip;
    nextVolume_ = volume;
    nextFadeTime_ = fadeInTime;
    // With nothing to fade out the time is 0, but the switch still goes through EndFade.
    FadeTo(0, audio_->playing() && audio_->clip() ? fadeOutTime : 0);
}

void MusicPlayer::FadeTo(float volume, float fadeTime) {
    if (audio_) fade_.Begin(audio_->volume, volume, fadeTime < EpsilonTime ? 0 : fadeTime);
}

void MusicPlayer::FrameStep() {
    if (!fade_.isEnabled() || !audio_ || Global::isGamePaused) return;
    if (fade_.isOver()) return EndFade();
    audio_->volume = fade_.value();
}

void MusicPlayer::EndFade() {
    audio_->volume = fade_.to;
    fade_.End();
    if (!nextClip_) {
        // A fade to 0.5 leaves the clip playing; one to 0 stops it.
        if (audio_->playing() && audio_->volume <= Silence) audio_->Stop();
        return;
    }
    // The same clip isn't restarted if it still plays, only faded to its new volume.
    if (nextClip_ != lastClip_ || !audio_->playing()) {
        lastClip_ = nextClip_;
        audio_->Stop();
        audio_->setClip(lastClip_);
        audio_->Play();
    }
    // Otherwise the end of the next fade would count as another switch.
    nextClip_ = nullptr;
    FadeTo(nextVolume_, nextFadeTime_);
}

} // namespace Olvex::Framework
