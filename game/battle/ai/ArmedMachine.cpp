/*
 * Works the guns of a machine that is driven by handlers with behaviour results. The handlers only
 * write to the firing input and time their bursts with burstWatch_. In each frame of a fight
 * Operate compares that input with isFiring_, and pulls or releases the triggers when the two
 * differ. Death and caching go through HoldFire, which brings both into line at once.
 */
#include "game/battle/ai/ArmedMachine.h"

#include "engine/objects/Object.h"
#include "framework/gameplay/ai/Action.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/actors/machines/ObjectLocomotion.h"
#include "game/battle/actors/units/MachineUnits.h"
#include "game/battle/ai/Foes.h"

namespace Olvex::Game {

using namespace Framework;
using AI::BehaviorResult;
using enum AI::BehaviorResult;

// ---- A life ----

template <class Unit>
void ArmedMachine<Unit>::GetReferences() {
    TreeUnit<Unit>::GetReferences();
    firingInput_ = &this->object().template Need<FiringInput>();
    // May be none; WaitReachPosition then succeeds at the first call that is not the beginning.
    locomotion_ = this->template Find<ObjectLocomotion>();
}

template <class Unit>
void ArmedMachine<Unit>::FrameStep() {
    TreeUnit<Unit>::FrameStep();
    // Comes before Operate, so that a paralysed machine that still counts as fighting lets go in
    // this same frame.
    if (this->isParalyzed()) firingInput_->setIsFiring(false);
    if (this->isFighting()) Operate();
}

template <class Unit>
void ArmedMachine<Unit>::HandleDie(EventManager::Sender sender) {
    TreeUnit<Unit>::HandleDie(sender);
    HoldFire();
}

template <class Unit>
void ArmedMachine<Unit>::HandleCached(EventManager::Sender sender, const CacheEventArgs& args) {
    TreeUnit<Unit>::HandleCached(sender, args);
    HoldFire();
}

// ---- The guns ----

template <class Unit>
void ArmedMachine<Unit>::Operate() {
    firingInput_->isFiring() ? StartFire() : StopFire();
}

template <class Unit>
void ArmedMachine<Unit>::StartFire() {
    // The exchange sets the flag and tells its old value, so an input held over many frames pulls
    // the triggers once.
    if (!std::exchange(isFiring_, true)) PullTriggers();
}

template <class Unit>
void ArmedMachine<Unit>::StopFire() {
    if (std::exchange(isFiring_, false)) ReleaseTriggers();
}

template <class Unit>
void ArmedMachine<Unit>::HoldFire() {
    burstWatch_.End();
    firingInput_->setIsFiring(false);
    // Called directly, because Operate runs only during a fight and might never get to release the
    // triggers.
    StopFire();
}

// ---- Handlers ----

template <class Unit>
BehaviorResult ArmedMachine<Unit>::StayIdle() {
    firingInput_->setIsFiring(false);
    return Success;
}

template <class Unit>
BehaviorResult ArmedMachine<Unit>::WaitReachPosition(bool begin) {
    // The first call answers Running even if the machine stands still, as it may not have set off
    // yet.
    return begin || (locomotion_ && locomotion_->isMoving()) ? Running : Success;
}

template <class Unit>
BehaviorResult ArmedMachine<Unit>::BeginBurst(float seconds) {
    burstWatch_.Begin(seconds);
    firingInput_->setIsFiring(true);
    return Running;
}

template <class Unit>
BehaviorResult ArmedMachine<Unit>::ContinueBurst() {
    // A dead target cuts this burst short, whereas ContinueWholeBurst by itself pays no heed to
    // the target.
    if (!this->isTargetAlive()) burstWatch_.End();
    return ContinueWholeBurst();
}

template <class Unit>
BehaviorResult ArmedMachine<Unit>::ContinueWholeBurst() {
    if (isInBurst()) return Running;
    burstWatch_.End();
    firingInput_->setIsFiring(false);
    return Success;
}

template <class Unit>
BehaviorResult ArmedMachine<Unit>::Pause(AI::Action& sender, bool begin, const MinMax& seconds) {
    if (!begin) return Success;
    // No time is counted here: the action gets a random minimum duration, and each later call
    // answers Success.
    sender.minDuration = seconds.Random();
    return Running;
}

// ---- Targets ----

template <class Unit>
BehaviorResult ArmedMachine<Unit>::Choose(Actor* target) {
    // Null is passed on as well, so a failed choice does not keep the former target.
    this->setTargetActor(target);
    return target ? Success : Failure;
}

template <class Unit>
Actor* ArmedMachine<Unit>::NearestMachineOrFoe() const {
    constexpr UnitFightMode Machines = UnitFightMode::Vehicle | UnitFightMode::Mechanical;
    Actor* machine = UnitActor::SelectNearestTarget(this->place(), Machines, Foes::Units(this->playerSide()));
    // A machine is preferred even if another foe stands nearer.
    return machine ? machine : this->NearestFoe();
}

template <class Unit>
void ArmedMachine<Unit>::AimAtBestPoint() {
    // Without a point the input keeps the target it had.
    if (const Actor::ActorTarget* point = this->PickBestTarget()) firingInput_->setTarget(point->position());
}

// The template's bodies are in this source file, so each unit type used elsewhere must be
// instantiated here, or the program will not link.
template class ArmedMachine<UnitActor>;
template class ArmedMachine<FlyerUnit>;
template class ArmedMachine<VehicleUnit>;

} // namespace Olvex::Game
