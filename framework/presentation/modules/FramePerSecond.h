// Measures the frame rate.
#pragma once

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework::Modules {

class FramePerSecond : public DynamicBehaviour {
public:
    float frequency = 0.5f; // seconds of game time between two measurements
    bool coroutine = true;  // it measures in a routine, which goes on while the component is switched off

    int fps() const { return fps_; } // 0 before the first measurement

    void Started() override;
    void FrameStep() override;

private:
    Engine::Routine MeasureForEver();
    void Measure();
    void Mark();

    TimeWatch update_;
    uint64_t lastFrameCount_ = 0;
    double lastTime_ = 0; // real time
    int fps_ = 0;
};

} // namespace Olvex::Framework::Modules
