// Measures and shows the frame rate.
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
    bool coroutine = true;  // measures in a routine, which continues while the component is disabled

    int fps() const { return fps_; } // 0 until the first measurement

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

// Writes the frame rate into the Label on its object, which also needs a FramePerSecond.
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
