// Work that is done later.
#pragma once

#include <functional>

#include "engine/objects/Component.h"

namespace Olvex::Framework::Modules {

// The first one that a scene has serves all requests; without one they are dropped, and its end is theirs. What an
// action uses may be gone by then: it holds Refs.
class Scheduler : public Engine::Component {
public:
    // Seconds of game time; never within the call.
    static void Action(float delay, std::function<void()> action);
    // At the end of a frame, counted from this one as the first; at once for none.
    static void ActionAfter(int skipFrames, std::function<void()> action);

    static void Enable(Engine::Component& behaviour, float delay, bool enable = true);
    static void Disable(Engine::Component& behaviour, float delay) { Enable(behaviour, delay, false); }
    static void Activate(Engine::Object& object, float delay, bool active = true);
    static void Deactivate(Engine::Object& object, float delay) { Activate(object, delay, false); }

    void Created() override;

private:
    static inline Engine::Ref<Scheduler> instance_;
};

} // namespace Olvex::Framework::Modules
