/*
 * Adds a test of sight to the damage of a flame, so that cover between muzzle and target protects
 * the target.
 */
#include "framework/gameplay/weapons/WeaponDamageTrigger.h"

#include "engine/objects/Object.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "framework/core/battle/Health.h"

namespace Olvex::Framework::Weapons {

using namespace Engine;

void WeaponDamageTrigger::ApplyDamage(ColliderInfo& info) {
    if ((owner && owner->isDead()) || !info.damageWatch.isOver()) return;
    if (!useRaycast || Sees(info)) {
        DamageTrigger::ApplyDamage(info);
    } else {
        // A hidden target waits for an interval too, which spares casting its lines again in each
        // step.
        info.damageWatch.Begin(interval);
    }
}

// The flame's own volume and the target's own colliders don't count as cover.
bool WeaponDamageTrigger::Sees(const ColliderInfo& info) const {
    if (!spawnPoint) return false;
    const Vector3 muzzle = spawnPoint->place().position();
    // One visible collider is enough; a target without colliders counts as hidden.
    return std::ranges::any_of(info.colliders(), [&](const Ref<Collider>& collider) {
        if (!collider) return false;
        const auto between = Physics::CastLine(muzzle, collider->bounds().Nearest(muzzle), mask, Triggers::Ignored);
        return !between || info.HasCollider(*between->collider);
    });
}

} // namespace Olvex::Framework::Weapons
