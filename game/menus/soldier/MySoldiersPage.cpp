/*
 * Lets the player try items on a preview figure and saves the outfit if it has changed by the time
 * the page is hidden. The setters keep one selection per tab in static state, load the item into
 * the preview and send an event that the widgets beside the lists follow. Show records the
 * equipped outfit and Hide compares against that record. An item given to Select, or kept by Hide
 * when the page goes onto the stack, waits in preSelectedEntity_ until the next Show hands it to a
 * delayed routine.
 */
#include "game/menus/soldier/MySoldiersPage.h"

#include "framework/ui/tabs/TabPanel.h"
#include "game/battle/actors/looks/SoldierSlotLoader.h"
#include "game/database/army/Soldiers.h"
#include "game/database/equipment/Equipment.h"
#include "game/menus/shell/MenuObjectPreview.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using namespace Engine;
using Preview = MenuObjectPreview;

namespace {

UserData& Own() { return *SaveGame::profile().player(); }
uint8_t WornAccessory(int slot) { return AccessoryEntity::PlaceOf(Own(), slot)(); }

MySoldiersPage::Tab TabOf(const MultipartEntity& entity) {
    using enum MySoldiersPage::Tab;
    // Indexed by the entity's group, whose order differs from that of Tab: group 2 gives
    // AccessoriesTab, which is 3, and group 3 gives GlassesTab, which is 2. The lookup has no
    // range check, so a new group needs an entry here.
    constexpr MySoldiersPage::Tab byGroup[] = {SoldiersTab, HelmetsTab, AccessoriesTab, GlassesTab};
    return byGroup[static_cast<size_t>(entity.group())];
}

} // namespace

// ---- Opening and closing ----

void MySoldiersPage::Created() {
    FadePage::Created();
    instance_ = this;
}

// Reads the player's record, not the selection, so items that are merely tried on don't count as a
// change in Hide.
MySoldiersPage::Outfit MySoldiersPage::OwnOutfit() {
    return {Own().selectedCharacter(), Own().selectedHelmet(), Own().selectedGlasses(), WornAccessory(0),
            WornAccessory(1),          WornAccessory(2),       Own().hairColor()};
}

void MySoldiersPage::Select(MultipartEntity& entity) { preSelectedEntity_ = &entity; }

void MySoldiersPage::Show(bool wasInStack) {
    FadePage::Show(wasInStack);
    if (!wasInStack) tabs->setSelectedTab(SoldiersTab);
    // No tab has this number, so the next FrameStep sees a change and sets the head of the preview
    // even if the same tab is open as before.
    preSelectedTab_ = -1;
    selecteds_ = OwnOutfit();

    // MySoldiersTab would load the equipped soldier, but another tab may be the one that opens, and a chosen soldier is
    // to be seen at once.
    Preview& preview = *Preview::instance();
    if (preSelectedEntity_ && TabOf(*preSelectedEntity_) == SoldiersTab) {
        SetSelectionOf(SoldiersTab, preSelectedEntity_.get());
    } else if (!wasInStack || preview.path().empty()) {
        SetSelectionOf(SoldiersTab, &Soldiers::instance()->equippedCharacter());
    }
    preview.rotationEnable = false;
    preview.ResetRotation();
    if (preSelectedEntity_) Start(SelectEntityAfterShow());
}

// When the tab and the figure start, both return to the equipped items. So the selection has to wait for them.
Routine MySoldiersPage::SelectEntityAfterShow() {
    // Taking the item out of the member makes the request work once; a later Show without a new
    // request then keeps to the equipped items.
    const Ref<MultipartEntity> entity = std::exchange(preSelectedEntity_, nullptr);
    const Tab tab = TabOf(*entity);
    tabs->setSelectedTab(tab);
    co_await NextFrame();
    co_await NextFrame();
    co_await EndOfFrame();
    SetSelectionOf(tab, entity.get());
}

void MySoldiersPage::FrameStep() {
    FadePage::FrameStep();
    // Stores the open tab and goes on only if it differs from the stored one. After Show, with tab
    // 1 open, the exchange returns -1 and stores 1, so the head is enabled; in the next frame it
    // returns 1 and the method ends here.
    if (!isInStack() || std::exchange(preSelectedTab_, tabs->selectedTab()) == tabs->selectedTab()) return;
    Preview::instance()->EnableHead(preSelectedTab_ != SoldiersTab);
}

void MySoldiersPage::Hide(bool pushToStack, bool byDialog) {
    FadePage::Hide(pushToStack, byDialog);
    if (!byDialog) {
        if (pushToStack) preSelectedEntity_ = SelectionOf(tabs->selectedTab()); // what the player comes back to
        Preview& preview = *Preview::instance();
        preview.SetPath("");
        preview.EnableHead(false);
        preview.RemoveHeadOffset();
    }
    // Compares values, not actions: changing from helmet 2 to 4 and back to 2 saves nothing. The
    // colour of the hair is part of the outfit, so a click in HairMaterialSelector is noticed here
    // too.
    if (selecteds_ == OwnOutfit()) return;
    Own().DestroyIcons();
    GameSaver::SaveNow(true);
}

// ---- The selection ----

SoldierEntity* MySoldiersPage::selectedSoldier() { return static_cast<SoldierEntity*>(SelectionOf(SoldiersTab)); }
HelmetEntity* MySoldiersPage::selectedHelmet() { return static_cast<HelmetEntity*>(SelectionOf(HelmetsTab)); }
GlassesEntity* MySoldiersPage::selectedGlasses() { return static_cast<GlassesEntity*>(SelectionOf(GlassesTab)); }
AccessoryEntity* MySoldiersPage::selectedAccessory() {
    return static_cast<AccessoryEntity*>(SelectionOf(AccessoriesTab));
}

MultipartEntity* MySoldiersPage::SelectionOf(int tab) {
    // The range check matters because callers pass the tab panel's number directly; a number
    // outside the array gives none.
    return tab >= 0 && tab < std::ssize(selection_) ? selection_[static_cast<size_t>(tab)].get() : nullptr;
}

// The dynamic casts turn an item of the wrong kind into null, and the setter then clears that
// tab's selection. A number that matches no tab changes nothing and sends no event.
void MySoldiersPage::SetSelectionOf(int tab, MultipartEntity* entity) {
    if (tab == SoldiersTab) setSelectedSoldier(dynamic_cast<SoldierEntity*>(entity));
    if (tab == HelmetsTab) setSelectedHelmet(dynamic_cast<HelmetEntity*>(entity));
    if (tab == GlassesTab) setSelectedGlasses(dynamic_cast<GlassesEntity*>(entity));
    if (tab == AccessoriesTab) setSelectedAccessory(dynamic_cast<AccessoryEntity*>(entity));
}

void MySoldiersPage::setSelectedSoldier(SoldierEntity* soldier) {
    selection_[SoldiersTab] = soldier;
    // Sent before the preview gets its new path, so listeners must not expect the new figure here.
    // They hear of that through the preview's objectChanged.
    soldierChanged();
    if (!soldier || !Preview::instance()) return;
    Preview::instance()->SetPath(soldier->menuPath());
    Preview::instance()->ResetRotation();
}

void MySoldiersPage::setSelectedHelmet(HelmetEntity* helmet) {
    selection_[HelmetsTab] = helmet;
    // Loaded before the event, because listeners such as MySoldierDetails look at the loader to
    // see whether the item fits. With null nothing is loaded, so the slot keeps what it had.
    if (helmet && Preview::helmet) Preview::helmet->LoadSlot(helmet->localId, 0);
    helmatChanged();
}

void MySoldiersPage::setSelectedGlasses(GlassesEntity* glasses) {
    selection_[GlassesTab] = glasses;
    if (glasses && Preview::glasses) Preview::glasses->LoadSlot(glasses->localId, 0);
    glassesChanged();
}

void MySoldiersPage::setSelectedAccessory(AccessoryEntity* accessory) {
    selection_[AccessoriesTab] = accessory;
    if (accessory && Preview::accessory) {
        Preview::accessory->LoadSlot(accessory->localId);
        const bool hasLeftTab = instance_ && instance_->tabs->selectedTab() != AccessoriesTab;
        const bool wearsNone = accessory->localId == 0 && accessory->isEquipped();
        // Slots 1 and 2 return to the saved accessories if another tab is open, or if the item
        // with id 0 is selected while equipped. Otherwise they are left alone while the player
        // tries accessories on.
        if (hasLeftTab || wearsNone) {
            for (const int slot : {1, 2}) Preview::accessory->LoadSlot(WornAccessory(slot), slot);
        }
    }
    accessoryChanged();
}

// ---- Accessories ----

bool MySoldiersPage::IsAccessoryLoaded(uint8_t id) {
    return Preview::accessory && std::ranges::count(Preview::accessory->LoadedObjectsIds(), id) > 0;
}

// Example with three slots: the player wears 3, 4 and 5, and the entity has id 7 and wearingSlot
// 1. Accessories 3 and 5 are put back if the figure lacks them, while slot 1 is skipped. As 7 is
// not among the worn ids but is loaded, slot 1 is set to 0 and the result is true.
bool MySoldiersPage::UnloadSelectedAccessory(const MultipartEntity* entity) {
    if (!Preview::accessory || !entity) return false;
    bool isWorn = false;
    for (int slot = 0; slot < SoldierSlotLoader::SlotCount; ++slot) {
        const uint8_t worn = WornAccessory(slot);
        isWorn |= worn == entity->localId;
        if (slot != entity->wearingSlot && !IsAccessoryLoaded(worn)) Preview::accessory->LoadSlot(worn, slot);
    }
    // An item that is equipped in some slot must stay on, and one that isn't loaded needs no
    // removal; both give false.
    if (isWorn || !IsAccessoryLoaded(entity->localId)) return false;
    Preview::accessory->LoadSlot(0, entity->wearingSlot);
    return true;
}

} // namespace Olvex::Game
