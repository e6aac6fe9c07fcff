/*
 * Finds the group that holds an item and moves its object between a slot and the world.
 */
#include "framework/managers/InventoryItem.h"

#include "engine/objects/Object.h"
#include "framework/core/Utility.h"
#include "framework/managers/Inventory.h"

namespace Olvex::Framework::Managers {

InventoryGroup* InventoryItem::group() const {
    if (!inventory_) return nullptr;
    // The group is derived from the lists instead of being stored, so it can't disagree with them.
    for (InventoryGroup& group : inventory_->groups) {
        if (group.Contains(*this)) return &group;
    }
    return nullptr;
}

void InventoryItem::AttachTo(Engine::Object& slot) {
    // The parent comes first because the pose is relative to it.
    object().setParent(&slot);
    place().setLocalPosition(slotLocalPosition);
    place().setLocalEulerAngles(slotLocalRotation);
    Utility::SetKinematic(physicsBody(), true);
}

void InventoryItem::DeAttach() {
    object().setParent(nullptr);
    if (!physicsBody()) return;
    physicsBody()->setKinematic(false);
    physicsBody()->setDetection(collisionCheckMode);
}

} // namespace Olvex::Framework::Managers
