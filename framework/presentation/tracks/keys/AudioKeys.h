// Keys that play sounds and control the music.
#pragma once

#include <string>

#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "framework/presentation/audio/AudioController.h"
#include "framework/presentation/tracks/EventOrientedKey.h"

namespace Olvex::Framework::Sequence {

// Replaces what the source has been playing.
class PlayAudio : public EventKey {
public:
    PlayAudio(Engine::SoundSource* source, const Engine::Ref<Engine::SoundClip>& clip, bool loop = false)
        : source(source), clip(clip), loop(loop) {}

    Engine::Ref<Engine::SoundSource> source;
    Engine::Ref<Engine::SoundClip> clip;
    bool loop;

    void FireEvent() override;
};

// If the source wasn't paused, resuming it plays its clip from the start.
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
    bool set; // false: resets the trigger

    void FireEvent() override;
};

} // namespace Olvex::Framework::Sequence
