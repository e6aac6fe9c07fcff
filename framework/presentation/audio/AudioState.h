// A piece of music in an AudioController, and its transitions to others.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/math/Math.h"
#include "framework/core/app/SoundCategory.h"

namespace Engine {
class SoundClip;
class SoundSource;
} // namespace Engine

namespace Olvex::Framework {

// A way from one state to another.
struct AudioTransition {
    std::string destination;
    std::string trigger; // starts the transition; never, if the controller has no such trigger
    float fadeIn = 0;    // seconds
    float fadeOut = 0;
    bool waitForBreakPoint = true; // switch only at a break point of the old state
    bool crossFade = false;        // the new state starts `fadeIn` seconds before the old one ends
    bool sync = false;             // the new state starts at the old one's position in its clip
};

// Has a sound source of its own. Starts and ends are scheduled ahead on the audio clock. Positions in the clip and
// lengths are in seconds.
class AudioState {
public:
    std::string name;
    std::string nextState; // plays after this one; empty: the music ends
    bool loop = false;
    Engine::Ref<Engine::SoundClip> clip;
    SoundCategory category = SoundCategory::Music;
    std::vector<AudioTransition> transitions; // the first one whose trigger is set is used
    std::vector<float> breakPoints;           // positions where a transition may switch
    float volumeFactor = 1;
    float begin = 0;                    // the part of the clip that is played
    float end = Engine::Math::Infinity; // limited to the clip's length
    float nextStateError = 0;           // how long it still sounds after the next one has started

    void Validate(Engine::SoundSource& source); // assigns its source and limits all positions to the clip
    AudioState Clone() const;                   // with `nextStateError` set to 0

    void PrepareForPlay(bool fadeIn, double syncTime); // syncTime: the position to start from; 0: `begin`
    void ScheduleStartTime(double timeFromNow, float fadeIn = 0);
    void ScheduleEndTime(double timeFromNow, float fadeOut = 0);
    void Update(float factor); // sets the volume; to be called once a frame
    void Stop();

    bool isPlaying() const;
    double audioTime() const; // present position in the clip
    double audioStartTime() const { return audioStartTime_; }
    double audioEndTime() const { return audioEndTime_; }
    double startDspTime() const { return startDspTime_; } // times on the audio clock
    double endDspTime() const { return endDspTime_; }
    double FindBreakPoint(double time) const; // the first break point from this position on, or the end

private:
    float volume() const;

    Engine::Ref<Engine::SoundSource> audio_;
    float fadeInDuration_ = 0;
    float fadeOutDuration_ = 0;
    double audioStartTime_ = 0;
    double audioEndTime_ = 0;
    double startDspTime_ = 0;
    double endDspTime_ = 0;
};

} // namespace Olvex::Framework
