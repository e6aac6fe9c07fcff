// Sound sources at the volume that the user has set.
#pragma once

#include "framework/core/StaticBehaviour.h"
#include "framework/core/app/SoundCategory.h"

namespace Olvex::Framework {

// Sets all sources of its object when it is switched on; DynamicSoundVolume follows later changes too.
class SoundVolume : public StaticBehaviour {
public:
    SoundCategory category = SoundCategory::FX;
    float volumeFactor = 1;

    void SetVolume();

    void Enabled() override;
};

} // namespace Olvex::Framework
