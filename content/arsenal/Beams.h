// Lines that move: electric beams, the arc of a throw, ropes.
#pragma once

#include "engine/objects/Object.h"
#include "framework/presentation/effects/beams/LaserBeam.h"
#include "framework/presentation/effects/beams/ProjectileCurve.h"
#include "framework/presentation/effects/motion/SwingRope.h"

namespace Olvex::Content::Arsenal {

// A child "Beam" along z: a wave with lightning about it, which ends in sparks at what is on the layers.
Framework::Effects::LaserBeam& AddBeam(Engine::Object& parent, float length, Engine::LayerMask layers);

// A child "Rope" that hangs from its parent. What it carries is put at its `hangingSpot`.
Framework::Dynamics::SwingRope& AddRope(Engine::Object& parent, float length);

// Shows how a throw will fly, and where it will land.
class ThrowArc : public Engine::Component {
public:
    static ThrowArc& Add(Engine::Object& parent); // on a child "Curve", which is inactive until it is shown

    void Show(const Engine::Vector3& from, const Engine::Vector3& to, float throwAngle); // none where no throw gets
    void Hide() { object().setActive(false); }

    Engine::Ref<Framework::Effects::ProjectileCurve> curve;
    Engine::Ref<Engine::Object> marker;
};

} // namespace Olvex::Content::Arsenal
