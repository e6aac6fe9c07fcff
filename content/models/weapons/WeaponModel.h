// What the weapons look like, and where they are held and fire.
#pragma once

#include "engine/objects/Object.h"
#include "engine/picture/Mesh.h"
#include "game/state/WeaponNames.h"

namespace Olvex::Content {

// What units carry.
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
};

// The grip lies at the origin, and the barrel runs along z. A model is made when it is first asked for, and shared.
struct WeaponModel {
    enum class Hold { Rifle, Pistol, Launcher, Grenade, Bow, Shield };

    // An unknown id is an error.
    static const WeaponModel& Of(Game::WeaponNames id);
    static const WeaponModel& Of(UnitWeapon id);
    static std::vector<Game::WeaponNames> Ids(); // of all in the catalogue

    // A child "Model" of the parent that shows the weapon. Below it, where the weapon has them: "Magazine", "Barrels"
    // (which turn about their z axis) and a bow's "L1" (the nock, which the string follows).
    Engine::Object& Make(Engine::Object& parent) const;

    Hold hold = Hold::Rifle;
    Engine::Vector3 foreGrip;             // of the other hand; on a bow, the nock at rest
    Engine::Vector3 muzzle;               // where the shot leaves
    Engine::Vector3 shellPort;            // shells fly to the right from here
    std::vector<Engine::Vector3> muzzles; // of a weapon whose barrels fire in turn

    Engine::Ref<Engine::Mesh> body;
    Engine::Ref<Engine::Mesh> magazine; // what a reload replaces, in the weapon's space; or none
    Engine::Ref<Engine::Mesh> barrels;  // about the line through the muzzle; or none
};

} // namespace Olvex::Content
