/*
 * Drives a tree of nodes through its states. An update either does a pass, which enters a
 * requested state, executes the current one and resets the nodes left behind, or it calls only the
 * running actions and adds a pass if one of them ended. Both go through Work, which blocks nested
 * updates and catches exceptions from handlers. A reset during that work marks the status as
 * abandoned, so that the rest of the work is skipped.
 */
#include "framework/gameplay/ai/BehaviorTree.h"

#include "engine/base/Log.h"
#include "engine/time/Time.h"
#include "framework/gameplay/ai/Action.h"

namespace Olvex::Framework::AI {

using Engine::Time;

// ---- States ----

void BehaviorTree::Build() {
    states_ = CreateTree();
    if (states_.empty() || std::ranges::count(states_, nullptr) > 0) {
        throw Engine::InvalidOperation("You must provide at least one valid state");
    }
    for (const BehaviorTreeState* state : states_) {
        // FindState returns the first match, so the second of two states with one name gets a
        // different pointer here.
        if (FindState(state->name()) != state) throw Engine::ArgumentError("Two states are named " + state->name());
    }
    // Only requests the state; the first pass enters it.
    ChangeState(defaultState());
    Initialize();
}

BehaviorTreeState* BehaviorTree::FindState(std::string_view name) const {
    const auto found = std::ranges::find(states_, name, &Behavior::name);
    return found == states_.end() ? nullptr : *found;
}

void BehaviorTree::ChangeState(std::string_view destinationState) {
    if (destinationState.empty()) throw Engine::ArgumentError("Invalid state");
    if (currentState_ && currentState_->name() == destinationState) return;
    nextState_ = FindState(destinationState);
    if (!nextState_) throw Engine::ArgumentError("Invalid state");
    status_.Interrupt();
}

bool BehaviorTree::EnterNextState() {
    InterruptRunningActions();
    status_.LeaveIfAbandoned();
    BehaviorTreeState* const previous = currentState_;
    if (previous) {
        // The request stays pending, so each update tries again without waiting for the interval.
        if (!previous->canLeave()) return false;
        // Nothing is executed after Begin here, so the running nodes of the old state count as
        // left behind and end.
        status_.Begin();
        previous->ResetBehavior(status_);
        status_.LeaveIfAbandoned();
    }
    if (!nextState_) return true; // a handler has cancelled the request
    // Cleared before the handlers run, so a request that they make for another state is kept for
    // the next pass.
    currentState_ = std::exchange(nextState_, nullptr);
    currentState_->Begin();
    OnStateChanged(previous ? previous->name() : std::string_view(), currentState_->name());
    status_.LeaveIfAbandoned();
    return true;
}

void BehaviorTree::OnStateChanged(std::string_view previousState, std::string_view nextState) {
    stateChanged(*this, {previousState, nextState});
}

// ---- Updating ----

void BehaviorTree::Update() {
    if (isWorking_) return;
    if (status_.exception_) status_.exception_ = nullptr;
    // With an interval of 0.25, a pass at 10 s is followed by one at 10.25 s or later; an update
    // at 10.1 s can only reach the running actions, unless a state was requested.
    if (nextState_ || static_cast<float>(Time::exactNow() - lastPassTime_) >= updateTimeInterval) {
        Work(&BehaviorTree::Pass);
    } else if (continuousUpdate && status_.runningActions.count() > 0) {
        Work(&BehaviorTree::UpdateRunningActions);
    }
}

void BehaviorTree::ForceUpdate() {
    if (!isWorking_) Work(&BehaviorTree::Pass);
}

// Runs one part of an update that calls handlers, and cleans up afterwards.
void BehaviorTree::Work(void (BehaviorTree::*work)()) {
    // Keeps the tree alive until the end of this method if a handler releases the last outside
    // reference.
    const std::shared_ptr<BehaviorTree> alive = shared_from_this();
    isWorking_ = true;
    try {
        (this->*work)();
    } catch (const BehaviorTreeStatus::Abandoned&) {
        LogException();
    } catch (const std::exception& failure) { // thrown by an event handler
        Engine::Log::Exception(failure, std::string(name()));
    }
    // Also reached after an exception caught above. If isWorking_ stayed set, all later updates
    // would return at once.
    isWorking_ = status_.isAbandoned_ = false;

    for (Action* action : finishedActions_) {
        // The pass may have started the action again; then it stays in the list.
        if (action->result() != BehaviorResult::Running) status_.runningActions.Remove(*action);
        // If the pass didn't reach the action, a flag left set would make its next run skip the
        // first call of the handler.
        action->alreadyUpdated_ = false;
    }
    finishedActions_.clear();
}

void BehaviorTree::UpdateRunningActions() {
    for (size_t i = 0; i < status_.runningActions.count(); ++i) {
        const auto [action, parameters] = status_.runningActions[i];
        status_.setParameters(*parameters);
        action->UpdateImmediately(status_);
        if (action->result() != BehaviorResult::Running) finishedActions_.push_back(action);
    }
    if (finishedActions_.empty()) return;
    LogException(); // before the pass, which clears the exception
    // Brings the new answers to the parents without waiting for the interval. The actions were
    // already updated, so Behave uses the stored answers instead of calling their handlers again.
    Pass();
}

void BehaviorTree::Pass() {
    // Cleared before any handler runs, so a reset from within this pass does drop its work.
    isReset_ = false;
    lastPassTime_ = Time::exactNow();
    if (!currentState_ && !nextState_) ChangeState(defaultState()); // the first request was cancelled
    if (nextState_ && !EnterNextState()) return;

    status_.Begin();
    currentState_->Execute(status_);
    LogException();
    currentState_->ResetBehavior(status_);
    status_.LeaveIfAbandoned();
    OnUpdated();
}

void BehaviorTree::LogException() const {
    if (!status_.exception()) return;
    try {
        std::rethrow_exception(status_.exception());
    } catch (const std::exception& failure) {
        Engine::Log::Exception(failure, std::string(name()));
    }
}

// ---- Resetting ----

void BehaviorTree::Reset() {
    const std::shared_ptr<BehaviorTree> alive = shared_from_this();
    if (isWorking_) status_.isAbandoned_ = true;
    // The flag is set first, so a handler that resets the tree again while the work is dropped
    // doesn't start this a second time.
    if (!std::exchange(isReset_, true)) DropAllWork();
    // ChangeState returns early if the default state is current, and an older request would then
    // survive the reset.
    nextState_ = nullptr;
    ChangeState(defaultState());
}

void BehaviorTree::InterruptRunningActions() {
    for (size_t i = 0; i < status_.runningActions.count(); ++i) status_.runningActions[i].action->Interrupt();
    status_.runningActions.Clear();
}

// Resetting a state only reaches running nodes. It misses nodes that are executing at the moment, nodes below a
// selector that ended before them, and actions that wait for their minimum duration. Those would pass their answers,
// counters and keys on to the next controller, so all nodes are treated as running here.
void BehaviorTree::DropAllWork() {
    for (const std::unique_ptr<Behavior>& node : nodes_) {
        // Actions are leaves and get interrupted below. An id of 0 marks a node that was never
        // executed and has nothing to drop.
        if (!node->isLeaf() && node->lastUpdateId() != 0) node->setResult(BehaviorResult::Running);
    }
    status_.Begin();
    for (BehaviorTreeState* state : states_) state->ResetBehavior(status_);
    for (const std::unique_ptr<Behavior>& node : nodes_) {
        if (auto* action = dynamic_cast<Action*>(node.get())) action->Interrupt();
    }
    status_.runningActions.Clear();
}

} // namespace Olvex::Framework::AI
