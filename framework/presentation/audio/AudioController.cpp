/*
 * Moves between audio states with two watches: scheduleWatch_ tells when to prepare the follower
 * of the current state, switchWatch_ when the prepared state takes over. A follower comes either
 * from nextState, through ScheduleNextState, or from a trigger or FadeTo, through TransitBy. Both
 * fill next_ and start switchWatch_, and SwitchToNextState then makes next_ the current state and
 * waits for its end. FrameStep drives all this, while the sounds themselves are scheduled ahead
 * and don't depend on the frame rate.
 */
#include "framework/presentation/audio/AudioController.h"

#include "engine/objects/Object.h"
#include "engine/sound/SoundSource.h"
#include "framework/presentation/audio/PitchListener.h"

namespace Olvex::Framework {

using namespace Engine;

namespace {
constexpr double FirstDelay = 1; // seconds between the first frame and the first sound
}

// ---- Set-up ----

void AudioController::Created() {
    DynamicBehaviour::Created();
    triggersByName_.clear();
    for (const std::string& name : triggers) triggersByName_.push_back(std::make_shared<Trigger>(name));
    // Must come before the loop below, so that copies get sound sources of their own too.
    AddTwins();
    for (AudioState& state : states) state.Validate(object().Add<SoundSource>());
    current_ = IndexOf(defaultState);
}

void AudioController::AddTwins() {
    // The count is fixed first; otherwise the loop would also reach the copies it adds.
    const size_t count = states.size();
    for (size_t i = 0; i < count; ++i) {
        if (!states[i].loop) continue;
        AudioState twin = states[i].Clone();
        twin.name += "_LOOP";
        twin.nextState = states[i].name;
        // The two now name each other: a state "A" is followed by "A_LOOP", and that by "A" again.
        // This replaces any nextState that a looping state had.
        states[i].nextState = twin.name;
        states.push_back(std::move(twin));
    }
}

void AudioController::Started() {
    if (PitchListener* listener = Find<PitchListener>()) listener->RelinkAudios();
    inTransition_ = false;
    next_ = None;
    scheduleWatch_.End();
    AudioState* current = at(current_);
    if (!current) return;
    current->PrepareForPlay(false, 0);
    // Must come before AwaitEnd, which reads the end time of the scheduled sound.
    current->ScheduleStartTime(FirstDelay);
    AwaitEnd();
}

int AudioController::IndexOf(std::string_view state) const {
    for (size_t i = 0; i < states.size(); ++i) {
        if (states[i].name == state) return static_cast<int>(i);
    }
    return None;
}

// ---- Triggers ----

std::shared_ptr<AudioController::Trigger> AudioController::trigger(std::string_view name) const {
    for (const std::shared_ptr<Trigger>& each : triggersByName_) {
        if (each->name() == name) return each;
    }
    return nullptr;
}

void AudioController::ResetAllTriggers() {
    for (const std::shared_ptr<Trigger>& each : triggersByName_) each->Reset();
}

// ---- From state to state ----

void AudioController::FrameStep() {
    // A pending switch goes first. Until it is done, no further state is scheduled.
    if (switchWatch_.isEnabled()) {
        if (switchWatch_.isOver()) SwitchToNextState();
    } else if (scheduleWatch_.isEnabled() && scheduleWatch_.timeLeft() < bufferTime) {
        ScheduleNextState();
    }
    // Both are updated, as both can be heard during a cross-fade.
    if (current_ != None) at(current_)->Update(volumeFactor);
    if (next_ != None) at(next_)->Update(volumeFactor);
    if (!inTransition_) TestTransitions();
}

// Starts waiting for the end of the current state, if another follows it.
void AudioController::AwaitEnd() {
    // current_ must not be None here.
    const AudioState& current = *at(current_);
    if (!current.nextState.empty()) scheduleWatch_.Begin(current.endDspTime() - Sound::now());
}

void AudioController::ScheduleNextState() {
    // Read before the watch is ended. The remaining time is used for the end, the switch and the
    // next start alike.
    const double left = scheduleWatch_.timeLeft();
    scheduleWatch_.End();
    AudioState& current = *at(current_);
    next_ = IndexOf(current.nextState);
    // Moves only the end of the current state. With 1.9 seconds left and a nextStateError of 0.05
    // it ends at 1.95, while the next starts at 1.9.
    current.ScheduleEndTime(std::max(0.0, current.nextStateError + left));
    if (next_ == None) return;
    switchWatch_.Begin(left);
    at(next_)->PrepareForPlay(false, 0);
    at(next_)->ScheduleStartTime(left);
}

void AudioController::TestTransitions() {
    if (current_ == None) return;
    for (const AudioTransition& transition : at(current_)->transitions) {
        const std::shared_ptr<Trigger> found = trigger(transition.trigger);
        // The first usable transition wins, so their order is their priority. One with an unknown
        // destination is passed over and leaves its trigger set.
        if (!found || !found->isActive() || IndexOf(transition.destination) == None) continue;
        TransitBy(transition, found);
        return;
    }
}

void AudioController::FadeTo(std::string_view state, float fadeIn, float fadeOut, bool crossFade) {
    const int destination = IndexOf(state);
    if (destination == None || destination == current_) return;
    AudioTransition transition;
    transition.destination = state;
    transition.fadeIn = Math::Max(fadeIn, 0);
    transition.fadeOut = Math::Max(fadeOut, 0);
    transition.waitForBreakPoint = false;
    transition.crossFade = crossFade;
    // Without a trigger to reset. This may also replace a transition under way, whose trigger then
    // stays set.
    TransitBy(transition, nullptr);
}

void AudioController::TransitBy(const AudioTransition& transition, const std::shared_ptr<Trigger>& trigger) {
    activeTrigger_ = trigger;
    inTransition_ = true;
    // A follower may already be scheduled; its sound must not start as well.
    if (next_ != None) at(next_)->Stop();
    next_ = IndexOf(transition.destination);

    double delay = 0;
    double reached = 0; // position in the clip at the moment of the switch
    if (AudioState* current = at(current_)) {
        const double now = current->audioTime();
        if (current->isPlaying()) {
            // At position 10 with a fade-out of 2, the cut is at 12, or at the state's end if that
            // is earlier.
            const double cut = transition.waitForBreakPoint ? current->FindBreakPoint(now + transition.fadeOut)
                                                            : std::min<double>(now + transition.fadeOut, current->end);
            delay = std::max(0.0, cut - now);
            current->ScheduleEndTime(delay, transition.fadeOut);
        }
        reached = now + delay;
    }
    // If nothing is playing the delay is 0, and the next state can start at once.
    switchWatch_.Begin(delay);

    AudioState& next = *at(next_);
    // A cross-fade starts early by its fade-in, so that this is complete at the switch. With a
    // delay of 2 and a fade-in of 1.5 the next state starts after 0.5 seconds. If synchronised to
    // a cut at 12, it starts at position 10.5 and is at 12 too when the switch comes.
    const float early = transition.crossFade ? transition.fadeIn : 0;
    next.PrepareForPlay(transition.fadeIn > 0.01f, transition.sync ? reached - early : 0);
    next.ScheduleStartTime(std::max(0.0, delay - early), transition.fadeIn);
}

void AudioController::SwitchToNextState() {
    scheduleWatch_.End();
    switchWatch_.End();
    if (activeTrigger_) activeTrigger_->Reset();
    activeTrigger_ = nullptr;
    inTransition_ = false;
    // Must come before the loop, which stops all states but the new current one, and before
    // AwaitEnd, which waits for that one.
    current_ = std::exchange(next_, None);
    for (AudioState& state : states) {
        if (&state != at(current_)) state.Stop();
    }
    AwaitEnd();
}

void AudioController::Stop() {
    if (next_ != None) at(next_)->Stop();
    if (current_ != None) at(current_)->Stop();
    ResetAllTriggers();
    switchWatch_.End();
    scheduleWatch_.End();
    activeTrigger_ = nullptr;
    inTransition_ = false;
    next_ = None;
    // Only after the old current state has been stopped. Triggers set later are tested against the
    // default state's transitions, although it is silent.
    current_ = IndexOf(defaultState);
}

} // namespace Olvex::Framework
