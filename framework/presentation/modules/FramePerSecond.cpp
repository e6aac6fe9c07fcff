#include "framework/presentation/modules/FramePerSecond.h"

#include "engine/math/Round.h"
#include "engine/objects/Routine.h"
#include "engine/time/Time.h"

using namespace Engine;

namespace Olvex::Framework::Modules {

void FramePerSecond::Started() {
    DynamicBehaviour::Started();
    Mark();
    if (coroutine) {
        Start(MeasureForEver());
    } else {
        update_.Begin(frequency);
    }
}

void FramePerSecond::FrameStep() {
    if (!update_.isEnabledAndOver()) return;
    Measure();
    update_.Begin(frequency);
}

Routine FramePerSecond::MeasureForEver() {
    for (;;) {
        co_await Seconds(frequency);
        Measure();
    }
}

void FramePerSecond::Measure() {
    const auto frames = static_cast<float>(Time::frame() - lastFrameCount_);
    fps_ = Round::HalfToEven(frames / static_cast<float>(Time::exactRealNow() - lastTime_));
    Mark();
}

void FramePerSecond::Mark() {
    lastFrameCount_ = Time::frame();
    lastTime_ = Time::exactRealNow();
}

} // namespace Olvex::Framework::Modules
