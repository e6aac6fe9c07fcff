// The volume in which a weapon's flame hurts.
#pragma once

#include "engine/objects/LayerMask.h"
#include "framework/gameplay/triggers/DamageTrigger.h"

namespace Olvex::Framework::Weapons {

// Hurts only those whom the muzzle can see. The weapon sets it up and switches it on while its slot fires. It should be
// `unlimite`, and needs a kinematic body to meet what has none.
class WeaponDamageTrigger : public DamageTrigger {
public:
    bool useRaycast = true;                 // else it reaches round cover
    Engine::LayerMask mask;                 // of what is cover
    Engine::Ref<Engine::Object> spawnPoint; // the muzzle; without it nobody is seen

protected:
    void ApplyDamage(ColliderInfo& info) override;

private:
    bool Sees(const ColliderInfo& info) const;
};

} // namespace Olvex::Framework::Weapons
