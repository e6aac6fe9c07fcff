/*
 * Lets the player choose the active units and keeps the dialog open until the choice follows two
 * rules: each category is filled as far as possible, and there aren't too many mechanical units. A
 * click goes from an item to Select, which changes the unit, raises the changed event and
 * refreshes items, counters and rules. The covert slot listens to that event, because it may hold
 * a unit only while the team is complete. Selection and covert slot both live in the player's
 * data.
 */
#include "game/menus/units/ActiveUnitsDialog.h"

#include <algorithm>

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/presentation/audio/SoundManager.h"
#include "framework/text/Format.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/Units.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/IconHost.h"
#include "game/widgets/items/Stars.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::DialogResult;
namespace Format = Framework::Format;

namespace {

// The slots are shared out evenly among the categories, and the division drops any remainder.
constexpr int SlotsPerCategory = Units::MaxActiveUnits / std::ssize(ArmyCategories);

UserData& Player() { return *SaveGame::profile().player(); }
bool IsChosen(uint8_t unitId) { return std::ranges::count(Player().selectedUnits(), unitId) > 0; }

// Gives the units that are unlocked but not in the team. Both the rule about machines and the
// covert slot choose from these.
std::vector<UnitEntity*> Reserves() {
    std::vector<UnitEntity*> units = Units::instance()->GetUnlockedUnits();
    std::erase_if(units, [](const UnitEntity* unit) { return IsChosen(unit->unitId); });
    return units;
}

// Mechanical units are allowed in any number if the player has no soldiers to replace them. Otherwise he could never
// close the dialog.
bool HasTooManyMachines() {
    if (Units::instance()->GetEqiuppedMechanicalCount() <= Units::MaxActiveMechanical) return false;
    for (const UnitEntity* reserve : Reserves()) {
        for (const UnitEntity* active : Units::instance()->GetActiveUnits()) {
            // Only a soldier of the same category can replace a machine, because the slots are
            // counted per category.
            if (active->isMechanical && !reserve->isMechanical && active->category == reserve->category) return true;
        }
    }
    return false;
}

} // namespace

// ---- The parts of the dialog ----

void ActiveUnitItem::SetData(ActiveUnitsDialog& dialog, UnitEntity& unit) {
    dialog_ = &dialog;
    unit_ = &unit;
    object().name = unit.object().name;
    Refresh();
}

void ActiveUnitItem::Refresh() {
    // An item that was given no unit stays valid: its picture and all its signs are switched off.
    const bool hasUnit = unit_ != nullptr;
    icon->setSprite(hasUnit ? unit_->icon.Load() : IconHost::instance()->unknown);
    icon->setEnabled(hasUnit);
    stars->object().setActive(hasUnit);
    selected->setActive(hasUnit && unit_->isBought() && unit_->isEquipped());
    lock->setActive(hasUnit && !unit_->isBought());
    if (hasUnit) stars->SetCount(unit_->tier());
}

void ActiveUnitItem::Click() {
    // The dialog is set together with the unit, so testing the unit covers both. Clicks on units
    // not yet bought do nothing.
    if (unit_ && unit_->isBought()) dialog_->Select(*unit_);
}

void ActiveUnitCounText::Refresh() {
    const int filled = Units::instance()->GetEquipCount(category);
    object().Need<Label>().setText(Format::Convert(filled) + "/" + Format::Convert(SlotsPerCategory));
}

void ActiveUnitRulUI::setIsOk(bool on) {
    isOk_ = on;
    checkSign->setEnabled(on);
    uncheckSign->setEnabled(!on);
    text->setColor(on ? Color::White : uncheckSign->color());
}

// ---- The dialog ----

ActiveUnitsDialog::Items& ActiveUnitsDialog::ItemsOf(UnitCategory category) {
    // The category's number is the index, so this order must match the enum. A category outside
    // the four makes at() throw.
    return *std::array{&shooters, &defenders, &rushers, &explosions}.at(static_cast<size_t>(category));
}

bool ActiveUnitsDialog::IsAllEquipped(UnitCategory category) {
    const auto units = Units::instance();
    // A player who has just one unit available in a category needs only that one, or he could
    // never fulfil the rule.
    return units->GetEquipCount(category) >= std::min(units->GetAvailableCount(category), SlotsPerCategory);
}

void ActiveUnitsDialog::Select(UnitEntity& unit) {
    if (unit.isEquipped()) {
        unit.Unequip();
    } else if (Units::instance()->GetEquipCount(unit.category) < SlotsPerCategory) {
        unit.Equip();
    } else {
        // When the category is full nothing changes, so this leaves before the event and the
        // refresh. The highlight shows which units could be given up.
        return Highlight(ItemsOf(unit.category));
    }
    changed();
    Refresh();
}

void ActiveUnitsDialog::Refresh() {
    for (const Ref<ActiveUnitCounText>& counter : counters) counter->Refresh();
    for (const UnitCategory category : ArmyCategories) {
        for (const Ref<ActiveUnitItem>& item : ItemsOf(category)) item->Refresh();
    }
    CheckRuls();
}

void ActiveUnitsDialog::CheckRuls() {
    rul2->text->setText(NumberText::Format(Texts::Max3MUcbSelected(), Format::Convert(Units::MaxActiveMechanical),
                                           Format::Convert(Units::MaxActiveMechanical + 1)));
    rul1->setIsOk(std::ranges::all_of(ArmyCategories, IsAllEquipped));
    rul2->setIsOk(!HasTooManyMachines());
    // The result for going back follows the rules at each refresh, and AllowBack relies on the
    // same two flags.
    backResult = rul1->isOk() && rul2->isOk() ? DialogResult::OK : DialogResult::None;
}

void ActiveUnitsDialog::Highlight(const Items& items) {
    for (const Ref<ActiveUnitItem>& item : items) {
        if (item->unit() && item->unit()->isEquipped()) item->hightlight->setActive(true);
    }
}

void ActiveUnitsDialog::Show(bool wasInStack) {
    FadeDialog::Show(wasInStack);
    // Before Started has run the items have no units yet. Started does the first refresh itself.
    if (initialized_) Refresh();
}

bool ActiveUnitsDialog::AllowBack() {
    // If both rules are broken, only the first is highlighted.
    if (rul1->isOk() && rul2->isOk()) return FadeDialog::AllowBack();
    (rul1->isOk() ? rul2 : rul1)->highlight->setActive(true);
    Framework::SoundManager::Play("Failed");
    return false;
}

void ActiveUnitsDialog::Started() {
    FadeDialog::Started();
    for (const UnitCategory category : ArmyCategories) {
        size_t count = 0;
        for (const Ref<UnitEntity>& unit : *Units::instance()) {
            // Units fill the items of their category in the order of the list. Each category needs
            // at least as many items as units, because at() throws beyond the end.
            if (unit->category == category) ItemsOf(category).at(count++)->SetData(*this, *unit);
        }
    }
    initialized_ = true;
    Refresh();
}

// ---- The covert slot ----

bool CovertSlot::IsAllSelected() { return !IsChosen(0); }

void CovertSlot::Next() {
    const std::vector<UnitEntity*> candidates = Reserves();
    if (!IsAllSelected() || candidates.empty()) return;
    // Steps to the reserve after the current one and wraps around. With reserves 3, 5 and 8, unit
    // 5 leads to 8 and 8 to 3. If the current unit isn't among them, the first is taken.
    auto next = std::ranges::find(candidates, Player().covertSlot(), &UnitEntity::unitId);
    if (next == candidates.end() || ++next == candidates.end()) next = candidates.begin();
    Player().covertSlot = (*next)->unitId;
    UpdateIcon();
}

void CovertSlot::UpdateIcon() {
    UserData& player = Player();
    // An incomplete team empties the slot, but the last unit is remembered and returns when the
    // team is complete again. If unit 7 was in the slot and has meanwhile joined the team, the
    // slot stays empty, so no unit serves twice.
    if (!IsAllSelected()) {
        player.covertSlot = 0;
    } else if (player.covertSlot() != 0) {
        lastSelectedUnit_ = player.covertSlot();
    } else if (!IsChosen(lastSelectedUnit_)) {
        player.covertSlot = lastSelectedUnit_;
    }
    const UnitEntity* unit = Units::instance()->GetUnit(player.covertSlot());
    icon->setSprite(unit ? unit->icon.Load() : IconHost::instance()->unknown);
}

// Needs an ActiveUnitsDialog above this object.
void CovertSlot::Created() { object().FindAbove<ActiveUnitsDialog>()->changed.Add(this, &CovertSlot::UpdateIcon); }

void CovertSlot::Enabled() {
    const bool isOpen = GameDatabase::instance()->rank() >= Units::CovertSlotUnlockRank;
    if (!isOpen) Player().covertSlot = 0;
    // Must come before UpdateIcon, which may empty the slot and would lose the saved unit. It also
    // follows the reset above, so a locked slot remembers none.
    lastSelectedUnit_ = Player().covertSlot();
    unlocked->setActive(isOpen);
    locked->setActive(!isOpen);
    unlockInfo->object().setActive(!isOpen);
    unlockInfo->setText(
        NumberText::Format(Texts::CovertSlotUnlockInfo(), Format::Convert(Units::CovertSlotUnlockRank)));
    UpdateIcon();
}

} // namespace Olvex::Game
