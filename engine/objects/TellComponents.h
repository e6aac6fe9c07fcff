// Reports something to the components of an object.
#pragma once

#include "engine/base/Log.h"
#include "engine/objects/Object.h"

namespace Engine {

enum class Listeners : uint8_t { Running, All };

// Calls `report` for each component with this interface that isn't being destroyed, including those that are added
// meanwhile. An exception is logged with `what`, and the others are still told.
template <class Interface = Component, class Report>
void TellComponents(const Object& object, const char* what, Listeners listeners, const Report& report) {
    for (size_t i = 0; i < object.components().size() && !object.doomed(); ++i) {
        Component& component = *object.components()[i];
        if (component.doomed() || (listeners == Listeners::Running && !component.running())) continue;
        auto* listener = dynamic_cast<Interface*>(&component);
        const auto tell = [&] { report(*listener); };
        if (listener) Log::Contain(what, &component, std::ref(tell));
    }
}

} // namespace Engine
