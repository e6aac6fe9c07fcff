// What one finger does, and whom it belongs to.
#pragma once

#include <optional>
#include <string>

#include "engine/base/Ref.h"
#include "engine/input/Touch.h"

namespace Olvex::Framework::IO {

// One of the input manager's slots. The same record serves every touch of its finger and every press of the mouse
// button with its number; between them it rests in the phase Ended.
class TouchState final : public Engine::Tracked {
public:
    using Locker = const void*; // a detector or control; it is only compared

    int fingerId = 0;
    Engine::Vector2 position;      // pixels from the bottom left
    Engine::Vector2 startPosition; // where it came down
    Engine::Vector2 deltaPosition; // since the last frame
    float deltaTime = 0;           // seconds since its last change
    int tapCount = 0;
    Engine::TouchPhase phase = Engine::TouchPhase::Ended;

    TouchState() : Tracked(Engine::Slots::Take(this)) {}
    ~TouchState() override { Engine::Slots::Release(slot()); }

    // A locked touch has one holder, and only that one unlocks it. Both throw when they are misused.
    void Lock(Locker locker);
    void UnLock(Locker locker);
    bool isLocked() const { return locker_ != nullptr; }
    bool IsLockedBy(Locker locker) const { return isLocked() && locker_ == locker; }

    // A used touch is offered to nobody until its finger has lifted. One that comes down on an element of a canvas is
    // used from the start: it belongs to that.
    void Use() { isUsed_ = true; }
    bool isUsed() const { return isUsed_; }

    bool IsValidFor(Locker locker) const; // not used, not another's and not canceled
    bool isOver() const { return phase == Engine::TouchPhase::Ended || phase == Engine::TouchPhase::Canceled; }

    // Once a frame, by the input manager.
    void Update(const Engine::Touch& touch);
    void Update(); // from the touch that has its number as index, if there is one
    void UpdateFromMouse(const Engine::Vector2& mousePosition);
    void UpdateFromMouse();
    void Reset(); // keeps the position and the lock

    std::string ToString() const;

private:
    void ComeDown();
    void FollowButton(bool wentDown, bool wentUp);

    Locker locker_ = nullptr;
    bool isUsed_ = false;
    double lastCanvasTime_ = -1; // real time at which it last came down on an element of a canvas

    std::optional<Engine::Vector2> lastMousePosition_; // while its button is pressed
    double lastClickTime_ = 0;
    int resetsLeft_ = 0; // one in each frame after the button was released
};

} // namespace Olvex::Framework::IO
