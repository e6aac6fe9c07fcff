// Selectors that execute their children in order until one fails. A child that is running is resumed first.
#pragma once

#include <functional>

#include "framework/gameplay/ai/Composite.h"

namespace Olvex::Framework::AI {

class SequenceSelector : public Composite {
public:
    using SequenceConditionHandler = std::function<bool()>;

    explicit SequenceSelector(std::string name, SequenceConditionHandler startCondition = nullptr)
        : Composite(std::move(name)), startCondition(std::move(startCondition)) {}

    SequenceConditionHandler startCondition; // called before each run except the first; may be none

    CompositeType compositeType() const override { return CompositeType::Sequence; }

protected:
    BehaviorResult Behave(BehaviorTreeStatus& status) override;
};

// When all children have succeeded, starts again in the next pass.
class LoopSelector : public Composite {
public:
    explicit LoopSelector(std::string name) : Composite(std::move(name)) {}

    int loopCount = 0; // succeeds after so many rounds; below 1: never succeeds

    CompositeType compositeType() const override { return CompositeType::Loop; }
    void ResetBehavior(BehaviorTreeStatus& status) override;

protected:
    BehaviorResult Behave(BehaviorTreeStatus& status) override;

private:
    int cycles_ = 0; // rounds that this run has completed
};

} // namespace Olvex::Framework::AI
