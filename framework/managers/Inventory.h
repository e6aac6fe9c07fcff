// What a character carries.
#pragma once

#include <vector>

#include "framework/core/StaticBehaviour.h"
#include "framework/managers/InventoryGroup.h"

namespace Olvex::Framework::Managers {

// An item lies in the world, is held in its group, or is the one of its group that is equipped.
class Inventory : public StaticBehaviour {
public:
    std::vector<Engine::Ref<Engine::Object>> equipSlots; // where equipped items are attached: a hand
    std::vector<InventoryGroup> groups;

    InventoryGroup* GetGroup(const InventoryItem& item); // where it belongs, or none
    bool HasItem(const InventoryItem& item);             // one of its type is held

    // Whether the item is held now, or has merged with a held one of its type.
    virtual bool Pickup(InventoryItem* item);
    virtual void Equip(InventoryItem* item); // picks it up first if need be
    virtual void Disarm(InventoryItem& item);
    virtual void Drop(InventoryItem& item); // where it is
    void DropAll();

    void Created() override;

protected:
    // Where an item hangs that is held and not equipped: an empty slot, else the selected one, else the one with the
    // fewest items.
    virtual Engine::Object* GetDisarmSlot(const std::vector<Engine::Ref<Engine::Object>>& slots, int selectedSlot,
                                          const InventoryItem& item);
    virtual InventoryItem* GetExtraItemToDrop(const InventoryGroup& group); // for derived classes
};

} // namespace Olvex::Framework::Managers
