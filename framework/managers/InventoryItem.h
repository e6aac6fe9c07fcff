// The base class of items that a character can carry.
#pragma once

#include "engine/base/Event.h"
#include "engine/math/Vector3.h"
#include "engine/physics/Body.h"
#include "framework/core/StaticBehaviour.h"

namespace Olvex::Framework::Managers {

class Inventory;
class InventoryGroup;

// Derived classes, such as weapons, define what happens when the item is picked up, equipped and so on.
class InventoryItem : public StaticBehaviour {
public:
    int groupId = 0;      // the group that accepts it
    int itemType = 0;     // items of the same type are merged
    bool portable = true; // false: stays in its place and is equipped when picked up
    Engine::Detection collisionCheckMode = Engine::Detection::Continuous; // for its body after it was dropped
    Engine::Vector3 slotLocalPosition;                                    // its pose in a slot
    Engine::Vector3 slotLocalRotation;                                    // in degrees

    InventoryGroup* group() const; // the group that holds it, or none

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
    virtual void AddAmmo(InventoryItem& sameItem) = 0; // takes over the content of an item of the same type
    virtual void Equip() = 0;
    virtual void Disarm() = 0;
    virtual void Pickup() = 0;
    virtual void Drop() = 0;

private:
    Engine::Ref<Inventory> inventory_; // the one that holds it
};

} // namespace Olvex::Framework::Managers
