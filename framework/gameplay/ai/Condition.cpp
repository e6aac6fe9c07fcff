/*
 * Turns a handler's answer into Success or Failure. A missing handler is tested before reverse
 * applies, so it gives Failure even when reverse is set.
 */
#include "framework/gameplay/ai/Condition.h"

#include "framework/gameplay/ai/BehaviorTreeStatus.h"

namespace Olvex::Framework::AI {

Condition::Condition(std::string name, ConditionHandler handler)
    : Behavior(std::move(name), BehaviorType::Condition), handler_(std::move(handler)) {}

BehaviorResult Condition::Behave(BehaviorTreeStatus& status) {
    const bool holds = handler_ && status.Call(handler_, *this, status.parameters()) != reverse;
    return holds ? BehaviorResult::Success : BehaviorResult::Failure;
}

} // namespace Olvex::Framework::AI
