// The components that the frame loop steps.
#pragma once

#include <vector>

#include "engine/objects/ComponentType.h"

namespace Engine {

// One list for each step; a component stands only in those that it asks for. Lists may change while they are walked:
// what joins is stepped from the next walk on, what leaves is not stepped any more.
class StepLists {
public:
    void Add(Component& component);
    void Remove(Component& component);
    const std::vector<Component*>& All(ComponentType::List list); // for a walk of another kind
    void Walk(ComponentType::List list, void (Component::*step)());

private:
    void Compact(ComponentType::List list);

    struct Steps {
        std::vector<Component*> components; // none where one has left
        size_t holes = 0;
    };
    Steps steps_[ComponentType::ListCount];
};

} // namespace Engine
