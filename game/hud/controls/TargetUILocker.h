// The frame that closes in on the picked enemy while a slow weapon locks on.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class CanvasRect;
class Image;
} // namespace Engine

namespace Olvex::Game {

class MainPlayerInput;

// It stands on the picker's marker.
class TargetUILocker : public Engine::Component {
public:
    Engine::Ref<Engine::Image> full; // once it has closed
    // Until then. Each spans its quarter of the marker by its anchors.
    Engine::Ref<Engine::CanvasRect> tl;
    Engine::Ref<Engine::CanvasRect> tr;
    Engine::Ref<Engine::CanvasRect> bl;
    Engine::Ref<Engine::CanvasRect> br;
    Engine::Ref<MainPlayerInput> playerInput;

    void FrameStep() override;

private:
    Framework::TimeWatch errorFixWatch_; // the next lock begins with the shot: the closed frame would only flicker
    float percent_ = -1;                 // that it shows
};

} // namespace Olvex::Game
