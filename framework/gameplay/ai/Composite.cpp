/*
 * Holds the links to a node's children and executes them one at a time. ExecuteChild records which
 * child is still running, and ExecuteInOrder resumes there in the next pass instead of repeating
 * the children before it.
 */
#include "framework/gameplay/ai/Composite.h"

#include "framework/gameplay/ai/BehaviorTreeStatus.h"

namespace Olvex::Framework::AI {

using enum BehaviorResult;

namespace {

const Behavior* NodeOf(const BehaviorContainer* link) { return &link->behavior(); }

} // namespace

void Composite::Add(Behavior* child, BehaviorParameterCollection parameters) {
    // The list owns the links and the vector gives their order. A forward_list never moves its
    // elements, so these pointers stay valid as children are added.
    if (child) children_.push_back(&links_.emplace_front(*this, child, std::move(parameters)));
}

bool Composite::Remove(Behavior* child) {
    const auto found = std::ranges::find(children_, child, NodeOf);
    if (found == children_.end()) return false;
    children_.erase(found);
    return true;
}

void Composite::Miss() const { throw Engine::IndexError("\"" + name() + "\" has no such child"); }

bool Composite::IsInSequenceChild(const Behavior& first, const Behavior& later) const {
    const auto from = std::ranges::find(children_, &first, NodeOf);
    // The first test must come first, as from + 1 is invalid at the end.
    return from != children_.end() && std::ranges::find(from + 1, children_.end(), &later, NodeOf) != children_.end();
}

BehaviorResult Composite::ExecuteChild(int index, BehaviorTreeStatus& status) {
    const BehaviorResult outcome = (*this)[index].Execute(status);
    runningChildIndex_ = outcome == Running ? index : -1;
    return outcome;
}

BehaviorResult Composite::ExecuteInOrder(BehaviorTreeStatus& status) {
    // Turns -1 into 0. If child 1 of three is running, the pass starts at 1 and goes on to 2 once
    // it succeeds.
    int index = std::max(runningChildIndex_, 0);
    // An interruption before the first child gives Failure, one during the loop Success.
    if (index >= childCount() || status.isInterrupted()) return Failure;
    for (; index < childCount() && !status.isInterrupted(); ++index) {
        const BehaviorResult outcome = ExecuteChild(index, status);
        if (outcome != Success) return outcome;
    }
    return Success;
}

void Composite::ResetBehavior(BehaviorTreeStatus& status) {
    // A node that isn't running stops the descent, so nothing below it is reset through it.
    if (!isRunning()) return;
    if (IsLeftBehind(status)) runningChildIndex_ = -1;
    for (int index = 0; index < childCount(); ++index) (*this)[index].behavior().ResetBehavior(status);
    Behavior::ResetBehavior(status);
}

} // namespace Olvex::Framework::AI
