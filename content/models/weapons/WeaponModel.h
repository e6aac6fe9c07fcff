// The models of all weapons, with the points where they are held and where they fire.
#pragma once

#include "engine/objects/Object.h"
#include "engine/picture/Mesh.h"
#include "game/state/WeaponNames.h"

namespace Olvex::Content {

// The weapons of units.
enum class UnitWeapon {
    Rifle,
    Carbine,
    Smg,
    MachineGun,
    Minigun,
    SniperRifle,
    BeamRifle,
    Shotgun,
    DrumShotgun,
    Grenade,
    GrenadeLauncher,
    Rpg,
    GuidedLauncher,
    Revolver,
    Bow,
    FlameThrower,
    Shield,
    Charge,
    Count
};

// The origin is at the grip, and the barrel points along z. A model is made at the first call, and then shared.
struct WeaponModel {
    enum class Hold { Rifle, Pistol, Launcher, Grenade, Bow, Shield };

    // These throw for an unknown id.
    static const WeaponModel& Of(Game::WeaponNames id);
    static const WeaponModel& Of(UnitWeapon id);
    static std::vector<Game::WeaponNames> Ids(); // of all weapons in the catalogue

    // Adds a child "Model" to the parent. Depending on the weapon, it has these children: "Magazine", "Barrels" (to be
    // turned about their z axis), and for a bow "L1" (the middle of the string, which follows it).
    Engine::Object& Make(Engine::Object& parent) const;

    Hold hold = Hold::Rifle;
    Engine::Vector3 foreGrip;             // for the other hand; for a bow, the middle of the string at rest
    Engine::Vector3 muzzle;               // where shots leave the weapon
    Engine::Vector3 shellPort;            // where cartridge cases are thrown out to the right
    std::vector<Engine::Vector3> muzzles; // if the weapon has several barrels that fire in turn

    Engine::Ref<Engine::Mesh> body;
    Engine::Ref<Engine::Mesh> magazine; // is replaced when reloading; in the weapon's coordinates; may be missing
    Engine::Ref<Engine::Mesh> barrels;  // relative to the muzzle; may be missing
};

} // namespace Olvex::Content
