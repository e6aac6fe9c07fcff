// Plays a cut-scene, or any other scripted sequence.
#pragma once

#include <vector>

#include "engine/base/Event.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/values/MinMax.h"

namespace Olvex::Framework::Sequence {

class Track;

// Its tracks are those that are active on its object and below it when it is created. It works only while it plays,
// and a pause of the game holds it up.
class Matinee : public DynamicBehaviour {
public:
    std::vector<float> editorData; // for tools
    float endTime = 5;             // seconds
    bool loop = false;             // the keys that a step passes while it wraps are skipped
    float speed = 1;               // below 0 it plays backwards
    bool cutscene = true;          // sets Global::cutSceneEnable while it plays
    bool realTime = false;

    Engine::Event<Matinee&> playbackChanged; // it has begun, paused, resumed or stopped

    void Play(); // from where it is, also after its end
    void Pause();
    void Stop(bool rollBack);
    void Seek(float seekTime);
    void StepForward(float stepTime); // by seconds of the clock; it stops in the step after the one that passed its end

    bool isPlaying() const { return isPlaying_; } // also while it is paused
    bool isPaused() const { return isPaused_; }
    float playbackTime() const { return playTime_; }

    // For builders and tools.
    void Rollback();
    void CalEndTime(); // it ends with the last of its tracks
    MinMax GetTimeBounds();

    void Created() override;
    void FrameStep() override;
    void Destroyed() override;

protected:
    virtual void OnPlaybackChanged() { playbackChanged(*this); }

private:
    void CollectTracks();
    template <class... Arguments>
    void TellTracks(void (Track::*operation)(Arguments...), const Arguments&... arguments);
    void ChangeState(bool playing, bool paused);
    void TestEnd();

    std::vector<Engine::Ref<Track>> tracks_;
    bool isPlaying_ = false;
    bool isPaused_ = false;
    bool nextStop_ = false;
    float playTime_ = 0;
    double lastRealTime_ = 0;
};

} // namespace Olvex::Framework::Sequence
