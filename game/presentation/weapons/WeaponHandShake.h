// Shakes a figure outside battles when it fires.
#pragma once

#include "framework/gameplay/weapons/Weapon.h"

namespace Olvex::Game {

class WalkerLocomotion;

// Needs a WalkerLocomotion on the same object. Listens to the weapon that the figure holds when this component starts.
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
