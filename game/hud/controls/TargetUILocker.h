// The frame that closes around the picked enemy while a slow weapon locks on.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class CanvasRect;
class Image;
} // namespace Engine

namespace Olvex::Game {

class MainPlayerInput;

// Belongs on the marker of the TargetPicker.
class TargetUILocker : public Engine::Component {
public:
    Engine::Ref<Engine::Image> full; // the closed frame, shown when the weapon has locked on
    // The four corners, shown before that. Each is anchored to its quarter of the marker.
    Engine::Ref<Engine::CanvasRect> tl;
    Engine::Ref<Engine::CanvasRect> tr;
    Engine::Ref<Engine::CanvasRect> bl;
    Engine::Ref<Engine::CanvasRect> br;
    Engine::Ref<MainPlayerInput> playerInput;

    void FrameStep() override;

private:
    // Keeps the closed frame visible for a moment, since the next lock begins right after the shot.
    Framework::TimeWatch errorFixWatch_;
    float percent_ = -1; // the progress shown last
};

} // namespace Olvex::Game
