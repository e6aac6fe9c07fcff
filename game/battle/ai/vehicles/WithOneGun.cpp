/*
 * Gives a machine its single gun: the target comes from the unit's input each frame, RotateTarget
 * holds the tree until the barrel is close enough, and the triggers pass straight to the weapon.
 */
#include "game/battle/ai/vehicles/WithOneGun.h"

#include "framework/gameplay/weapons/Weapon.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/ai/BuiltInGun.h"
#include "game/battle/ai/vehicles/DroppedMachine.h"

namespace Olvex::Game {

using Framework::AI::BehaviorResult;

namespace {

// Degrees.
constexpr float OnTarget = 4;
constexpr float AlmostOnTarget = 10;

} // namespace

template <class Machine>
void WithOneGun<Machine>::Reboot() {
    Machine::Reboot();
    BuiltInGun::Rearm(*weapon, *this);
    isAlmostOnTarget_ = false;
}

// ---- Aiming ----

template <class Machine>
float WithOneGun<Machine>::deltaAngle() const {
    return BuiltInGun::AngleOff(*weapon, this->firingInput().target());
}

template <class Machine>
BehaviorResult WithOneGun<Machine>::RotateTarget() {
    this->Steer(); // the target may have been chosen in this very pass
    const float angle = deltaAngle();
    // At 6 degrees the gun counts as about to fire while the tree still waits; at 3 the flag drops
    // and RotateTarget succeeds.
    isAlmostOnTarget_ = angle >= OnTarget && angle < AlmostOnTarget;
    return angle < OnTarget ? BehaviorResult::Success : BehaviorResult::Running;
}

template <class Machine>
bool WithOneGun<Machine>::isAboutFiring() const {
    return this->isFiring() || isAlmostOnTarget_;
}

// ---- Firing ----

template <class Machine>
void WithOneGun<Machine>::Operate() {
    // Set before the base class runs, so that it works with this frame's target.
    weapon->target = this->firingInput().target();
    Machine::Operate();
}

template <class Machine>
void WithOneGun<Machine>::PullTriggers() {
    weapon->StartFire();
}

template <class Machine>
void WithOneGun<Machine>::ReleaseTriggers() {
    weapon->StopFire();
}

// The bodies are in this source file, so a further Machine needs its own line here or it won't
// link.
template class WithOneGun<ArmedMachine<VehicleUnit>>;
template class WithOneGun<DroppedMachine>;

} // namespace Olvex::Game
