// Layers that keep touches from what lies behind them.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework {

class Fading;

// Switches its object, which has a graphic over the whole screen, on and off.
class BlockScreen : public Engine::Component {
public:
    virtual void Block();
    virtual void Unblock();
};

// Dims through the Fading on its object. It blocks until the dimming has faded, in game time.
class FadeBlockScreen : public BlockScreen {
public:
    float alpha = 0.8f; // while it blocks

    void Block() override;
    void Unblock() override;

    void Created() override { FindFading(); }
    void FrameStep() override;

private:
    void FindFading();

    Engine::Ref<Fading> fading_;
    TimeWatch unblocking_;
};

} // namespace Olvex::Framework
