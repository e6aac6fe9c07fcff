// Makes sound sources follow the PitchController.
#pragma once

#include <vector>

#include "framework/core/DynamicBehaviour.h"

namespace Engine {
class SoundSource;
}

namespace Olvex::Framework {

// Affects all sources on its object and below.
class PitchListener : public DynamicBehaviour {
public:
    void RelinkAudios(); // call this after adding or removing sound sources

    void Created() override;
    void Started() override;
    void FrameStep() override;

private:
    void Apply(float pitch);

    std::vector<Engine::Ref<Engine::SoundSource>> audioSources_;
    float pitch_ = 1;
};

} // namespace Olvex::Framework
