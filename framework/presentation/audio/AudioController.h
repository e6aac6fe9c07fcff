// Music that follows what happens.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "framework/core/DynamicBehaviour.h"
#include "framework/presentation/audio/AudioState.h"
#include "framework/presentation/audio/AudioTimeWatch.h"

namespace Olvex::Framework {

// Plays one state after another without a gap: whatever follows is scheduled ahead on the audio clock. A state that
// loops takes turns with a twin of itself on a second source. Named triggers set off the transitions of the present
// state; a trigger stays set until its transition is complete.
class AudioController : public DynamicBehaviour {
public:
    class Trigger {
    public:
        explicit Trigger(std::string name) : name_(std::move(name)) {}
        const std::string& name() const { return name_; }
        bool isActive() const { return isActive_; }
        void Set() { isActive_ = true; }
        void Reset() { isActive_ = false; }

    private:
        std::string name_;
        bool isActive_ = false;
    };

    std::vector<AudioState> states; // once created, with the twins
    std::vector<std::string> triggers;
    std::string defaultState; // plays first
    float volumeFactor = 1;
    float bufferTime = 2; // seconds before its beginning in which a follower is scheduled

    std::shared_ptr<Trigger> trigger(std::string_view name) const; // none when there is none
    void ResetAllTriggers();

    void FadeTo(std::string_view state, float fadeIn, float fadeOut, bool crossFade); // at once
    void Stop(); // and back to the default state, which doesn't play

    const AudioState* currentState() const { return at(current_); }
    const AudioState* nextState() const { return at(next_); } // scheduled already

    void Created() override;
    void Started() override;
    void FrameStep() override;

private:
    static constexpr int None = -1;

    int IndexOf(std::string_view state) const;
    const AudioState* at(int index) const { return index == None ? nullptr : &states[static_cast<size_t>(index)]; }
    AudioState* at(int index) { return index == None ? nullptr : &states[static_cast<size_t>(index)]; }

    void AddTwins();
    void AwaitEnd();
    void ScheduleNextState();
    void TestTransitions();
    void TransitBy(const AudioTransition& transition, const std::shared_ptr<Trigger>& trigger);
    void SwitchToNextState();

    std::vector<std::shared_ptr<Trigger>> triggersByName_;
    int current_ = None; // places in `states`
    int next_ = None;
    std::shared_ptr<Trigger> activeTrigger_; // of the transition under way
    bool inTransition_ = false;
    AudioTimeWatch switchWatch_;   // until the next state takes over
    AudioTimeWatch scheduleWatch_; // until the end of the current one
};

} // namespace Olvex::Framework
