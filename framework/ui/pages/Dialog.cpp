/*
 * Shows a question, reports the result to a response and queues further questions while it is
 * busy. ShowDialog either schedules the parameters or passes them to Open, which hands the dialog
 * to the menu. Close and Answer record a result and go back; the menu then calls Hide, which runs
 * the response and opens the next scheduled entry. InOutDialog delays the base Show and Hide until
 * its animations are over, so its response comes after the element has left.
 */
#include "framework/ui/pages/Dialog.h"

#include "engine/base/Log.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/controls/Pointers.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/ui/pages/MenuManager.h"

namespace Olvex::Framework {

void Dialog::ShowDialog(std::string title, std::string message, Engine::Ref<Engine::Sprite> icon, Response response,
                        Links links) {
    if (!menu) return;
    DialogParameters show{std::move(title), std::move(message), std::move(icon), std::move(response), std::move(links)};
    if (isBusy()) return scheduled_->push_back(std::move(show));
    Open(std::move(show));
}

void Dialog::ShowDialog(std::string title, std::string message, Response response, Links links) {
    ShowDialog(std::move(title), std::move(message), nullptr, std::move(response), std::move(links));
}

void Dialog::ShowDialog(Response response, Links links) {
    ShowDialog("", "", nullptr, std::move(response), std::move(links));
}

// Also busy while covered or pending, since opening it again would overwrite the response still
// waiting.
bool Dialog::isBusy() const { return isVisible() || isInMenu(); }
bool Dialog::isInMenu() const { return menu && (menu->IsInStack(*this) || menu->IsPending(*this)); }
bool Dialog::isUsable() const { return menu && menu->topDialog() == this; }

void Dialog::Open(DialogParameters show) {
    // Reset before the menu is called, because Show acts on closesLater_ and AllowBack on the
    // result.
    result_ = DialogResult::None;
    closesLater_ = false;
    response_ = std::move(show.response);
    menu->ShowDialog(*this);
    if (title) title->setText(show.title);
    if (message) message->setText(show.message);
    if (icon) {
        icon->setSprite(show.icon);
        icon->setEnabled(static_cast<bool>(show.icon));
    }
    NameButtons(show.links);
}

void Dialog::NameButtons(const Links& links) {
    if (links.empty()) return;
    for (size_t i = 0; i < buttons.size(); ++i) {
        const ButtonLink& button = buttons[i];
        if (!button.text) continue;
        const auto named = std::ranges::find(links, button.link, &TextLink::link);
        if (named != links.end()) {
            button.text->setText(named->text);
        } else if (i < defaultTexts_.size()) {
            // A button that the links don't name gets its default back, or it would keep a text
            // from an earlier question. The defaults exist only after the first Dialog::Show,
            // hence the check of the size.
            button.text->setText(defaultTexts_[i]);
        }
    }
}

// Either a close is waiting for the dialog to come to the top, or the menu has dropped it while it
// is still visible.
bool Dialog::isLeaving() const { return closesLater_ || (isVisible() && !isInMenu()); }

void Dialog::Close(DialogResult result) {
    if (isLeaving()) {
        // The present question already has its result, so this call counts for the first scheduled
        // one without a result. With two scheduled, two calls mark both, in order; a third has no
        // effect.
        const auto next = std::ranges::find(*scheduled_, DialogResult::None, &DialogParameters::result);
        if (next != scheduled_->end()) next->result = result;
        return;
    }
    // Covered or pending, it can't go back yet: Back does nothing unless it is on top. The result
    // is kept and Show goes back later.
    closesLater_ = isInMenu() && !isUsable();
    Leave(result);
}

void Dialog::Answer(DialogResult result) {
    // Unlike Close, a late click is dropped, so a second press can't answer the next question.
    if (!isLeaving()) Leave(result);
}

void Dialog::Leave(DialogResult result) {
    result_ = result;
    OnClosed();
    Back();
}

bool Dialog::AllowBack() {
    // Going back without an answer counts as backResult. If that is None, the dialog refuses to go
    // back.
    if (result_ == DialogResult::None) result_ = backResult;
    return result_ != DialogResult::None;
}

// An InOutDialog calls this only at the end of its animation. So the texts of its first call are its default ones.
void Dialog::Show(bool wasInStack) {
    BasePage::Show(wasInStack);
    if (defaultTexts_.empty()) {
        for (const ButtonLink& button : buttons) defaultTexts_.push_back(button.text ? button.text->text() : "");
    }
    if (std::exchange(closesLater_, false)) Back();
}

void Dialog::Hide(bool pushToStack, bool byDialog) {
    // Copied first, since handlers may open the dialog again.
    const Response response = *response_;
    // When merely covered, it keeps the result for a close that is still waiting; otherwise the
    // result is used up.
    const DialogResult result = pushToStack ? result_ : std::exchange(result_, DialogResult::None);
    BasePage::Hide(pushToStack, byDialog);
    if (pushToStack) return;

    // An exception in the response must not interrupt the menu while it goes back.
    Engine::Log::Contain("the response of a dialog", this, [&] { response(result); });
    // The response may have opened the dialog again. The queue then waits for the next Hide.
    if (scheduled_->empty() || isBusy()) return;
    DialogParameters next = std::move(scheduled_->front());
    // Removed before Open and Close, which can lead back to this list.
    scheduled_->erase(scheduled_->begin());
    const DialogResult closed = next.result;
    Open(std::move(next));
    // Close was called for this entry while it was still scheduled. It is opened first, so that
    // its own response gets the result.
    if (closed != DialogResult::None) Close(closed);
}

// ---- InOutDialog ----

void InOutDialog::Back() {
    if (!isGoing()) Dialog::Back();
}

void InOutDialog::Show(bool wasInStack) {
    SetVisible();
    object().setActive(true);
    Engine::Pointers::Introduce(object());
    // Coming back from under another dialog needs no animation.
    if (wasInStack) return Dialog::Show(true);
    BeginIn();
}

void InOutDialog::Hide(bool pushToStack, bool byDialog) {
    byDialog_ = byDialog;
    EndDelay();
    if (pushToStack) return Dialog::Hide(true, byDialog);
    SetVisible(); // it may have been covered, but counts as visible until the response was called
    group().setInteractable(false);
    BeginOut();
}

void InOutDialog::FrameStep() {
    const Due due = TakeDue();
    if (due == Due::Show) Dialog::Show(false);
    // Hide returned long ago, so its byDialog argument was kept for this call.
    if (due == Due::Hide) Dialog::Hide(false, byDialog_);
}

// ---- DialogButton ----

void DialogButton::Started() {
    dialog_ = object().FindAbove<Dialog>();
    if (auto* button = Find<Engine::Button>()) button->clicked.Add(this, &DialogButton::Click);
}

void DialogButton::Destroyed() {
    if (auto* button = Find<Engine::Button>()) button->clicked.Remove(this, &DialogButton::Click);
}

void DialogButton::Click() {
    if (dialog_) dialog_->Answer(result);
}

} // namespace Olvex::Framework
