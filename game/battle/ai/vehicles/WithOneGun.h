// The base class of machines on the ground with a single gun. Its parts turn the gun to where the unit's input aims.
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

    bool isAboutFiring() const override; // it fires, or its gun almost points at the target

    virtual Result RotateTarget(); // for trees: waits until the gun points at the target

protected:
    float deltaAngle() const; // horizontal degrees by which the gun is off its aim

    void PullTriggers() override;
    void ReleaseTriggers() override;
    void Operate() override;
    void Reboot() override;

private:
    bool isAlmostOnTarget_ = false;
};

using GunVehicle = WithOneGun<ArmedMachine<VehicleUnit>>;

} // namespace Olvex::Game
