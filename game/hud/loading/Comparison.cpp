/*
 * Fills the comparison of both sides from the player's record and the opponent's. For units, each
 * category pairs its slots, hands the states to the items and derives the bar from their powers,
 * then raises its finished event. The arranger counts these events and closes the gaps that hidden
 * rows leave. For weapons, both columns are filled by class before the pairs are coloured. Without
 * an opponent no units are filled in, and only the player's weapons appear.
 */
#include "game/hud/loading/Comparison.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "game/battle/flow/GameBoard.h"
#include "game/database/army/UnitAbilityEntity.h"
#include "game/database/army/UnitEntity.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/WeaponClass.h"
#include "game/database/equipment/WeaponEntity.h"
#include "game/database/equipment/Weapons.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"
#include "game/widgets/icons/Colors.h"
#include "game/widgets/icons/IconHost.h"
#include "game/widgets/items/Stars.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::Format::Convert;

namespace {

void Show(Image& image, const Ref<Sprite>& picture) {
    image.setSprite(picture);
    // Without a picture the image is switched off, so an item that is filled again doesn't keep
    // showing an empty frame.
    image.setEnabled(static_cast<bool>(image.sprite()));
}

// The caller chooses the colour for a tie: black for the unit bars, white for the weapons.
Color ColorOf(int32_t power, int32_t against, const Color& equal) {
    if (power == against) return equal;
    return (power > against ? Colors::GreenText : Colors::RedText).normal;
}

// The opponent's record comes from outside, so slots or the whole inventory may be missing.
const UserInfo& InventoryOf(const UserData& record) {
    // Static, because a reference to it is returned and must outlive the call.
    static const UserInfo nothing;
    return record.info ? *record.info : nothing;
}

std::array<uint8_t, 2> UnitsOf(const UserData& record, UnitCategory category) {
    const std::vector<uint8_t>& slots = record.selectedUnits();
    const auto at = [&](size_t slot) { return slot < slots.size() ? slots[slot] : uint8_t{0}; };
    // Each category owns two neighbouring slots: the category with value 1 has slots 2 and 3. If
    // the record has only three slots, the result is slot 2 and a 0.
    const size_t first = 2 * static_cast<size_t>(category);
    return {at(first), at(first + 1)};
}

} // namespace

// ---- Units ----

UnitEntity* LoadingUnitItem::unit() const { return unit_.get(); }

void LoadingUnitItem::SetData(const UnitState& state, bool isEnemy) {
    state_ = state;
    unit_ = Units::instance()->GetUnit(state.id());
    // The catalogue decides, not the record: a unit that it doesn't know is shown as an empty slot
    // too.
    card->setActive(static_cast<bool>(unit_));
    vacancy->setActive(!unit_);
    tier->SetCount(unit_ ? state.tier() : 0);
    power->setText(unit_ ? Convert(state.power()) : "");
    // A function, so that unit_ is dereferenced only when there is a unit.
    const auto picture = [&] { return isEnemy ? IconHost::GetEnemyIcon(*unit_) : unit_->icon.Load(); };
    Show(*icon, unit_ ? picture() : nullptr);

    // An ability counts only from level 1; below that its icon and label stay empty.
    const UnitAbilityEntity* ability = unit_ && state.abilityLevel() > 0 ? unit_->ability() : nullptr;
    Show(*abilityIcon, ability ? ability->icon.Load() : nullptr);
    abilityPower->setText(ability ? Convert(state.abilityLevel()) : "");
}

void LoadingUnitBar::SetData(float share, const Color& color) {
    fill1->setFillAmount(share);
    // The two fills add up to the whole bar: a share of 0.75 leaves 0.25 for the opponent. Only
    // the player's part is tinted.
    fill2->setFillAmount(1 - share);
    fill1->setColor(color.withAlpha(0.5f));
}

std::array<Object*, 3> LoadingCompareUnits::Row::objects() const {
    return {&myUnit->object(), &opUnit->object(), &bar->object()};
}

void LoadingCompareUnits::Started() {
    if (GameBoard::opponent()) Compare(*SaveGame::profile().player(), *GameBoard::opponent());
    // Raised even without an opponent, since the arranger waits for every category.
    finished();
}

void LoadingCompareUnits::Compare(const UserData& player, const UserData& opponent) const {
    const std::array<uint8_t, 2> mine = UnitsOf(player, type);
    std::array<uint8_t, 2> his = UnitsOf(opponent, type);
    // For example, {4, 7} against {7, 2} becomes {4, 7} against {2, 7}. The 0 of a missing slot
    // takes part as well: {0, 5} against {3, 0} becomes {0, 5} against {0, 3}, so 5 and 3 share a
    // row.
    if (mine[0] == his[1] || mine[1] == his[0]) std::swap(his[0], his[1]); // puts the same units next to each other

    for (size_t i = 0; i < rows.size(); ++i) {
        const Row& row = rows[i];
        row.myUnit->SetData(InventoryOf(player).GetUnit(mine[i]), false);
        row.opUnit->SetData(InventoryOf(opponent).GetUnit(his[i]), true);
        // Reads the powers back from both items, so it has to come after both calls of SetData.
        SetColor(row);
        for (Object* part : row.objects()) part->setActive(row.myUnit->unit() || row.opUnit->unit());
    }
}

void LoadingCompareUnits::SetColor(const Row& row) {
    const int32_t mine = row.myUnit->state().power(), his = row.opUnit->state().power();
    // Added as floats, because the sum of two large int32_t values could overflow.
    const float both = static_cast<float>(mine) + static_cast<float>(his);
    // Powers of 300 and 100 give a share of 0.75 in green. If both are 0, the bar is split in
    // half, which also avoids a division by zero.
    row.bar->SetData(both == 0 ? 0.5f : static_cast<float>(mine) / both, ColorOf(mine, his, Color::Black));
}

void LoadingUnitsArranger::Created() {
    for (LoadingCompareUnits* category : object().FindAll<LoadingCompareUnits>()) {
        categories_.emplace_back(category);
        // Connected in Created because the comparisons raise the event in Started. A missed event
        // would leave the count short, and the rows would never be arranged.
        category->finished.Add(this, &LoadingUnitsArranger::OnFinished);
    }
}

void LoadingUnitsArranger::OnFinished() {
    // Expects one comparison for each army category. Only after the last one is it settled which
    // rows are visible.
    if (++finished_ != std::size(ArmyCategories)) return;
    size_t next = 0;
    for (const Ref<LoadingCompareUnits>& category : categories_) {
        for (const LoadingCompareUnits::Row& row : category->rows) {
            if (!row.bar->object().active()) continue;
            // The three parts get the same index, each in its own column, and so stay side by
            // side. If the second of three rows is hidden, the first gets 0 and the third gets 1.
            for (Object* part : row.objects()) part->setIndex(next);
            ++next;
        }
    }
}

// ---- Weapons ----

void LoadingWeaponItem::Created() {
    // The caption follows weaponClass, but the default weapon follows the class passed to SetData,
    // so the two must agree.
    type->setText(Framework::Localization::GetText(WeaponClassTexts[static_cast<size_t>(weaponClass)]));
}

void LoadingWeaponItem::SetData(const WeaponState& state, WeaponClassType classType) {
    state_ = state;
    const WeaponEntity* own = Weapons::instance()->GetWeapon(state.id());
    const WeaponEntity* shown = own ? own : Weapons::instance()->GetDefaultWeapon(classType);
    Show(*icon, shown ? shown->icon.Load() : nullptr);
    level->setText(shown ? Convert(own ? state.upgradeLevel() : 0) : "");
    const int32_t least = shown ? shown->minPower() : 0;
    // The power never counts for less than the shown weapon's minimum: a state with 80 and a
    // minimum of 120 count as 120. A default weapon is labelled with level 0 and its minimum.
    countedPower_ = std::max(state.power(), least);
    power->setText(shown ? Convert(own ? countedPower_ : least) : "");
}

void LoadingCompareWeapons::Started() {
    Fill(myWeapons, *SaveGame::profile().player());
    if (!GameBoard::opponent()) return;
    Fill(opWeapons, *GameBoard::opponent());
    for (size_t i = 0; i < myWeapons.size(); ++i) SetColor(*myWeapons[i], *opWeapons[i]);
}

void LoadingCompareWeapons::Fill(const Items& items, UserData& record) {
    for (size_t i = 0; i < items.size(); ++i) {
        const auto classType = static_cast<WeaponClassType>(i);
        const Saved<uint8_t>& id = *Weapons::SlotOf(record, classType);
        items[i]->SetData(InventoryOf(record).GetWeapon(id()), classType);
    }
}

void LoadingCompareWeapons::SetColor(const LoadingWeaponItem& mine, const LoadingWeaponItem& his) {
    // Both backgrounds take the alpha of the player's, so only their colour tells them apart.
    const float alpha = mine.powerBg->color().a;
    // Each item is judged against the other: 120 against 100 gives green for the first and red for
    // the second.
    for (const auto& [item, other] : {std::pair(&mine, &his), std::pair(&his, &mine)}) {
        const Color color = ColorOf(item->countedPower(), other->countedPower(), Color::White);
        item->power->setColor(color);
        item->powerBg->setColor(color.withAlpha(alpha));
    }
}

} // namespace Olvex::Game
