// The light of a muzzle flash.
#pragma once

#include "framework/core/DynamicBehaviour.h"

namespace Engine {
class Light;
}

namespace Olvex::Framework::Weapons {

// A flash adds it to its own object while MuzzleFlash::gunLight is on. When too many lights of effects burn already,
// this flash stays without.
class MuzzleLight : public DynamicBehaviour {
public:
    static constexpr int MaxLit = 5;

    void Enabled() override;
    void Disabled() override;

private:
    Engine::Ref<Engine::Light> light_;
};

} // namespace Olvex::Framework::Weapons
