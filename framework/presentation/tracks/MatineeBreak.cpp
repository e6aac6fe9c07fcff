/*
 * Ends a running sequence once a key has been held, and applies the check point instead. The two
 * watches also serve as the state: the first runs while the key is held, the second from then
 * until the jump. Afterwards the component disables itself.
 */
#include "framework/presentation/tracks/MatineeBreak.h"

#include "engine/input/Input.h"
#include "framework/core/sequences/CheckPoint.h"
#include "framework/presentation/tracks/Matinee.h"
#include "framework/ui/FadeScreen.h"

namespace Olvex::Framework::Sequence {

namespace {

constexpr float CoveredTime = 0.2f; // seconds between the end of the fade-out and the jump

} // namespace

void MatineeBreak::GetReferences() {
    DynamicBehaviour::GetReferences();
    matinee_ = Find<Matinee>();
    checkPoint_ = Find<CheckPoint>();
    if (!matinee_) throw Engine::MissingComponent("MatineeBreak needs a Matinee component");
    if (!checkPoint_) throw Engine::MissingComponent("MatineeBreak needs a CheckPoint component");
}

void MatineeBreak::FrameStep() {
    if (!matinee_ || !checkPoint_) return;
    if (breakWatch_.isEnabledAndOver()) {
        breakWatch_.End();
        setEnabled(false);
        Break();
    } else if (!breakWatch_.isEnabled() && matinee_->isPlaying() && matinee_->playbackTime() > startDelay) {
        WatchKey();
    }
}

void MatineeBreak::WatchKey() {
    // Letting go ends the watch, so the next press counts from zero.
    if (!Engine::Input::IsHeld(breakKey)) return keyHoldWatch_.End();
    // Even with a hold time of 0, the key must still be held in a later frame.
    if (!keyHoldWatch_.isEnabled()) return keyHoldWatch_.Begin(keyHoldTime);
    if (!keyHoldWatch_.isOver()) return;
    keyHoldWatch_.End();
    breakWatch_.Begin(delay);
    BreakStart();
}

void MatineeBreak::BreakStart() {
    if (pauseOnBreak) matinee_->Pause();
    // A delay of 1 s gives a fade of 0.8 s.
    if (FadeScreen* screen = FadeScreen::instance()) screen->FadeToOne(delay - CoveredTime, false);
}

void MatineeBreak::Break() {
    // Stopped first, so that the tracks don't play on over the check point's state. This also
    // works while paused.
    matinee_->Stop(false);
    checkPoint_->Apply();
    if (FadeScreen* screen = FadeScreen::instance()) screen->FadeToZero(false);
}

} // namespace Olvex::Framework::Sequence
