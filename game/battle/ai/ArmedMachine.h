// The base class of units that fire their own guns: vehicles, turrets, the robot and flyers.
#pragma once

#include "framework/core/TimeWatch.h"
#include "framework/core/values/MinMax.h"
#include "game/battle/ai/TreeUnit.h"

namespace Olvex::Framework::AI {
class Action;
}

namespace Olvex::Game {

class FiringInput;
class ObjectLocomotion;

// `Unit` is FlyerUnit, VehicleUnit or UnitActor. The behaviour tree only gives orders to the unit's input, and on both
// devices the guns follow that input. They stop when the unit dies, when the battle ends, and in its pool.
template <class Unit>
class ArmedMachine : public TreeUnit<Unit> {
public:
    using Result = Framework::AI::BehaviorResult;

    bool isFiring() const { return isFiring_; } // its guns are firing
    void StartFire();                           // a second call does nothing, as with StopFire
    void StopFire();

    bool isAboutFiring() const override { return isFiring_; }
    void StopBattle() override { HoldFire(); }

    void FrameStep() override;

    // ---- For trees ----

    virtual bool NoTarget() const { return !this->isTargetAlive(); }
    virtual bool TargetExist() const { return this->isTargetAlive(); }
    virtual Result StayIdle();                    // orders the guns to stop
    virtual Result WaitReachPosition(bool begin); // waits until its locomotion has stopped

protected:
    virtual void PullTriggers() = 0;
    virtual void ReleaseTriggers() = 0;
    virtual void Operate(); // called in each fighting frame on both devices, after Steer: the guns follow the input

    // ---- The two halves of an action: `return begin ? BeginBurst(fireTime.Random()) : ContinueBurst();` ----

    Result BeginBurst(float seconds);
    Result ContinueBurst();      // ends early if the target dies
    Result ContinueWholeBurst(); // goes on if the target dies
    bool isInBurst() const { return !burstWatch_.isOver(); }

    // A whole action, which lasts for a random time.
    static Result Pause(Framework::AI::Action& sender, bool begin, const Framework::MinMax& seconds);

    // ---- Targets; each may be none ----

    Result Choose(Actor* target);       // takes `target` as its target; fails if there is none
    Actor* NearestMachineOrFoe() const; // a vehicle or another machine if there is one, else any enemy
    void AimAtBestPoint();              // to be called in Steer

    FiringInput& firingInput() const { return *firingInput_; }

    void GetReferences() override;
    void HandleDie(Framework::EventManager::Sender sender) override;
    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;

private:
    void HoldFire();

    Engine::Ref<FiringInput> firingInput_;
    Engine::Ref<ObjectLocomotion> locomotion_;
    Framework::TimeWatch burstWatch_;
    bool isFiring_ = false;
};

} // namespace Olvex::Game
