/*
 * Finds nodes by name or destination while a tree is being written, and checks the destinations.
 * Both lookups search the nodes made so far, so Again reaches only nodes further up. GoTo may name
 * a state that is written later, because it makes its node unchecked and leaves the test to
 * Initialize.
 */
#include "framework/gameplay/ai/BehaviorTreeFor.h"

namespace Olvex::Framework::AI {

void WrittenTree::Initialize() {
    for (const std::unique_ptr<Behavior>& node : nodes()) {
        const auto* change = dynamic_cast<const ChangeStateNode*>(node.get());
        if (!change || FindState(change->destinationState)) continue;
        throw Engine::ArgumentError(std::string(name()) + " has no state " + change->destinationState);
    }
}

// Ignores states: they are no one's children, and an action may have the same name as a state.
Behavior& WrittenTree::NodeNamed(std::string_view wanted) const {
    // All matches are gathered, so that a name used twice is refused instead of meaning the first
    // node.
    std::vector<Behavior*> found;
    for (const std::unique_ptr<Behavior>& node : nodes()) {
        if (node->name() == wanted && !dynamic_cast<BehaviorTreeState*>(node.get())) found.push_back(node.get());
    }
    if (found.size() == 1) return *found.front();
    const char* const lack = found.empty() ? " has no earlier node " : " has several nodes ";
    throw Engine::ArgumentError(std::string(name()) + lack + std::string(wanted));
}

ChangeStateNode& WrittenTree::NodeGoingTo(std::string_view state) {
    for (const std::unique_ptr<Behavior>& node : nodes()) {
        auto* change = dynamic_cast<ChangeStateNode*>(node.get());
        if (change && change->destinationState == state) return *change;
    }
    // The first GoTo("Idle") makes a node named GoToIdle; a second one gets the same node.
    return MakeNode<ChangeStateNode>("GoTo" + std::string(state), std::string(state));
}

} // namespace Olvex::Framework::AI
