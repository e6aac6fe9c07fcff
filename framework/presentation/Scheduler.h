// Runs functions after a delay.
#pragma once

#include <functional>

#include "engine/objects/Component.h"

namespace Olvex::Framework::Modules {

// The scene's first Scheduler runs all of them; without one, calls are ignored. Actions that wait are lost when it is
// destroyed. Objects may be destroyed during the delay, so actions should hold Refs.
class Scheduler : public Engine::Component {
public:
    // After so many seconds of game time, but never during the call.
    static void Action(float delay, std::function<void()> action);
    // After the end of so many frames, including the present one. 0: at once.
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
