// Sound sources that follow the pitch of all sound.
#pragma once

#include <vector>

#include "framework/core/DynamicBehaviour.h"

namespace Engine {
class SoundSource;
}

namespace Olvex::Framework {

// Those of its object and of all below it.
class PitchListener : public DynamicBehaviour {
public:
    void RelinkAudios(); // after sources have come or gone

    void Created() override;
    void Started() override;
    void FrameStep() override;

private:
    void Apply(float pitch);

    std::vector<Engine::Ref<Engine::SoundSource>> audioSources_;
    float pitch_ = 1;
};

} // namespace Olvex::Framework
