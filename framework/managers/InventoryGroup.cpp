/*
 * Keeps a group's list and its references to the equipped and previously equipped item in
 * agreement, while Inventory decides when they change.
 */
#include "framework/managers/InventoryGroup.h"

#include "framework/core/values/ArrayUtil.h"
#include "framework/managers/Inventory.h"
#include "framework/managers/InventoryItem.h"

namespace Olvex::Framework::Managers {

using Engine::Ref;

int InventoryGroup::IndexOf(const InventoryItem& item) const { return ArrayUtil::IndexOf(items_, &item); }

InventoryItem* InventoryGroup::FindByItemType(int itemType) const {
    for (const Ref<InventoryItem>& item : items_) {
        if (item && item->itemType == itemType) return item.get();
    }
    return nullptr;
}

void InventoryGroup::SetPosition(const InventoryItem& item, int index) {
    const int from = IndexOf(item);
    // An item that isn't in the group is ignored, but for one that is, an index outside the list
    // throws std::out_of_range.
    if (from >= 0) std::swap(items_[static_cast<size_t>(from)], items_.at(static_cast<size_t>(index)));
}

void InventoryGroup::Add(InventoryItem& item, Inventory& inventory) {
    // InventoryItem::group starts from this reference, so it has to change together with the list.
    item.inventory_ = &inventory;
    items_.push_back(&item);
}

void InventoryGroup::Remove(InventoryItem& item) {
    std::erase(items_, &item);
    item.inventory_ = nullptr;
    if (equippedItem_ == &item) equippedItem_ = nullptr;
    if (previousEquippedItem_ == &item) previousEquippedItem_ = nullptr;
}

void InventoryGroup::SetEquippedItem(InventoryItem* item) {
    // Setting the same item again raises no event.
    if (equippedItem_ == item) return;
    equippedItem_ = item;
    if (item) equippedItemChanged(*this);
}

} // namespace Olvex::Framework::Managers
