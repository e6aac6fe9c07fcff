// More volleys after each shot of a weapon.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Framework::Weapons {

class Weapon;
struct WeaponShootEventArgs;

// Stands beside the weapon. The volleys take no ammunition, raise no `shoot`, and come also when the trigger has been
// let go.
class WeaponExtraShot : public Engine::Component {
public:
    float interval = 0.1f; // seconds before each
    int shotCount = 1;     // volleys
    int bulletCount = 1;   // in each

    void Created() override;

private:
    void HandleShoot(Weapon& sender, const WeaponShootEventArgs& args);
    Engine::Routine ShootVolleys();

    Engine::Ref<Weapon> weapon_;
};

} // namespace Olvex::Framework::Weapons
