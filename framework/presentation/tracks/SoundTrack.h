// The track that plays sounds.
#pragma once

#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "framework/core/app/SoundCategory.h"
#include "framework/presentation/tracks/EventOrientedTrack.h"

namespace Olvex::Framework::Sequence {

// As loud as the user wants the track's category. What is said gets its subtitles.
class SoundKey : public EventOrientedKey {
public:
    explicit SoundKey(const Engine::Ref<Engine::SoundClip>& clip, float volumeFactor = 1, bool loop = false)
        : clip(clip), volumeFactor(volumeFactor), loop(loop) {}

    Engine::Ref<Engine::SoundClip> clip;
    float volumeFactor;
    bool loop;
    bool visualize = false; // for tools

    // The track's own, which it sets.
    Engine::Ref<Engine::SoundSource> source;
    bool playOneShot = false;
    SoundCategory category = SoundCategory::None;

    bool isSingleExecution() const override { return true; }
    float length() const override { return clip ? static_cast<float>(clip->length()) : 0; }
    void FireEvent() override;
};

// Its keys are SoundKeys.
class SoundTrack : public EventOrientedTrack {
public:
    Engine::Ref<Engine::SoundSource> source;
    SoundCategory category = SoundCategory::Cinematic;
    bool playOneShot = false; // over whatever the source plays; else in its place

    TrackType trackType() const override { return TrackType::Sound; }
    void Pause() override;
    void Resume() override;
    void Stop() override;
    float maxTime() const override;

protected:
    void InitializeEvent(EventOrientedKey& key) override;

private:
    bool isPaused_ = false; // the source, by the track
};

} // namespace Olvex::Framework::Sequence
