// Measures the frame rate, and shows it.
#pragma once

#include <string>

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class Label;
}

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

// On the label of its object, which also has the FramePerSecond.
class ShowFPS : public DynamicBehaviour {
public:
    std::string format = "FPS {0:F2}";
    bool materialColor = true; // green from 30 on, red below 10

    void FrameStep() override;

protected:
    void GetReferences() override;

private:
    Engine::Ref<Engine::Label> label_;
    Engine::Ref<FramePerSecond> fps_;
};

} // namespace Olvex::Framework::Modules
