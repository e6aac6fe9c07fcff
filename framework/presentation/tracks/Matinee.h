// Plays a cut-scene or another sequence of timed events.
#pragma once

#include <vector>

#include "engine/base/Event.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/values/MinMax.h"

namespace Olvex::Framework::Sequence {

class Track;

// Plays the tracks that were active on its object and below when it was created. It is only enabled while it plays, and
// stops while the game is paused.
class Matinee : public DynamicBehaviour {
public:
    std::vector<float> editorData; // only used by tools
    float endTime = 5;             // seconds
    bool loop = false;             // the step that starts over fires no events, not even those at time 0
    float speed = 1;               // negative: plays backwards
    bool cutscene = true;          // set Global::cutSceneEnable while playing
    bool realTime = false;

    Engine::Event<Matinee&> playbackChanged; // raised on starting, pausing, resuming and stopping

    void Play(); // continues from the present time, even at the end
    void Pause();
    void Stop(bool rollBack);
    void Seek(float seekTime);
    void StepForward(float stepTime); // by real or game seconds; stops one step after reaching the end

    bool isPlaying() const { return isPlaying_; } // also true while paused
    bool isPaused() const { return isPaused_; }
    float playbackTime() const { return playTime_; }

    // For tools.
    void Rollback();
    void CalEndTime(); // sets endTime to the end of the longest track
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
