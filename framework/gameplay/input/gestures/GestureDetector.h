// The base classes of gesture detectors.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "engine/base/Event.h"
#include "framework/gameplay/input/ITouchStateProvider.h"

namespace Olvex::Framework::IO {

enum class GestureDetectionResult : int32_t {
    None,      // nothing detected so far
    Failed,    // the input manager resets the detector
    Detecting, // in progress; updated before other detectors
    Detected   // complete; its touches become used, and it is reset
};

struct GestureEventArgs {
    std::span<const Engine::Vector2> positions; // in the order in which the fingers came down; valid in this call only
    int fingerCount = 0;
};

class GestureDetector;
template <class Args = GestureEventArgs>
using GestureEvent = Engine::Event<GestureDetector&, const Args&>;

// The owner creates a detector, subscribes to its events, adds it to the InputManager and later removes it. Handlers
// may reset, disable, remove or release the detector that calls them. Positions are in pixels from the bottom left,
// times in game time.
class GestureDetector {
public:
    GestureDetector() = default;
    GestureDetector(const GestureDetector&) = delete;
    GestureDetector& operator=(const GestureDetector&) = delete;
    virtual ~GestureDetector() = default;

    std::optional<Engine::Rect> boundaryFrame; // the area where fingers must come down; none: anywhere
    std::vector<Engine::Rect> excludes;        // areas where they must not come down
    uint32_t priority = 0;                     // higher priorities get a touch first
    bool useTouchesOnDetected = true;
    Engine::Ref<Engine::Tracked> userData; // free for the detector's owner

    bool isEnabled() const { return isEnabled_; }
    void setIsEnabled(bool enabled); // disabling resets the detector
    virtual int fingerCount() const { return fingerCount_; }
    virtual void setFingerCount(int count) { fingerCount_ = std::max(count, 1); } // not during a gesture
    GestureDetectionResult lastReslut() const { return lastReslut_; }

    virtual GestureDetectionResult Update(ITouchStateProvider& provider) = 0;
    virtual void Reset(); // releases its touches

    // Sets the detector's distances to fixed parts of the screen's height instead of pixels, so that gestures need the
    // same movement of the finger on all screens. Call it again whenever the screen's size has changed.
    virtual void FitToScreen() {}

protected:
    static float OfScreenHeight(float share); // in pixels
    static constexpr float Trembling = 0.02f; // part of the screen's height; smaller movements are unintended

    // The touches that belong to the present gesture.
    void TrackTouch(TouchState& touch) { tracked_.emplace_back(&touch); }
    int trackingToucheCount() const { return static_cast<int>(tracked_.size()); }
    TouchState& GetTrackingToucheByIndex(int index) const { return *tracked_.at(static_cast<size_t>(index)); }
    Engine::Vector2 TouchLocation() const; // the average position; zero without touches
    float DistanceBetweenTrackedTouches(int first, int second) const;
    std::span<const Engine::Vector2> GetPositionOfTrackingTouches(); // valid until the next call
    GestureEventArgs MakeArgs() { return {GetPositionOfTrackingTouches(), fingerCount()}; }

    bool IsAnyTrackingTouchesMoved() const { return IsAnyIn(Engine::TouchPhase::Moved); }
    bool IsAnyTrackingTouchesEnded() const { return IsAnyIn(Engine::TouchPhase::Ended); }
    bool IsTrackingTouchesValid() const; // false if any is used, canceled or locked by others
    void RemoveInvalidTouches();

    void LockTrackingTouches();
    void UnlockTrackingTouches(); // only the touches that this detector has locked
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

// Waits until enough fingers are down, which may take several frames, then starts the detection.
class LockerGestureDetector : public GestureDetector {
public:
    bool lockTouches = false; // no other detector or control gets the fingers

    GestureDetectionResult Update(ITouchStateProvider& provider) override;

protected:
    virtual void BeginDetection() = 0;
    virtual GestureDetectionResult Detection() = 0; // called once a frame from the frame of BeginDetection on

private:
    bool hasItsFingers() const { return trackingToucheCount() == fingerCount(); }
    void Gather(ITouchStateProvider& provider);
};

} // namespace Olvex::Framework::IO
