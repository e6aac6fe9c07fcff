/*
 * Finds by linear search how an item is worn and to which bone it belongs; the first match wins.
 */
#include "game/battle/actors/looks/SoldierSlot.h"

namespace Olvex::Game {

SoldierSlot* SoldierSlotLoaderData::GetMySlot(uint8_t itemId) {
    const auto found = std::ranges::find(slots, itemId, &SoldierSlot::id);
    if (found == slots.end()) return nullptr;
    found->owner = this;
    return &*found;
}

SoldierSlot* SoldierSlotLoaderData::GetSlot(uint8_t itemId) {
    if (SoldierSlot* own = GetMySlot(itemId)) return own;
    // The base searches its own base in turn, so the chain must end somewhere and never lead back
    // to itself.
    return base ? base->GetSlot(itemId) : nullptr;
}

Engine::Object* SoldierSlotPlaceReference::GetSlot(SoldierSlotPlace type) const {
    const auto found = std::ranges::find(slots, type, &Slot::type);
    return found == slots.end() ? nullptr : found->transform.get();
}

} // namespace Olvex::Game
