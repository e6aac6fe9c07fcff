/*
 * Blinks with two timers: flash_ limits the whole run and blink_ spaces the changes. StartFlash
 * first shows the opposite of endState, and FrameStep ends flash_ when the time is up, so later
 * frames do nothing.
 */
#include "framework/ui/colors/FlashAnimation.h"

#include "engine/canvas/Graphic.h"
#include "engine/objects/Object.h"

namespace Olvex::Framework {

void FlashAnimation::StartFlash() {
    flash_.Begin(duration);
    blink_.Begin(interval);
    SetTarget(!endState);
}

void FlashAnimation::FlashTo(bool shown) {
    endState = shown;
    if (enabled()) return StartFlash();
    // Enabled then calls StartFlash.
    setEnabled(true);
}

void FlashAnimation::FrameStep() {
    if (!flash_.isEnabled()) return;
    if (flash_.isOver()) {
        flash_.End();
        SetTarget(endState);
    } else if (blink_.isOver()) {
        blink_.Begin(interval);
        SetTarget(!shown_);
    }
}

void FlashAnimation::SetTarget(bool shown) {
    shown_ = shown;
    if (target) target->setEnabled(shown);
    if (targetObject) targetObject->setActive(shown);
}

} // namespace Olvex::Framework
