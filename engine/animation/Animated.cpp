/*
 * Drives the enabled Animated components: Enabled lists a component and notes the frame, Disabled
 * takes it off the list, and RunStage calls ShowPose in that same frame and NextFrame in later
 * ones.
 */
#include "engine/animation/Animated.h"

#include "engine/animation/RunningList.h"
#include "engine/objects/World.h"
#include "engine/time/Time.h"

namespace Engine {

namespace {

RunningList<Animated> runningOnes;

} // namespace

void Animated::Enabled() {
    World::Current().SetStage(Stage::Animation, &RunStage);
    runningOnes.Add(*this);
    enabledIn_ = Time::frame();
}

void Animated::Disabled() { runningOnes.Remove(*this); }

void Animated::RunStage() {
    runningOnes.ForEach([](Animated& each) {
        if (*each.enabledIn_ == Time::frame()) {
            each.ShowPose();
        } else {
            each.NextFrame(Time::frameTime());
        }
    });
}

} // namespace Engine
