/*
 * Looks names up by walking the list from the front. Reading, replacing and removing share that
 * search, so all three act on the same entry when a name occurs twice.
 */
#include "framework/core/values/ObjectDictionary.h"

#include <algorithm>

namespace Olvex::Framework {

namespace {

// `auto&` also accepts the const list in Find, and the iterator is then const too.
auto PlaceOf(auto& values, std::string_view name) {
    return std::find_if(values.begin(), values.end(), [&](const auto& each) { return each.name == name; });
}

} // namespace

// The pointer leads into the list itself, so don't keep it after Set has added a name or Remove
// has erased one.
const std::string* ObjectDictionary::Find(std::string_view name) const {
    const auto found = PlaceOf(values, name);
    return found == values.end() ? nullptr : &found->value;
}

void ObjectDictionary::Set(std::string_view name, std::string_view value) {
    const auto found = PlaceOf(values, name);
    if (found == values.end()) {
        values.push_back({std::string(name), std::string(value)});
    } else {
        found->value = value;
    }
}

bool ObjectDictionary::Remove(std::string_view name) {
    const auto found = PlaceOf(values, name);
    if (found == values.end()) return false;
    // The later entries move up and keep their order. If the name occurred twice, its second entry
    // now counts.
    values.erase(found);
    return true;
}

} // namespace Olvex::Framework
