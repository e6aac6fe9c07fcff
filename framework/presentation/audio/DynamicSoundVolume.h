// Sound that follows the volume that the user has set.
#pragma once

#include <vector>

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/app/SoundCategory.h"
#include "framework/core/values/Smoothing.h"

namespace Engine {
class SoundSource;
}

namespace Olvex::Framework {

class AudioController;

// Drives the audio controller of its object, or else all its sources. It begins silent.
class DynamicSoundVolume : public DynamicBehaviour {
public:
    SoundCategory category = SoundCategory::FX;
    float volumeFactor = 1;
    bool fadingEnable = false; // go there smoothly
    SmoothingParameters fading;
    bool ignoreSceneLoadManager = false; // sound on through a change of scene

    void Relink(); // after sources have come or gone

    void Created() override;
    void FrameStep() override;

private:
    void Apply();

    std::vector<Engine::Ref<Engine::SoundSource>> audios_;
    Engine::Ref<AudioController> controller_;
    Smoothing volume_;
};

} // namespace Olvex::Framework
