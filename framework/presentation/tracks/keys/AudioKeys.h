// Keys that play sounds and steer the music.
#pragma once

#include <string>

#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "framework/presentation/audio/AudioController.h"
#include "framework/presentation/tracks/EventOrientedKey.h"

namespace Olvex::Framework::Sequence {

// In place of what the source was playing.
class PlayAudio : public EventKey {
public:
    PlayAudio(Engine::SoundSource* source, const Engine::Ref<Engine::SoundClip>& clip, bool loop = false)
        : source(source), clip(clip), loop(loop) {}

    Engine::Ref<Engine::SoundSource> source;
    Engine::Ref<Engine::SoundClip> clip;
    bool loop;

    void FireEvent() override;
};

// A source that is to resume but was not paused plays from the start.
class PauseOrResumeAudio : public EventKey {
public:
    PauseOrResumeAudio(Engine::SoundSource* source, bool pause) : source(source), pause(pause) {}

    Engine::Ref<Engine::SoundSource> source;
    bool pause;

    void FireEvent() override;
};

class StopAudio : public EventKey {
public:
    explicit StopAudio(Engine::SoundSource* source) : source(source) {}

    Engine::Ref<Engine::SoundSource> source;

    void FireEvent() override;
};

class AudioControllerTriggerEvent : public EventKey {
public:
    explicit AudioControllerTriggerEvent(AudioController* audio, std::string trigger = "Ambient", bool set = true)
        : audio(audio), trigger(std::move(trigger)), set(set) {}

    Engine::Ref<AudioController> audio;
    std::string trigger;
    bool set; // else it is reset

    void FireEvent() override;
};

} // namespace Olvex::Framework::Sequence
