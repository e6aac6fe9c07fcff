/*
 * Lists the normal units under a heading for each tier and keeps the rows in step with the page's
 * selection. ApplyRebuild hands units and headings to the scroll view, which calls InitializeItem
 * to bind them to row objects; only rows of units enter items_. A tap goes from the row through
 * Select to MyUnitsPage, whose unitChanged event comes back to the row of that unit. A row that
 * finds its unit in another tier asks for a rebuild, which the tab carries out in FrameStep.
 */
#include "game/menus/units/MyUnitsTab.h"

#include <algorithm>

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/NameTable.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "framework/presentation/audio/SoundManager.h"
#include "framework/text/Format.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "game/database/army/Units.h"
#include "game/menus/units/MyUnitsPage.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/controls/Motions.h"
#include "game/widgets/icons/Icons.h"
#include "game/widgets/items/Stars.h"
#include "game/widgets/texts/TextFormat.h"

namespace Olvex::Game {

using namespace Engine;

namespace {

constexpr float HeaderSize = 0.2f; // relative to the height of a unit's row

// Takes the unit in the first slot. Without slots, or if no unit is found for that slot, the LMG
// soldier stands in.
UnitEntity* FirstOfArmy() {
    const std::vector<uint8_t>& slots = SaveGame::profile().player()->selectedUnits();
    UnitEntity* first = slots.empty() ? nullptr : Units::instance()->GetUnit(slots.front());
    return first ? first : Units::instance()->GetUnit(UnitNames::ShooterLMGSoldier);
}

} // namespace

// ---- The list ----

UnitEntity* MyUnitsTab::selectedUnit() const { return MyUnitsPage::selectedUnit(); }

void MyUnitsTab::Select(const MyUnitItemComplex* row) {
    if (!row) return;
    MyUnitsPage::setSelectedUnit(row->unit());
    // The event raised by the line above refreshes just the row of the new unit. This pass over
    // all rows also takes the border from the one selected before.
    RefreshSelected();
}

void MyUnitsTab::ScrollToSelected() { Start(ScrollToSelectedCoroutine()); }

Routine MyUnitsTab::ScrollToSelectedCoroutine() {
    co_await EndOfFrame();
    co_await EndOfFrame();
    // The selection is read after the wait, so a unit selected in the meantime is the one scrolled
    // to.
    if (selectedUnit()) scrollView->ScrollTo(selectedUnit());
}

void MyUnitsTab::Refresh() {
    for (const Ref<MyUnitItemComplex>& row : items_) row->Refresh();
}

void MyUnitsTab::RefreshSelected() {
    for (const Ref<MyUnitItemComplex>& row : items_) row->RefreshSelected();
}

void MyUnitsTab::Created() { scrollView->initialize.Add(this, &MyUnitsTab::InitializeItem); }

void MyUnitsTab::Enabled() {
    // When the tab is enabled before Started has run, the list isn't built yet and the first
    // selection is left to Started. Later the kept selection is sent again, so the panels show its
    // present state.
    if (isInitialized_) MyUnitsPage::setSelectedUnit(selectedUnit() ? selectedUnit() : FirstOfArmy());
    UpdateContent();
}

void MyUnitsTab::Started() {
    ApplyRebuild();
    MyUnitsPage::setSelectedUnit(FirstOfArmy());
    // MyUnitsPage::SelectEntityAfterShow waits for this, so that the unit it wants isn't
    // overwritten by the selection above.
    isInitialized_ = true;
}

void MyUnitsTab::FrameStep() {
    // Delayed to this point because rows ask for a rebuild while RefreshSelected loops over
    // items_, and clearing the list there would break the loop.
    if (needsRebuild_) ApplyRebuild();
}

void MyUnitsTab::ApplyRebuild() {
    needsRebuild_ = false;
    scrollView->Clear();
    items_.clear();

    Units::List units = Units::instance()->normalUnits();
    // Both sorts are stable, so units that the tier comparer holds equal stay ordered by rank:
    // ranks 9 and 4 in one tier come out as 4, 9. Swapping the sorts would scatter the tiers and
    // repeat their headings.
    std::ranges::stable_sort(units, {}, [](const Ref<UnitEntity>& unit) { return unit->unlockRank; });
    std::stable_sort(units.begin(), units.end(), UnitEntityTierComparer());
    int tier = 0;
    for (const Ref<UnitEntity>& unit : units) {
        // Compares the previous unit's tier with this one's and stores the new one. For tiers 1,
        // 1, 2 the comparisons are 0 with 1, 1 with 1 and 1 with 2, which gives headings before
        // the first and the third unit.
        if (std::exchange(tier, unit->tier()) != unit->tier()) {
            scrollView->Add(std::make_shared<UnitGroup>(UnitGroup{tier}), headerPrefab, HeaderSize);
        }
        scrollView->Add(unit);
    }
    ScrollToSelected();
}

void MyUnitsTab::InitializeItem(Object& row, int, const Framework::RowData& data) {
    if (const auto group = data.As<UnitGroup>()) return row.Need<TierGroup>().SetTier(group->tier);
    items_.emplace_back(&row.Need<MyUnitItemComplex>())->SetData(*this, *data.As<UnitEntity>());
}

void TierGroup::SetTier(int tier) {
    tier_ = tier;
    stars->SetCount(tier);
    Follow();
}

void TierGroup::Follow() { name->setText(TextFormat::GetTier(tier_)); }

// ---- A unit's row ----

bool MyUnitItemComplex::isSelected() const { return selectedBorder->active(); }
void MyUnitItemComplex::setIsSelected(bool on) { selectedBorder->setActive(on); }

void MyUnitItemComplex::SetData(MyUnitsTab& tab, UnitEntity& unit) {
    tab_ = &tab;
    unit_ = &unit;
    // Set before Refresh, which ends in RefreshSelected. With the initial 0 there, a new row would
    // look promoted and ask for a rebuild at once.
    tier_ = unit.tier();
    object().name = unit.object().name;
    Refresh();
}

void MyUnitItemComplex::Refresh() {
    // Enabled may call this before SetData has given the row a unit.
    if (!unit_) return;
    const bool isBought = unit_->isBought();
    const bool isLocked = !isBought && unit_->isLocked();
    icon->setSprite(unit_->icon.Load());
    lock->setActive(isLocked);
    blueBack->setActive(isBought && unit_->isEquipped());

    // A locked unit shows its rank without a currency, an unlocked one "buy now" with the
    // currency, and a bought one neither.
    name->object().parent()->setActive(!isBought);
    name->setText(isLocked ? TextFormat::GetRank(unit_->unlockRank) : Texts::BuyNow());
    currency->object().parent()->setActive(!isBought && !isLocked);
    currency->setCurrency(unit_->buyPrice.currency);

    UpdateActionCount();
    RefreshSelected();
    refreshed(*unit_);
}

void MyUnitItemComplex::RefreshSelected() {
    // SetData sets tab_ and unit_ together, so this check covers both.
    if (!tab_) return;
    setIsSelected(unit() == tab_->selectedUnit());
    stars->SetCount(unit_->tier(), unit_->tierProgress());
    // After a promotion from tier 1 to 2 this compares 1 with 2 and asks for a rebuild. tier_ is 2
    // from then on, so further calls don't ask again.
    if (std::exchange(tier_, unit_->tier()) != unit_->tier()) tab_->Rebuild();
}

void MyUnitItemComplex::UpdateActionCount() {
    const int count = unit_ ? unit_->actionCount() : 0;
    notification->setActive(count > 0);
    if (count > 0) notificationText->setText(Framework::Format::Convert(count));
}

void MyUnitItemComplex::Click() {
    object().Need<PoundSmallController>().pound->Set();
    Framework::SoundManager::Play("Click");
    tab_->Select(this);
}

const NameTable* MyUnitItemComplex::names() const {
    // Built once, at the first call, and shared by all rows. It adds UpdateActionCount to the
    // names of Component, so that it can be reached by name.
    static const NameTable table =
        NameTable(Component::names()).Operation("UpdateActionCount", &MyUnitItemComplex::UpdateActionCount);
    return &table;
}

void MyUnitItemComplex::Created() { MyUnitsPage::unitChanged.Add(this, &MyUnitItemComplex::OnUnitChanged); }

void MyUnitItemComplex::OnUnitChanged() {
    if (unit() == MyUnitsPage::selectedUnit()) Refresh();
}

} // namespace Olvex::Game
