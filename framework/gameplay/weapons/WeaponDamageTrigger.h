// The volume in which a weapon's flame does damage.
#pragma once

#include "engine/objects/LayerMask.h"
#include "framework/gameplay/triggers/DamageTrigger.h"

namespace Olvex::Framework::Weapons {

// Damages only targets that are in sight of the muzzle. The weapon sets its fields and enables it while the slot fires.
// Set `unlimite`, and add a kinematic body: otherwise colliders without a body aren't detected.
class WeaponDamageTrigger : public DamageTrigger {
public:
    bool useRaycast = true;                 // false: also damages targets behind cover
    Engine::LayerMask mask;                 // the layers that give cover
    Engine::Ref<Engine::Object> spawnPoint; // the muzzle; if none, nothing is damaged

protected:
    void ApplyDamage(ColliderInfo& info) override;

private:
    bool Sees(const ColliderInfo& info) const;
};

} // namespace Olvex::Framework::Weapons
