// Puts the weapons of a battle together, inside a template that is being built: first the weapon, then its slots, then
// what is seen and heard of it.
//
//     auto& rifle = Guns::Make(object, model);
//     Guns::AddBullets(rifle).fireInterval = 0.2f;
//     Guns::AddFirearmParts(rifle, model);
//     Sounds::Of(id).AddTo(object);
//
// The gun of a machine needs no Make: it is a GameWeapon on any object that has a "Muzzle" below it.
#pragma once

#include "content/arsenal/WeaponParts.h"
#include "content/battle/weapons/Rounds.h"
#include "content/models/weapons/WeaponModel.h"
#include "game/battle/actors/weapons/ThrownWeapons.h"

namespace Olvex::Content::Guns {

using Slot = Framework::Weapons::WeaponProjectile;

constexpr float LobAim = 0.35f; // the `aimOffsetFactor` of a launcher that lobs

// ---- A weapon for a hand ----

void ShapeHandWeapon(Game::GameWeapon& weapon, Framework::Weapons::WeaponItem& item, const WeaponModel& model);

// With its model, muzzle, body and item. Its holder reloads it, unless it is thrown.
template <class Kind = Game::GameWeapon>
Kind& Make(Engine::Object& object, const WeaponModel& model) {
    constexpr bool IsThrown = std::is_base_of_v<Game::DroppableWeapon, Kind>;
    using Item = std::conditional_t<IsThrown, Game::GrenadeWeaponItem, Framework::Weapons::WeaponItem>;
    auto& weapon = object.Add<Kind>();
    ShapeHandWeapon(weapon, object.Add<Item>(), model);
    weapon.autoReload = IsThrown;
    return weapon;
}

// ---- Slots: each adds one, for the player's side. Pace, clip, spread and damage are the caller's. ----

Slot& AddBullets(Game::GameWeapon& weapon);                 // tracers; those of the player's commander are paler
Slot& AddRay(Game::GameWeapon& weapon, Round round);        // hits at once
Slot& AddFlames(Game::GameWeapon& weapon, float range = 8); // with the flame
// These fire once for each pull of the trigger.
Slot& AddRockets(Game::GameWeapon& weapon, Round round);
Slot& AddArrows(Game::GameWeapon& weapon);
Slot& AddGrenades(Game::GameWeapon& weapon, Engine::Object& grenade);

// ---- What is seen of a weapon for a hand ----

// A flash and shells. Barrels, where the model has them, spin.
void AddFirearmParts(Game::GameWeapon& weapon, const WeaponModel& model, Effect shells = Effect::Shells);
void AddPumpParts(Game::GameWeapon& weapon, const WeaponModel& model); // the shell comes a moment after the flash
void AddLauncherParts(Game::GameWeapon& weapon, const WeaponModel& model);
void AddSpin(Game::GameWeapon& weapon, Engine::Object& barrels); // about their z, while it fires
void AddThrow(Game::GameWeapon& weapon);                         // its holder's clip lets it go

// Off until the holder switches them on.
void AddLaser(Game::GameWeapon& weapon);
void AddRocketSight(Game::GameWeapon& weapon); // in place of the laser
void AddArc(Game::GameWeapon& weapon);

} // namespace Olvex::Content::Guns
