// What is seen of a weapon's flame.
#pragma once

#include <vector>

#include "engine/objects/Component.h"

namespace Engine {
class ParticleSystem;
}

namespace Olvex::Framework::Weapons {

// The weapon switches it while its slot fires.
class WeaponFlame : public Engine::Component {
public:
    std::vector<Engine::Ref<Engine::ParticleSystem>> emitters;
    // Active while it burns. The volume that hurts belongs here: only so does it meet who stands in it already.
    std::vector<Engine::Ref<Engine::Object>> activers;

    void StartFire() { Switch(true); }
    void StopFire() { Switch(false); }

private:
    void Switch(bool on);
};

} // namespace Olvex::Framework::Weapons
