// Adjusts sounds to the user's volume settings.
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

// Controls the AudioController on the same object, or else all of the object's sound sources. The volume starts at 0.
class DynamicSoundVolume : public DynamicBehaviour {
public:
    SoundCategory category = SoundCategory::FX;
    float volumeFactor = 1;
    bool fadingEnable = false; // change the volume gradually
    SmoothingParameters fading;
    bool ignoreSceneLoadManager = false; // don't fade out when the scene changes

    void Relink(); // call this after adding or removing sound sources

    void Created() override;
    void FrameStep() override;

private:
    void Apply();

    std::vector<Engine::Ref<Engine::SoundSource>> audios_;
    Engine::Ref<AudioController> controller_;
    Smoothing volume_;
};

} // namespace Olvex::Framework
