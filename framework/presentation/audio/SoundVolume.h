// Sets sound sources to the user's volume.
#pragma once

#include "framework/core/StaticBehaviour.h"
#include "framework/core/app/SoundCategory.h"

namespace Olvex::Framework {

// Sets all sources of its object when it is enabled. DynamicSoundVolume also follows later changes.
class SoundVolume : public StaticBehaviour {
public:
    SoundCategory category = SoundCategory::FX;
    float volumeFactor = 1;

    void SetVolume();

    void Enabled() override;
};

} // namespace Olvex::Framework
