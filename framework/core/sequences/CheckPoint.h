// Puts a scene into the state that it has from a certain point of the game on.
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
        bool useRotation = false; // the object is turned like its destination, too
    };

    int index = 0;
    std::vector<MoveTo> moves;
    std::vector<ObjectRef> deactivates;
    std::vector<ObjectRef> activates;

    virtual void Apply();
    static void Apply(int index); // the checkpoint with this index; a warning when no loaded scene has it
};

} // namespace Olvex::Framework
