/*
 * Keeps the one selected unit that the page's panels show and brings its model into the preview.
 * Every change passes through setSelectedUnit, which looks up the training task, shows the model
 * and raises unitChanged; NotifyChange sends the same unit through it again when its data has
 * changed. Opening the page starts a routine that lets the tab make its own first selection and
 * then replaces it. The selection, the task and the progress flag are static, so they don't depend
 * on the page being open.
 */
#include "game/menus/units/MyUnitsPage.h"

#include "engine/canvas/Image.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/army/UnitAbilityEntity.h"
#include "game/database/army/Units.h"
#include "game/menus/shell/MenuObjectPreview.h"
#include "game/menus/units/MyUnitsTab.h"
#include "game/menus/units/TrainUnitDialog.h"
#include "game/menus/upgrades/TaskPanel.h"

namespace Olvex::Game {

using namespace Engine;

// ---- The selection ----

void MyUnitsPage::setSelectedUnit(UnitEntity* unit) {
    // Only a different unit closes the dialog. NotifyChange passes the same unit, so the dialog
    // stays open after a promotion.
    if (unit != selectedUnit() && instance_ && instance_->trainDialog->isShowing()) instance_->trainDialog->Close();
    selectedUnit_ = unit;
    trainingTask_.reset();
    taskProgressChecked_ = false;
    if (unit) {
        unit->ValidateErrors();
        const auto task = unit->GetUpgradeTask();
        // A task of the unit itself goes first; the ability's task counts only if the unit has
        // none.
        trainingTask_ = task ? task : unit->ability()->GetUpgradeTask();
        unit->ReadActions();
    }
    ShowModel();
    unitChanged();
}

// A dialog may be answered after the page was left, when another page uses the preview.
void MyUnitsPage::ShowModel() {
    MenuObjectPreview* preview = MenuObjectPreview::instance();
    if (!preview || !selectedUnit_ || (instance_ && !instance_->hasPreview_)) return;
    preview->SetPath(selectedUnit_->menuPath());
    preview->ResetRotation();
}

void MyUnitsPage::Select(UnitEntity* unit) { preSelectedEntity_ = unit; }

Routine MyUnitsPage::SelectEntityAfterShow(bool scrolls) {
    while (!tab->isInitialized()) co_await NextFrame(); // the tab first selects a unit itself
    // The request is taken out, so it applies to one opening only. The next opening without a
    // request falls back to the most important unit.
    Ref<UnitEntity> unit = std::exchange(preSelectedEntity_, nullptr);
    if (!unit) unit = Units::instance()->GetMostImportantUnit();
    if (!unit) co_return;
    setSelectedUnit(unit.get());
    if (scrolls) tab->ScrollToSelected();
}

// ---- Opening and closing ----

void MyUnitsPage::Show(bool wasInStack) {
    hasPreview_ = true;
    // Must be worked out before the next line fills preSelectedEntity_. A unit requested through
    // Select while the page was in the stack wins over returning to the old one.
    const bool returns = wasInStack && !preSelectedEntity_;
    if (returns) preSelectedEntity_ = selectedUnit_; // the next tap is meant for this unit, and for the list as it is
    FadePage::Show(wasInStack);
    Start(SelectEntityAfterShow(!returns));
    if (MenuObjectPreview* preview = MenuObjectPreview::instance()) {
        preview->rotationEnable = false;
        preview->RemoveHeadOffset();
    }
    // Before the tab is initialized there is no need for this, as its Started selects a unit and
    // thereby shows the model.
    if (tab->isInitialized()) ShowModel();
    if (!wasInStack) tab->ScrollToSelected();
}

void MyUnitsPage::Hide(bool pushToStack, bool byDialog) {
    FadePage::Hide(pushToStack, byDialog);
    Units::instance()->ValidateActiveUnits();
}

void MyUnitsPage::OnOut() {
    FadePage::OnOut();
    hasPreview_ = false;
    if (MenuObjectPreview* preview = MenuObjectPreview::instance()) preview->SetPath("");
}

bool MyUnitsPage::StepBack() {
    // Asks for the active object, not for isShowing, so a step back during the fade-out is used up
    // here too; Close then does nothing.
    if (!trainDialog->object().active()) return false;
    trainDialog->Close();
    return true;
}

bool MyUnitsPage::AllowBack() { return !trainDialog->object().active() && FadePage::AllowBack(); }

// ---- Component steps ----

void MyUnitsPage::Created() {
    FadePage::Created();
    instance_ = this;
}

void MyUnitsPage::Enabled() {
    FadePage::Enabled();
    trainDialog->object().setActive(false);
}

void MyUnitsPage::Started() {
    FadePage::Started();
    Units::instance()->ValidateActiveUnits();
}

void MyUnitsPage::FrameStep() {
    FadePage::FrameStep();
    const auto task = trainingTask();
    if (!task || taskProgressChecked_ || task->totalProgress() < 1) return;
    NotifyChange();
    // Must follow NotifyChange, which clears the flag in setSelectedUnit. Set before it, the flag
    // would be lost and the panels would be told again in each frame.
    taskProgressChecked_ = true;
}

// ---- Small parts ----

void MyUnitsPageListener::Send() { SelectionPanel::UpdateAllOn(object()); }

void MyUnitIcon::Created() { GameEvents::lookAgain.Add(this, &MyUnitIcon::Enabled); }

void MyUnitIcon::Enabled() {
    // Falls back to the first active unit; if there is none either, the image keeps its sprite.
    const UnitEntity* unit = Units::instance()->GetMostImportantUnit();
    const std::vector<UnitEntity*> active = Units::instance()->GetActiveUnits();
    if (!unit && !active.empty()) unit = active.front();
    if (unit) object().Need<Image>().setSprite(unit->icon.Load());
}

} // namespace Olvex::Game
