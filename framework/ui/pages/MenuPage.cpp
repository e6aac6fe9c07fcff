/*
 * Switches a covered page off if it may not stay drawn, and puts the animations of InOutPage
 * between a call of Show or Hide and its completion in FrameStep.
 */
#include "framework/ui/pages/MenuPage.h"

#include "engine/canvas/controls/Pointers.h"
#include "engine/objects/Object.h"
#include "framework/ui/pages/MenuManager.h"

namespace Olvex::Framework {

bool MenuPage::isInStack() const { return menu && menu->IsInStack(*this); }

void MenuPage::Hide(bool pushToStack, bool byDialog) {
    BasePage::Hide(pushToStack, byDialog);
    if (pushToStack && !StaysDrawnUnder(byDialog)) object().setActive(false);
}

// ---- InOutPage ----

void InOutPage::Show(bool wasInStack) {
    SetVisible();
    wasInStack_ = wasInStack;
    object().setActive(true);
    Engine::Pointers::Introduce(object());
    // byDialog_ still tells what covered the page last. If the page stayed drawn, there is nothing
    // to animate, so Show completes at once.
    if (!wasInStack || !StaysDrawnUnder(byDialog_)) return BeginIn();
    EndDelay();
    MenuPage::Show(true);
}

void InOutPage::Hide(bool pushToStack, bool byDialog) {
    pushToStack_ = pushToStack;
    byDialog_ = byDialog;
    if (!pushToStack || !StaysDrawnUnder(byDialog)) return BeginOut();
    EndDelay();
    MenuPage::Hide(true, byDialog);
}

void InOutPage::FrameStep() {
    const Due due = TakeDue();
    // Calls the base version, since the page's own Show would start the animation again.
    if (due == Due::Show) MenuPage::Show(wasInStack_);
    if (due == Due::Hide) MenuPage::Hide(pushToStack_, byDialog_);
}

} // namespace Olvex::Framework
