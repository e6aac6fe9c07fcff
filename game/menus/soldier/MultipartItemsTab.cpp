/*
 * Fills the lists of items a soldier can wear and keeps their marks in step with the selection.
 * The base class does the work, while the four subclasses supply the container, the equipped item
 * and the tab index. A tap goes from MultipartItem::Click to Select, which passes the selection to
 * MySoldiersPage and then refreshes the marks of the rows. The selection is kept by that page
 * under the tab's index, not here, so rows ask for it each time.
 */
#include "game/menus/soldier/MultipartItemsTab.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/core/app/Global.h"
#include "framework/presentation/audio/SoundManager.h"
#include "framework/text/Format.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "framework/ui/tabs/TabPanel.h"
#include "game/database/army/Soldiers.h"
#include "game/database/equipment/Equipment.h"
#include "game/widgets/controls/Motions.h"

namespace Olvex::Game {

using namespace Engine;
namespace Format = Framework::Format;

namespace {

// Shows how many parts the player has; empty if he has none.
std::string ProgressOf(const MultipartEntity& item, const Color& color) {
    if (item.count() <= 0) return "";
    // Spare parts aren't shown: 7 parts of an item that needs 5 give "5/5", and 3 give "3/5". Only
    // the first number is coloured.
    const std::string collected = Format::Convert(std::min(item.count(), item.parts()));
    return Format::FormatColored(collected, color) + "/" + Format::Convert(item.parts());
}

} // namespace

// ---- MultipartItem ----

void MultipartItem::SetData(MultipartItemsTab& tab, MultipartEntity& entity) {
    // The tab must be set before Refresh(), since RefreshMarks() asks it for the selected item.
    tab_ = &tab;
    entity_ = &entity;
    Refresh();
}

void MultipartItem::Refresh() {
    // Enabled() can call this before SetData() has assigned an item.
    if (!entity_) return;
    const Color color = MultipartEntityContainer::GetColor(entity_->type);
    icon->setSprite(entity_->icon.Load());
    name->setText(entity_->uiName());
    // Without a name, its background is hidden too, or an empty coloured bar would remain.
    nameObject->setActive(!name->text().empty());
    nameObject->Need<Image>().setColor(color);
    lock->setActive(entity_->isLocked());
    parts->object().setActive(entity_->isLocked());
    parts->setText(ProgressOf(*entity_, color));
    RefreshMarks();
}

// Unlike Refresh(), this doesn't check for a missing item, so it may only run after SetData(). It
// leaves out icon and texts, which a new selection doesn't change.
void MultipartItem::RefreshMarks() {
    selected->setActive(entity_.get() == tab_->GetSelectedEntity());
    equipped->setActive(entity_->isEquipped());
}

void MultipartItem::Click() {
    object().Need<PoundSmallController>().pound->Set();
    Framework::SoundManager::Play("Click");
    tab_->Select(*this);
}

// ---- MultipartItemsTab ----

void MultipartItemsTab::Started() {
    // The handler is registered before any item is added, so that no row misses its setup.
    scrollView->initialize.Add(this, &MultipartItemsTab::InitializeItem);
    std::vector entities(GetContainer().begin(), GetContainer().end());
    // Sorts a copy, so the container keeps its own order. Items the comparer ranks equal stay in
    // that order.
    std::ranges::stable_sort(entities, MultipartEntityComparer());
    for (const Ref<MultipartEntity>& entity : entities) scrollView->Add(entity);
}

void MultipartItemsTab::Disabled() {
    // Going back to the equipped item ends the trying-on of another. While the app closes this is
    // skipped, since the objects it needs may be gone already.
    if (!Framework::Global::appIsClosing() && tabs) SelectEquipped();
}

void MultipartItemsTab::InitializeItem(Object& row, int, const Framework::RowData& data) {
    MultipartEntity& entity = *data.As<MultipartEntity>();
    row.name = entity.object().name;
    // The row is remembered so that UpdateContent() can reach it later; rows not created yet get
    // their marks in SetData().
    items_.emplace_back(&row.Need<MultipartItem>())->SetData(*this, entity);
}

void MultipartItemsTab::Select(const MultipartItem& item) {
    SetSelectedEntity(item.entity(), true);
    UpdateContent();
}

// The base treats a tap and an automatic selection alike. MyAccessoriesTab overrides this because
// it needs the difference.
void MultipartItemsTab::SetSelectedEntity(MultipartEntity* entity, bool) {
    MySoldiersPage::SetSelectionOf(index(), entity);
}

void MultipartItemsTab::UpdateContent() {
    for (const Ref<MultipartItem>& item : items_) item->RefreshMarks();
}

// ---- The four kinds ----

// If the whole page closes, another page may already use the preview, so this tab leaves it alone.
void MySoldiersTab::Disabled() {
    // When only the tab changes, the panel is still active and the base resets the selection as
    // usual.
    if (tabs && tabs->object().activeInTree()) MultipartItemsTab::Disabled();
}

const MultipartEntityContainer& MySoldiersTab::GetContainer() const { return *Soldiers::instance(); }
MultipartEntity* MySoldiersTab::GetEquipped() const { return &Soldiers::instance()->equippedCharacter(); }

const MultipartEntityContainer& MyHelmetsTab::GetContainer() const { return *Helmets::instance(); }
MultipartEntity* MyHelmetsTab::GetEquipped() const { return Helmets::instance()->equippedHelmet(); }

const MultipartEntityContainer& MyGlassesTab::GetContainer() const { return *Glasses::instance(); }
MultipartEntity* MyGlassesTab::GetEquipped() const { return Glasses::instance()->equippedItem(); }

const MultipartEntityContainer& MyAccessoriesTab::GetContainer() const { return *Accessories::instance(); }
MultipartEntity* MyAccessoriesTab::GetEquipped() const { return Accessories::instance()->equippedItem1(); }

void MyAccessoriesTab::SetSelectedEntity(MultipartEntity* entity, bool byUser) {
    // If the page took the tapped accessory off, the tap is used up, and selecting it here would
    // put it straight back. Automatic selections skip this check, so opening the list can't take
    // anything off by this route.
    if (byUser && MySoldiersPage::UnloadSelectedAccessory(entity)) return;
    MultipartItemsTab::SetSelectedEntity(entity, byUser);
}

} // namespace Olvex::Game
