// A stretch of motion and the calls that go with it.
#pragma once

#include <functional>
#include <type_traits>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/storage/Asset.h"

namespace Engine {

// Shared by all that play it: it says which operation is called when, and the player calls it on its own object.
class Clip : public Asset {
public:
    explicit Clip(float length = 1, bool loops = false);

    float length() const { return length_; } // seconds
    bool loops;

    // Calls an operation of the component that stands beside the player; where there is none, nobody minds. An end of
    // a loop comes before the beginning of the next one.
    template <class T>
    void Call(float time, void (T::*operation)()) {
        Call(time, [operation](Component& player) {
            if (T* component = player.Find<T>()) (component->*operation)();
        });
    }
    template <class T, class Argument>
    void Call(float time, void (T::*operation)(Argument), std::type_identity_t<std::decay_t<Argument>> argument) {
        Call(time, [operation, argument](Component& player) {
            if (T* component = player.Find<T>()) (component->*operation)(argument);
        });
    }

    struct Event {
        double share; // of the clip's length
        std::function<void(Component& player)> call;
    };
    const std::vector<Event>& events() const { return events_; }

private:
    void Call(float time, std::function<void(Component&)> call);

    float length_;
    std::vector<Event> events_; // in order of time
};

} // namespace Engine
