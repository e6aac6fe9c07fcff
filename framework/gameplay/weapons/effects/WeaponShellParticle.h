// Ejects an empty shell with each shot.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class ParticleSystem;
}

namespace Olvex::Framework::Weapons {

class Weapon;
struct WeaponShootEventArgs;

// Emits one particle from the particle system on the same object.
class WeaponShellParticle : public Engine::Component {
public:
    Engine::Ref<Weapon> weapon;

    void Created() override;

private:
    void HandleShoot(Weapon& sender, const WeaponShootEventArgs& args);

    Engine::Ref<Engine::ParticleSystem> particles_;
};

} // namespace Olvex::Framework::Weapons
