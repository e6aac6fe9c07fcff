// A track that controls an animator.
#pragma once

#include <string>
#include <vector>

#include "engine/animation/AnimatorController.h"
#include "framework/presentation/tracks/EventOrientedTrack.h"
#include "framework/presentation/tracks/keys/AnimatorKeys.h"

namespace Olvex::Framework::Sequence {

// The keys are AnimatorKeys. A seek resets the parameters and the first state to the values given here, then fires all
// earlier keys and lets the animator run in between. Layer weights and the goals for limbs have no initial values here.
// If the sequence is ever sought backwards, add keys at time 0 for them.
class AnimatorTrack : public EventOrientedTrack {
public:
    struct Parameter {
        std::string name;
        Engine::ParameterKind parameterType = Engine::ParameterKind::Number;
        bool defaultBool = false;
        int defaultInt = 0;
        float defaultFloat = 0;
    };

    Engine::Ref<Engine::Animator> animator;
    std::string startStateName = "Idle"; // a state of the first layer; may be empty
    std::vector<Parameter> parameters;
    bool preview = true; // also play while the scene isn't running, for tools

    TrackType trackType() const override { return TrackType::Animator; }
    void Evaluate(float time) override;
    void Seek(float time) override;

protected:
    void InitializeEvent(EventOrientedKey& key) override;

private:
    void ResetParameters();
    void Replay(EventOrientedKey& key, float time);
};

} // namespace Olvex::Framework::Sequence
