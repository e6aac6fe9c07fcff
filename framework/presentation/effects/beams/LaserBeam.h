// A laser that ends at the first obstacle.
#pragma once

#include <vector>

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "engine/objects/LayerMask.h"

namespace Olvex::Framework::Effects {

class Beam;

// Points along its object's z axis. The Beams on the objects below show it. They are hidden until the first physics
// step has determined their length.
class LaserBeam : public Engine::Component {
public:
    Engine::Ref<Engine::Object> endEffect; // shown at the point of the hit; may be none
    float maxLength = 50;
    bool collision = false;   // false: passes through everything
    bool rotateEffect = true; // turn the effect into the direction of the surface's normal
    Engine::LayerMask layerMask{0x0FFF'FFFF};

    void SetBeams(bool enable); // shows or hides the beams and the effect
    const std::vector<Engine::Ref<Beam>>& beams() const { return beams_; }

    bool isHit() const { return isHit_; }
    const Engine::Vector3& hitPoint() const { return hitPoint_; } // kept while nothing is hit
    const Engine::Vector3& hitNormal() const { return hitNormal_; }
    float hitDistance() const { return hitDistance_; } // without a hit, maxLength

    void Enabled() override { SetBeams(false); }
    void Started() override;
    void PhysicsStep() override;

private:
    void Cast();
    void ShowBeams();
    void ShowEffect();

    std::vector<Engine::Ref<Beam>> beams_;
    bool beamEnable_ = true;
    bool isHit_ = false;
    Engine::Vector3 hitPoint_;
    Engine::Vector3 hitNormal_;
    float hitDistance_ = 0;
};

} // namespace Olvex::Framework::Effects
