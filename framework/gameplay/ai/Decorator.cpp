/*
 * Puts a test, and in the derived class also a shared key, in front of a single child. Behave
 * decides whether the child may run, then hands over to TraceChild, which AccessLimitDecorator
 * overrides to take the key first. The key is kept across passes while the child is running.
 */
#include "framework/gameplay/ai/Decorator.h"

#include "framework/gameplay/ai/BehaviorTreeStatus.h"

namespace Olvex::Framework::AI {

using enum BehaviorResult;

Decorator::Decorator(std::string name, ConditionHandler handler)
    : Behavior(std::move(name), BehaviorType::Decorator), handler_(std::move(handler)) {}

void Decorator::SetChild(Behavior* child, BehaviorParameterCollection parameters) {
    // A null child leaves the present one in place; another child replaces it.
    if (child) child_ = BehaviorContainer(*this, child, std::move(parameters));
}

BehaviorResult Decorator::Behave(BehaviorTreeStatus& status) {
    // The test guards only the start: while the decorator is running, the child continues without
    // asking the handler again.
    const bool open = child_ && (!handler_ || isRunning() || status.Call(handler_, *this, status.parameters()));
    const BehaviorResult outcome = open ? TraceChild(status) : Failure;
    // With neverFail, a failed test, a missing child or a key that can't be had also becomes
    // Success; Running is passed on unchanged.
    return outcome == Failure && neverFail ? Success : outcome;
}

BehaviorResult Decorator::TraceChild(BehaviorTreeStatus& status) { return child_ ? child_->Execute(status) : Failure; }

void Decorator::ResetBehavior(BehaviorTreeStatus& status) {
    if (isRunning() && child_) child_->behavior().ResetBehavior(status);
    Behavior::ResetBehavior(status);
}

AccessLimitDecorator::AccessLimitDecorator(std::string name, ConditionHandler handler,
                                           std::shared_ptr<AccessKey> accessKey)
    : Decorator(std::move(name), std::move(handler)), accessKey_(std::move(accessKey)) {
    if (!accessKey_) throw Engine::MissingArgument("Accesskey is null.");
}

BehaviorResult AccessLimitDecorator::TraceChild(BehaviorTreeStatus& status) {
    // A key held since an earlier pass isn't locked a second time.
    if (!holdsKey_) holdsKey_ = accessKey_->Lock();
    if (!holdsKey_) return Failure;
    const BehaviorResult outcome = Decorator::TraceChild(status);
    if (outcome != Running) GiveBack();
    return outcome;
}

void AccessLimitDecorator::ResetBehavior(BehaviorTreeStatus& status) {
    if (IsLeftBehind(status)) GiveBack();
    Decorator::ResetBehavior(status);
}

void AccessLimitDecorator::GiveBack() {
    // Clearing the flag along with the test makes a second call harmless, so each successful Lock
    // is matched by one Unlock at most.
    if (std::exchange(holdsKey_, false)) accessKey_->Unlock();
}

} // namespace Olvex::Framework::AI
