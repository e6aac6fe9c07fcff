#include "framework/gameplay/ai/PrioritySelector.h"

#include "framework/gameplay/ai/BehaviorTreeStatus.h"

namespace Olvex::Framework::AI {

BehaviorResult PrioritySelector::Behave(BehaviorTreeStatus& status) {
    const int first = priority == PriorityType::RunningNode ? std::max(runningChildIndex(), 0) : 0;
    for (int index = first; index < childCount() && !status.isInterrupted(); ++index) {
        const BehaviorResult outcome = ExecuteChild(index, status);
        if (outcome == BehaviorResult::Success) ResetNext(index, status);
        if (outcome != BehaviorResult::Failure) return outcome;
    }
    return BehaviorResult::Failure;
}

// Needed since the reset after a pass skips the children of a selector that has succeeded.
void PrioritySelector::ResetNext(int index, BehaviorTreeStatus& status) {
    while (++index < childCount()) (*this)[index].behavior().ResetBehavior(status);
    status.LeaveIfAbandoned();
}

} // namespace Olvex::Framework::AI
