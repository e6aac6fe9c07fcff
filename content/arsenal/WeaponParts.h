// Builders for the visible parts of a weapon of any class. The weapon's object has the grip at the origin and the
// barrel along z. For its sounds see sounds/Sounds.h.
#pragma once

#include "content/models/effects/Effects.h"
#include "framework/gameplay/weapons/Weapon.h"

namespace Olvex::Content::Arsenal {

enum class Flash {
    Shot,   // one flash for each shot
    Rapid,  // a flicker as long as the weapon fires
    Cannon, // a large flash for each shot
    Launch, // a large flash and smoke when the weapon begins to fire
};

// Adds a child "Flash" to the muzzle.
void AddFlash(Framework::Weapons::Weapon& weapon, Engine::Object& muzzle, Flash kind = Flash::Shot, float size = 1);
// Adds a child "Shells", which throws a cartridge case to the right with each shot.
void AddShells(Framework::Weapons::Weapon& weapon, const Engine::Vector3& port, Effect shells = Effect::Shells);

// Each shot pushes the model back and up, or shakes the cameras. A strength of 1 is that of a rifle.
void AddKick(Framework::Weapons::Weapon& weapon, Engine::Object& model, float strength = 1);
void AddShake(Framework::Weapons::Weapon& weapon, float strength = 1);

// Adds a red line from the muzzle to the weapon's target, or to the first obstacle on these layers.
void AddLaserSight(Framework::Weapons::Weapon& weapon, const Engine::Vector3& muzzle, Engine::LayerMask layers);

// Turns the slot into a flame thrower. The flame begins at the slot's spawn point, is as long as its range, and ends at
// scenery if that is on the slot's layers. So set spawn point, range and layers first.
void AddFlame(Framework::Weapons::WeaponProjectile& slot);

} // namespace Olvex::Content::Arsenal
