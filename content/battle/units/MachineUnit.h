// The builder of all units that are machines.
#pragma once

#include <vector>

#include "content/battle/weapons/Rounds.h"
#include "game/battle/actors/Actor.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/state/UnitNames.h"

namespace Olvex::Framework::Weapons {
class WeaponDirector;
}
namespace Olvex::Game {
class FlyerLocomotion;
class TankController;
class VehicleDestroyBody;
} // namespace Olvex::Game

namespace Olvex::Content {

// Makes the root of a template into a machine that can be pooled: the model of its kind, a hull that takes hits,
// health, smoke when it is damaged, and a wreck that burns for a while when it is gone. One of the three ways to move
// follows, then its guns, and last its controller.
//
//     const MachineUnit car(root, UnitNames::ShooterPredator);
//     car.Drive(5, 60);
//     GameWeapon& gun = car.AddMachineGun(car.muzzles, 0.2f, "Autocannon");
//     car.TurnTo(gun);
//     car.Add<ShooterPredator>().weapon = &gun;
class MachineUnit {
public:
    using Directors = std::vector<Engine::Ref<Framework::Weapons::WeaponDirector>>;

    MachineUnit(Engine::Object& root, Game::UnitNames id);

    Engine::Object& root;
    const Game::UnitNames id;
    Engine::Object& model;
    const std::vector<Engine::Object*> muzzles; // the model's "Muzzle", "Muzzle2"…

    Engine::Object& Part(const char* name) const; // of the model; an unknown one is an error

    // ---- How it moves, is heard and dies ----

    Game::FlyerLocomotion& Fly() const;                              // with its input; it spins down and bursts
    Game::TankController& Drive(float speed, float turnSpeed) const; // with its input; metres and degrees a second
    Game::VehicleDestroyBody& Drop() const; // from the sky, with the sounds of that; the input is the caller's

    // ---- Guns. Each has one slot, and fires from its muzzles in turn. Shots are named as in Sounds.h. ----

    // It never reloads.
    Game::GameWeapon& AddMachineGun(const std::vector<Engine::Object*>& from, float interval, const char* shot) const;
    // For as long as its trigger is held; then it reloads by itself.
    Game::GameWeapon& AddLauncher(const std::vector<Engine::Object*>& from, Round rocket, int clip, float interval,
                                  float reloadTime, const char* shot) const;
    Game::GameWeapon& AddBareGun(Engine::Object& muzzle) const; // for slots, flash and sounds of the caller's own

    // The model's "Turret" and "Gun" follow the gun's target; without a turret the gun turns both ways.
    Directors TurnTo(Game::GameWeapon& gun, Framework::MinMax pitch = {-60, 25}, float smoothing = 4) const;
    // For muzzles far beside the axis of the "Gun", which would never point at a near target, and fire past any.
    void Converge(Game::GameWeapon& gun) const;

    // ---- Its wits ----

    std::vector<Game::Actor::ActorTarget> AimPoints() const; // chest, head and neck, all inside the hull

    template <class Controller>
    Controller& Add() const {
        auto& controller = root.Add<Controller>();
        controller.targets = AimPoints();
        return controller;
    }
};

} // namespace Olvex::Content
