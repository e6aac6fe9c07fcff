/*
 * Plays a sound when its key fires and lets the track pause, resume and stop the shared source.
 * The track hands its source and settings to the keys in InitializeEvent, which must come before
 * FireEvent, as a key without a source does nothing.
 */
#include "framework/presentation/tracks/SoundTrack.h"

#include "framework/presentation/audio/AudioSubtitle.h"
#include "framework/presentation/audio/UserVolume.h"

namespace Olvex::Framework::Sequence {

void SoundKey::FireEvent() {
    if (!source) return;
    // A user volume of 0.5 and a factor of 0.8 give 0.4; without a user volume the factor counts
    // alone.
    const float volume = UserVolume(category).value_or(1) * volumeFactor;
    if (playOneShot) {
        if (clip) source->PlayOnce(clip, volume);
    } else {
        source->Stop();
        source->volume = volume;
        source->setClip(clip);
        // A key without a clip thus silences the source.
        if (clip) source->Play();
    }
    source->setLoop(loop);
    AudioSubtitle* subtitles = AudioSubtitle::instance();
    if (clip && subtitles) subtitles->Show(clip);
}

void SoundTrack::InitializeEvent(EventOrientedKey& key) {
    auto* sound = dynamic_cast<SoundKey*>(&key);
    if (!sound) return;
    sound->source = source;
    sound->playOneShot = playOneShot;
    sound->category = category;
}

void SoundTrack::Pause() {
    // A source that is already silent isn't marked, so Resume won't start a sound that this track
    // hasn't paused.
    if (!source || !source->playing()) return;
    isPaused_ = true;
    source->Pause();
}

void SoundTrack::Resume() {
    if (std::exchange(isPaused_, false) && source) source->Resume();
}

void SoundTrack::Stop() {
    isPaused_ = false; // otherwise the next Resume would start the sound again
    if (!source) return;
    source->Stop();
    source->setClip(nullptr);
}

// Includes the length of the last sound.
float SoundTrack::maxTime() const {
    // Needs sorted keys. A last key at 5 with a clip of 3 seconds gives 8.
    return keyCount() == 0 ? 0 : key(keyCount() - 1).fireTime() + key(keyCount() - 1).length();
}

} // namespace Olvex::Framework::Sequence
