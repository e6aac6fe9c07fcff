// A group of items, one of which the character can have equipped.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Ref.h"

namespace Engine {
class Object;
}

namespace Olvex::Framework::Managers {

class Inventory;
class InventoryItem;

enum class InventoryItemDisarmMode : int32_t {
    Deactive,     // items that aren't equipped are inactive
    AttachToSlot, // items that aren't equipped hang on a disarm slot
};

class InventoryGroup {
public:
    std::string name;
    int groupId = 0;
    int equipSlot = 0; // index in the inventory's equipSlots
    std::vector<Engine::Ref<Engine::Object>> disarmSlots;
    InventoryItemDisarmMode disarmMode = InventoryItemDisarmMode::Deactive;
    bool destroySameItems = true; // destroy an item after merging it with another of its type
    bool autoEquip = false;       // equip another item whenever none is equipped
    int selectedSlot = 0;         // preferred index for a disarm slot or for an item to drop

    Inventory* inventory() const { return inventory_.get(); }
    InventoryItem* equippedItem() const { return equippedItem_.get(); }
    InventoryItem* previousEquippedItem() const { return previousEquippedItem_.get(); } // before the last disarm
    Engine::Event<InventoryGroup&> equippedItemChanged; // only raised when an item is equipped

    // In the order in which they were picked up. Destroyed items read as none.
    const std::vector<Engine::Ref<InventoryItem>>& items() const { return items_; }
    bool Contains(const InventoryItem& item) const { return IndexOf(item) >= 0; }
    int IndexOf(const InventoryItem& item) const; // -1 if it isn't there
    InventoryItem* FindByItemType(int itemType) const;
    void SetPosition(const InventoryItem& item, int index); // swaps it with the item at that index

private:
    friend class Inventory;

    void Add(InventoryItem& item, Inventory& inventory);
    void Remove(InventoryItem& item);
    void SetEquippedItem(InventoryItem* item);

    Engine::Ref<Inventory> inventory_;
    Engine::Ref<InventoryItem> equippedItem_;
    Engine::Ref<InventoryItem> previousEquippedItem_;
    std::vector<Engine::Ref<InventoryItem>> items_;
};

} // namespace Olvex::Framework::Managers
