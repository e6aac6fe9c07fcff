#include "game/battle/flow/cards/WeaponCards.h"

#include "framework/gameplay/weapons/Weapon.h"
#include "framework/gameplay/weapons/WeaponItem.h"
#include "framework/managers/Inventory.h"
#include "game/battle/actors/Actor.h"

namespace Olvex::Game {

using namespace Framework::Managers;
using namespace Framework::Weapons;

void AmmoBox::AddAmmo(Actor* actor, int percent) {
    const Inventory* inventory = actor && !actor->isDead() ? actor->Find<Inventory>() : nullptr;
    if (!inventory) return;
    for (const InventoryGroup& group : inventory->groups) {
        for (const Engine::Ref<InventoryItem>& item : group.items()) {
            const WeaponItem* carried = item ? item->Find<WeaponItem>() : nullptr;
            if (!carried || !carried->weapon()) continue;
            for (WeaponProjectile& slot : carried->weapon()->projectiles) {
                slot.setAmmo(slot.ammo() + slot.defaultAmmo * percent / 100);
            }
        }
    }
}

bool ExplosivePistol::isEnabledForOp() {
    if (opWeapon_ && opWeapon_->selectedProjectileIndex() == 0) opWeapon_ = nullptr;
    return static_cast<bool>(opWeapon_);
}

} // namespace Olvex::Game
