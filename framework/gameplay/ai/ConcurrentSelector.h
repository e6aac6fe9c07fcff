// The selector that executes all its children in each pass.
#pragma once

#include <vector>

#include "framework/gameplay/ai/Composite.h"

namespace Olvex::Framework::AI {

enum class FailurePolicy : int32_t { FailOnOne, FailOnAll };
enum class SuccessPolicy : int32_t { SucceedOnOne, SucceedOnAll };

// It is running until one of its policies is met within a pass; the children after the deciding one are then left out.
// A child that has reached the end that its `concurrency` names is not executed again in this run, and goes on
// counting.
class ConcurrentSelector : public Composite {
public:
    explicit ConcurrentSelector(std::string name) : Composite(std::move(name)) {}

    FailurePolicy failurePolicy = FailurePolicy::FailOnAll;
    SuccessPolicy successPolicy = SuccessPolicy::SucceedOnAll;
    bool breakOnConditionFailure = false; // a condition among the children fails it, whatever the policy

    CompositeType compositeType() const override { return CompositeType::Concurrent; }

    BehaviorResult CheckConditions(BehaviorTreeStatus& status); // executes only those: whether they would fail it
    void ResetBehavior(BehaviorTreeStatus& status) override;

protected:
    BehaviorResult Behave(BehaviorTreeStatus& status) override;

private:
    bool IsDone(int index) const;
    bool FailsWith(const Behavior& failed); // counts it
    bool SucceedsWithOneMore(bool executed);
    BehaviorResult EndRun(BehaviorResult outcome);

    std::vector<uint8_t> executed_; // for each child: in this run
    int successCount_ = 0;          // in this pass
    int failureCount_ = 0;
};

} // namespace Olvex::Framework::AI
