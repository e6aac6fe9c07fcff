// A button on the screen that is down while a finger holds it.
#pragma once

#include "engine/base/Event.h"
#include "engine/base/Transient.h"
#include "framework/gameplay/input/TouchState.h"
#include "framework/gameplay/input/controls/JoyElement.h"

namespace Olvex::Framework::IO {

// A finger presses it by touching it, or by sliding onto it. Disabling the button releases it as if the finger had
// lifted.
class JoyButton : public JoyElement {
public:
    bool lockTouch = true;    // no gesture or other control gets the finger while it holds the button
    bool useTouch = true;     // no gesture or other control gets the finger after it has slid off the button
    bool circle = false;      // ignore touches in the corners
    float deadOffset = 100;   // pixels that the finger may slide beyond the edge
    bool takesSliding = true; // false: only a finger that comes down on the button presses it

    Engine::Event<JoyButton&> pressed;
    Engine::Event<JoyButton&> released;

    bool isDown() const { return *isDown_; }
    // True in the frame of the press or release. Setting one to true raises its event.
    bool isPressed() const { return *isPressed_; }
    void setIsPressed(bool value);
    bool isReleased() const;
    void setIsReleased(bool value);

    TouchState* touch() const { return touch_->get(); } // the one that holds the button, or none
    Engine::Vector2 touchPosition() const { return touch() ? touch()->position : Engine::Vector2::Zero; }

    void Enabled() override;
    void Started() override;
    void FrameStep() override;
    void Disabled() override;

protected:
    virtual void OnReleased() { released(*this); }
    virtual void OnPressed() { pressed(*this); }

private:
    TouchState* FindTouch(Engine::TouchPhase phase) const;
    void TakeTouch();
    void DropTouch();
    void LetGo();

    Engine::Transient<Engine::Ref<TouchState>> touch_;
    Engine::Transient<bool> isDown_;
    Engine::Transient<bool> isPressed_;
    Engine::Transient<bool> isReleased_;
    uint64_t releaseFrame_ = 0;
};

} // namespace Olvex::Framework::IO
