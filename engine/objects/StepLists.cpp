/*
 * Keeps a list of components for each kind of step and calls that step on them in the order in
 * which they were added. A component stores its place in each list, so Remove needs no search and
 * just leaves a null there. The nulls are closed up after a walk or before a list is handed out.
 */
#include "engine/objects/StepLists.h"

#include "engine/objects/Component.h"
#include "engine/objects/World.h"

namespace Engine {

void StepLists::Add(Component& component) {
    for (int list = 0; list < ComponentType::ListCount; ++list) {
        if (!(component.type_->lists >> list & 1) || component.placeInList_[list]) continue;
        std::vector<Component*>& components = steps_[list].components;
        components.push_back(&component);
        // Places count from 1, so that 0 can mean absent: the component at index 0 has place 1.
        component.placeInList_[list] = static_cast<uint32_t>(components.size());
    }
}

void StepLists::Remove(Component& component) {
    for (int list = 0; list < ComponentType::ListCount; ++list) {
        uint32_t& place = component.placeInList_[list];
        if (!place) continue;
        steps_[list].components[place - 1] = nullptr;
        place = 0;
        ++steps_[list].holes;
    }
}

void StepLists::Walk(ComponentType::List list, void (Component::*step)()) {
    Steps& steps = steps_[list];
    const size_t count = steps.components.size();
    for (size_t i = 0; i < count; ++i) {
        if (Component* component = steps.components[i]) World::Run(*component, step);
    }
    if (steps.holes) Compact(list);
}

const std::vector<Component*>& StepLists::All(ComponentType::List list) {
    if (steps_[list].holes) Compact(list);
    return steps_[list].components;
}

void StepLists::Compact(ComponentType::List list) {
    Steps& steps = steps_[list];
    size_t to = 0;
    for (Component* component : steps.components) {
        if (!component) continue;
        steps.components[to++] = component;
        // The stored place must follow the move: in A, null, C, the place of C changes from 3 to
        // 2.
        component->placeInList_[list] = static_cast<uint32_t>(to);
    }
    steps.components.resize(to);
    steps.holes = 0;
}

} // namespace Engine
