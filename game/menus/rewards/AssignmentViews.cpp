/*
 * Keeps the small assignment views up to date. Each view draws itself completely from Assignments
 * in Refresh and keeps no copy of that data, so it can be refreshed at any time. The base class
 * subscribes the views to the events that call for a new drawing.
 */
#include "game/menus/rewards/AssignmentViews.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/goals/assignments/AssignmentEntity.h"
#include "game/database/goals/assignments/Assignments.h"

namespace Olvex::Game {

namespace {

Assignments& All() { return *Assignments::instance(); }

} // namespace

void AssignmentView::Created() {
    GameEvents::assignmentChanged.Add(this, &AssignmentView::OnAssignmentChanged);
    Assignments::rewardTaken.Add(this, &AssignmentView::RefreshIfShown);
    GameEvents::lookAgain.Add(this, &AssignmentView::LookAgain);
}

void AssignmentView::RefreshIfShown() {
    // The events also reach hidden views. Those can wait, since Enabled refreshes them when they
    // are shown.
    if (object().activeInTree()) Refresh();
}

void AssignmentPanel::Refresh() {
    normal->setActive(!All().isStarter());
    starter->setActive(All().isStarter());
}

// ---- Starter assignments ----

void AssignmentBarPart::ValidateParts(const Parts& parts) {
    const AssignmentEntity* current = All().ActiveStarter();
    for (int i = 0; const Engine::Ref<AssignmentBarPart>& part : parts) {
        part->object().setActive(i < All().starterTotalCount());
        if (current) {
            // The index i counts from 0 but order from 1. With order 3, parts 0 and 1 are
            // completed, part 2 is active but not completed, and the later ones are inactive.
            part->SetState(i < current->order, i < current->order - 1);
        } else {
            part->SetState(true, true);
        }
        ++i;
    }
}

void AssignmentBarPart::SetState(bool isActive, bool isCompleted) const {
    active->setActive(isActive);
    deactive->setActive(!isActive);
    completedSign->setActive(isActive && isCompleted);
    number->setActive(!completedSign->active());
}

// ---- Regular assignments ----

void AssignmentShortItem::SetData(int slot) const {
    const AssignmentEntity* assignment = All().GetActive(slot);
    object().setActive(assignment);
    if (!assignment) return;
    const int counted = std::min(assignment->count(), assignment->conditionCount());
    barFill->setFillAmount(static_cast<float>(counted) / static_cast<float>(assignment->conditionCount()));
}

void NormalAssignmentsShortView::Refresh() {
    state->setText(All().GetStateString());
    fill->setFillAmount(All().claimProgress());
    for (int slot = 0; const auto& item : items) item->SetData(slot++);
}

void CompletedAssignmentsIcon::Refresh() {
    if (!All().isStarter()) return sign->setActive(All().IsAnyAssignmentReadyToClaim());
    const AssignmentEntity* starter = All().ActiveStarter();
    // No active starter assignment means that the whole series is finished and its reward is
    // waiting, so the sign is shown then too.
    sign->setActive(!starter || starter->isCompleted());
}

} // namespace Olvex::Game
