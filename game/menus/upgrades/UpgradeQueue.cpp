/*
 * Finds the running upgrade of a group and ends it, either because its time is over or for gold.
 * The state is in the tasks themselves: each method asks running() again, so a task that ended
 * while a dialog was open is not ended twice. HoldsUp opens the dialog, and its answer is meant to
 * come back through Answer. All ways of ending go through Finish, which also updates the badges.
 */
#include "game/menus/upgrades/UpgradeQueue.h"

#include "engine/objects/Object.h"
#include "framework/managers/EntityUpgrade.h"
#include "game/database/GameDatabase.h"
#include "game/menus/shell/MenuObjectPreview.h"
#include "game/menus/store/Till.h"
#include "game/menus/store/UpgradeDialogs.h"
#include "game/widgets/player/PlayerWidgets.h"

namespace Olvex::Game {

using Framework::DialogResult;

namespace {

constexpr UpgradeTaskKind UnitKinds[] = {UnitUpgrades, AbilityUpgrades};

// The task knows only the id of its item. The upgrade found by it sits below the unit or weapon in
// the object tree, so the owner is searched upwards; the result is null if no upgrade has this id.
const IUIEntity* OwnerOf(const UpgradeTask& task) {
    const EntityUpgrade* upgrade = GameDatabase::instance()->GetUpgradeInChildren(task.itemId());
    return upgrade ? upgrade->object().FindAbove<IUIEntity>() : nullptr;
}

void Finish(UpgradeTask& task) {
    task.FinishNow();
    ActionCountNotifier::UpdateAll();
}

bool FinishIfDue(const std::shared_ptr<UpgradeTask>& task) {
    if (!task || task->totalProgress() < 1) return false;
    Finish(*task);
    return true;
}

// The preview may not exist, in which case there is nothing to turn.
void Celebrate() {
    if (MenuObjectPreview* preview = MenuObjectPreview::instance()) preview->RotateUpgrade();
}

} // namespace

// The spans don't own their kinds, so these must be objects that live as long as the program.
// OfWeapons is a span over a single one.
const UpgradeQueue UpgradeQueue::OfUnits{UnitKinds, "UnitTrainTime"};
const UpgradeQueue UpgradeQueue::OfWeapons{{&WeaponUpgrades, 1}, "WPUpgradeTime"};

// The order of the kinds decides: a unit's upgrade is found before one of an ability.
std::shared_ptr<UpgradeTask> UpgradeQueue::running() const {
    for (const UpgradeTaskKind& kind : kinds) {
        if (auto task = kind.First()) return task;
    }
    return nullptr;
}

bool UpgradeQueue::HoldsUp(Wish wish, const IUIEntity& item, UpgradeInProgressDialog& dialog,
                           Framework::Dialog::Response response) const {
    const auto task = running();
    if (!task) return false;
    // If the owner can't be found, the dialog names the wanted item in both places.
    const IUIEntity* owner = OwnerOf(*task);
    const auto show = wish == Wish::Purchase ? &UpgradeInProgressDialog::ShowDialogPurchase
                                             : &UpgradeInProgressDialog::ShowDialogUpgrade;
    (dialog.*show)(item, owner ? *owner : item, task->timeLeftToComplete(), std::move(response));
    return true;
}

// OK ends the upgrade if its time has run out in the meantime and does nothing otherwise. Yes pays
// for the rest, and other answers leave it running.
bool UpgradeQueue::Answer(DialogResult result) const {
    if (result == DialogResult::OK) return FinishIfDue(running());
    return result == DialogResult::Yes && PayOff();
}

bool UpgradeQueue::PayOff() const {
    const auto task = running();
    // Tested before the payment, so that no gold is taken for a task without an owner.
    if (!task || !OwnerOf(*task)) return false;
    // The price follows from the time left now, and can be lower than when the dialog was opened.
    const Price price{GameDatabase::instance()->TimeToGolds(task->timeLeftToComplete()), CurrencyType::Gold};
    if (!Till::Pay(price, purpose)) return false;
    Finish(*task);
    Celebrate();
    return true;
}

bool UpgradeQueue::Activate() const {
    if (!FinishIfDue(running())) return false;
    Celebrate();
    return true;
}

} // namespace Olvex::Game
