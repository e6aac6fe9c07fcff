// Keeps a component class to one instance in a scene.
#pragma once

#include "engine/objects/Object.h"

namespace Olvex::Framework {

// The first component is the instance until its scene ends. Any later one destroys its own object.
template <class T>
class SceneSingleton {
public:
    static T* instance() { return instance_.get(); } // none before the first is created and after it is destroyed

    // To be called in the created step. Returns whether the component is the instance.
    static bool Claim(T& component) {
        if (!instance_) instance_ = &component;
        if (instance_ != &component) component.object().Destroy();
        return instance_ == &component;
    }

private:
    static inline Engine::Ref<T> instance_;
};

} // namespace Olvex::Framework
