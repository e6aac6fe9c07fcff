/*
 * Fills the panels that describe the unit selected on MyUnitsPage. The panels read the selection
 * anew in UpdateContent and hold no unit themselves, so they have to be updated whenever it
 * changes. MyUnitState passes the figures on to three bars, which turn them into texts and a
 * filled share. A bar is in one of two states, with values or locked, and both go through
 * ShowHead.
 */
#include "game/menus/units/UnitPanels.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/text/Format.h"
#include "game/database/army/UnitAbilityEntity.h"
#include "game/database/army/Units.h"
#include "game/menus/units/MyUnitsPage.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/Colors.h"
#include "game/widgets/icons/IconHost.h"
#include "game/widgets/items/Stars.h"
#include "game/widgets/texts/TextFormat.h"

namespace Olvex::Game {

using namespace Engine;
namespace Format = Framework::Format;

namespace {

std::string MaxText(int highest) {
    return TextFormat::InReadingOrder(Texts::MaxLower(), Format::ConvertPrice(highest));
}

// A maximum of 0 gives an empty bar in place of a division by zero; 30 of 120 gives 0.25.
float ShareOf(int value, int highest) {
    return highest > 0 ? static_cast<float>(value) / static_cast<float>(highest) : 0;
}

// The sign of training appears only on a bar whose value will grow, so an upgrade that raises
// attack alone leaves the health bar without it.
void Fill(MyUnitStateBar& bar, const std::string& caption, int current, int highest, int gain, bool isTraining) {
    bar.SetData(caption, current, highest, gain, ShareOf(current, highest), isTraining && gain > 0);
}

} // namespace

// A minimum above the maximum marks an ability measured in seconds. If these fall from 20 to 10,
// 20 seconds are shown as 50, 16 as 62 (rounded down) and 10 as 100.
int ShownPercent(const UnitAbilityEntity& ability, int percent) {
    return ability.minPercent() > ability.maxPercent() ? 100 * ability.maxPercent() / percent : percent;
}

// Takes the raw values and not those of ShownPercent, so an ability measured in seconds is
// described in seconds while its bar shows the pace.
std::string DescriptionOf(const UnitAbilityEntity& ability) {
    return NumberText::Format(ability.uiDesc(), Format::Convert(ability.currentPercent()),
                              Format::Convert(ability.maxPercent()));
}

void MyUnitName::UpdateContent() {
    const UnitEntity* unit = MyUnitsPage::selectedUnit();
    object().Need<Label>().setText(unit ? unit->uiName() : "");
}

void MyUnitsTypeDescription::UpdateContent() {
    const UnitEntity* unit = MyUnitsPage::selectedUnit();
    if (!unit) return;
    icon->setSprite(IconHost::GetUnitTypeIcon(unit->category));
    title->setText(unit->uiTypeName());
    desc->setText(unit->uiTypeDesc());
}

void MyUnitPowerState::UpdateContent() {
    const UnitEntity* unit = MyUnitsPage::selectedUnit();
    if (!unit) return;
    const int gain = unit->GetUpgradeInfo().deltaPower();
    max->setText(MaxText(unit->maxPower()));
    value->setText(Format::Convert(unit->currentPower()));
    plus->setText(Format::ConvertSigned(gain));
    // A unit upgrade counts here only if it adds power, an upgrade of the ability in any case.
    upgrading->setActive((gain > 0 && unit->GetUpgradeTask()) || unit->ability()->GetUpgradeTask());
}

void UnitPowerLevelInfo::Refresh(const UnitEntity& unit) {
    // The level is capped by what is available to the unit, but compared with the highest of its
    // tier. At level 7 with 5 available and 10 in the tier, the label reads 5/10 and the bar is
    // half full.
    const int reached = std::min(unit.currentLevel(), unit.maxAvailableUpgrades());
    const int last = Units::GetUnitMaxUpgradeInTier(unit.tier());
    level->setText(Format::Convert(reached) + "/" + Format::Convert(last));
    tierStar->SetCount(unit.tier());
    fill->setFillAmount(ShareOf(reached, last));
}

// ---- Bars ----

void MyUnitStateBar::SetData(const std::string& caption, int current, int highest, int gain, float percent,
                             bool isUpgrading) {
    ShowHead(caption, false);
    value->setText(Format::ConvertPrice(current));
    max->setText(MaxText(highest));
    // Without a gain the label is emptied, as it may still hold the text of the unit shown before.
    plus->setText(gain >= 1 ? Format::ConvertSigned(static_cast<float>(gain), "F1") : "");
    fill->setFillAmount(percent);
    upgrading->setActive(isUpgrading);
}

void MyUnitStateBar::SetLockData(const std::string& caption, int unlockTier) {
    ShowHead(caption, true);
    lockTierStars->SetCount(unlockTier);
    lockText->setText(TextFormat::GetUnlockAtTier(unlockTier));
}

// Sets everything that differs between the two states in both directions, because the same bar is
// used for one unit after another. A null material takes the gray one off again.
void MyUnitStateBar::ShowHead(const std::string& caption, bool isLocked) {
    unlock->setActive(!isLocked);
    lock->setActive(isLocked);
    title->setText(caption);
    icon->setColor((isLocked ? Colors::GrayText : Colors::PlayerColor).normal);
    icon->setMaterial(isLocked ? IconHost::instance()->grayMaterial : nullptr);
}

void MyUnitState::UpdateContent() {
    const UnitEntity* unit = MyUnitsPage::selectedUnit();
    if (!unit) return;
    level->Refresh(*unit);
    const UnitEntity::UnitUpgradeInfo info = unit->GetUpgradeInfo();
    const bool isTraining = unit->GetUpgradeTask() != nullptr;
    Fill(*attack, Texts::Attack(), info.current.attack, unit->maxAttack(), info.deltaAttack(), isTraining);
    Fill(*health, Texts::Health(), info.current.health, unit->maxHealth(), info.deltaHealth(), isTraining);

    const UnitAbilityEntity& own = *unit->ability();
    // A locked ability has no values to show. The bars for attack and health are already filled at
    // this point.
    if (own.isLocked()) return ability->SetLockData(Texts::Ability(), own.baseTier());
    const int current = ShownPercent(own, own.currentPercent());
    // Both values are converted before the subtraction. With seconds going from 20 to 16 and a
    // last level of 10, this gives 62 - 50 = 12, a gain, although the seconds themselves become
    // fewer.
    const int gain = ShownPercent(own, own.GetUpgradeInfo().next.percent) - current;
    Fill(*ability, Texts::Ability(), current, ShownPercent(own, own.maxPercent()), gain,
         own.GetUpgradeTask() != nullptr);
}

void AbilityInfoPopup::UpdateContent() {
    const UnitEntity* unit = MyUnitsPage::selectedUnit();
    if (!unit) return;
    title->object().Need<Label>().setText(unit->ability()->uiName());
    description->object().Need<Label>().setText(DescriptionOf(*unit->ability()));
    icon->setSprite(unit->ability()->icon.Load());
}

} // namespace Olvex::Game
