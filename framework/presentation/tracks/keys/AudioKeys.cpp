/*
 * Carries out the audio keys. Each one first checks its references with Require and ends without
 * touching the source or controller if one is missing.
 */
#include "framework/presentation/tracks/keys/AudioKeys.h"

namespace Olvex::Framework::Sequence {

void PlayAudio::FireEvent() {
    if (!Require(source && clip, "Invalid Source and Clip for PlayAudio event")) return;
    source->Stop();
    source->setClip(clip);
    // The source's volume isn't changed, unlike with a SoundKey that replaces the sound.
    source->setLoop(loop);
    source->Play();
}

void PauseOrResumeAudio::FireEvent() {
    if (!Require(source != nullptr, "Invalid Source for PauseOrResumeAudio event")) return;
    if (pause) return source->Pause();
    const bool wasSilent = !source->playing();
    source->Resume();
    // Only a change from silent to playing counts as resumed. A source that was already playing
    // therefore gets Play as well.
    const bool resumed = wasSilent && source->playing();
    if (!resumed) source->Play();
}

void StopAudio::FireEvent() {
    if (Require(source != nullptr, "Invalid Source for StopAudio event")) source->Stop();
}

void AudioControllerTriggerEvent::FireEvent() {
    if (!Require(audio != nullptr, "Invalid AudioController")) return;
    // Checked before the lookup, so that an empty name gets its own message.
    if (!Require(!trigger.empty(), "invalid trigger name")) return;
    const std::shared_ptr<AudioController::Trigger> found = audio->trigger(trigger);
    if (Require(found != nullptr, "trigger not found")) set ? found->Set() : found->Reset();
}

} // namespace Olvex::Framework::Sequence
