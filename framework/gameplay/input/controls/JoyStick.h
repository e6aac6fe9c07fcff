// A stick on the screen, read as two axes.
#pragma once

#include "engine/base/Transient.h"
#include "framework/gameplay/input/TouchState.h"
#include "framework/gameplay/input/controls/JoyElement.h"

namespace Olvex::Framework::IO {

// A finger that comes down on it has it until it lifts, however far it goes, or until the stick is switched off. The
// stick moves in a square: in a corner both axes are at their ends.
class JoyStick : public JoyElement {
public:
    bool free = false; // its centre is where the finger comes down, and follows a finger that goes beyond the rim
    float horizontalRoundThreshold = 0.2f;
    float verticalRoundThreshold = 0.5f;

    bool isDetecting() const { return static_cast<bool>(*touch_); }         // a finger holds it
    const Engine::Vector2& startPosition() const { return startPosition_; } // its centre for this finger
    const Engine::Vector2& delta() const { return *delta_; }                // pixels from there

    // From -1 to 1, to the right and up; rounded, they are -1, 0 or 1.
    float horizontalAxis() const { return axes_->x; }
    float verticalAxis() const { return axes_->y; }
    float roundedHorizontalAxis() const { return Round(axes_->x, horizontalRoundThreshold); }
    float roundedVerticalAxis() const { return Round(axes_->y, verticalRoundThreshold); }
    static float Round(float value, float threshold);

    void Started() override;
    void FrameStep() override;
    void Disabled() override { LetGo(); }

private:
    void TakeTouch();
    void Follow(const TouchState& touch);
    void LetGo();

    Engine::Transient<Engine::Ref<TouchState>> touch_;
    Engine::Transient<Engine::Vector2> delta_;
    Engine::Transient<Engine::Vector2> axes_;
    Engine::Vector2 startPosition_;
};

} // namespace Olvex::Framework::IO
