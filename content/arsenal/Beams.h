// Builders for lines that move: electric beams, ropes, and the arc that shows where a throw will land.
#pragma once

#include "engine/objects/Object.h"
#include "framework/presentation/effects/beams/LaserBeam.h"
#include "framework/presentation/effects/beams/ProjectileCurve.h"
#include "framework/presentation/effects/motion/SwingRope.h"

namespace Olvex::Content::Arsenal {

// Adds a child "Beam" that points along z: a wave surrounded by lightning. It ends in sparks where it hits something on
// the given layers.
Framework::Effects::LaserBeam& AddBeam(Engine::Object& parent, float length, Engine::LayerMask layers);

// Adds a child "Rope" that hangs from its parent. Whatever the rope carries is to be placed at its `hangingSpot`.
Framework::Dynamics::SwingRope& AddRope(Engine::Object& parent, float length);

// Draws the path of a planned throw, and marks where it will land.
class ThrowArc : public Engine::Component {
public:
    static ThrowArc& Add(Engine::Object& parent); // as a child "Curve", which is inactive until Show

    // Hides the arc if no throw with this angle reaches `to`.
    void Show(const Engine::Vector3& from, const Engine::Vector3& to, float throwAngle);
    void Hide() { object().setActive(false); }

    Engine::Ref<Framework::Effects::ProjectileCurve> curve;
    Engine::Ref<Engine::Object> marker;
};

} // namespace Olvex::Content::Arsenal
