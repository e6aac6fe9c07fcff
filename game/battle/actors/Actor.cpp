#include "game/battle/actors/Actor.h"

#include "engine/objects/Object.h"
#include "framework/core/battle/HitEventArgs.h"
#include "framework/gameplay/weapons/Weapon.h"
#include "framework/managers/Inventory.h"
#include "framework/managers/InventoryItem.h"

namespace Olvex::Game {

using namespace Framework::Managers;

Actor* Actor::FindHitter(const Framework::HitEventArgs* hit) {
    if (!hit) return nullptr;
    if (hit->hitter) {
        if (Actor* actor = hit->hitter->FindAbove<Actor>()) return actor;
        if (Actor* owner = FindHitter(hit->hitter->Find<InventoryItem>())) return owner;
    }
    return hit->shooter ? FindHitter(hit->shooter->Find<InventoryItem>()) : nullptr;
}

Actor* Actor::FindHitter(const InventoryItem* item) {
    const InventoryGroup* group = item ? item->group() : nullptr;
    const Inventory* inventory = group ? group->inventory() : nullptr;
    return inventory ? inventory->object().FindAbove<Actor>() : nullptr;
}

} // namespace Olvex::Game
