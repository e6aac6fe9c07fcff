// Components of which there is one.
#pragma once

#include "engine/objects/Object.h"

namespace Olvex::Framework {

// The first one is the instance; at the root of its scene it survives scene changes. A later one at the root of a scene
// destroys its own object; below the root it stays an ordinary component that is not the instance.
template <class T>
class Singleton {
public:
    static T* instance() { return instance_.get(); } // none before the first one and after its end

    // In the created step: whether the component is the instance.
    static bool Claim(T& component) {
        Engine::Object& object = component.object();
        if (!instance_) {
            instance_ = &component;
            object.SurviveSceneChanges();
        } else if (instance_ != &component && object.atSceneRoot()) {
            object.Destroy();
        }
        return instance_ == &component;
    }

private:
    static inline Engine::Ref<T> instance_;
};

} // namespace Olvex::Framework
