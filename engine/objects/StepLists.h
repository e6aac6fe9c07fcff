// The lists of components that the frame loop goes through.
#pragma once

#include <vector>

#include "engine/objects/ComponentType.h"

namespace Engine {

// There is one list for each step, and a component is only in those for steps that it overrides. Lists may change while
// they are walked: added components get their first step in the next walk, removed ones get no more.
class StepLists {
public:
    void Add(Component& component);
    void Remove(Component& component);
    void Walk(ComponentType::List list, void (Component::*step)()); // calls the step of each component in the list
    // The list itself, for those who prepare each component's step and call it themselves. An entry becomes null if its
    // component is removed meanwhile.
    const std::vector<Component*>& All(ComponentType::List list);

private:
    void Compact(ComponentType::List list);

    struct Steps {
        std::vector<Component*> components; // null where one was removed
        size_t holes = 0;
    };
    Steps steps_[ComponentType::ListCount];
};

} // namespace Engine
