// The track that steers an animator.
#pragma once

#include <string>
#include <vector>

#include "engine/animation/AnimatorController.h"
#include "framework/presentation/tracks/EventOrientedTrack.h"
#include "framework/presentation/tracks/keys/AnimatorKeys.h"

namespace Olvex::Framework::Sequence {

// Its keys are AnimatorKeys. A seek begins with the parameters and the state given here, fires all keys up to then, and
// lets the animator play what lies between them. A layer's weight and the goals of the body have no such start: give
// them a key at 0 if the sequence is to be sought backwards.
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
    std::string startStateName = "Idle"; // of the first layer; may be empty
    std::vector<Parameter> parameters;
    bool preview = true; // it also plays where nothing runs, as in a builder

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
