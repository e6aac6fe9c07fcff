// A weapon in the hands of a commander or a unit.
#pragma once

#include "framework/gameplay/weapons/Weapon.h"

namespace Olvex::Game {

class WeaponEntity;

class GameWeapon : public Framework::Weapons::Weapon {
public:
    Engine::Ref<WeaponEntity> entity; // what it is in the catalogue; a unit's weapon is not there

    static WeaponEntity* EntityOf(const Framework::HitEventArgs& hit); // of the weapon that fired it, or none
};

} // namespace Olvex::Game
