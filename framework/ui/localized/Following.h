// Helper functions for components that depend on the language or the screen.
#pragma once

#include <algorithm>
#include <cmath>
#include <type_traits>
#include <vector>

#include "engine/objects/World.h"
#include "framework/text/Localization.h"

namespace Olvex::Framework {

// Calls the operation on all components of a class whose objects are active, including disabled components.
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

// The first entry for the selected language, or none.
template <class Entry>
const Entry* ForSelectedLanguage(const std::vector<Entry>& entries) {
    const auto found = std::ranges::find(entries, Localization::selectedLanguage(), &Entry::language);
    return found == entries.end() ? nullptr : &*found;
}

// Compares aspect ratios with the usual precision: 1.77 counts as 16:9.
inline bool IsSameAspect(float a, float b) { return std::abs(a - b) <= 0.01f; }

} // namespace Olvex::Framework
