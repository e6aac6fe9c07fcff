// A button that is down for as long as a finger holds it.
#pragma once

#include "engine/base/Event.h"
#include "engine/base/Transient.h"
#include "framework/gameplay/input/TouchState.h"
#include "framework/gameplay/input/controls/JoyElement.h"

namespace Olvex::Framework::IO {

// A free finger presses it by coming down on it, or also by sliding onto it. When it is switched off, it lets go as if
// the finger had lifted.
class JoyButton : public JoyElement {
public:
    bool lockTouch = true;    // no gesture or other control gets the finger meanwhile
    bool useTouch = true;     // nor afterwards, when it has slid off
    bool circle = false;      // the corners take no touch
    float deadOffset = 100;   // pixels that the finger may slide outside
    bool takesSliding = true; // else a finger that came down elsewhere passes over it

    Engine::Event<JoyButton&> pressed;
    Engine::Event<JoyButton&> released;

    bool isDown() const { return *isDown_; }
    // True in the frame in which it happens. Setting one raises its event.
    bool isPressed() const { return *isPressed_; }
    void setIsPressed(bool value);
    bool isReleased() const;
    void setIsReleased(bool value);

    TouchState* touch() const { return touch_->get(); } // that holds it, or none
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
