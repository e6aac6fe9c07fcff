// Aims a throwing weapon where its holder looks.
#pragma once

#include "engine/objects/LayerMask.h"
#include "framework/core/DynamicBehaviour.h"

namespace Olvex::Framework::Weapons {

class Weapon;

// Stands beside the weapon and works while that fires.
class CurveWeaponAsist : public DynamicBehaviour {
public:
    Engine::Ref<Engine::Object> aimDirection; // looks along its z axis: a camera, a head
    Engine::LayerMask layers{0x00FF'FFFF};    // of what can be looked at
    float maxDistance = 100;
    float minAngle = 45; // the throw is as steep as the muzzle, within these
    float maxAngle = 45;

    void UpdateTarget(); // the weapon's target, and the throw angle of its selected slot

    void Created() override;
    void Started() override;
    void PhysicsStep() override { UpdateTarget(); }

protected:
    void HookEvents() override;
    void UnhookEvents() override;

private:
    void HandleFireStarted(Weapon& sender);
    void HandleFireStopped(Weapon&) { setEnabled(false); }

    Engine::Ref<Weapon> weapon_;
};

} // namespace Olvex::Framework::Weapons
