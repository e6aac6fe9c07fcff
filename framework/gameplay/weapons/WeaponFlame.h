// The visible part of a weapon's flame.
#pragma once

#include <vector>

#include "engine/objects/Component.h"

namespace Engine {
class ParticleSystem;
}

namespace Olvex::Framework::Weapons {

// The weapon starts and stops it together with the slot's fire.
class WeaponFlame : public Engine::Component {
public:
    std::vector<Engine::Ref<Engine::ParticleSystem>> emitters;
    // Active while the flame burns. Put the damage volume here: only when activated does it detect targets already
    // inside.
    std::vector<Engine::Ref<Engine::Object>> activers;

    void StartFire() { Switch(true); }
    void StopFire() { Switch(false); }

private:
    void Switch(bool on);
};

} // namespace Olvex::Framework::Weapons
