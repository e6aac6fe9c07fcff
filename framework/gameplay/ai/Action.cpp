#include "framework/gameplay/ai/Action.h"

#include "engine/base/Log.h"
#include "framework/gameplay/ai/BehaviorTreeStatus.h"

namespace Olvex::Framework::AI {

using enum BehaviorResult;

Action::Action(std::string name, ActionHandler handler, float minDuration)
    : Behavior(std::move(name), BehaviorType::Action), minDuration(minDuration), handler_(std::move(handler)) {}

BehaviorResult Action::Behave(BehaviorTreeStatus& status) {
    if (!std::exchange(alreadyUpdated_, false) && (!isBegined_ || answer_ == Running)) {
        answer_ = Ask(status, !isBegined_);
    }
    if (!std::exchange(isBegined_, true)) minDurationWatch_.Begin(minDuration);

    if (answer_ == Running) {
        status.runningActions.Add(*this, status.parameters());
        return Running;
    }
    status.runningActions.Remove(*this);
    if (!minDurationWatch_.isOver()) return Running;

    EndRun();
    setResult(answer_); // before the `finish` handlers: if one resets the tree, this run is over and gets no `reset`
    if (answer_ == Success) {
        Raise(finish);
        status.LeaveIfAbandoned();
    }
    return answer_;
}

void Action::UpdateImmediately(BehaviorTreeStatus& status) {
    try {
        if (answer_ == Running) setResult(answer_ = Ask(status, false));
        alreadyUpdated_ = true;
    } catch (const std::exception&) {
        status.CatchException();
        setResult(answer_ = Failure);
    }
}

BehaviorResult Action::Ask(BehaviorTreeStatus& status, bool begin) {
    return handler_ ? status.Call(handler_, *this, begin, status.parameters()) : Failure;
}

// An action that only waits for its minimum duration isn't among the running actions. Its run goes on, and it returns
// the answer that it already has when it is reached again.
void Action::ResetBehavior(BehaviorTreeStatus& status) {
    if (IsLeftBehind(status) && status.runningActions.Remove(*this)) BreakOff();
}

void Action::Interrupt() {
    if (isRunning()) BreakOff();
    EndRun();
}

void Action::BreakOff() {
    setResult(Failure);
    Engine::Log::Contain("the reset of an action", nullptr, [this] { OnReset(); });
}

void Action::OnReset() {
    alreadyUpdated_ = false;
    EndRun();
    Raise(reset);
}

void Action::EndRun() {
    isBegined_ = false;
    minDurationWatch_.End();
}

void Action::Raise(const std::vector<ActionEventHandler>& handlers) {
    for (const ActionEventHandler& handler : handlers) handler(*this);
}

} // namespace Olvex::Framework::AI
