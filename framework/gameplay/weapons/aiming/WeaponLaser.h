// The beam of a weapon's laser pointer.
#pragma once

#include <optional>

#include "engine/objects/Component.h"
#include "engine/objects/LayerMask.h"

namespace Engine {
class LineRenderer;
}

namespace Olvex::Framework::Weapons {

class Weapon;

// Belongs beside the weapon and a LineRenderer with two points in local space. The beam follows the object's z axis. It
// is as long as the distance to the weapon's target; without a target it ends at the first obstacle.
class WeaponLaser : public Engine::Component {
public:
    Engine::Ref<Engine::Object> laserPoint; // a child; shown at the end of the beam if that hits something
    float minPointScale = 0.1f;             // its scale right at the weapon
    float maxPointScale = 1;                // its scale at full range
    float range = 100;
    Engine::LayerMask layers;

    void Created() override;
    void PhysicsStep() override;

private:
    std::optional<float> AimDistance() const;

    Engine::Ref<Engine::LineRenderer> line_;
    Engine::Ref<Weapon> weapon_;
};

} // namespace Olvex::Framework::Weapons
