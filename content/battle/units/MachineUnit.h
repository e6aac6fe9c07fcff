// The builder for all units that are machines.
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

// Turns a template into a machine that can be pooled: with its model, a hull that takes hits, health, smoke when it is
// damaged, and a wreck that burns for a while. Then call Fly, Drive or Drop, add the guns, and finally the controller.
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
    const std::vector<Engine::Object*> muzzles; // named "Muzzle", "Muzzle2"… in the model

    Engine::Object& Part(const char* name) const; // of the model; throws for an unknown name

    // ---- Movement, with its sounds and the machine's end ----

    Game::FlyerLocomotion& Fly() const;                              // with its input; shot down, it spins and explodes
    Game::TankController& Drive(float speed, float turnSpeed) const; // with its input; in metres and degrees a second
    Game::VehicleDestroyBody& Drop() const;                          // arrives from the sky; the caller adds the input

    // ---- Guns. Each has one slot, and its muzzles fire in turn. For the names of shots see Sounds.h. ----

    // Adds a gun that never needs reloading.
    Game::GameWeapon& AddMachineGun(const std::vector<Engine::Object*>& from, float interval, const char* shot) const;
    // Adds a launcher that fires as long as its trigger is held, and reloads by itself when its clip is empty.
    Game::GameWeapon& AddLauncher(const std::vector<Engine::Object*>& from, Round rocket, int clip, float interval,
                                  float reloadTime, const char* shot) const;
    Game::GameWeapon& AddBareGun(Engine::Object& muzzle) const; // without slots, flash and sounds

    // Turns the model's "Turret" and "Gun" to the gun's target. In a model without a turret the gun itself also turns
    // sideways.
    Directors TurnTo(Game::GameWeapon& gun, Framework::MinMax pitch = {-60, 25}, float smoothing = 4) const;
    // Turns each muzzle towards the target. Needed if the muzzles are far from the gun's axis, since their shots would
    // pass a near target on both sides.
    void Converge(Game::GameWeapon& gun) const;

    // ---- The controller ----

    std::vector<Game::Actor::ActorTarget> AimPoints() const; // for chest, head and neck, all inside the hull

    template <class Controller>
    Controller& Add() const {
        auto& controller = root.Add<Controller>();
        controller.targets = AimPoints();
        return controller;
    }
};

} // namespace Olvex::Content
