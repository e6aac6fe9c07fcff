// Blinks a graphic or an object for a while.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class Graphic;
}

namespace Olvex::Framework {

// It flashes whenever it is switched on.
class FlashAnimation : public Engine::Component {
public:
    float duration = 1;    // seconds of game time
    float interval = 0.1f; // between two changes
    bool endState = false; // whether the targets are shown in the end
    Engine::Ref<Engine::Graphic> target;
    Engine::Ref<Engine::Object> targetObject; // not its own: it would stop itself

    void StartFlash();
    void FlashIn() { FlashTo(true); }
    void FlashOut() { FlashTo(false); }

    void Enabled() override { StartFlash(); }
    void FrameStep() override;

private:
    void FlashTo(bool shown);
    void SetTarget(bool shown);

    TimeWatch flash_;
    TimeWatch blink_;
    bool shown_ = false;
};

} // namespace Olvex::Framework
