// Keeps a piece of the HUD on the screen while the battle runs, and off it before, after and in a pause.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Framework {
class InOutTransform;
}

namespace Olvex::Game {

// Its object needs an InOutTransform and a Fading.
class HudInOutItem : public Engine::Component {
public:
    bool isIn() const { return isIn_; } // or on its way there

    void Created() override;
    void FrameStep() override;

private:
    Engine::Ref<Framework::InOutTransform> io_;
    bool isIn_ = false;
};

} // namespace Olvex::Game
