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

// Each shot takes its object out of its rest and back, at the pace of the Fading beside it, which starts at 0.
class WeaponKick : public DynamicBehaviour {
public:
    Engine::Ref<Weapon> weapon;
    bool positionEnable = true;
    bool rotationEnable = false;
    bool scaleEnable = false;

    // At the height of the kick.
    Engine::Vector3 deltaPosition; // along the object's own axes
    Engine::Vector3 deltaRotation; // degrees
    Engine::Vector3 deltaScale;

    void SaveAsRestPoint(); // how the object stands now; done at the start

    void Started() override { SaveAsRestPoint(); }
    void FrameStep() override;

protected:
    void GetReferences() override;
    void HookEvents() override;
    void UnhookEvents() override;

private:
    void HandleShoot(Weapon& sender, const WeaponShootEventArgs& args);
    void Pose(float kick); // 0: at rest

    Engine::Ref<Fading> fading_;
    bool kicked_ = false; // and not yet back
    Engine::Vector3 restPosition_;
    Engine::Vector3 restAngles_;
    Engine::Vector3 restScale_;
};

} // namespace Olvex::Framework::Weapons
