// A ray that ends at what it hits.
#pragma once

#include <vector>

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "engine/objects/LayerMask.h"

namespace Olvex::Framework::Effects {

class Beam;

// Points along its object's z axis, and is seen by the beams on the objects below it. They are hidden until it has
// looked how far they reach.
class LaserBeam : public Engine::Component {
public:
    Engine::Ref<Engine::Object> endEffect; // shown where it hits; may be none
    float maxLength = 50;
    bool collision = false;   // else it goes through everything
    bool rotateEffect = true; // the effect looks out of the surface
    Engine::LayerMask layerMask{0x0FFF'FFFF};

    void SetBeams(bool enable); // shows or hides them, with the effect
    const std::vector<Engine::Ref<Beam>>& beams() const { return beams_; }

    bool isHit() const { return isHit_; }
    const Engine::Vector3& hitPoint() const { return hitPoint_; } // of the last hit
    const Engine::Vector3& hitNormal() const { return hitNormal_; }
    float hitDistance() const { return hitDistance_; } // without a hit, its whole length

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
