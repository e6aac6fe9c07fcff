/*
 * Executes nodes and records their results. A link registers itself and hands its parameters to
 * the status before it executes its child, and the child stamps itself with the id of the current
 * pass. After the pass, that stamp tells the running nodes that were reached from those left
 * behind.
 */
#include "framework/gameplay/ai/Behavior.h"

#include "framework/gameplay/ai/BehaviorTreeStatus.h"

namespace Olvex::Framework::AI {

Behavior::Behavior(std::string name, BehaviorType type) : name_(std::move(name)), type_(type) {
    if (name_.empty()) throw Engine::ArgumentError("Invalid Behavior name");
}

BehaviorResult Behavior::Execute(BehaviorTreeStatus& status) {
    lastUpdateId_ = status.updateId();
    try {
        result_ = Behave(status);
    } catch (const std::exception&) {
        status.CatchException();
        result_ = BehaviorResult::Failure;
    }
    return result_;
}

bool Behavior::IsLeftBehind(const BehaviorTreeStatus& status) const {
    return isRunning() && lastUpdateId_ != status.updateId();
}

void Behavior::ResetBehavior(BehaviorTreeStatus& status) {
    if (IsLeftBehind(status)) result_ = BehaviorResult::Failure;
}

BehaviorContainer::BehaviorContainer(Behavior& parent, Behavior* behavior, BehaviorParameterCollection parameters)
    : parent_(&parent), behavior_(behavior), parameters_(std::move(parameters)) {
    if (!behavior) throw Engine::MissingArgument("Behavior is null.");
}

BehaviorResult BehaviorContainer::Execute(BehaviorTreeStatus& status) {
    status.RegisterForExecution(*this);
    // Needed at each execution, since the same node may just have run through another link with
    // other parameters.
    status.setParameters(parameters_);
    return result_ = behavior_->Execute(status);
}

} // namespace Olvex::Framework::AI
