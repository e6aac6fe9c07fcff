// The recoil of a weapon's model.
#pragma once

#include "engine/math/Vector3.h"
#include "framework/core/DynamicBehaviour.h"

namespace Olvex::Framework {
class Fading;
}

namespace Olvex::Framework::Weapons {

class Weapon;
struct WeaponShootEventArgs;

// Each shot moves the object away and back, as fast as the Fading on the same object fades. Its startValue must be 0.
class WeaponKick : public DynamicBehaviour {
public:
    Engine::Ref<Weapon> weapon;
    bool positionEnable = true;
    bool rotationEnable = false;
    bool scaleEnable = false;

    // The change at the peak of the recoil.
    Engine::Vector3 deltaPosition; // in the object's local space
    Engine::Vector3 deltaRotation; // degrees
    Engine::Vector3 deltaScale;

    void SaveAsRestPoint(); // saves the object's present pose; also called at the start

    void Started() override { SaveAsRestPoint(); }
    void FrameStep() override;

protected:
    void GetReferences() override;
    void HookEvents() override;

private:
    void HandleShoot(Weapon& sender, const WeaponShootEventArgs& args);
    void Pose(float kick); // from 0, at rest, to 1

    Engine::Ref<Fading> fading_;
    bool kicked_ = false; // the object isn't back at rest yet
    Engine::Vector3 restPosition_;
    Engine::Vector3 restAngles_;
    Engine::Vector3 restScale_;
};

} // namespace Olvex::Framework::Weapons
