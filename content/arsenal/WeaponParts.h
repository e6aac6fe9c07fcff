// What is seen of a weapon of any class, whose object has the grip at the origin and the barrel along z. What is heard
// of it is in sounds/Sounds.h.
#pragma once

#include "content/models/effects/Effects.h"
#include "framework/gameplay/weapons/Weapon.h"

namespace Olvex::Content::Arsenal {

enum class Flash {
    Shot,   // one for each
    Rapid,  // for as long as the weapon fires
    Cannon, // a large one for each
    Launch, // smoke, when it begins to fire
};

// A child "Flash" of the muzzle.
void AddFlash(Framework::Weapons::Weapon& weapon, Engine::Object& muzzle, Flash kind = Flash::Shot, float size = 1);
// A child "Shells", which throws one to the right for each shot.
void AddShells(Framework::Weapons::Weapon& weapon, const Engine::Vector3& port, Effect shells = Effect::Shells);

// Each shot throws the model back and up, and shakes the cameras. A strength of 1 is a rifle's.
void AddKick(Framework::Weapons::Weapon& weapon, Engine::Object& model, float strength = 1);
void AddShake(Framework::Weapons::Weapon& weapon, float strength = 1);

// A red line from the muzzle to the weapon's target, or to what is in the way on these layers.
void AddLaserSight(Framework::Weapons::Weapon& weapon, const Engine::Vector3& muzzle, Engine::LayerMask layers);

// Makes the slot a flame from its spawn point. It is as long as the slot's range, and what is on the slot's layers
// stops it: set these three first.
void AddFlame(Framework::Weapons::WeaponProjectile& slot);

} // namespace Olvex::Content::Arsenal
