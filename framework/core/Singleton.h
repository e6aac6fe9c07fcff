// Keeps a component class to one instance in the whole program.
#pragma once

#include "engine/objects/Object.h"

namespace Olvex::Framework {

// The first component is the instance. If its object is at the root of the scene, it survives scene changes. A later
// component destroys its own object if that is at the root; otherwise it stays, but is not the instance.
template <class T>
class Singleton {
public:
    static T* instance() { return instance_.get(); } // none before the first is created and after it is destroyed

    // To be called in the created step. Returns whether the component is the instance.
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
