/*
 * Shows what can be done with the selected unit, from the rank lock and the purchase to its
 * training, and carries out the taps. UpdateContent reads the unit from MyUnitsPage, and the
 * handlers work with the copy of that reference in unit_. Buying and training first ask
 * UpgradeQueue::OfUnits whether something holds them up. Handlers that change something end by
 * telling MyUnitsPage, which looks up the training task again and raises unitChanged.
 */
#include "game/menus/units/UnitConfig.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/text/Format.h"
#include "game/app/Analytics.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/Units.h"
#include "game/menus/store/Till.h"
#include "game/menus/store/UpgradeDialogs.h"
#include "game/menus/units/MyUnitsPage.h"
#include "game/menus/units/TrainUnitDialog.h"
#include "game/widgets/icons/Icons.h"
#include "game/widgets/player/PlayerWidgets.h"
#include "game/widgets/texts/TextFormat.h"

namespace Olvex::Game {

namespace Format = Framework::Format;

void MyUnitsConfigBase::DeliverNowResponse(Framework::DialogResult result) {
    if (UpgradeQueue::OfUnits.Answer(result)) MyUnitsPage::NotifyChange();
}

// Dereferences unit_, so callers must test it first. If this returns true, they stop, and the
// dialog's answer goes to DeliverNowResponse.
bool MyUnitsConfigBase::IsHeldUp(UpgradeQueue::Wish wish) {
    return UpgradeQueue::OfUnits.HoldsUp(wish, *unit_, *inProgressDialog,
                                         {this, &MyUnitsConfigBase::DeliverNowResponse});
}

// ---- Buying ----

void MyUnitLockBuyCostState::UpdateContent() {
    unit_ = MyUnitsPage::selectedUnit();
    if (!unit_) return;
    const bool isBought = unit_->isBought();
    // One of the three states is shown: the costs for a bought unit, otherwise the lock or the
    // price. The texts are filled in either way.
    lockState->setActive(!isBought && unit_->isLocked());
    unlockRank->setText(TextFormat::GetUnlockAtRank(unit_->unlockRank));

    buyState->setActive(!isBought && !unit_->isLocked());
    priceIcon->setCurrency(unit_->buyPrice.currency);
    Till::ShowPrice(*price, unit_->buyPrice);

    costState->setActive(isBought);
    // Lights as many marks as the unit costs, from the front: a cost of 3 with five marks turns on
    // marks 0 to 2 and turns off the other two.
    for (int i = 0; const auto& mark : energyCosts) mark->setActive(i++ < unit_->energyCost);
    cooldown->setText(Format::TimeSeconds(unit_->cooldown));
}

void MyUnitLockBuyCostState::Buy() {
    if (!unit_ || unit_->isBought() || IsHeldUp(UpgradeQueue::Wish::Purchase)) return;
    // The unit is granted only after the payment succeeded. It must be owned before the slots are
    // validated, and the panels are told last so that they show the filled slot.
    if (!Till::Pay(unit_->buyPrice, "BuyUnit")) return;
    GameDatabase::instance()->Buy(unit_->id);
    Analytics::BuyUnit(unit_->object().name);
    Units::instance()->ValidateActiveUnits(); // puts the new unit into a free slot
    MyUnitsPage::NotifyChange();
    ActionCountNotifier::UpdateAll();
}

// ---- Training ----

TaskPanel& MyUnitsTrainState::taskPanel() const { return object().Need<TaskPanel>(); }

void MyUnitsTrainState::UpdateContent() {
    unit_ = MyUnitsPage::selectedUnit();
    const bool isBought = unit_ && unit_->isBought();
    TaskPanel& panel = taskPanel();
    // Comes first, because the conditions below ask the panel for its task and whether it is due.
    panel.Show(MyUnitsPage::trainingTask(), unit_ ? unit_->upgradeMode() : UpgradeModeName::Train);
    buyToTrain->setActive(!isBought);
    // A bought unit goes from the train button to the running training and, once that is due, to
    // the button that activates it. Until it is bought, only the hint to buy it is shown.
    trainButton->setActive(isBought && !panel.task());
    training->setActive(isBought && panel.task() && !panel.isDue());
    activate->setActive(isBought && panel.isDue());
}

void MyUnitsTrainState::Train() {
    if (unit_ && !IsHeldUp(UpgradeQueue::Wish::Upgrade)) trainDialog->Show(*unit_);
}

void MyUnitsTrainState::DeliverNow() {
    if (taskPanel().task() && UpgradeQueue::OfUnits.PayOff()) MyUnitsPage::NotifyChange();
}

void MyUnitsTrainState::ActivateTrain() {
    // The queue is asked only when the task is due, and the page is told only if the activation
    // succeeded.
    if (taskPanel().isDue() && UpgradeQueue::OfUnits.Activate()) MyUnitsPage::NotifyChange();
}

} // namespace Olvex::Game
