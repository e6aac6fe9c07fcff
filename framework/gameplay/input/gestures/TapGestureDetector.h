// Detects one or several quick taps.
#pragma once

#include "framework/core/TimeWatch.h"
#include "framework/gameplay/input/gestures/GestureDetector.h"

namespace Olvex::Framework::IO {

struct TapGestureEventArgs : GestureEventArgs {
    int tapCount = 0;
};

// Counts the taps itself and raises `tap` when the last finger lifts. For double taps use EngineTapGestureDetector: the
// input manager resets all detectors after 0.05 s without a finger, and people tap more slowly.
class TapGestureDetector : public LockerGestureDetector {
public:
    GestureEvent<TapGestureEventArgs> tap;

    int tapCount() const { return tapCount_; }
    void setTapCount(int count) { tapCount_ = std::max(count, 1); }
    // Seconds within which all fingers must lift, measured from the first touch, then from each lift.
    float maxTapInterval() const { return maxTapInterval_; }
    void setMaxTapInterval(float seconds) { maxTapInterval_ = std::max(seconds, 0.0f); }
    // A finger that moves this far in one frame doesn't tap.
    float maxDeltaMovement() const { return maxDeltaMovement_; }
    void setMaxDeltaMovement(float pixels) { maxDeltaMovement_ = std::max(pixels, 0.0f); }
    // A finger that moves this far from where it came down doesn't tap either.
    float maxMovement() const { return maxMovement_; }
    void setMaxMovement(float pixels) { maxMovement_ = std::max(pixels, 0.0f); }

    void Reset() override;
    void FitToScreen() override;

protected:
    void BeginDetection() override;
    GestureDetectionResult Detection() override;
    virtual void OnTap();

private:
    int tapCount_ = 1;
    float maxTapInterval_ = 0.5f;
    float maxDeltaMovement_ = 0.5f;
    float maxMovement_ = Engine::Math::Infinity;

    int detectedTaps_ = 0;
    TimeWatch intervalWatch_;
    std::vector<Engine::TouchPhase> phases_;                      // for each finger, the last phase that counted
    Engine::TouchPhase desiredPhase_ = Engine::TouchPhase::Ended; // what all fingers must reach next: Ended or Began
};

// Uses the engine's count of quick taps at one spot. Raises `tap` when the fingers come down for the last tap.
class EngineTapGestureDetector : public GestureDetector {
public:
    GestureEvent<TapGestureEventArgs> tap;

    int tapCount() const { return tapCount_; }
    void setTapCount(int count) { tapCount_ = std::max(count, 1); }

    GestureDetectionResult Update(ITouchStateProvider& provider) override;

protected:
    virtual void OnDetect();

private:
    int tapCount_ = 1;
};

} // namespace Olvex::Framework::IO
