/*
 * Runs children in order through the shared ExecuteInOrder and decides what the end of a round
 * means: a sequence ends, a loop may begin again.
 */
#include "framework/gameplay/ai/SequenceSelector.h"

#include "framework/gameplay/ai/BehaviorTreeStatus.h"

namespace Olvex::Framework::AI {

using enum BehaviorResult;

BehaviorResult SequenceSelector::Behave(BehaviorTreeStatus& status) {
    if (runningChildIndex() < 0 && startCondition && !status.Call(startCondition)) return Failure;
    const BehaviorResult outcome = ExecuteInOrder(status);
    // No child counts as running now, so the next pass tests the start condition again.
    if (outcome != Running) setRunningChildIndex(-1);
    return outcome;
}

BehaviorResult LoopSelector::Behave(BehaviorTreeStatus& status) {
    const BehaviorResult outcome = ExecuteInOrder(status);
    if (outcome == Running) return Running;
    if (outcome == Success) {
        setRunningChildIndex(0);
        // With a loopCount of 2, the first round gives 1 < 2 and stays Running; the second ends in
        // Success.
        if (loopCount < 1 || ++cycles_ < loopCount) return Running;
    }
    cycles_ = 0;
    return outcome;
}

void LoopSelector::ResetBehavior(BehaviorTreeStatus& status) {
    if (IsLeftBehind(status)) cycles_ = 0;
    Composite::ResetBehavior(status);
}

} // namespace Olvex::Framework::AI
