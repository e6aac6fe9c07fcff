// What controllers and nodes know of a behaviour tree.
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
    virtual Engine::Event<IBehaviorTree&>& updated() = 0; // after each pass

    virtual void Update() = 0;                                       // once a frame, by its owner
    virtual void ChangeState(std::string_view destinationState) = 0; // from the next update on
    virtual void Reset() = 0; // drops what runs; the next pass begins in the default state
};

} // namespace Olvex::Framework::AI
