/*
 * Shows the next step for a unit and for its ability, and carries out the one the player taps.
 * Refresh reads the unit, and Offer chooses a price, a promotion or nothing for each option. The
 * clicks, connected in Created, lead to Train, which begins a paid upgrade and closes the panel,
 * or to Promote, which raises the tier at once and redraws it. Both check the item's state again
 * instead of relying on the visible button, and buyWatch_ blocks Train for a short time after
 * either succeeded.
 */
#include "game/menus/units/TrainUnitDialog.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "framework/core/sequences/Fading.h"
#include "framework/managers/EntityUpgrade.h"
#include "framework/text/Format.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/UnitAbilityEntity.h"
#include "game/database/army/Units.h"
#include "game/menus/store/Till.h"
#include "game/menus/units/MyUnitsPage.h"
#include "game/menus/units/UnitPanels.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/Icons.h"
#include "game/widgets/items/Stars.h"
#include "game/widgets/texts/TextFormat.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::Fading;
namespace Format = Framework::Format;

namespace {

// Whether a unit or an ability has another level in its present tier.
template <class Item>
bool HasLevelLeft(const Item& item) {
    return item.currentLevel() < item.maxAvailableUpgrades();
}

// Tries the cases in order. With level 3 of 5 in the present tier the price of the next level is
// offered; with 5 of 5 it is the promotion, unless the item can't tier up or the tier it requires
// lies above Units::MaxTier. unitTier merely decides whether the promotion is shown as locked by
// the tier.
template <class Item>
void Offer(UnitUpgradeOption& option, const Item& item, int unitTier) {
    if (HasLevelLeft(item)) return option.SetBuyData(item.upgrade().price());
    const int tier = item.requiredTierToUpgrade();
    if (!item.canTierUp() || tier > Units::MaxTier) return option.SetNone();
    option.SetPromoteData(tier, Units::GetTierStartRank(tier), unitTier);
}

} // namespace

// ---- The parts of the dialog ----

void UnitUpgradeOption::SetNone() {
    for (const Ref<Object>& each : {buy, promote, promoteLock}) each->setActive(false);
}

void UnitUpgradeOption::SetBuyData(const Price& cost) {
    // Clears a promotion that the option may have shown before, including its lock.
    SetNone();
    buy->setActive(true);
    priceIcon->setCurrency(cost.currency);
    Till::ShowPrice(*price, cost);
}

// Both conditions are tested separately, and meeting a limit exactly is enough. With rank 7 of 10
// and unit tier 2 of 3, the lock shows both the rank and the tier; at rank 10 the rank text is
// emptied and only the tier remains. promoteFree and promoteLock are opposites, so one of them is
// always shown.
void UnitUpgradeOption::SetPromoteData(int requiredTier, int unlockRank, int unitTier) {
    const bool lacksRank = GameDatabase::instance()->rank() < unlockRank;
    const bool lacksTier = unitTier < requiredTier;
    buy->setActive(false);
    promote->setActive(true);
    promoteTier->setText(NumberText::Format(Texts::ToTierFormat(), Format::Convert(requiredTier)));
    promoteTierStar->SetCount(requiredTier);
    promoteFree->setActive(!lacksRank && !lacksTier);
    promoteLock->setActive(lacksRank || lacksTier);
    promoteUnlockRank->setText(lacksRank ? TextFormat::GetRank(unlockRank) : "");

    if (!promoteTierLock) return;
    promoteTierLock->setActive(lacksTier);
    if (!lacksTier) return;
    promoteUnlockStars->SetCount(requiredTier);
    promoteUnlockTier->setText(TextFormat::GetUnlockAtTier(requiredTier));
}

void MyUnitStateBarShort::SetData(int current, int gain) {
    value->setText(Format::ConvertPrice(current));
    plus->setText(gain >= 1 ? Format::ConvertSigned(gain) : "");
}

void AbilityDescriptionUI::SetData(const UnitAbilityEntity& ability) {
    const int last = ability.maxAvailableUpgrades();
    stars->SetCount(ability.tier());
    title->setText(ability.uiName());
    // The level is capped for display: level 6 with a last level of 5 reads "5/5".
    level->setText(Format::Convert(std::min(ability.currentLevel(), last)) + "/" + Format::Convert(last));
    desc->setText(DescriptionOf(ability));
    percent->setText(TextFormat::GetPercent(ShownPercent(ability, ability.currentPercent())));
    icon->setSprite(ability.icon.Load());
}

// ---- Opening ----

void TrainUnitDialog::Created() {
    powerOption->onBuyClick.Add(this, &TrainUnitDialog::BuyLevel);
    powerOption->onPromoteClick.Add(this, &TrainUnitDialog::PromoteLevel);
    abilityOption->onBuyClick.Add(this, &TrainUnitDialog::BuyAbility);
    abilityOption->onPromoteClick.Add(this, &TrainUnitDialog::PromoteAbility);
}

void TrainUnitDialog::Show(UnitEntity& unit) {
    // A CloseCoroutine that is still waiting would otherwise deactivate the object shortly after
    // it was opened again.
    StopRoutines(); // the panel may just be closing
    unit_ = &unit;
    isShowing_ = true;
    object().setActive(true);
    object().Need<Fading>().FadeToOne(false);
    Refresh();
}

void TrainUnitDialog::Close() {
    // A second call during the fade-out is ignored, because the coroutine clears isShowing_ at its
    // start.
    if (isShowing_) Start(CloseCoroutine());
}

Routine TrainUnitDialog::CloseCoroutine() {
    isShowing_ = false;
    object().Need<Fading>().FadeToZero(false);
    // The object must stay active until the fade is over, so a margin is added: a fadeOutTime of
    // 0.3 gives a wait of 0.4 seconds.
    co_await Seconds(object().Need<Fading>().fadeOutTime + 0.1f);
    object().setActive(false);
}

void TrainUnitDialog::Refresh() {
    const UnitEntity::UnitUpgradeInfo info = unit_->GetUpgradeInfo();
    power->Refresh(*unit_);
    attack->SetData(info.current.attack, info.deltaAttack());
    health->SetData(info.current.health, info.deltaHealth());
    // Only abilities depend on the unit's tier. So the required tier is passed here, and this condition is always met.
    Offer(*powerOption, *unit_, unit_->requiredTierToUpgrade());
    RefreshAbility(*unit_->ability());
}

void TrainUnitDialog::RefreshAbility(const UnitAbilityEntity& ability) {
    abilityDescription->SetData(ability);
    // This is the limit over all levels of the ability, while Offer checks the one of the present
    // tier. With a levelCount of 10, level 8 still gets an offer and level 9 none. A locked
    // ability gets none at any level.
    if (ability.currentLevel() < ability.upgrade().levelCount() - 1 && !ability.isLocked()) {
        Offer(*abilityOption, ability, unit_->tier());
    } else {
        abilityOption->SetNone();
    }
    abilityNotActive->setActive(ability.isLocked());
    if (!ability.isLocked()) return;
    abilityUnlockStars->SetCount(ability.baseTier());
    abilityUnlockTier->setText(TextFormat::GetUnlockAtTier(ability.baseTier()));
}

// ---- Buying and promoting ----

template <class Item>
void TrainUnitDialog::Train(Item& item, std::string_view purpose) {
    // If BeginUpgrade fails, nothing changes: the panel stays open and the watch isn't started, so
    // the player can try again at once.
    if (buyWatch_.isEnabledButNotOver() || !HasLevelLeft(item)) return;
    if (!Till::BeginUpgrade(item, purpose, item.upgrade().price().currency)) return;
    // Has to be called here, since NotifyChange keeps the same unit and therefore doesn't close
    // the dialog.
    Close();
    MyUnitsPage::NotifyChange();
    buyWatch_.Begin(1);
}

template <class Item>
void TrainUnitDialog::Promote(Item& item) {
    // A promotion is allowed only after the last level of the present tier, and only into a tier
    // that is open.
    if (HasLevelLeft(item) || !Units::IsTierOpen(item.requiredTierToUpgrade())) return;
    item.TierUp();
    MyUnitsPage::NotifyChange();
    // Needed because the dialog doesn't listen to unitChanged and would go on showing the old
    // tier.
    Refresh();
    buyWatch_.Begin(0.6f); // the price appears where the button was, so a second tap would buy it
}

void TrainUnitDialog::BuyLevel() { Train(*unit_, "TrainUnit"); }
void TrainUnitDialog::BuyAbility() { Train(*unit_->ability(), "UnitAbility"); }

void TrainUnitDialog::PromoteLevel() {
    // Accepts the tier directly above only: from tier 2 a required tier of 3 passes, while 2 or 4
    // does nothing.
    if (unit_->requiredTierToUpgrade() == unit_->tier() + 1) Promote(*unit_);
}

void TrainUnitDialog::PromoteAbility() {
    UnitAbilityEntity& ability = *unit_->ability();
    // Unlike for the unit, the required tier may skip some: from tier 1, 3 is accepted as well as
    // 2.
    if (ability.requiredTierToUpgrade() > ability.tier()) Promote(ability);
}

} // namespace Olvex::Game
