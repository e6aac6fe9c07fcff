// The state of one finger, and who owns it.
#pragma once

#include <optional>
#include <string>

#include "engine/base/Ref.h"
#include "engine/input/Touch.h"

namespace Olvex::Framework::IO {

// One slot of the input manager. The same object is used for all touches of a finger, and for all presses of the mouse
// button with the same number. Between touches its phase is Ended.
class TouchState final : public Engine::Tracked {
public:
    using Locker = const void*; // the address of a detector or control; it is only compared

    int fingerId = 0;
    Engine::Vector2 position;      // pixels from the bottom left
    Engine::Vector2 startPosition; // where the finger came down
    Engine::Vector2 deltaPosition; // since the last frame
    float deltaTime = 0;           // seconds since the last change
    int tapCount = 0;
    Engine::TouchPhase phase = Engine::TouchPhase::Ended;

    TouchState() : Tracked(Engine::Slots::Take(this)) {}
    ~TouchState() override { Engine::Slots::Release(slot()); }

    // Only one owner can lock a touch, and only that owner can unlock it. Otherwise both operations throw.
    void Lock(Locker locker);
    void UnLock(Locker locker);
    bool isLocked() const { return locker_ != nullptr; }
    bool IsLockedBy(Locker locker) const { return isLocked() && locker_ == locker; }

    // A used touch isn't offered to anybody else until the finger has lifted. Touches that begin on an element of a
    // canvas are used from the start, since they belong to that element.
    void Use() { isUsed_ = true; }
    bool isUsed() const { return isUsed_; }

    bool IsValidFor(Locker locker) const; // neither used, locked by others nor canceled
    bool isOver() const { return phase == Engine::TouchPhase::Ended || phase == Engine::TouchPhase::Canceled; }

    // Called by the input manager, once a frame.
    void Update(const Engine::Touch& touch);
    void Update(); // reads the engine's touch at index `fingerId`, if there is one
    void UpdateFromMouse(const Engine::Vector2& mousePosition);
    void UpdateFromMouse();
    void Reset(); // keeps position and lock

    std::string ToString() const;

private:
    void ComeDown();
    void FollowButton(bool wentDown, bool wentUp);

    Locker locker_ = nullptr;
    bool isUsed_ = false;
    double lastCanvasTime_ = -1; // real time at which the last touch on a canvas element began

    std::optional<Engine::Vector2> lastMousePosition_; // only while the mouse button is down
    double lastClickTime_ = 0;
    int resetsLeft_ = 0; // frames in which the slot is still reset after the mouse button was released
};

} // namespace Olvex::Framework::IO
