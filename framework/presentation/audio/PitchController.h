// The pitch of all sound, which slow motion bends.
#pragma once

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/values/Smoothing.h"

namespace Olvex::Framework {

// One for the whole run. The sources that have a PitchListener follow it.
class PitchController : public DynamicBehaviour {
public:
    static PitchController* instance(); // or none

    SmoothingParameters pitchSmoothing;

    float pitch() const { return pitch_.current(); }
    float targetPitch() const { return pitch_.target; }
    void setPitch(float pitch) { pitch_.target = pitch; }  // goes there smoothly
    void Change(float pitch, float length, bool realTime); // and back after so many seconds

    void Created() override;
    void FrameStep() override;

private:
    Smoothing pitch_;
    TimeWatch changed_;
    float previousPitch_ = 1;
};

} // namespace Olvex::Framework
