/*
 * Keeps the widgets beside the item lists in step with the selection and the preview figure.
 * Setting a selection sends an event, the listener on the widget's object calls "UpdateContent" by
 * name, and the widget reads the selection or the slot loaders again. Widgets on inactive objects
 * are skipped and catch up when they are enabled. Equipping goes the other way: it changes the
 * item and then sets the same selection again, so that the listeners refresh. The hair selector
 * also follows the preview's own events, since the hair depends on what the loaders have put on.
 */
#include "game/menus/soldier/SoldierWidgets.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/NameTable.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/text/Format.h"
#include "framework/ui/motion/InOutTransform.h"
#include "framework/ui/tabs/TabPanel.h"
#include "game/battle/actors/looks/SoldierSlotLoader.h"
#include "game/database/army/SoldierEntity.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/shell/MenuObjectPreview.h"
#include "game/menus/soldier/MySoldiersPage.h"
#include "game/presentation/materials/HairMaterial.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/controls/Motions.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::InOutTransform;
using Framework::Format::Convert;
using Preview = MenuObjectPreview;

namespace {

constexpr int TabsWithHair[] = {MySoldiersPage::HelmetsTab, MySoldiersPage::AccessoriesTab};

// Gives null for the soldiers tab, and also while the preview has no such loader, so callers have
// to check.
SoldierSlotLoader* LoaderOf(int tab) {
    if (tab == MySoldiersPage::HelmetsTab) return Preview::helmet.get();
    if (tab == MySoldiersPage::GlassesTab) return Preview::glasses.get();
    return tab == MySoldiersPage::AccessoriesTab ? Preview::accessory.get() : nullptr;
}

bool LacksModel(const SoldierSlotLoader& loader) {
    // A model whose name begins with "None" stands for an item without a model for this figure, so
    // it counts as lacking even though something was loaded.
    const Object* last = loader.lastLoadedObject();
    return !loader.isLoaded() || (last && last->name.starts_with("None"));
}

// Gives all visible hair of the slot's objects the player's colour. Returns whether there is any.
bool DyeHairOf(const SoldierSlotLoader& loader) {
    std::vector<Object*> worn = loader.LoadedObjects();
    // The defaults are kept apart from the loaded objects. Inactive ones are left out, so hidden
    // hair neither gets dyed nor makes the selector appear.
    for (const Ref<Object>& bare : loader.defaults) {
        if (bare && bare->active()) worn.push_back(bare.get());
    }
    bool found = false;
    for (const Object* object : worn) {
        for (HairMaterial* hair : object->FindAllBelow<HairMaterial>()) {
            hair->Refresh();
            found = true;
        }
    }
    return found;
}

} // namespace

// ---- Listening ----

void MySoldiersPageListener::Created() {
    // The flags are read once, here; changing them later has no effect on what is heard.
    if (soldier) MySoldiersPage::soldierChanged.Add(this, &MySoldiersPageListener::Tell);
    if (helmat) MySoldiersPage::helmatChanged.Add(this, &MySoldiersPageListener::Tell);
    if (accessory) MySoldiersPage::accessoryChanged.Add(this, &MySoldiersPageListener::Tell);
    if (glasses) MySoldiersPage::glassesChanged.Add(this, &MySoldiersPageListener::Tell);
}

void MySoldiersPageListener::Tell() {
    if (object().activeInTree()) NameTable::Call(object(), "UpdateContent", {}, false);
}

const NameTable* SoldierContent::names() const {
    // Built once on first use and shared by all widgets. It extends the base table, so the names
    // known there still work, and the virtual method pointer leads to each widget's own
    // UpdateContent.
    static const NameTable table =
        NameTable(Component::names()).Operation("UpdateContent", &SoldierContent::UpdateContent);
    return &table;
}

MultipartEntity* SoldierContent::selection() const { return MySoldiersPage::SelectionOf(tabs->selectedTab()); }

// ---- Equipping ----

void MySoldierEquipState::UpdateContent() {
    MultipartEntity* item = selection();
    // Motions are reset only when the item changes. Equip causes an update for the same item,
    // which must not disturb the motion between button and sign.
    if (item != entity_.get()) {
        object().Need<InOutSchedule>().Cancel();
        equipState->Need<InOutTransform>().InNow();
        equipedState->Need<InOutTransform>().InNow();
    }
    entity_ = item;

    // An owned item shows the button, or the sign once equipped. A locked one shows the button
    // with the text for buying if its currency is ValuePack; any other locked item, or none, shows
    // neither.
    const bool isOwned = item && !item->isLocked();
    const bool isSold = item && !isOwned && item->currency == CurrencyType::ValuePack;
    text->setText(isSold ? Texts::Buy() : Texts::Select());
    equipState->setActive(isSold || (isOwned && !item->isEquipped()));
    equipedState->setActive(isOwned && item->isEquipped());
}

void MySoldierEquipState::Equip() {
    if (!entity_ || entity_->isEquipped()) return;
    if (entity_->isLocked()) return GameMainMenu::instance()->ShowValuePackStore();
    entity_->Equip();
    // Comes after Equip, so that the listeners already see the item as equipped, and before the
    // motion is scheduled, so that both objects have their new active state by then.
    MySoldiersPage::NotifyChange(tabs->selectedTab());
    Preview::instance()->PlayCustomTalk(*entity_);
    object().Need<InOutSchedule>().Schedule(equipState->Need<InOutTransform>(), &equipedState->Need<InOutTransform>());
}

// ---- About the selection ----

void MySoldierPartState::UpdateContent() {
    const MultipartEntity* item = selection();
    panel->setActive(item && item->isLocked() && item->currency == CurrencyType::None);
    // Also guards the lines below: the panel is activated only with an item, so past this point
    // the pointer is not null.
    if (!panel->active()) return;
    icon->setSprite(item->icon.Load());
    text->setText(
        NumberText::Format(Texts::LootPartsFormat(), "00A7FF", Convert(item->count()), Convert(item->parts())));
}

void MySoldierName::UpdateContent() {
    const SoldierEntity* soldier = MySoldiersPage::selectedSoldier();
    object().Need<Label>().setText(soldier ? soldier->uiName() : "");
}

void MySoldierDetails::UpdateContent() {
    const SoldierSlotLoader* loader = LoaderOf(tabs->selectedTab());
    // The soldiers tab has no loader, so the notice stays hidden there.
    const bool misfits = MySoldiersPage::selectedSoldier() && loader && LacksModel(*loader);
    incompatible->setActive(misfits);
    selectOption->setActive(!misfits);
}

// ---- Hair ----

void HairMaterialSelector::Created() {
    for (const Color& color : HairMaterial::colors()) {
        Object& swatch = itemPrefab->Copy(*swatches);
        swatch.FindBelow<Image>(true)->setColor(color);
        // The order of the items is that of the colours, because UpdateContent compares an item's
        // index with the saved colour number.
        items_.emplace_back(&swatch.Need<MenuMaterialItem>());
    }
    Preview::objectChanged.Add(this, &HairMaterialSelector::OnObjectChanged);
    tabs->selectedTabChanged.Add(this, &HairMaterialSelector::UpdateContent);
}

// The new figure has new loaders, so their events have to be heard.
void HairMaterialSelector::OnObjectChanged() {
    for (const int tab : TabsWithHair) {
        if (auto* loader = LoaderOf(tab)) loader->slotChanged.Add(this, &HairMaterialSelector::UpdateContent);
    }
    UpdateContent();
}

void HairMaterialSelector::UpdateContent() {
    bool hasHair = false;
    if (std::ranges::count(TabsWithHair, tabs->selectedTab()) > 0) {
        // Both loaders are visited whichever of the two tabs is open. The |= doesn't stop at the
        // first hit, which matters because DyeHairOf also does the colouring.
        for (const int tab : TabsWithHair) hasHair |= LoaderOf(tab) && DyeHairOf(*LoaderOf(tab));
    }
    content->setActive(hasHair);
    for (int index = 0; const Ref<MenuMaterialItem>& item : items_) {
        item->setIsSelected(index++ == SaveGame::profile().player()->hairColor());
    }
}

void HairMaterialSelector::Click() {
    Saved<uint8_t>& color = SaveGame::profile().player()->hairColor;
    // The remainder leads from the last colour back to the first: with 5 colours, 3 becomes 4 and
    // 4 becomes 0. The update afterwards refreshes the visible hair and moves the mark.
    color = static_cast<uint8_t>((color() + 1u) % HairMaterial::colors().size());
    UpdateContent();
}

} // namespace Olvex::Game
