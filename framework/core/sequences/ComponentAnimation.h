// The base class of components that animate one value along a curve.
#pragma once

#include "engine/math/Curve.h"
#include "engine/objects/Component.h"

namespace Olvex::Framework {

// Plays the curve and passes each value to EvaluateValue, which derived classes override.
class ComponentAnimation : public Engine::Component {
public:
    // The channels of a colour that a colour animation changes.
    enum class ColorAnimationComponent : int32_t { R, G, B, A, RGB, RGBA, RG, RB, GB };

    Engine::Curve curve; // repeats endlessly if its wrap mode is a looping one
    float offset = 0;    // added to each value of the curve
    float speed = 1;     // negative: plays backwards
    bool realtime = false;
    bool everyTime = true; // play whenever the component is enabled; false: only the first time
    bool isPlaying = false;

    virtual void SetTarget(Engine::Object& object) = 0;

    void Replay(float startTime = 0); // forwards
    void Reverse() { Reverse(maxTime()); }
    void Reverse(float startTime); // backwards to the start of the curve
    void SetTime(float time);      // also while it isn't playing

    float currentTime() const { return time_; }
    float maxTime() const;  // the time of the last key; 1 without keys
    float duration() const; // seconds for the whole curve at the present speed

    void Enabled() override;
    void FrameStep() override;

protected:
    virtual void EvaluateValue(float value) = 0;

private:
    float Wrap(float time) const;

    float time_ = 0;
    bool oncePlayed_ = false;
};

} // namespace Olvex::Framework
