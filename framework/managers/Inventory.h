// The items that a character carries.
#pragma once

#include <vector>

#include "framework/core/StaticBehaviour.h"
#include "framework/managers/InventoryGroup.h"

namespace Olvex::Framework::Managers {

// An item is either in the world or held by a group. One item of each group can be equipped.
class Inventory : public StaticBehaviour {
public:
    std::vector<Engine::Ref<Engine::Object>> equipSlots; // objects that equipped items are attached to, such as a hand
    std::vector<InventoryGroup> groups;

    InventoryGroup* GetGroup(const InventoryItem& item); // the group for the item, or none
    bool HasItem(const InventoryItem& item);             // whether an item of the same type is held

    // Returns whether the item was picked up or merged with one of its type. False if a group holds it already.
    virtual bool Pickup(InventoryItem* item);
    virtual void Equip(InventoryItem* item); // also picks it up if necessary
    virtual void Disarm(InventoryItem& item);
    virtual void Drop(InventoryItem& item); // leaves it where it is
    void DropAll();

    void Created() override;

protected:
    // Chooses the slot for a held item that isn't equipped: an empty slot, otherwise the selected one, otherwise the
    // one with the fewest items.
    virtual Engine::Object* GetDisarmSlot(const std::vector<Engine::Ref<Engine::Object>>& slots, int selectedSlot,
                                          const InventoryItem& item);
    virtual InventoryItem* GetExtraItemToDrop(const InventoryGroup& group); // only for derived classes
};

} // namespace Olvex::Framework::Managers
