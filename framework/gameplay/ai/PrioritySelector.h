// A selector that executes its children until one doesn't fail. Every state of a tree is such a selector.
#pragma once

#include "framework/core/TimeWatch.h"
#include "framework/gameplay/ai/Composite.h"

namespace Olvex::Framework::AI {

enum class PriorityType : int32_t {
    HighestPriority, // each pass starts with the first child, so that it can interrupt a later one
    RunningNode      // each pass starts with the running child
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

    float minDuration; // seconds of game time in this state; a change requested earlier waits, without further passes

    CompositeType compositeType() const override { return CompositeType::State; }

    void Begin() { minDurationWatch_.Begin(minDuration); }
    bool canLeave() const { return minDurationWatch_.isOver(); }

private:
    TimeWatch minDurationWatch_;
};

} // namespace Olvex::Framework::AI
