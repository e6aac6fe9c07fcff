// Makes a graphic or an object blink for a while.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class Graphic;
}

namespace Olvex::Framework {

// Starts whenever it is enabled.
class FlashAnimation : public Engine::Component {
public:
    float duration = 1;    // seconds of game time
    float interval = 0.1f; // seconds between two changes
    bool endState = false; // whether the target is visible afterwards
    Engine::Ref<Engine::Graphic> target;
    Engine::Ref<Engine::Object> targetObject; // must be another object, since hiding its own would stop the animation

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
