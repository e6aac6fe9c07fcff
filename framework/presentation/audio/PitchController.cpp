/*
 * Moves the pitch smoothly towards a target in each frame step that isn't paused; a timed change
 * replaces the target and restores it afterwards.
 */
#include "framework/presentation/audio/PitchController.h"

#include "framework/core/Singleton.h"
#include "framework/core/app/Global.h"

namespace Olvex::Framework {

PitchController* PitchController::instance() { return Singleton<PitchController>::instance(); }

void PitchController::Created() {
    if (!Singleton<PitchController>::Claim(*this)) return;
    DynamicBehaviour::Created();
    pitch_.Reset(1);
}

void PitchController::Change(float pitch, float length, bool realTime) {
    // Kept during a running change: from 1 to 0.5 and then 0.3, it still returns to 1.
    if (!changed_.isEnabled()) previousPitch_ = targetPitch();
    setPitch(pitch);
    changed_.Begin(length, realTime);
}

void PitchController::FrameStep() {
    if (Global::isGamePaused) return;
    if (changed_.isEnabledAndOver()) {
        setPitch(previousPitch_);
        changed_.End();
    }
    pitch_.Update(pitchSmoothing);
}

} // namespace Olvex::Framework
