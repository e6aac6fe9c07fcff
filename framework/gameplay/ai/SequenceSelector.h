// Selectors that execute their children in order until one fails, and resume at the one that is running.
#pragma once

#include <functional>

#include "framework/gameplay/ai/Composite.h"

namespace Olvex::Framework::AI {

class SequenceSelector : public Composite {
public:
    using SequenceConditionHandler = std::function<bool()>;

    explicit SequenceSelector(std::string name, SequenceConditionHandler startCondition = nullptr)
        : Composite(std::move(name)), startCondition(std::move(startCondition)) {}

    SequenceConditionHandler startCondition; // asked before each run but the very first; may be none

    CompositeType compositeType() const override { return CompositeType::Sequence; }

protected:
    BehaviorResult Behave(BehaviorTreeStatus& status) override;
};

// Begins again when all have succeeded, in the next pass.
class LoopSelector : public Composite {
public:
    explicit LoopSelector(std::string name) : Composite(std::move(name)) {}

    int loopCount = 0; // cycles after which it succeeds; below 1: it never does

    CompositeType compositeType() const override { return CompositeType::Loop; }
    void ResetBehavior(BehaviorTreeStatus& status) override;

protected:
    BehaviorResult Behave(BehaviorTreeStatus& status) override;

private:
    int cycles_ = 0; // completed in this run
};

} // namespace Olvex::Framework::AI
