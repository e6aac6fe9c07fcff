// A stretch of music and the ways on from it.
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
    std::string trigger; // that sets it off; one that the controller doesn't have never does
    float fadeIn = 0;    // seconds
    float fadeOut = 0;
    bool waitForBreakPoint = true; // of the state that is left
    bool crossFade = false;        // the destination begins `fadeIn` seconds before the other one ends
    bool sync = false;             // the destination begins at the place in the clip that the other one has reached
};

// A state of the audio controller, with a sound source of its own. Starts and ends are scheduled ahead on the audio
// clock; times within the clip and lengths are in seconds.
class AudioState {
public:
    std::string name;
    std::string nextState; // follows at the end; none: the music ends there
    bool loop = false;
    Engine::Ref<Engine::SoundClip> clip;
    SoundCategory category = SoundCategory::Music;
    std::vector<AudioTransition> transitions; // the first one whose trigger is set is taken
    std::vector<float> breakPoints;           // where a transition may cut
    float volumeFactor = 1;
    float begin = 0;                    // the stretch of the clip
    float end = Engine::Math::Infinity; // at most the clip's
    float nextStateError = 0;           // how much longer it sounds than until its follower begins

    void Validate(Engine::SoundSource& source); // takes it for its own and holds all times to the clip
    AudioState Clone() const;                   // as it was set up, without `nextStateError`

    void PrepareForPlay(bool fadeIn, double syncTime); // 0: from its beginning
    void ScheduleStartTime(double timeFromNow, float fadeIn = 0);
    void ScheduleEndTime(double timeFromNow, float fadeOut = 0);
    void Update(float factor); // of the volume, once a frame
    void Stop();

    bool isPlaying() const;
    double audioTime() const; // where it is within the clip
    double audioStartTime() const { return audioStartTime_; }
    double audioEndTime() const { return audioEndTime_; }
    double startDspTime() const { return startDspTime_; } // on the audio clock
    double endDspTime() const { return endDspTime_; }
    double FindBreakPoint(double time) const; // the first from then on, else the end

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
