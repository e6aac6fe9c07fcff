// Lets a figure outside a battle shake as it fires.
#pragma once

#include "framework/gameplay/weapons/Weapon.h"

namespace Olvex::Game {

class WalkerLocomotion;

// Stands beside a locomotion, and listens to the weapon that is in the figure's hand at its start.
class WeaponHandShake : public Engine::Component {
public:
    void Started() override;

private:
    void HandleFireStarted(Framework::Weapons::Weapon&);
    void HandleFireStopped(Framework::Weapons::Weapon&);
    void HandleShoot(Framework::Weapons::Weapon&, const Framework::Weapons::WeaponShootEventArgs&);

    Engine::Ref<WalkerLocomotion> walker_;
};

} // namespace Olvex::Game
