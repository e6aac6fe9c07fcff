/*
 * Executes the children side by side and combines their results by two policies. The counters
 * start afresh in each pass, while executed_ lasts for the whole run, so that IsDone can leave out
 * children that have finished. A run ends through EndRun, which clears these marks for the next
 * one.
 */
#include "framework/gameplay/ai/ConcurrentSelector.h"

#include "framework/gameplay/ai/BehaviorTreeStatus.h"

namespace Olvex::Framework::AI {

using enum BehaviorResult;

BehaviorResult ConcurrentSelector::Behave(BehaviorTreeStatus& status) {
    successCount_ = failureCount_ = 0;
    const int count = childCount();
    if (std::ssize(executed_) != count) executed_.assign(static_cast<size_t>(count), false);

    for (int index = 0; index < count; ++index) {
        if (status.isInterrupted()) return EndRun(Running);
        BehaviorContainer& link = (*this)[index];
        const bool execute = !IsDone(index);
        // A finished child counts with its stored result. Under SucceedOnAll with two children, A
        // may succeed in pass 1 under UntilSuccess and B in pass 2: the count then reaches 2 and
        // the selector succeeds.
        const BehaviorResult outcome = execute ? link.Execute(status) : link.behavior().result();
        if (outcome == Failure && FailsWith(link.behavior())) return EndRun(Failure);
        if (outcome == Success && SucceedsWithOneMore(execute)) return EndRun(Success);
        executed_[static_cast<size_t>(index)] = true;
    }
    return Running;
}

bool ConcurrentSelector::IsDone(int index) const {
    // Without this mark, a result left from an earlier run could pass for one of this run.
    if (!executed_[static_cast<size_t>(index)]) return false;
    const Behavior& child = (*this)[index].behavior();
    return (child.concurrency == ConcurrencyMode::UntilSuccess && child.result() == Success) ||
           (child.concurrency == ConcurrencyMode::UntilFailure && child.result() == Failure);
}

bool ConcurrentSelector::FailsWith(const Behavior& failed) {
    if (breakOnConditionFailure && failed.type() == BehaviorType::Condition) return true;
    // With FailOnAll and SucceedOnAll, two successes and one failure among three children fulfil
    // neither policy, so the selector stays Running.
    return ++failureCount_ == childCount() || failurePolicy == FailurePolicy::FailOnOne;
}

bool ConcurrentSelector::SucceedsWithOneMore(bool executed) {
    ++successCount_;
    // Under SucceedOnOne, a stored success isn't enough: the child must have been executed in this
    // pass.
    return successPolicy == SuccessPolicy::SucceedOnAll ? successCount_ == childCount() : executed;
}

BehaviorResult ConcurrentSelector::EndRun(BehaviorResult outcome) {
    std::ranges::fill(executed_, false);
    return outcome;
}

BehaviorResult ConcurrentSelector::CheckConditions(BehaviorTreeStatus& status) {
    for (int index = 0; index < childCount(); ++index) {
        BehaviorContainer& link = (*this)[index];
        if (link.behavior().type() != BehaviorType::Condition) continue;
        if (link.Execute(status) == Failure) {
            if (FailsWith(link.behavior())) return Failure;
        } else if (successPolicy == SuccessPolicy::SucceedOnOne) {
            // One condition that holds is enough under this policy, so the others aren't executed.
            break;
        }
    }
    return Success;
}

void ConcurrentSelector::ResetBehavior(BehaviorTreeStatus& status) {
    // Called only to clear the marks; the outcome is dropped.
    if (IsLeftBehind(status)) EndRun(Failure);
    Composite::ResetBehavior(status);
}

} // namespace Olvex::Framework::AI
