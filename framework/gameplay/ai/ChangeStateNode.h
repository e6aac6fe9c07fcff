// The node that asks for another state.
#pragma once

#include "framework/gameplay/ai/Behavior.h"

namespace Olvex::Framework::AI {

// Succeeds, also when it is not the first to ask in this pass and does nothing. It fails only on an unknown state.
class ChangeStateNode : public Behavior {
public:
    ChangeStateNode(std::string name, std::string destinationState);

    std::string destinationState;

protected:
    BehaviorResult Behave(BehaviorTreeStatus& status) override;
};

} // namespace Olvex::Framework::AI
