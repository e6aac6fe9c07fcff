// What the units do alike that fire guns of their own: vehicles, turrets, the robot, flyers.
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

// `Unit` is FlyerUnit, VehicleUnit or UnitActor. Its tree only gives orders to its input, and its guns follow that on
// either device. They fall silent with its death, with the battle's end, and in its pool.
template <class Unit>
class ArmedMachine : public TreeUnit<Unit> {
public:
    using Result = Framework::AI::BehaviorResult;

    bool isFiring() const { return isFiring_; } // its guns have been started
    void StartFire();                           // each does nothing the second time
    void StopFire();

    bool isAboutFiring() const override { return isFiring_; }
    void StopBattle() override { HoldFire(); }

    void FrameStep() override;

    // ---- For trees ----

    virtual bool NoTarget() const { return !this->isTargetAlive(); }
    virtual bool TargetExist() const { return this->isTargetAlive(); }
    virtual Result StayIdle();                    // takes back the order to fire
    virtual Result WaitReachPosition(bool begin); // until its locomotion has stopped

protected:
    virtual void PullTriggers() = 0;
    virtual void ReleaseTriggers() = 0;
    virtual void Operate(); // in each frame of its fight, on either device, after Steer: here the guns follow the input

    // ---- The two halves of an action: `return begin ? BeginBurst(fireTime.Random()) : ContinueBurst();` ----

    Result BeginBurst(float seconds);
    Result ContinueBurst();      // ends early with the target
    Result ContinueWholeBurst(); // does not
    bool isInBurst() const { return !burstWatch_.isOver(); }

    // A whole action: its node is held for a drawn time.
    static Result Pause(Framework::AI::Action& sender, bool begin, const Framework::MinMax& seconds);

    // ---- Targets; each may be none ----

    Result Choose(Actor* target);       // as its target; fails for none
    Actor* NearestMachineOrFoe() const; // a vehicle or another machine before all others
    void AimAtBestPoint();              // for Steer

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
