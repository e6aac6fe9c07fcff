// A laser pointer.
#pragma once

#include <optional>

#include "engine/objects/Component.h"
#include "engine/objects/LayerMask.h"

namespace Engine {
class LineRenderer;
}

namespace Olvex::Framework::Weapons {

class Weapon;

// Stands beside the weapon and a line of two local points. The line goes along the object's z axis, as far as the
// weapon's target is away, or without one up to what is in the way.
class WeaponLaser : public Engine::Component {
public:
    Engine::Ref<Engine::Object> laserPoint; // a child, seen at the end of the line when that meets something
    float minPointScale = 0.1f;             // at the weapon
    float maxPointScale = 1;                // at the range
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
