// Items of which a character holds one in his hands.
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
    Deactive,     // what is not equipped is switched off
    AttachToSlot, // it hangs on one of the disarm slots
};

class InventoryGroup {
public:
    std::string name;
    int groupId = 0;
    int equipSlot = 0; // where the equipped item goes, of the inventory's equip slots
    std::vector<Engine::Ref<Engine::Object>> disarmSlots;
    InventoryItemDisarmMode disarmMode = InventoryItemDisarmMode::Deactive;
    bool destroySameItems = true; // an item that has merged with one of its type leaves the scene
    bool autoEquip = false;       // whenever nothing is equipped
    int selectedSlot = 0;         // chosen by the game: which disarm slot to prefer, which item to drop

    Inventory* inventory() const { return inventory_.get(); }
    InventoryItem* equippedItem() const { return equippedItem_.get(); }
    InventoryItem* previousEquippedItem() const { return previousEquippedItem_.get(); } // before the last disarm
    Engine::Event<InventoryGroup&> equippedItemChanged;                                 // to another item, not to none

    // In the order in which they were picked up. An item that was destroyed reads as none.
    const std::vector<Engine::Ref<InventoryItem>>& items() const { return items_; }
    bool Contains(const InventoryItem& item) const { return IndexOf(item) >= 0; }
    int IndexOf(const InventoryItem& item) const; // -1 when it is not there
    InventoryItem* FindByItemType(int itemType) const;
    void SetPosition(const InventoryItem& item, int index); // changes places with the one that is there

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
