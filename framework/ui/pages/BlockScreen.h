// Components that block touches for everything behind them.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework {

class Fading;

// Activates and deactivates its object, which must have a graphic that covers the whole screen.
class BlockScreen : public Engine::Component {
public:
    virtual void Block();
    virtual void Unblock();
};

// Also darkens the screen with the Fading on its object. After Unblock, touches are blocked until the fade has ended.
class FadeBlockScreen : public BlockScreen {
public:
    float alpha = 0.8f; // the darkness while it blocks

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
