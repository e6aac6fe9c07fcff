/*
 * Looks for a free touch on the button each frame, holds it until it ends or slides too far away,
 * and then lets it go. The flags for press and release are cleared at the start of a step, so they
 * last one frame. Every release with an event goes through setIsReleased.
 */
#include "framework/gameplay/input/controls/JoyButton.h"

#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/input/InputManager.h"

namespace Olvex::Framework::IO {

using Engine::TouchPhase;

void JoyButton::Enabled() {
    JoyElement::Enabled();
    // Keeps a release of this same frame visible if the button is disabled and enabled again at
    // once.
    if (releaseFrame_ != Engine::Time::frame()) isReleased_ = false;
}

void JoyButton::Started() { NeedInputManager(*this, "JoyButton"); }

void JoyButton::FrameStep() {
    if (holdsStill()) return;
    JoyElement::FrameStep();
    *isDown_ = *isPressed_ = *isReleased_ = false;

    if (!touch()) TakeTouch();
    if (!touch()) return;
    // With a deadOffset of 100, a finger 80 pixels beyond the edge still holds the button; at 120
    // it lets go.
    isDown_ = !touch()->isOver() && MathHelper::DistancePointToRectangle(touch()->position, position) <= deadOffset;
    if (!isDown()) LetGo();
}

void JoyButton::Disabled() {
    if (!touch()) return;
    // A doomed button only unlocks the touch: no event is raised and the touch isn't used up.
    if (doomed() || object().doomed()) return DropTouch();
    LetGo();
}

void JoyButton::setIsPressed(bool value) {
    if (!std::exchange(*isPressed_, value) && value) OnPressed();
}

// A disabled button has no frame step that could reset the flag, so the frame of the release is compared.
bool JoyButton::isReleased() const { return *isReleased_ && (running() || releaseFrame_ == Engine::Time::frame()); }

void JoyButton::setIsReleased(bool value) {
    if (std::exchange(*isReleased_, value) || !value) return;
    releaseFrame_ = Engine::Time::frame();
    OnReleased();
}

TouchState* JoyButton::FindTouch(TouchPhase phase) const {
    if (!InputManager::instance()) return nullptr;
    for (TouchState& each : InputManager::instance()->GetFreeTouches(phase, position, excludes)) {
        if (!circle || Engine::Vector2::Distance(each.position, position.center()) <= GetRadius()) return &each;
    }
    return nullptr;
}

void JoyButton::TakeTouch() {
    TouchState* found = FindTouch(TouchPhase::Began);
    if (!found && takesSliding) found = FindTouch(TouchPhase::Moved);
    if (!found) return;
    *touch_ = found;
    if (lockTouch) found->Lock(this);
    isDown_ = true;
    setIsPressed(true);
}

void JoyButton::DropTouch() {
    if (touch()->IsLockedBy(this)) touch()->UnLock(this);
    *touch_ = nullptr;
}

void JoyButton::LetGo() {
    // Must precede DropTouch, which clears touch_. The event comes last, so handlers find the
    // button already up.
    if (useTouch) touch()->Use();
    DropTouch();
    isDown_ = false;
    isPressed_ = false;
    setIsReleased(true);
}

} // namespace Olvex::Framework::IO
