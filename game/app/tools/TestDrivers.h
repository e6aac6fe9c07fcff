// Components that steer one part of a battle by hand, each in a test scene.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework::Weapons {
class Weapon;
}

namespace Olvex::Game {

class FlyerLocomotion;
class VehicleLocomotion;

// Flies to the clicked point, at the flyer's height.
class TestFlyLocomotion : public Engine::Component {
public:
    Engine::Ref<FlyerLocomotion> flyer;

    void Started() override;
    void FrameStep() override;
};

// Drives to the clicked points, one after the other.
class TestVehicleLocomotion : public Engine::Component {
public:
    Engine::Ref<VehicleLocomotion> vehicle;

    void Started() override;
    void FrameStep() override;
};

// F4 throws cluster grenades at the enemy.
class TestGrenadeShower : public Engine::Component {
public:
    void Fire();

    void FrameStep() override;
};

// Puts the weapon on the other side of the field, facing the player, and fires in bursts.
class WeaponTest : public Engine::Component {
public:
    float interval = 3; // how long a burst takes, in seconds

    void Started() override;
    void FrameStep() override;

private:
    void FacePlayer() const;

    Engine::Ref<Framework::Weapons::Weapon> weapon_;
    Framework::TimeWatch shootTW_;
    Framework::TimeWatch waitTW_;
};

} // namespace Olvex::Game
