/*
 * Finds properties and operations by name and reads, writes or calls them on components. All three
 * go through Find, then through the function stored in the entry. When writing or calling with an
 * argument, that function compares types exactly and converts nothing: an int is refused for a
 * float property.
 */
#include "engine/objects/NameTable.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"

namespace Engine {

// An entry in a derived class's table hides one of the same name in its base's. `entries` selects
// the list to search, so one function serves properties and operations.
template <class Entry>
const Entry* NameTable::Find(const Component& component, std::vector<Entry> NameTable::* entries,
                             std::string_view name) {
    for (const NameTable* table = component.names(); table; table = table->base_) {
        for (const Entry& entry : table->*entries) {
            if (entry.name == name) return &entry;
        }
    }
    return nullptr;
}

NamedValue NameTable::Read(const Component& component, std::string_view property) {
    const PropertyEntry* entry = Find(component, &NameTable::properties_, property);
    return entry ? entry->read(component) : NamedValue();
}

bool NameTable::Write(Component& component, std::string_view property, const NamedValue& value) {
    const PropertyEntry* entry = Find(component, &NameTable::properties_, property);
    return entry && entry->write(component, value);
}

// Doesn't check whether components are enabled or the object is active.
bool NameTable::Call(Object& object, std::string_view operation, const NamedValue& argument, bool someoneMust) {
    bool received = false;
    const std::vector<Component*> components = object.components(); // a copy, since the call may add some
    for (Component* component : components) {
        const OperationEntry* entry = Find(*component, &NameTable::operations_, operation);
        if (!entry) continue;
        // Set even if the argument's type turns out wrong, so that only the mismatch is logged and
        // not also that nobody receives the call.
        received = true;
        if (entry->call(*component, argument)) continue;
        Log::Error("\"" + std::string(operation) + "\" of " + component->type().name() +
                       " was called with an argument of another type",
                   component);
    }
    if (!received && someoneMust) {
        Log::Error("nobody on \"" + object.name + "\" receives \"" + std::string(operation) + "\"", &object);
    }
    return received;
}

} // namespace Engine
