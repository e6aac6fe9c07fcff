// The machines on the ground that have a single gun, which their own parts turn to where their input aims.
#pragma once

#include "game/battle/actors/units/MachineUnits.h"
#include "game/battle/ai/ArmedMachine.h"

namespace Olvex::Framework::Weapons {
class Weapon;
}

namespace Olvex::Game {

// `Machine` is an ArmedMachine.
template <class Machine>
class WithOneGun : public Machine {
public:
    using Result = Framework::AI::BehaviorResult;

    Engine::Ref<Framework::Weapons::Weapon> weapon;

    bool isAboutFiring() const override; // it fires, or its gun has almost come round

    virtual Result RotateTarget(); // for trees: waits until the gun points there

protected:
    float deltaAngle() const; // degrees over the ground by which the gun is off its aim

    void PullTriggers() override;
    void ReleaseTriggers() override;
    void Operate() override;
    void Reboot() override;

private:
    bool isAlmostOnTarget_ = false;
};

using GunVehicle = WithOneGun<ArmedMachine<VehicleUnit>>;

} // namespace Olvex::Game
