// The leaf node that tests something.
#pragma once

#include <functional>

#include "framework/gameplay/ai/Behavior.h"

namespace Olvex::Framework::AI {

using ConditionHandler = std::function<bool(Behavior& sender, const BehaviorParameterCollection&)>;

// Succeeds if its handler returns true. Fails without a handler.
class Condition : public Behavior {
public:
    Condition(std::string name, ConditionHandler handler);

    bool reverse = false; // succeed if the handler returns false

    bool isLeaf() const override { return true; }

protected:
    BehaviorResult Behave(BehaviorTreeStatus& status) override;

private:
    ConditionHandler handler_;
};

} // namespace Olvex::Framework::AI
