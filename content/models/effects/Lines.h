// Effects that connect two points: shots, beams, laser sights, throws and ropes.
#pragma once

#include "engine/objects/Object.h"
#include "engine/picture/renderers/LineRenderer.h"

namespace Olvex::Content::Effects {

enum class Line {
    Shot,  // the path of a sniper's bullet
    Beam,  // electric
    Laser, // a laser sight
    Arc,   // the path of a planned throw
    Rope,
};

// Adds a LineRenderer that looks like the given kind of line. The caller sets its points.
Engine::LineRenderer& AddLine(Engine::Object& object, Line id);

// Adds a child "Tracer", a streak behind the parent's origin along z. It begins at the point where it was activated and
// grows to its full length. It is wider far from the main camera, to remain visible, and redder for the enemy.
Engine::Object& AddTracer(Engine::Object& parent, bool opponent = false);

} // namespace Olvex::Content::Effects
