#include "framework/gameplay/input/TouchState.h"

#include "engine/canvas/Canvas.h"
#include "engine/input/Input.h"
#include "engine/picture/Display.h"
#include "engine/text/NumberText.h"
#include "engine/time/Time.h"

namespace Olvex::Framework::IO {

using Engine::Input;
using Engine::TouchPhase;
using Engine::Vector2;

namespace {

constexpr double MultipleClickInterval = 0.2; // seconds
constexpr double SecondTapInterval = 0.35;    // seconds of real time since the first tap
constexpr float SecondTapRadius = 0.07f;      // part of the screen's height
constexpr float LeastSquaredMovement = 0.01f; // square of the distance in pixels from which the mouse counts as moved

} // namespace

void TouchState::Lock(Locker locker) {
    if (isLocked()) throw Engine::InvalidOperation("Can not lock TouchState more than once");
    locker_ = locker;
}

void TouchState::UnLock(Locker locker) {
    if (!isLocked()) throw Engine::InvalidOperation("Can not unlock TouchState more than once");
    if (locker_ != locker) throw Engine::ArgumentError("Invalid locker");
    locker_ = nullptr;
}

bool TouchState::IsValidFor(Locker locker) const {
    return !isUsed_ && (!isLocked() || locker_ == locker) && phase != TouchPhase::Canceled;
}

void TouchState::Update(const Engine::Touch& touch) {
    position = touch.position;
    if (touch.phase == TouchPhase::Began) ComeDown();
    deltaPosition = touch.delta;
    deltaTime = touch.deltaTime;
    tapCount = touch.tapCount;
    phase = touch.phase;
}

void TouchState::Update() {
    const auto index = static_cast<size_t>(fingerId);
    if (index < Input::touches().size()) Update(Input::touches()[index]);
}

void TouchState::UpdateFromMouse() { UpdateFromMouse(Input::mousePosition()); }

void TouchState::UpdateFromMouse(const Vector2& mousePosition) {
    const Engine::KeyCode button = Engine::MouseButton(fingerId);
    const bool wentDown = Input::WentDown(button);
    const bool wentUp = Input::WentUp(button);
    if (wentDown || wentUp || Input::IsHeld(button)) {
        position = mousePosition;
        resetsLeft_ = 2;
        if (wentDown) ComeDown();
        if (!isUsed_) FollowButton(wentDown, wentUp);
        lastMousePosition_ = wentUp ? std::nullopt : std::optional(mousePosition);
    } else if (resetsLeft_ > 0) {
        --resetsLeft_;
        Reset();
    }
}

// Decides who gets a new touch. A quick second tap at the same spot belongs to the canvas element of the first tap,
// even if the first tap has closed that element.
void TouchState::ComeDown() {
    const double now = Engine::Time::exactRealNow();
    const float radius = SecondTapRadius * Engine::Display::area().height;
    const bool isSecondTap =
        now - lastCanvasTime_ < SecondTapInterval && Vector2::Distance(position, startPosition) < radius;
    isUsed_ = isSecondTap || Engine::Canvas::PickFromAll(position);
    if (isUsed_) lastCanvasTime_ = now;
    startPosition = position;
}

// A button that is held without moving keeps its phase, since a mouse has no phase Stationary.
void TouchState::FollowButton(bool wentDown, bool wentUp) {
    deltaPosition = position - lastMousePosition_.value_or(position);
    if (wentDown) {
        const double now = Engine::Time::exactNow();
        phase = TouchPhase::Began;
        tapCount = lastClickTime_ + MultipleClickInterval > now ? tapCount + 1 : 1;
        lastClickTime_ = now;
    } else if (wentUp) {
        phase = TouchPhase::Ended;
    } else if (deltaPosition.squaredLength() > LeastSquaredMovement) {
        phase = TouchPhase::Moved;
    }
}

void TouchState::Reset() {
    deltaPosition = Vector2::Zero;
    deltaTime = 0;
    tapCount = 0;
    phase = TouchPhase::Ended;
    isUsed_ = false;
    lastMousePosition_.reset();
}

std::string TouchState::ToString() const {
    constexpr const char* PhaseNames[] = {"Began", "Moved", "Stationary", "Ended", "Canceled"};
    return Engine::NumberText::Format(
        "FingerId: {0}, Phase: {1}, Position: ({2:F1}, {3:F1}), IsLocked: {4}, IsUsed: {5}", fingerId,
        PhaseNames[static_cast<int>(phase)], position.x, position.y, isLocked(), isUsed_);
}

} // namespace Olvex::Framework::IO
