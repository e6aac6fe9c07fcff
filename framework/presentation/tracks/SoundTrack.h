// A track that plays sounds.
#pragma once

#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "framework/core/app/SoundCategory.h"
#include "framework/presentation/tracks/EventOrientedTrack.h"

namespace Olvex::Framework::Sequence {

// Uses the user's volume for the track's category. Shows the subtitles of voice recordings.
class SoundKey : public EventOrientedKey {
public:
    explicit SoundKey(const Engine::Ref<Engine::SoundClip>& clip, float volumeFactor = 1, bool loop = false)
        : clip(clip), volumeFactor(volumeFactor), loop(loop) {}

    Engine::Ref<Engine::SoundClip> clip;
    float volumeFactor;
    bool loop;
    bool visualize = false; // only used by tools

    // The following are set by the track.
    Engine::Ref<Engine::SoundSource> source;
    bool playOneShot = false;
    SoundCategory category = SoundCategory::None;

    bool isSingleExecution() const override { return true; }
    float length() const override { return clip ? static_cast<float>(clip->length()) : 0; }
    void FireEvent() override;
};

// The keys of this track are SoundKeys.
class SoundTrack : public EventOrientedTrack {
public:
    Engine::Ref<Engine::SoundSource> source;
    SoundCategory category = SoundCategory::Cinematic;
    bool playOneShot = false; // play in addition to the source's present sound; false: replace it

    TrackType trackType() const override { return TrackType::Sound; }
    void Pause() override;
    void Resume() override;
    void Stop() override;
    float maxTime() const override;

protected:
    void InitializeEvent(EventOrientedKey& key) override;

private:
    bool isPaused_ = false; // the track has paused the source
};

} // namespace Olvex::Framework::Sequence
