// What a character can carry.
#pragma once

#include "engine/base/Event.h"
#include "engine/math/Vector3.h"
#include "engine/physics/Body.h"
#include "framework/core/StaticBehaviour.h"

namespace Olvex::Framework::Managers {

class Inventory;
class InventoryGroup;

// Weapons and the like derive from it and say what happens to them in the hands of a character.
class InventoryItem : public StaticBehaviour {
public:
    int groupId = 0;      // of the group that it belongs in
    int itemType = 0;     // items of one type merge
    bool portable = true; // else it stays where it is, and is equipped as soon as it is picked up
    Engine::Detection collisionCheckMode = Engine::Detection::Continuous; // once it is out of all hands
    Engine::Vector3 slotLocalPosition;                                    // how it lies in a slot
    Engine::Vector3 slotLocalRotation;                                    // in degrees

    InventoryGroup* group() const; // that holds it, or none

    Engine::Event<InventoryItem&> equipped;
    Engine::Event<InventoryItem&> disarmed;
    Engine::Event<InventoryItem&> pickedUp;
    Engine::Event<InventoryItem&> dropped;

    virtual void AttachTo(Engine::Object& slot);
    virtual void DeAttach();

protected:
    friend class Inventory;
    friend class InventoryGroup;

    // Called by the inventory.
    virtual void AddAmmo(InventoryItem& sameItem) = 0; // takes over what an item of the same type holds
    virtual void Equip() = 0;
    virtual void Disarm() = 0;
    virtual void Pickup() = 0;
    virtual void Drop() = 0;

private:
    Engine::Ref<Inventory> inventory_; // that holds it
};

} // namespace Olvex::Framework::Managers
