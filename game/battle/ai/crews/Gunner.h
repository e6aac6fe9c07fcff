// A soldier at a gun on a helicopter or a pickup.
#pragma once

#include <memory>

#include "framework/gameplay/ai/Behavior.h"

namespace Olvex::Framework::AI {
class Action;
class IBehaviorTree;
} // namespace Olvex::Framework::AI

namespace Olvex::Game {

// The handlers of the behaviour tree that both gunners share: he picks a target, and fires bursts at it while it lives.
class Gunner {
public:
    using Result = Framework::AI::BehaviorResult;

    virtual bool HastTarget() const = 0;
    virtual Result StayIdle() = 0;
    virtual Result SelectTarget() = 0; // fails when there is none
    virtual bool TargetExist() const = 0;
    virtual Result FireTarget(Framework::AI::Action& sender, bool begin) = 0; // does not fire while his carrier moves
    virtual void EndBurst() = 0;                                              // a burst is over, or broken off
    Result WaitFireInterval(Framework::AI::Action& sender, bool begin) const;
    virtual Result StopFire() = 0;

protected:
    ~Gunner() = default;

    virtual float DrawPause() const = 0; // seconds
    std::shared_ptr<Framework::AI::IBehaviorTree> TakeGunnerTree();
};

} // namespace Olvex::Game
