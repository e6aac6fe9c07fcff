/*
 * Runs the dialog that dismisses a soldier: Ask remembers the row and locks the list, and Dismiss
 * must follow it, since it destroys that row before Close unlocks the list.
 */
#include "tests/content/roster/RosterPage.h"

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"

namespace Olvex::Content {

void RosterPage::Ask(RosterRow& row) {
    chosen_ = &row;
    question->setText("Dismiss <b>" + row.soldier + "</b>?");
    dialog->setActive(true);
    list->setInteractable(false);
}

void RosterPage::Dismiss() {
    chosen_->object().Destroy();
    Close();
}

void RosterPage::Close() {
    dialog->setActive(false);
    list->setInteractable(true);
}

} // namespace Olvex::Content
