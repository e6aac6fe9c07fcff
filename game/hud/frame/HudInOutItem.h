// Slides a part of the HUD in while the battle runs, and out before it, after it and during a pause.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Framework {
class InOutTransform;
}

namespace Olvex::Game {

// Needs an InOutTransform and a Fading on the same object.
class HudInOutItem : public Engine::Component {
public:
    bool isIn() const { return isIn_; } // true also while it slides in

    void Created() override;
    void FrameStep() override;

private:
    Engine::Ref<Framework::InOutTransform> io_;
    bool isIn_ = false;
};

} // namespace Olvex::Game
