// Aims a throwing weapon at the point that its holder looks at.
#pragma once

#include "engine/objects/LayerMask.h"
#include "framework/core/DynamicBehaviour.h"

namespace Olvex::Framework::Weapons {

class Weapon;

// Belongs beside the weapon. Enabled while the weapon fires.
class CurveWeaponAsist : public DynamicBehaviour {
public:
    Engine::Ref<Engine::Object> aimDirection; // a camera or a head; its forward axis is the line of sight
    Engine::LayerMask layers{0x00FF'FFFF};    // the layers that the line of sight can hit
    float maxDistance = 100;
    float minAngle = 45; // limits for the throw's angle, which otherwise follows the muzzle
    float maxAngle = 45;

    void UpdateTarget(); // sets the weapon's target and the throw angle of its selected slot

    void Created() override;
    void Started() override;
    void PhysicsStep() override { UpdateTarget(); }

protected:
    void HookEvents() override;

private:
    void HandleFireStarted(Weapon& sender);
    void HandleFireStopped(Weapon&) { setEnabled(false); }

    Engine::Ref<Weapon> weapon_;
};

} // namespace Olvex::Framework::Weapons
