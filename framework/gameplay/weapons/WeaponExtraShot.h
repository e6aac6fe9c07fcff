// Fires additional volleys after each shot of a weapon.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Framework::Weapons {

class Weapon;
struct WeaponShootEventArgs;

// Belongs beside the weapon. The volleys use no ammunition, raise no `shoot`, and are fired even if the trigger has
// been released.
class WeaponExtraShot : public Engine::Component {
public:
    float interval = 0.1f; // seconds before each volley
    int shotCount = 1;     // the number of volleys
    int bulletCount = 1;   // bullets in each volley

    void Created() override;

private:
    void HandleShoot(Weapon& sender, const WeaponShootEventArgs& args);
    Engine::Routine ShootVolleys();

    Engine::Ref<Weapon> weapon_;
};

} // namespace Olvex::Framework::Weapons
