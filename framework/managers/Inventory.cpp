/*
 * Moves items between the world and the groups, keeping a group's list, its equipped item and the
 * item's object in step. Pickup merges or stores an item and may continue with Equip, Equip
 * disarms the current item first, and Drop disarms before it removes. In Pickup, Equip and Disarm
 * the group is updated first, then the item's own method runs, and its event comes last, so
 * handlers see the new state.
 */
#include "framework/managers/Inventory.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/managers/InventoryItem.h"

namespace Olvex::Framework::Managers {

using Engine::Object;
using Engine::Ref;
using enum InventoryItemDisarmMode;

namespace {

void CheckItem(const InventoryItem* item) {
    if (!item) throw Engine::MissingArgument("InventoryItem is null");
}

} // namespace

void Inventory::Created() {
    StaticBehaviour::Created();
    for (InventoryGroup& group : groups) group.inventory_ = this;
}

// If two groups share a groupId, the first one wins. The pointer leads into the groups vector, so
// adding or removing groups invalidates it.
InventoryGroup* Inventory::GetGroup(const InventoryItem& item) {
    const auto found = std::ranges::find(groups, item.groupId, &InventoryGroup::groupId);
    return found == groups.end() ? nullptr : &*found;
}

bool Inventory::HasItem(const InventoryItem& item) {
    const InventoryGroup* group = GetGroup(item);
    return group && group->FindByItemType(item.itemType);
}

bool Inventory::Pickup(InventoryItem* item) {
    CheckItem(item);
    InventoryGroup* group = GetGroup(*item);
    if (!group) return false;
    if (const InventoryGroup* holder = item->group()) {
        // The warning is for an item whose groupId no longer names the group that holds it.
        if (holder != group) Engine::Log::Warning("Inventory Item belongs to another group", item);
        return false;
    }
    // A merged item never joins the group and raises no pickedUp event; only its content is taken
    // over.
    if (InventoryItem* same = group->FindByItemType(item->itemType)) {
        same->AddAmmo(*item);
        if (group->destroySameItems) CacheManager::DestroyCache(&item->object());
        return true;
    }

    if (item->portable) {
        item->object().setActive(group->disarmMode == AttachToSlot);
        if (group->disarmMode == AttachToSlot) {
            if (Object* slot = GetDisarmSlot(group->disarmSlots, group->selectedSlot, *item)) item->AttachTo(*slot);
        }
    }
    group->Add(*item, *this);
    item->Pickup();
    item->pickedUp(*item);
    // An item that isn't portable is equipped even if autoEquip is off or another item is
    // equipped, which Equip then disarms.
    if ((group->autoEquip && !group->equippedItem()) || !item->portable) Equip(item);
    return true;
}

void Inventory::Equip(InventoryItem* item) {
    CheckItem(item);
    InventoryGroup* group = GetGroup(*item);
    if (!group) return Engine::Log::Error("Invalid Inventory Group Id", this);
    if (!item->group()) Pickup(item);
    if (item->group() != group) return Engine::Log::Warning("Inventory Item belongs to another group", item);
    // Pickup may already have equipped the item, so this keeps its Equip method and event from
    // running twice.
    if (group->equippedItem() == item) return;

    if (InventoryItem* old = group->equippedItem()) {
        // With autoEquip on, Disarm would equip some other item of the group before the wanted
        // one, so the flag is off during the call.
        const bool autoEquip = std::exchange(group->autoEquip, false);
        Disarm(*old);
        group->autoEquip = autoEquip;
    }
    group->SetEquippedItem(item);
    if (item->portable) {
        item->object().setActive(true);
        // A slot index outside equipSlots throws std::out_of_range. A negative one does too,
        // because the cast turns it into a huge number.
        item->AttachTo(*equipSlots.at(static_cast<size_t>(group->equipSlot)));
    }
    item->Equip();
    item->equipped(*item);
}

void Inventory::Disarm(InventoryItem& item) {
    InventoryGroup* group = item.group();
    if (!group || group->equippedItem() != &item) return Engine::Log::Warning("Invalid item to Disarm", &item);
    // The slot is looked up before anything changes, so if none is found the item simply stays
    // equipped.
    Object* slot = nullptr;
    if (item.portable && group->disarmMode == AttachToSlot) {
        slot = GetDisarmSlot(group->disarmSlots, group->selectedSlot, item);
        if (!slot) {
            const auto message =
                Engine::NumberText::Format("Invalid DisarmSlots of InventoryGroup id : {0} ", group->groupId);
            return Engine::Log::Warning(message, this);
        }
    }
    if (item.portable) {
        item.DeAttach();
        if (slot) {
            item.AttachTo(*slot);
        } else {
            item.object().setActive(false);
        }
    }
    group->previousEquippedItem_ = &item;
    group->SetEquippedItem(nullptr);
    item.Disarm();
    item.disarmed(item);
    if (!group->autoEquip) return;
    for (const Ref<InventoryItem>& other : group->items()) {
        // Takes the first other item in list order. Returning at once also matters because
        // handlers called by Equip may change the list that this loop walks.
        if (other && other != &item) return Equip(other.get());
    }
}

void Inventory::Drop(InventoryItem& item) {
    InventoryGroup* group = item.group();
    if (!group) return;
    // Disarming and detaching can move the item, so its pose is saved here and restored at the
    // end.
    const Engine::Vector3 position = item.place().position();
    const Engine::Quaternion rotation = item.place().rotation();
    if (group->equippedItem() == &item) Disarm(item);
    if (group->disarmMode == AttachToSlot) item.DeAttach();
    item.Drop();
    item.dropped(item);
    // Comes after Drop and the dropped event, so that both can still ask the item for its group.
    group->Remove(item);
    item.place().Set(position, rotation);
    // Disarming or picking up in Deactive mode has made the object inactive.
    item.object().setActive(true);
}

void Inventory::DropAll() {
    // Works on a copy because Drop erases from the groups' own lists.
    std::vector<Ref<InventoryItem>> items;
    for (const InventoryGroup& group : groups) {
        items.insert(items.end(), group.items().begin(), group.items().end());
    }
    for (const Ref<InventoryItem>& item : items) {
        if (item) Drop(*item);
    }
}

Object* Inventory::GetDisarmSlot(const std::vector<Ref<Object>>& slots, int selectedSlot, const InventoryItem&) {
    const auto itemsOn = [](const Ref<Object>& slot) { return slot->children().size(); };
    // Of equally filled slots the first is taken. With 2, 1 and 3 children no slot is empty, so
    // selectedSlot 2 gives the third slot, while -1 falls back to the second. With 1, 0 and 3 the
    // empty second slot wins whatever is selected.
    const auto emptiest = std::ranges::min_element(slots, {}, itemsOn);
    if (emptiest == slots.end()) return nullptr;
    const bool isSelected = selectedSlot >= 0 && static_cast<size_t>(selectedSlot) < slots.size();
    if (itemsOn(*emptiest) > 0 && isSelected) return slots[static_cast<size_t>(selectedSlot)].get();
    return emptiest->get();
}

InventoryItem* Inventory::GetExtraItemToDrop(const InventoryGroup& group) {
    const auto& items = group.items();
    if (items.empty()) return nullptr;
    const bool isSelected = group.selectedSlot >= 0 && static_cast<size_t>(group.selectedSlot) < items.size();
    // An index out of range falls back to the first item. The result can be null even for a list
    // with entries, since destroyed items read as none.
    return items[isSelected ? static_cast<size_t>(group.selectedSlot) : 0].get();
}

} // namespace Olvex::Framework::Managers
