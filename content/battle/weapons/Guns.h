// Builders for the battle's weapons. They work inside a template that is being built. Add the weapon first, then its
// slots, then its visible parts and sounds.
//
//     auto& rifle = Guns::Make(object, model);
//     Guns::AddBullets(rifle).fireInterval = 0.2f;
//     Guns::AddFirearmParts(rifle, model);
//     Sounds::Of(id).AddTo(object);
//
// A machine's gun doesn't need Make: add a GameWeapon to any object that has a "Muzzle" below it.
#pragma once

#include "content/arsenal/WeaponParts.h"
#include "content/battle/weapons/Rounds.h"
#include "content/models/weapons/WeaponModel.h"
#include "game/battle/actors/weapons/ThrownWeapons.h"

namespace Olvex::Content::Guns {

using Slot = Framework::Weapons::WeaponProjectile;

constexpr float LobAim = 0.35f; // the `aimOffsetFactor` of launchers that fire in an arc

// ---- Hand weapons ----

void ShapeHandWeapon(Game::GameWeapon& weapon, Framework::Weapons::WeaponItem& item, const WeaponModel& model);

// Adds the weapon with its model, muzzle, body and item. Its holder has to reload it; only thrown weapons reload by
// themselves.
template <class Kind = Game::GameWeapon>
Kind& Make(Engine::Object& object, const WeaponModel& model) {
    constexpr bool IsThrown = std::is_base_of_v<Game::DroppableWeapon, Kind>;
    using Item = std::conditional_t<IsThrown, Game::GrenadeWeaponItem, Framework::Weapons::WeaponItem>;
    auto& weapon = object.Add<Kind>();
    ShapeHandWeapon(weapon, object.Add<Item>(), model);
    weapon.autoReload = IsThrown;
    return weapon;
}

// ---- Slots for the player's side. The caller sets interval, clip, spread and damage. ----

Slot& AddBullets(Game::GameWeapon& weapon);                 // tracers; paler ones for the player's commander
Slot& AddRay(Game::GameWeapon& weapon, Round round);        // hits its target at once
Slot& AddFlames(Game::GameWeapon& weapon, float range = 8); // includes the visible flame
// These fire once each time the trigger is pulled.
Slot& AddRockets(Game::GameWeapon& weapon, Round round);
Slot& AddArrows(Game::GameWeapon& weapon);
Slot& AddGrenades(Game::GameWeapon& weapon, Engine::Object& grenade);

// ---- Visible parts of hand weapons ----

// Adds a flash and cartridge cases. If the model has rotary barrels, they turn.
void AddFirearmParts(Game::GameWeapon& weapon, const WeaponModel& model, Effect shells = Effect::Shells);
void AddPumpParts(Game::GameWeapon& weapon, const WeaponModel& model); // throws the shell out a moment after the flash
void AddLauncherParts(Game::GameWeapon& weapon, const WeaponModel& model);
void AddSpin(Game::GameWeapon& weapon, Engine::Object& barrels); // turns them about their z axis while it fires
void AddThrow(Game::GameWeapon& weapon);                         // the holder's animation releases the weapon

// Sights, which are off until the holder switches them on.
void AddLaser(Game::GameWeapon& weapon);
void AddRocketSight(Game::GameWeapon& weapon); // replaces the laser
void AddArc(Game::GameWeapon& weapon);

} // namespace Olvex::Content::Guns
