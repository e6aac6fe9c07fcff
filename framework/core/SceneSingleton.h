// Components of which a scene has one.
#pragma once

#include "engine/objects/Object.h"

namespace Olvex::Framework {

// The first one is the instance and goes with its scene. A later one destroys its own object, wherever that stands.
template <class T>
class SceneSingleton {
public:
    static T* instance() { return instance_.get(); } // none before the first one and after its end

    // In the created step: whether the component is the instance.
    static bool Claim(T& component) {
        if (!instance_) instance_ = &component;
        if (instance_ != &component) component.object().Destroy();
        return instance_ == &component;
    }

private:
    static inline Engine::Ref<T> instance_;
};

} // namespace Olvex::Framework
