// The leaf that tests something.
#pragma once

#include <functional>

#include "framework/gameplay/ai/Behavior.h"

namespace Olvex::Framework::AI {

using ConditionHandler = std::function<bool(Behavior& sender, const BehaviorParameterCollection&)>;

// Succeeds when its handler answers true; without a handler it fails.
class Condition : public Behavior {
public:
    Condition(std::string name, ConditionHandler handler);

    bool reverse = false; // succeeds when it answers false

    bool isLeaf() const override { return true; }

protected:
    BehaviorResult Behave(BehaviorTreeStatus& status) override;

private:
    ConditionHandler handler_;
};

} // namespace Olvex::Framework::AI
