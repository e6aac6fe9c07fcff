// The leaf that does something.
#pragma once

#include <functional>
#include <vector>

#include "framework/core/TimeWatch.h"
#include "framework/gameplay/ai/Behavior.h"

namespace Olvex::Framework::AI {

class Action;
using ActionHandler = std::function<BehaviorResult(Action& sender, bool begin, const BehaviorParameterCollection&)>;
using ActionEventHandler = std::function<void(Action&)>;

// One run calls the handler with `begin`, and then without for as long as it answers Running. The run reports Running
// for at least its minimum duration, whatever the handler has answered.
class Action : public Behavior {
public:
    Action(std::string name, ActionHandler handler, float minDuration = 0);

    float minDuration; // seconds of game time; a handler may set it when it begins

    // Like the handler, these belong to the tree and not to a controller, so they are no engine events.
    std::vector<ActionEventHandler> reset;  // a run was broken off
    std::vector<ActionEventHandler> finish; // a run has ended with Success

    bool isLeaf() const override { return true; }
    bool isBegined() const { return isBegined_; } // a run is in progress
    float elapsedTime() const { return isBegined_ ? minDurationWatch_.elapsedTime() : 0; }
    bool alreadyUpdated() const { return alreadyUpdated_; } // the next pass takes the answer that it has

    void UpdateImmediately(BehaviorTreeStatus& status); // between passes; the minimum duration waits for the next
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
    BehaviorResult answer_ = BehaviorResult::Failure; // the handler's last
    TimeWatch minDurationWatch_;
    bool isBegined_ = false;
    bool alreadyUpdated_ = false;
};

} // namespace Olvex::Framework::AI
