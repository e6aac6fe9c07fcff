/*
 * Turns one locked touch into two axis values, frame by frame: a finished touch is dropped, a new
 * one is looked for, and the held one is followed.
 */
#include "framework/gameplay/input/controls/JoyStick.h"

#include "framework/gameplay/input/InputManager.h"

namespace Olvex::Framework::IO {

using Engine::Vector2;

// The threshold itself still gives 0: with 0.2, a value of 0.2 gives 0 and -0.3 gives -1.
float JoyStick::Round(float value, float threshold) {
    return value != 0 && std::abs(value) > threshold ? Engine::Math::Sign(value) : 0;
}

void JoyStick::Started() { NeedInputManager(*this, "joystick"); }

void JoyStick::FrameStep() {
    if (holdsStill()) return;
    if (!isDetecting() || (*touch_)->isOver()) {
        // Letting go first allows a new finger to take the stick in the same frame.
        LetGo();
        TakeTouch();
    }
    if (isDetecting()) Follow(**touch_);
    JoyElement::FrameStep();
}

void JoyStick::TakeTouch() {
    if (!InputManager::instance()) return;
    TouchState* found = InputManager::instance()->GetFreeTouches(Engine::TouchPhase::Began, position, excludes).first();
    if (!found) return;
    found->Lock(this);
    *touch_ = found;
    startPosition_ = free ? found->position : position.center();
}

// With `free`, movement is added to the already limited offset, so turning back acts at once: at
// radius 50, 30 pixels beyond the end stay 50, and 10 back give 40.
void JoyStick::Follow(const TouchState& touch) {
    const float radius = GetRadius();
    const Vector2 wanted = free ? *delta_ + touch.deltaPosition : touch.position - position.center();
    *delta_ = Vector2::Max({-radius, -radius}, Vector2::Min(wanted, {radius, radius}));
    *axes_ = radius > 0 ? *delta_ / radius : Vector2::Zero;
}

void JoyStick::LetGo() {
    if (isDetecting() && (*touch_)->IsLockedBy(this)) (*touch_)->UnLock(this);
    *touch_ = nullptr;
    *delta_ = *axes_ = Vector2::Zero;
}

} // namespace Olvex::Framework::IO
