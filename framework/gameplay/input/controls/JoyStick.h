// A joystick on the screen with two axes.
#pragma once

#include "engine/base/Transient.h"
#include "framework/gameplay/input/TouchState.h"
#include "framework/gameplay/input/controls/JoyElement.h"

namespace Olvex::Framework::IO {

// A finger that comes down on the stick holds it until the finger lifts or the stick is disabled, however far the
// finger moves. The range is a square, so both axes can be at their ends at the same time.
class JoyStick : public JoyElement {
public:
    bool free = false; // the centre is where the finger comes down; it moves along when the finger leaves the range
    float horizontalRoundThreshold = 0.2f;
    float verticalRoundThreshold = 0.5f;

    bool isDetecting() const { return static_cast<bool>(*touch_); }         // whether a finger holds the stick
    const Engine::Vector2& startPosition() const { return startPosition_; } // the centre when the finger came down
    const Engine::Vector2& delta() const { return *delta_; }                // pixels from the centre of its range

    // From -1 to 1, right and up are positive. The rounded values are -1, 0 or 1.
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
