/*
 * Keeps what the nodes of a tree share during an update: the running actions, the executed links
 * and the last exception. Begin opens a pass by rewinding the sequence and clearing the
 * interruption and the exception, but leaves the running actions alone, since they last over
 * several passes. The two logs read the sequence afterwards, one as a flat list and one by walking
 * the nodes below the current state.
 */
#include "framework/gameplay/ai/BehaviorTreeStatus.h"

#include "engine/base/Log.h"
#include "engine/text/NumberText.h"
#include "framework/core/battle/IBehaviorTree.h"
#include "framework/gameplay/ai/Decorator.h"
#include "framework/gameplay/ai/PrioritySelector.h"

namespace Olvex::Framework::AI {

namespace {

// Gives parameters_ a valid target until setParameters is called, as parameters() dereferences it
// without a test.
const BehaviorParameterCollection NoParameters;

void LogLine(size_t position, size_t depth, const Behavior& node, BehaviorResult result) {
    // The value of the result is the index, so the order here must match BehaviorResult.
    constexpr const char* ResultNames[] = {"Failure", "Success", "Running"};
    Engine::Log::Plain(Engine::NumberText::Format("{0} - {1}{2} : {3}", position, std::string(depth, '\t'),
                                                  node.ToString(), ResultNames[static_cast<int>(result)]));
}

} // namespace

void RunningActionCollection::Add(Action& action, const BehaviorParameterCollection& parameters) {
    // A repeated Add keeps the first entry with its parameters. Only their address is stored, so
    // they must outlive the entry.
    if (!Contains(action)) actions_.push_back({&action, &parameters});
}

bool RunningActionCollection::Remove(const Action& action) {
    return std::erase_if(actions_, [&](const RunningAction& each) { return each.action == &action; }) > 0;
}

bool RunningActionCollection::Contains(const Action& action) const {
    return std::ranges::find(actions_, &action, &RunningAction::action) != actions_.end();
}

// The buffer gets its full size here and never grows: with a maximum of 200, the 201st link of a
// pass throws. A negative maximum counts as 0.
BehaviorTreeStatus::BehaviorTreeStatus(IBehaviorTree& tree)
    : tree_(&tree), parameters_(&NoParameters), sequence_(static_cast<size_t>(std::max(maxSequenceLength, 0))) {}

void BehaviorTreeStatus::Begin() {
    isInterrupted_ = false;
    exception_ = nullptr;
    sequenceCount_ = 0;
    ++updateId_;
}

// Must be called while an exception is being handled, otherwise it stores null. Storing comes
// first, so the exception is kept even if LeaveIfAbandoned throws.
void BehaviorTreeStatus::CatchException() {
    exception_ = std::current_exception();
    LeaveIfAbandoned();
}

void BehaviorTreeStatus::Overflow() {
    throw Engine::IndexError(
        "ExecutionSequence buffer is low. to avoid this error set higher value to 'BehaviorStatus.MaxSequenceLength'.");
}

void BehaviorTreeStatus::LogExecutionSequence() const {
    size_t position = 0;
    for (const BehaviorContainer* link : executionSequence()) LogLine(++position, 0, link->behavior(), link->result());
}

void BehaviorTreeStatus::LogExecutionSequenceTree() const {
    size_t position = 0;
    if (tree_->currentState()) LogBelow(*tree_->currentState(), 0, position);
}

// The whole walk shares position as a cursor into the sequence. A node is printed only if it is
// the next one executed: with A and C executed out of A, B and C, A matches entry 0, B is passed
// over and C matches entry 1.
void BehaviorTreeStatus::LogBelow(const Behavior& node, size_t depth, size_t& position) const {
    if (position >= sequenceCount_) return;
    if (&sequence_[position]->behavior() == &node) LogLine(position++, depth, node, node.result());
    if (const auto* composite = dynamic_cast<const Composite*>(&node)) {
        for (const BehaviorContainer* link : composite->children()) LogBelow(link->behavior(), depth + 1, position);
    } else if (const auto* decorator = dynamic_cast<const Decorator*>(&node); decorator && decorator->child()) {
        LogBelow(decorator->child()->behavior(), depth + 1, position);
    }
}

} // namespace Olvex::Framework::AI
