/*
 * Computes the frame rate from the frames and real time that passed since the last mark, then sets
 * a new mark. Either a routine or FrameStep triggers this; Started makes the choice once, so
 * changing `coroutine` later has no effect. ShowFPS copies the latest result into its label in
 * each frame step.
 */
#include "framework/presentation/modules/FramePerSecond.h"

#include "engine/canvas/text/Label.h"
#include "engine/math/Round.h"
#include "engine/objects/Routine.h"
#include "engine/text/NumberText.h"
#include "engine/time/Time.h"

using namespace Engine;

namespace Olvex::Framework::Modules {

namespace {

constexpr Color Amber{1, 0.92156863f, 0.015686275f};

} // namespace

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
    // Dividing by real time keeps the rate right when game time runs at another speed. At half
    // speed, an interval of 0.5 game seconds lasts 1 real second, and 60 frames in it still give
    // 60.
    fps_ = Round::HalfToEven(frames / static_cast<float>(Time::exactRealNow() - lastTime_));
    Mark();
}

void FramePerSecond::Mark() {
    lastFrameCount_ = Time::frame();
    lastTime_ = Time::exactRealNow();
}

void ShowFPS::GetReferences() {
    DynamicBehaviour::GetReferences();
    label_ = Find<Label>();
    fps_ = Find<FramePerSecond>();
}

void ShowFPS::FrameStep() {
    if (!label_ || !fps_) return;
    const int fps = fps_->fps();
    label_->setText(NumberText::Format(format, fps));
    if (materialColor) label_->setColor(fps < 10 ? Color::Red : fps < 30 ? Amber : Color::Green);
}

} // namespace Olvex::Framework::Modules
