// What the components share that follow the language or the screen.
#pragma once

#include <algorithm>
#include <cmath>
#include <type_traits>
#include <vector>

#include "engine/objects/World.h"
#include "framework/text/Localization.h"

namespace Olvex::Framework {

// All of a class on active objects, also those that are switched off themselves.
template <class T>
void ForEachActive(std::type_identity_t<void (T::*)()> operation) {
    for (T* each : Engine::World::Current().FindAll<T>()) (each->*operation)();
}

template <class T>
void ForEachRunning(std::type_identity_t<void (T::*)()> operation) {
    for (T* each : Engine::World::Current().FindAll<T>()) {
        if (each->running()) (each->*operation)();
    }
}

// The first entry whose `language` is selected, or none.
template <class Entry>
const Entry* ForSelectedLanguage(const std::vector<Entry>& entries) {
    const auto found = std::ranges::find(entries, Localization::selectedLanguage(), &Entry::language);
    return found == entries.end() ? nullptr : &*found;
}

// Of widths over heights, as they are commonly written: 1.77 is 16:9.
inline bool IsSameAspect(float a, float b) { return std::abs(a - b) <= 0.01f; }

} // namespace Olvex::Framework
