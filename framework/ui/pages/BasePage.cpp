/*
 * Keeps the state that pages and dialogs share: visibility, touch input and the time of the last
 * Show. The menu drives Show and Hide, and both raise their event last, when the state is
 * complete.
 */
#include "framework/ui/pages/BasePage.h"

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/controls/Pointers.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "framework/ui/pages/Dialog.h"
#include "framework/ui/pages/MenuManager.h"
#include "framework/ui/pages/MenuPage.h"

namespace Olvex::Framework {

void BasePage::GetReferences() {
    DynamicBehaviour::GetReferences();
    group_ = &object().Need<Engine::CanvasGroup>();
    rect_ = &group_->rect();
    if (!menu) menu = object().FindAbove<MenuManager>();
}

// A page that is still fading out has already left the menu. Its back button must not close the page below it.
void BasePage::Back() {
    if (!menu) return;
    const BasePage* top = menu->topDialog();
    if (!top) top = menu->topPage();
    if (top == this) menu->Back(this);
}

void BasePage::Show(bool wasInStack) {
    // Skipped if already visible: an InOutDialog calls SetVisible and introduces itself before its
    // animation, long before this runs.
    if (!std::exchange(isVisible_, true)) Engine::Pointers::Introduce(object());
    object().setActive(true);
    group().setInteractable(true);
    place().setLocalPosition(Engine::Vector3::Zero);
    // Anchors at the corners tie the page to the full area of its parent.
    rect().setAnchorMin(Engine::Vector2::Zero);
    rect().setAnchorMax(Engine::Vector2::One);
    rect().setPivot({0.5f, 0.5f});
    lastShowTime_ = Engine::Time::realNow();
    onShow(*this, wasInStack);
}

void BasePage::Hide(bool pushToStack, bool byDialog) {
    group().setInteractable(false);
    isVisible_ = false;
    // A covered page stays active behind the new one, but no longer reacts to input.
    if (!pushToStack) object().setActive(false);
    onHide(*this, pushToStack, byDialog);
}

} // namespace Olvex::Framework
