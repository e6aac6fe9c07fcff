// A selector that executes all of its children in each pass.
#pragma once

#include <vector>

#include "framework/gameplay/ai/Composite.h"

namespace Olvex::Framework::AI {

enum class FailurePolicy : int32_t { FailOnOne, FailOnAll };
enum class SuccessPolicy : int32_t { SucceedOnOne, SucceedOnAll };

// Returns Running until one of its policies is fulfilled within a pass; that pass skips the remaining children. A child
// that has ended as its `concurrency` says isn't executed again in this run, but its result still counts.
class ConcurrentSelector : public Composite {
public:
    explicit ConcurrentSelector(std::string name) : Composite(std::move(name)) {}

    FailurePolicy failurePolicy = FailurePolicy::FailOnAll;
    SuccessPolicy successPolicy = SuccessPolicy::SucceedOnAll;
    bool breakOnConditionFailure = false; // fail if any child that is a condition fails, whatever the policy

    CompositeType compositeType() const override { return CompositeType::Concurrent; }

    BehaviorResult CheckConditions(BehaviorTreeStatus& status); // executes only the child conditions
    void ResetBehavior(BehaviorTreeStatus& status) override;

protected:
    BehaviorResult Behave(BehaviorTreeStatus& status) override;

private:
    bool IsDone(int index) const;
    bool FailsWith(const Behavior& failed); // counts the failure; true if the selector fails
    bool SucceedsWithOneMore(bool executed);
    BehaviorResult EndRun(BehaviorResult outcome);

    std::vector<uint8_t> executed_; // for each child, whether this run has executed it
    int successCount_ = 0;          // in this pass
    int failureCount_ = 0;
};

} // namespace Olvex::Framework::AI
