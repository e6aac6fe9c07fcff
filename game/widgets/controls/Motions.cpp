/*
 * Moves, fades and recolours parts of the screens, each widget independently of the others. Those
 * that wait keep a timer as a member and check it in FrameStep, except ButtonClickInterval, which
 * waits in a routine. InOutSchedule needs a call of Schedule to begin; the others start by
 * themselves.
 */
#include "game/widgets/controls/Motions.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/controls/Button.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/picture/Display.h"
#include "framework/core/sequences/ComponentAnimation.h"
#include "framework/core/sequences/Fading.h"
#include "framework/core/values/MathHelper.h"
#include "framework/text/Localization.h"
#include "framework/ui/motion/InOutTransform.h"

using namespace Engine;
using namespace Olvex::Framework;

namespace Olvex::Game {

namespace {

void SetToEnd(const ScheduledSwitch::Animations& animations, Object& target) {
    for (const auto& animation : animations) {
        animation->SetTarget(target);
        animation->SetTime(animation->maxTime());
    }
}

void Replay(const ScheduledSwitch::Animations& animations, Object& target) {
    for (const auto& animation : animations) {
        animation->SetTarget(target);
        animation->Replay();
    }
}

} // namespace

void ShineSpeedController::Started() {
    AnimatorManager::Started();
    speed->setValue(speedFactor);
}

// ---- ScheduledSwitch ----

void ScheduledSwitch::Started() {
    // The first target begins as if it had just come in and the second as if it had gone out.
    // Further targets keep the state they have in the scene.
    SetToEnd(in, *targets.at(0));
    SetToEnd(out, *targets.at(1));
}

void ScheduledSwitch::FrameStep() {
    if (switching_.isOver()) {
        switching_.Begin(interval);
        // Each switch begins this time anew, so inDelay has to be shorter than interval for the
        // next target to appear.
        comingIn_.Begin(inDelay);
        Replay(out, *targets.at(targetIndex_));
        // The index moves on after the old target's exit has started, so the entry below gets the
        // next one. With three targets it runs 0, 1, 2, 0.
        targetIndex_ = (targetIndex_ + 1) % targets.size();
    }
    if (!comingIn_.isEnabledAndOver()) return;
    comingIn_.End();
    Replay(in, *targets.at(targetIndex_));
}

// ---- InOutSchedule ----

void InOutSchedule::Schedule(InOutTransform& out, InOutTransform* in) {
    out_ = &out;
    in_ = in;
    if (in) {
        in->OutNow();
        in->object().setActive(false);
    }
    out.object().setActive(true);
    out.Out();
    // A panel without a Fading has nothing to wait for, so the other one may follow at once.
    goingOut_.Begin(out.fading() ? out.fading()->fadeOutTime : 0);
    // Finish disables the component, so without this line FrameStep wouldn't run for the next
    // pair.
    setEnabled(true);
}

void InOutSchedule::Finish() {
    goingOut_.End();
    in_ = out_ = nullptr;
    setEnabled(false);
}

void InOutSchedule::Cancel() {
    if (in_) in_->InNow();
    if (out_) out_->InNow();
    Finish();
}

void InOutSchedule::FrameStep() {
    if (!goingOut_.isEnabledAndOver()) return;
    if (in_) {
        in_->object().setActive(true);
        in_->OutNow();
        in_->In();
    }
    Finish();
}

// ---- SwipeArrows ----

void SwipeArrows::Created() {
    FindArrows();
    Rest(disabledColor);
}

void SwipeArrows::Enabled() {
    if (localized) FindArrows();
    Rest(enabledColor.withAlpha(minAlpha));
    dimming_ = 0;
    lighting_ = 1;
    Fade(lighting_, 1);
    step_.Begin(interval);
}

void SwipeArrows::FrameStep() {
    if (!step_.isOver()) return;
    // The extra place has no arrow, and Fade ignores it. With three arrows, the steps after
    // Enabled light places 2, 3, 0, 1 and dim places 0, 1, 2, 3. An arrow is thus dimmed two steps
    // after it was lit.
    const size_t places = fadings_.size() + 1;
    lighting_ = (lighting_ + 1) % places;
    Fade(lighting_, 1);
    Fade(dimming_, minAlpha);
    dimming_ = (dimming_ + 1) % places;
    step_.Begin(interval);
}

void SwipeArrows::FindArrows() {
    const std::vector<Fading*> found = object().FindAllBelow<Fading>();
    fadings_.assign(found.begin(), found.end());
    // Reversing the list is enough to turn the wave round, since the steps only count indexes.
    if (localized && Localization::isRightToLeft()) std::ranges::reverse(fadings_);
}

void SwipeArrows::Rest(const Color& color) {
    for (const Ref<Fading>& arrow : fadings_) {
        if (!arrow) continue;
        arrow->Reset(minAlpha);
        if (arrow->uiElement) arrow->uiElement->setColor(color);
    }
}

void SwipeArrows::Fade(size_t index, float alpha) {
    if (index < fadings_.size()) fadings_[index]->FadeTo(alpha, interval);
}

// ---- The others ----

void UIHandScale::FrameStep() {
    if (rescales_ == 0) return;
    --rescales_;
    const Canvas* canvas = Canvas::Of(*this);
    const CanvasRect* parent = object().Need<CanvasRect>().parent();
    if (!canvas || !parent) return;
    const Rect onScreen = MathHelper::GetScreenRect(*parent, *canvas);
    if (onScreen.height <= 0) return;
    // With a factor of 0.2, a parent that covers half of the display's height gives a scale of
    // 0.4, and one that covers a quarter gives 0.8.
    const float scale = factor / (onScreen.height / Display::area().height);
    place().setLocalScale({scale, scale, 1});
    const Vector2 offset(0.2f * onScreen.width, 0);
    hand->setOffsetMin(offset);
    hand->setOffsetMax(offset);
}

void ColorSync::FrameStep() { object().Need<Image>().setColor(source->color()); }

void ButtonClickInterval::Created() { object().Need<Button>().clicked.Add(this, &ButtonClickInterval::Clicked); }

// Deactivation ends the routine before it can release the button, so activation has to do it.
void ButtonClickInterval::Enabled() { object().Need<Button>().setInteractable(true); }

void ButtonClickInterval::Clicked() {
    object().Need<Button>().setInteractable(false);
    // Other receivers of the click may have deactivated the object. Then no routine is started,
    // and Enabled releases the button later.
    if (object().activeInTree()) Start(Rest());
}

Routine ButtonClickInterval::Rest() {
    co_await Seconds(delay);
    object().Need<Button>().setInteractable(true);
}

} // namespace Olvex::Game
