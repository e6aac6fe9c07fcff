// What components have in common that depend on the language or the screen.
#pragma once

#include <algorithm>
#include <cmath>
#include <type_traits>
#include <vector>

#include "engine/objects/World.h"
#include "framework/text/Localization.h"

namespace Olvex::Framework {

// Calls the operation on all running components of a class.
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

// The base of components with an operation Follow. It is called when they are enabled, and on all running ones when
// Localization updates the scene for a new language or screen size. `Self` is the component's own class.
template <class Self, Localization::Follower follower, class Base = Engine::Component, bool evenDisabled = false>
class Following : public Base {
public:
    static void UpdateAll() {
        for (Self* each : Engine::World::Current().FindAll<Self>()) {
            if (evenDisabled || each->running()) each->Follow();
        }
    }

    void Enabled() override {
        Localization::SetFollower(follower, &UpdateAll);
        static_cast<Self*>(this)->Follow();
    }
};

// Here Localization also updates disabled components, if their objects are active.
template <class Self, Localization::Follower follower, class Base = Engine::Component>
using FollowingEvenDisabled = Following<Self, follower, Base, true>;

// Compares aspect ratios with the usual precision: 1.77 counts as 16:9.
inline bool IsSameAspect(float a, float b) { return std::abs(a - b) <= 0.01f; }

} // namespace Olvex::Framework
