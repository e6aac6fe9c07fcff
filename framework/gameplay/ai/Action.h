// The leaf node that does something.
#pragma once

#include <functional>
#include <vector>

#include "framework/core/TimeWatch.h"
#include "framework/gameplay/ai/Behavior.h"

namespace Olvex::Framework::AI {

class Action;
using ActionHandler = std::function<BehaviorResult(Action& sender, bool begin, const BehaviorParameterCollection&)>;
using ActionEventHandler = std::function<void(Action&)>;

// A run first calls the handler with `begin` set, then without, as long as the handler returns Running. The run itself
// returns Running until the minimum duration is over, whatever the handler returned.
class Action : public Behavior {
public:
    Action(std::string name, ActionHandler handler, float minDuration = 0);

    float minDuration; // seconds of game time; the handler may set it in its first call

    // Plain functions instead of engine events, since they belong to the tree and not to a controller.
    std::vector<ActionEventHandler> reset;  // called when a run is interrupted
    std::vector<ActionEventHandler> finish; // called when a run has ended with Success

    bool isLeaf() const override { return true; }
    bool isBegined() const { return isBegined_; } // whether a run is in progress
    float elapsedTime() const { return isBegined_ ? minDurationWatch_.elapsedTime() : 0; }
    bool alreadyUpdated() const { return alreadyUpdated_; } // the next pass won't call the handler again

    void UpdateImmediately(BehaviorTreeStatus& status); // between two passes; ignores the minimum duration
    BehaviorResult Continue(BehaviorTreeStatus& status) { return Behave(status); }
    void Interrupt();
    void ResetBehavior(BehaviorTreeStatus& status) override;

protected:
    BehaviorResult Behave(BehaviorTreeStatus& status) override;
    virtual void OnReset();

private:
    friend class BehaviorTree;

    BehaviorResult Ask(BehaviorTreeStatus& status, bool begin);
    void BreakOff();
    void EndRun();
    void Raise(const std::vector<ActionEventHandler>& handlers);

    ActionHandler handler_;
    BehaviorResult answer_ = BehaviorResult::Failure; // the handler's last answer
    TimeWatch minDurationWatch_;
    bool isBegined_ = false;
    bool alreadyUpdated_ = false;
};

} // namespace Olvex::Framework::AI
