#include "framework/ui/pages/BlockScreen.h"

#include "engine/objects/Object.h"
#include "framework/core/sequences/Fading.h"

namespace Olvex::Framework {

void BlockScreen::Block() { object().setActive(true); }
void BlockScreen::Unblock() { object().setActive(false); }

void FadeBlockScreen::FindFading() {
    if (fading_) return;
    fading_ = Find<Fading>();
    if (!fading_) return;
    fading_->startValue = 0; // the Fading may not have been created yet
    fading_->FullyTransparent();
}

void FadeBlockScreen::Block() {
    FindFading();
    BlockScreen::Block();
    unblocking_.End();
    if (!fading_) return;
    fading_->setIsFadeIn(false); // ends an Unblock of the same frame, when FadeTo has nothing to do
    fading_->FadeTo(alpha, fading_->fadeOutTime);
}

void FadeBlockScreen::Unblock() {
    FindFading();
    if (!object().active()) return;
    if (fading_) fading_->FadeToZero(false);
    unblocking_.Begin(fading_ ? fading_->fadeInTime : 0);
}

void FadeBlockScreen::FrameStep() {
    if (!unblocking_.isEnabledAndOver()) return;
    unblocking_.End();
    BlockScreen::Unblock();
}

} // namespace Olvex::Framework
