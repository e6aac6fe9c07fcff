/*
 * Keeps the time of a sequence and hands it to the tracks. FrameStep measures the step,
 * StepForward adds it, TestEnd loops or schedules the stop, and the tracks are then evaluated.
 * Play, Pause and Stop tell the tracks first if needed and finish in ChangeState, which keeps the
 * flags, the enabled state and the event consistent. The global cut-scene flag is written by Play
 * and cleared by Stop or Destroyed.
 */
#include "framework/presentation/tracks/Matinee.h"

#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"
#include "framework/presentation/tracks/Track.h"

namespace Olvex::Framework::Sequence {

using Engine::Time;

void Matinee::Created() {
    DynamicBehaviour::Created();
    CollectTracks();
    isPlaying_ = isPaused_ = nextStop_ = false;
    playTime_ = 0;
    setEnabled(false);
}

// Resets the static flag, which would otherwise still be set in the next scene.
void Matinee::Destroyed() {
    if (isPlaying_ && cutscene) Global::cutSceneEnable = false;
    DynamicBehaviour::Destroyed();
}

void Matinee::CollectTracks() {
    const std::vector<Track*> found = object().FindAllBelow<Track>();
    tracks_.assign(found.begin(), found.end());
}

// Arguments are references: if a key seeks, the remaining tracks get the new time.
template <class... Arguments>
void Matinee::TellTracks(void (Track::*operation)(Arguments...), const Arguments&... arguments) {
    for (const Engine::Ref<Track>& track : tracks_) {
        if (track) ((*track).*operation)(arguments...);
    }
}

// ---- Playing ----

void Matinee::Play() {
    if (isPlaying_ && !isPaused_) return;
    // Without this, the first step in real time would include the time spent stopped or paused.
    lastRealTime_ = Time::exactRealNow();
    Global::cutSceneEnable = cutscene;
    if (isPaused_) TellTracks(&Track::Resume);
    ChangeState(true, false);
}

void Matinee::Pause() {
    if (!isPlaying_ || isPaused_) return;
    TellTracks(&Track::Pause);
    ChangeState(true, true);
}

void Matinee::Stop(bool rollBack) {
    if (!isPlaying_) return;
    if (rollBack) Rollback();
    TellTracks(&Track::Stop);
    if (cutscene) Global::cutSceneEnable = false;
    ChangeState(false, false);
}

void Matinee::ChangeState(bool playing, bool paused) {
    isPlaying_ = playing;
    isPaused_ = paused;
    // A scheduled stop is dropped here. When playing on from the end, TestEnd schedules it again.
    nextStop_ = false;
    setEnabled(playing && !paused);
    OnPlaybackChanged();
}

void Matinee::Seek(float seekTime) {
    playTime_ = Engine::Math::Clamp(seekTime, 0.0f, endTime);
    TellTracks(&Track::Seek, playTime_);
}

void Matinee::FrameStep() {
    // Measured before the return, so that a game pause doesn't add up to one large step.
    const double realStep = Time::exactRealNow() - std::exchange(lastRealTime_, Time::exactRealNow());
    if (Global::isGamePaused || !isPlaying_ || isPaused_) return;
    StepForward(realTime ? static_cast<float>(realStep) : Time::frameTime());
}

void Matinee::StepForward(float stepTime) {
    playTime_ += speed * stepTime;
    // The step that reaches the end is still evaluated, so keys there can fire. The next one stops
    // here, and the tracks don't get its time.
    if (nextStop_) Stop(false);
    TestEnd();
    if (isPlaying_) TellTracks(&Track::Evaluate, playTime_);
}

void Matinee::TestEnd() {
    // At speed 0 the end is never reached.
    const bool atEnd = speed > 0 ? playTime_ >= endTime : speed < 0 && playTime_ <= 0;
    if (!atEnd) return;
    nextStop_ = !loop;
    if (!loop) return;
    // The excess is kept: with an end at 5 s, 5.2 becomes 0.2, and backwards -0.2 becomes 4.8.
    playTime_ -= speed > 0 ? endTime : -endTime;
    TellTracks(&Track::Seek, playTime_);
}

// ---- For tools ----

void Matinee::Rollback() { TellTracks(&Track::Rollback); }

void Matinee::CalEndTime() {
    if (!object().scene().running()) CollectTracks();
    // Keeps the end above 0 if there are no tracks or no keys.
    endTime = Track::ShortestSpan;
    for (const Engine::Ref<Track>& track : tracks_) {
        if (track) endTime = std::max(endTime, track->maxTime());
    }
}

MinMax Matinee::GetTimeBounds() {
    if (!object().scene().running()) CollectTracks();
    std::optional<MinMax> all;
    for (const Engine::Ref<Track>& track : tracks_) {
        if (!track) continue;
        const MinMax own = track->GetTimeBounds();
        // The first track sets the bounds, so the default of 0 to 1 doesn't widen them.
        all = all ? MinMax{std::min(all->min, own.min), std::max(all->max, own.max)} : own;
    }
    return all.value_or(MinMax{0, 1});
}

} // namespace Olvex::Framework::Sequence
