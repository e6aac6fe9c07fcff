// What controllers know of the trees that steer them.
#pragma once

namespace Olvex::Framework::AI {

class IBehaviorTree {
public:
    virtual ~IBehaviorTree() = default;

    virtual void Reset() = 0; // drops what runs; the next pass begins in the default state
};

} // namespace Olvex::Framework::AI
