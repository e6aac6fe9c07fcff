// Shakes all cameras with each shot of the weapon on the same object.
#pragma once

#include "framework/core/StaticBehaviour.h"
#include "framework/gameplay/cameras/CameraShakeParams.h"

namespace Olvex::Framework::Weapons {

class Weapon;
struct WeaponShootEventArgs;

class ShakeOnFire : public StaticBehaviour {
public:
    CameraShakeParams shake;

    void ValuesEdited() override { shake.Validate(); }

protected:
    void GetReferences() override;
    void HookEvents() override;

private:
    void HandleShoot(Weapon& sender, const WeaponShootEventArgs& args);

    Engine::Ref<Weapon> weapon_;
};

} // namespace Olvex::Framework::Weapons
