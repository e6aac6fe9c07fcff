// Plays music that changes with the game.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "framework/core/DynamicBehaviour.h"
#include "framework/presentation/audio/AudioState.h"
#include "framework/presentation/audio/AudioTimeWatch.h"

namespace Olvex::Framework {

// Plays audio states one after another without a gap, by scheduling the next one ahead on the audio clock. A looping
// state alternates with a copy of itself on a second source. Triggers start the transitions of the current state. A
// trigger stays set until its transition is complete.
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

    std::vector<AudioState> states; // after creation also contains the copies of looping states
    std::vector<std::string> triggers;
    std::string defaultState; // the one that plays first
    float volumeFactor = 1;
    float bufferTime = 2; // seconds before the end of a state at which the next one is scheduled

    std::shared_ptr<Trigger> trigger(std::string_view name) const; // none if there is no trigger of that name
    void ResetAllTriggers();

    void FadeTo(std::string_view state, float fadeIn, float fadeOut, bool crossFade); // starts the fade at once
    void Stop(); // also selects the default state, without playing it

    const AudioState* currentState() const { return at(current_); }
    const AudioState* nextState() const { return at(next_); } // the one that is already scheduled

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
    int current_ = None; // indices in `states`
    int next_ = None;
    std::shared_ptr<Trigger> activeTrigger_; // the one that started the present transition
    bool inTransition_ = false;
    AudioTimeWatch switchWatch_;   // until the next state becomes the current one
    AudioTimeWatch scheduleWatch_; // until the end of the current state
};

} // namespace Olvex::Framework
