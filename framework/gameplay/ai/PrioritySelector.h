// The selector that takes the first child that does not fail. Every state of a tree is one.
#pragma once

#include "framework/core/TimeWatch.h"
#include "framework/gameplay/ai/Composite.h"

namespace Olvex::Framework::AI {

enum class PriorityType : int32_t {
    HighestPriority, // each pass begins with the first child, which may displace a later one that is running
    RunningNode      // with the child that is running
};

class PrioritySelector : public Composite {
public:
    explicit PrioritySelector(std::string name) : Composite(std::move(name)) {}

    PriorityType priority = PriorityType::HighestPriority;

    CompositeType compositeType() const override { return CompositeType::Priority; }

protected:
    BehaviorResult Behave(BehaviorTreeStatus& status) override;

private:
    void ResetNext(int index, BehaviorTreeStatus& status);
};

class BehaviorTreeState : public PrioritySelector {
public:
    explicit BehaviorTreeState(std::string name, float minDuration = 0)
        : PrioritySelector(std::move(name)), minDuration(minDuration) {}

    float minDuration; // seconds of game time from its entry, before which a change waits and no pass runs

    CompositeType compositeType() const override { return CompositeType::State; }

    void Begin() { minDurationWatch_.Begin(minDuration); }
    bool canLeave() const { return minDurationWatch_.isOver(); }

private:
    TimeWatch minDurationWatch_;
};

} // namespace Olvex::Framework::AI
