// The light that a muzzle flash casts.
#pragma once

#include "framework/core/DynamicBehaviour.h"

namespace Engine {
class Light;
}

namespace Olvex::Framework::Weapons {

// MuzzleFlash adds it to its own object if MuzzleFlash::gunLight is set. If too many effect lights are on already, this
// flash gets no light.
class MuzzleLight : public DynamicBehaviour {
public:
    static constexpr int MaxLit = 5;

    void Enabled() override;
    void Disabled() override;

private:
    Engine::Ref<Engine::Light> light_;
};

} // namespace Olvex::Framework::Weapons
