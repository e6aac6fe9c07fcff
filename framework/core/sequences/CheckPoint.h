// Brings a scene into the state that it has at a certain point of the game.
#pragma once

#include <vector>

#include "framework/core/StaticBehaviour.h"

namespace Olvex::Framework {

class CheckPoint : public StaticBehaviour {
    using ObjectRef = Engine::Ref<Engine::Object>;

public:
    struct MoveTo {
        ObjectRef object;
        ObjectRef destination;
        bool useRotation = false; // the object also takes the destination's rotation
    };

    int index = 0;
    std::vector<MoveTo> moves;
    std::vector<ObjectRef> deactivates;
    std::vector<ObjectRef> activates;

    virtual void Apply();
    static void Apply(int index); // applies the checkpoint with this index; logs a warning if no loaded scene has one
};

} // namespace Olvex::Framework
