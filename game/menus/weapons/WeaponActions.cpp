/*
 * Runs the purchase, equipping and upgrading of the selected weapon. UpdateContent takes the
 * weapon from MyWeaponsPage into weapon_, which the actions then work on and which reveals whether
 * another weapon has been selected. An action checks its conditions first, then changes the
 * weapon, calls MyWeaponsPage::NotifyChange to refresh the panels and slides from the old state to
 * the new one. A refresh for the same weapon leaves a running slide alone, while a different
 * weapon ends it through PutBack.
 */
#include "game/menus/weapons/WeaponActions.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/managers/EntityUpgrade.h"
#include "framework/text/Format.h"
#include "framework/ui/motion/InOutTransform.h"
#include "game/app/Analytics.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/shell/MenuObjectPreview.h"
#include "game/menus/store/Till.h"
#include "game/menus/weapons/MyWeaponsPage.h"
#include "game/widgets/controls/Motions.h"
#include "game/widgets/icons/Icons.h"
#include "game/widgets/player/PlayerWidgets.h"
#include "game/widgets/texts/TextFormat.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::DialogResult;
using Framework::InOutTransform;
namespace Format = Framework::Format;

namespace {

constexpr float BuyPause = 1; // seconds after an upgrade in which no other can be bought

} // namespace

// ---- Both panels ----

bool MyWeaponConfigBase::MustWait(UpgradeQueue::Wish wish) {
    // The dialog answers later, when the panel may be gone. The callback therefore holds a Ref and
    // tests it instead of relying on this.
    return UpgradeQueue::OfWeapons.HoldsUp(wish, *weapon_, *inProgressDialog, [panel = Ref(this)](DialogResult result) {
        if (panel) panel->DeliverNowResponse(result);
    });
}

void MyWeaponConfigBase::DeliverNowResponse(DialogResult result) { UpgradeQueue::OfWeapons.Answer(result); }

void MyWeaponConfigBase::Slide(Object& out, Object* in) {
    object().Need<InOutSchedule>().Schedule(out.Need<InOutTransform>(), in ? &in->Need<InOutTransform>() : nullptr);
}

void MyWeaponConfigBase::PutBack(std::initializer_list<Object*> states) {
    // Cancelled first, since a slide still running could move the states again after InNow.
    object().Need<InOutSchedule>().Cancel();
    for (Object* state : states) state->Need<InOutTransform>().InNow();
}

// ---- Buying and equipping ----

void MyWeaponEquipState::UpdateContent() {
    WeaponEntity* selected = MyWeaponsPage::selectedWeapon();
    if (weapon_.get() != selected) PutBack({buyState.get(), equipState.get(), equipedState.get()});
    weapon_ = selected;
    if (!weapon_) return;

    const bool isBought = weapon_->isBought();
    // A bought weapon does not count as locked, so exactly one of the equip, equipped, lock and
    // buy states is active. valuePackBuy is separate and can appear beside the lock or the buy
    // state.
    const bool isLocked = !isBought && weapon_->isLocked();
    equipState->setActive(isBought && !weapon_->isEquipped());
    equipedState->setActive(isBought && weapon_->isEquipped());
    valuePackBuy->setActive(!isBought && weapon_->isValuePack());
    lockState->setActive(isLocked);
    buyState->setActive(!isBought && !isLocked);
    if (isLocked) return unlockRank->setText(TextFormat::GetUnlockAtRank(weapon_->realUnlockRank()));
    if (isBought) return;
    priceIcon->setCurrency(weapon_->buyPrice.currency);
    Till::ShowPrice(*price, weapon_->buyPrice);
}

void MyWeaponEquipState::Buy() {
    if (!weapon_ || weapon_->isBought()) return;
    if (weapon_->isValuePack()) return GameMainMenu::instance()->ShowStore(CurrencyType::ValuePack, false);
    // MustWait is tested first, so nothing is paid while a running upgrade holds up the purchase.
    if (MustWait(UpgradeQueue::Wish::Purchase) || !Till::Pay(weapon_->buyPrice, "BuyWP")) return;

    // The count rises before NotifyChange, so that the refresh already finds the weapon bought.
    weapon_->setCount(weapon_->count() + 1);
    MyWeaponsPage::NotifyChange();
    ActionCountNotifier::UpdateAll();
    Slide(*buyState, weapon_->isEquipped() ? equipedState.get() : equipState.get());
    MenuObjectPreview::instance()->RotateUpgrade();
    Analytics::BuyWeapon(weapon_->uiName());
}

void MyWeaponEquipState::Equip() {
    if (!weapon_ || weapon_->isEquipped()) return;
    weapon_->Equip();
    MyWeaponsPage::NotifyChange();
    Slide(*equipState, equipedState.get());
}

// ---- Upgrading ----

TaskPanel& MyWeaponUpgradeState::taskPanel() const { return object().Need<TaskPanel>(); }

void MyWeaponUpgradeState::UpdateContent() {
    WeaponEntity* selected = MyWeaponsPage::selectedWeapon();
    const bool isBought = selected && selected->isBought();
    // A purchase changes the ownership but not the weapon. It counts as a change here as well, so
    // that buyToUpgrade gives way to the upgrade button.
    const bool isOther = weapon_.get() != selected || isBought_ != isBought;
    weapon_ = selected;
    isBought_ = isBought;

    if (isOther) taskPanel().CloseReduceMovie();
    taskPanel().Show(isBought ? weapon_->GetUpgradeTask() : nullptr, UpgradeModeName::Upgrade);
    // Otherwise the states belong to the slide that an action started. A due upgrade is the
    // exception: training is replaced by activate at once. weapon_, isBought_ and the task panel
    // must be up to date before this call, which reads them.
    if (isOther || !isBought || taskPanel().isDue()) ShowStateAtRest();
    if (!isBought || !weapon_->upgrade().canLevelUp()) return;
    UpdateLevelTexts();
    Till::ShowPrice(*upgradePrice, weapon_->upgrade().price());
}

void MyWeaponUpgradeState::ShowStateAtRest() {
    const bool runs = taskPanel().task() != nullptr;
    PutBack({upgradeButton.get(), training.get(), activate.get()});
    buyToUpgrade->setActive(!isBought_);
    // isBought_ guards weapon_, which may be null when it is false. At the highest level with no
    // task, all three states end up inactive.
    upgradeButton->setActive(isBought_ && !runs && weapon_->upgrade().canLevelUp());
    training->setActive(runs && !taskPanel().isDue());
    activate->setActive(taskPanel().isDue());
}

void MyWeaponUpgradeState::UpdateLevelTexts() {
    for (const Ref<Label>& label : upgradeLevel) label->setText(Format::Convert(weapon_->upgrade().currentLevel() + 1));
}

void MyWeaponUpgradeState::BuyUpgrade() {
    // The button can still be tapped while it slides out; buyWatch_ makes such a tap do nothing
    // during BuyPause.
    if (!weapon_ || !buyWatch_.isOver() || !weapon_->upgrade().canLevelUp()) return;
    if (MustWait(UpgradeQueue::Wish::Upgrade)) return;
    if (!Till::BeginUpgrade(*weapon_, "WPUpgrade", CurrencyType::Cash)) return;
    Slide(*upgradeButton, training.get());
    taskPanel().CloseReduceMovie();
    MyWeaponsPage::NotifyChange();
    buyWatch_.Begin(BuyPause);
}

void MyWeaponUpgradeState::DeployNow() {
    if (!taskPanel().task() || !UpgradeQueue::OfWeapons.PayOff()) return;
    taskPanel().CloseReduceMovie();
    OnUpgraded(*training);
}

void MyWeaponUpgradeState::ActivateUpgrade() {
    if (!weapon_) return;
    // With no task left to activate, the panel shows an outdated state, so it is just refreshed.
    if (!taskPanel().task()) return UpdateContent();
    if (!UpgradeQueue::OfWeapons.Activate()) return GameMainMenu::instance()->ShowStore(CurrencyType::Gold, true);
    OnUpgraded(*activate);
}

void MyWeaponUpgradeState::OnUpgraded(Object& leaving) {
    // Asked after the upgrade has been finished. If that was the last level, nothing slides in.
    Slide(leaving, weapon_->upgrade().canLevelUp() ? upgradeButton.get() : nullptr);
    MyWeaponsPage::NotifyChange();
}

} // namespace Olvex::Game
