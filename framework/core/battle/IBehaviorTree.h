// The interface of a behaviour tree for controllers and nodes.
#pragma once

#include <string_view>

#include "engine/base/Event.h"

namespace Olvex::Framework::AI {

class BehaviorTreeState;
class BehaviorTreeStatus;

class IBehaviorTree {
public:
    virtual ~IBehaviorTree() = default;

    virtual std::string_view name() const = 0;
    virtual std::string_view defaultState() const = 0;
    virtual BehaviorTreeState* currentState() const = 0; // none before the first update
    virtual BehaviorTreeStatus& status() = 0;
    virtual Engine::Event<IBehaviorTree&>& updated() = 0; // raised after each pass (see BehaviorTree)

    virtual void Update() = 0;                                       // to be called once a frame by the owner
    virtual void ChangeState(std::string_view destinationState) = 0; // takes effect at the next update
    virtual void Reset() = 0; // ends running nodes; the next update begins in the default state
};

} // namespace Olvex::Framework::AI
