// Drive one part of a battle by hand, in a scene of its own.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework::Weapons {
class Weapon;
}

namespace Olvex::Game {

class FlyerLocomotion;
class VehicleLocomotion;

// Flies to the point that was clicked, on the level on which it is.
class TestFlyLocomotion : public Engine::Component {
public:
    Engine::Ref<FlyerLocomotion> flyer;

    void Started() override;
    void FrameStep() override;
};

// Drives to all points that are clicked, one after the other.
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

// Has the weapon on its object face the player from the other side of the field, and fire in bursts.
class WeaponTest : public Engine::Component {
public:
    float interval = 3; // seconds of a burst

    void Started() override;
    void FrameStep() override;

private:
    void FacePlayer() const;

    Engine::Ref<Framework::Weapons::Weapon> weapon_;
    Framework::TimeWatch shootTW_;
    Framework::TimeWatch waitTW_;
};

} // namespace Olvex::Game
