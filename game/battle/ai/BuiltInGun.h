// A weapon that is part of a machine, and so serves it through all its lives.
#pragma once

#include "engine/math/Vector3.h"

namespace Olvex::Framework::Weapons {
class Weapon;
}

namespace Olvex::Game {

class UnitActor;

namespace BuiltInGun {

using Weapon = Framework::Weapons::Weapon;

// For the unit's Reboot: restores the gun's slots as they were built, loads them, and gives one of them the unit's
// damage and side. Changes that the unit makes after that last for this life.
void Rearm(Weapon& gun, UnitActor& unit, int slot = 0);

void Silence(Weapon& gun); // also in the middle of a salvo

float AngleOff(const Weapon& gun, const Engine::Vector3& point); // horizontal angle in degrees, 0 to 180

} // namespace BuiltInGun

} // namespace Olvex::Game
