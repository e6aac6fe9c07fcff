// What all gestures have in common.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "engine/base/Event.h"
#include "framework/gameplay/input/ITouchStateProvider.h"

namespace Olvex::Framework::IO {

enum class GestureDetectionResult : int32_t {
    None,      // nothing yet
    Failed,    // the detector is reset
    Detecting, // under way: it is stepped before those that are not
    Detected   // complete: its touches are used, and it is reset
};

struct GestureEventArgs {
    std::span<const Engine::Vector2> positions; // of the fingers, in the order in which they came; for this call only
    int fingerCount = 0;
};

class GestureDetector;
template <class Args = GestureEventArgs>
using GestureEvent = Engine::Event<GestureDetector&, const Args&>;

// Its owner makes it, subscribes, gives it to the InputManager and takes it out again. A handler may reset, disable,
// remove or drop the detector that calls it. Places are in pixels from the bottom left, times in game time.
class GestureDetector {
public:
    GestureDetector() = default;
    GestureDetector(const GestureDetector&) = delete;
    GestureDetector& operator=(const GestureDetector&) = delete;
    virtual ~GestureDetector() = default;

    std::optional<Engine::Rect> boundaryFrame; // where a finger has to come down; none: anywhere
    std::vector<Engine::Rect> excludes;        // where it must not
    uint32_t priority = 0;                     // the higher sees a touch first
    bool useTouchesOnDetected = true;
    Engine::Ref<Engine::Tracked> userData; // the owner's

    bool isEnabled() const { return isEnabled_; }
    void setIsEnabled(bool enabled); // switching it off resets it
    virtual int fingerCount() const { return fingerCount_; }
    virtual void setFingerCount(int count) { fingerCount_ = std::max(count, 1); } // not during a gesture
    GestureDetectionResult lastReslut() const { return lastReslut_; }

    virtual GestureDetectionResult Update(ITouchStateProvider& provider) = 0;
    virtual void Reset(); // lets go of its touches

    // Gives its lengths shares of the screen's height in place of pixels: a finger is no smaller, and no steadier, on a
    // sharper screen. To be called whenever the size has changed.
    virtual void FitToScreen() {}

protected:
    static float OfScreenHeight(float share); // in pixels
    static constexpr float Trembling = 0.02f; // of the screen's height: a finger that moves less is at rest

    // The tracked touches.
    void TrackTouch(TouchState& touch) { tracked_.emplace_back(&touch); }
    int trackingToucheCount() const { return static_cast<int>(tracked_.size()); }
    TouchState& GetTrackingToucheByIndex(int index) const { return *tracked_.at(static_cast<size_t>(index)); }
    Engine::Vector2 TouchLocation() const; // their mean; zero when there are none
    float DistanceBetweenTrackedTouches(int first, int second) const;
    std::span<const Engine::Vector2> GetPositionOfTrackingTouches(); // good until the next call
    GestureEventArgs MakeArgs() { return {GetPositionOfTrackingTouches(), fingerCount()}; }

    bool IsAnyTrackingTouchesMoved() const { return IsAnyIn(Engine::TouchPhase::Moved); }
    bool IsAnyTrackingTouchesEnded() const { return IsAnyIn(Engine::TouchPhase::Ended); }
    bool IsTrackingTouchesValid() const; // none is used, another's or canceled
    void RemoveInvalidTouches();

    void LockTrackingTouches();
    void UnlockTrackingTouches(); // those that it holds
    void UseTouches();

private:
    friend class InputManager;

    bool IsAnyIn(Engine::TouchPhase phase) const;

    std::vector<Engine::Ref<TouchState>> tracked_;
    std::vector<Engine::Vector2> positions_;
    int fingerCount_ = 1;
    bool isEnabled_ = true;
    GestureDetectionResult lastReslut_ = GestureDetectionResult::None;
};

// Gathers fingers as they come down, over several frames if need be, and hands over to the recognition when it has
// enough of them.
class LockerGestureDetector : public GestureDetector {
public:
    bool lockTouches = false; // keeps its fingers from all other detectors and controls

    GestureDetectionResult Update(ITouchStateProvider& provider) override;

protected:
    virtual void BeginDetection() = 0;
    virtual GestureDetectionResult Detection() = 0; // in the same step, and in each that follows

private:
    bool hasItsFingers() const { return trackingToucheCount() == fingerCount(); }
    void Gather(ITouchStateProvider& provider);
};

} // namespace Olvex::Framework::IO
