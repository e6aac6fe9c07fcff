// Controls the pitch of all sounds, for example in slow motion.
#pragma once

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/values/Smoothing.h"

namespace Olvex::Framework {

// There is one in the whole program. It affects only sources with a PitchListener.
class PitchController : public DynamicBehaviour {
public:
    static PitchController* instance(); // or none

    SmoothingParameters pitchSmoothing;

    float pitch() const { return pitch_.current(); }
    float targetPitch() const { return pitch_.target; }
    void setPitch(float pitch) { pitch_.target = pitch; }  // changes it gradually
    void Change(float pitch, float length, bool realTime); // for `length` seconds, then back

    void Created() override;
    void FrameStep() override;

private:
    Smoothing pitch_;
    TimeWatch changed_;
    float previousPitch_ = 1;
};

} // namespace Olvex::Framework
