/*
 * Asks the tree for another state by name and reports Success. Once the status is interrupted, it
 * still succeeds but leaves the earlier request in place.
 */
#include "framework/gameplay/ai/ChangeStateNode.h"

#include "framework/core/battle/IBehaviorTree.h"
#include "framework/gameplay/ai/BehaviorTreeStatus.h"

namespace Olvex::Framework::AI {

ChangeStateNode::ChangeStateNode(std::string name, std::string destinationState)
    : Behavior(std::move(name), BehaviorType::ChangeState), destinationState(std::move(destinationState)) {}

BehaviorResult ChangeStateNode::Behave(BehaviorTreeStatus& status) {
    if (!status.isInterrupted()) status.tree().ChangeState(destinationState);
    return BehaviorResult::Success;
}

} // namespace Olvex::Framework::AI
