// Plays music and fades from one clip to the next.
#pragma once

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/values/Lerp.h"

namespace Engine {
class SoundClip;
class SoundSource;
} // namespace Engine

namespace Olvex::Framework {

// Uses the SoundSource on the same object. Volumes are those of the source.
class MusicPlayer : public DynamicBehaviour {
public:
    // Fades out the present clip, then fades in the new one. A clip that already plays goes on. Times are in seconds.
    void Play(const Engine::Ref<Engine::SoundClip>& clip, float volume, float fadeInTime, float fadeOutTime);
    void FadeTo(float volume, float fadeTime); // at volume 0 the clip ends

    Engine::SoundSource* audio() const { return audio_.get(); }
    const Engine::Ref<Engine::SoundClip>& lastClip() const { return lastClip_; }

    void FrameStep() override;

protected:
    void GetReferences() override;

private:
    void EndFade();

    Engine::Ref<Engine::SoundSource> audio_;
    Engine::Ref<Engine::SoundClip> lastClip_;

    Lerp fade_; // of the volume

    Engine::Ref<Engine::SoundClip> nextClip_; // played after the present fade
    float nextVolume_ = 0;
    float nextFadeTime_ = 0;
};

} // namespace Olvex::Framework
