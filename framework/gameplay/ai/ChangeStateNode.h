// The node that requests another state.
#pragma once

#include "framework/gameplay/ai/Behavior.h"

namespace Olvex::Framework::AI {

// Does nothing if another state was already requested in this pass. Succeeds in both cases; fails if the state is
// unknown.
class ChangeStateNode : public Behavior {
public:
    ChangeStateNode(std::string name, std::string destinationState);

    std::string destinationState;

protected:
    BehaviorResult Behave(BehaviorTreeStatus& status) override;
};

} // namespace Olvex::Framework::AI
