// The base of components that move one value along a curve.
#pragma once

#include "engine/math/Curve.h"
#include "engine/objects/Component.h"

namespace Olvex::Framework {

// Plays its curve and hands each value to the derived class, which knows what to do with it.
class ComponentAnimation : public Engine::Component {
public:
    // What animations of colours drive.
    enum class ColorAnimationComponent : int32_t { R, G, B, A, RGB, RGBA, RG, RB, GB };

    Engine::Curve curve; // it goes on without end when its wrap mode loops
    float offset = 0;    // added to each value
    float speed = 1;     // below 0 it plays backwards
    bool realtime = false;
    bool everyTime = true; // plays whenever it is switched on, not only the first time
    bool isPlaying = false;

    virtual void SetTarget(Engine::Object& object) = 0;

    void Replay(float startTime = 0); // forwards
    void Reverse() { Reverse(maxTime()); }
    void Reverse(float startTime); // backwards, to the beginning of the curve
    void SetTime(float time);      // playing or not

    float currentTime() const { return time_; }
    float maxTime() const;  // the end of the curve; 1 without keys
    float duration() const; // seconds at its speed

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
