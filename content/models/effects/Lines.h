// Effects that reach from one place to another.
#pragma once

#include "engine/objects/Object.h"
#include "engine/picture/renderers/LineRenderer.h"

namespace Olvex::Content::Effects {

enum class Line {
    Shot,  // the whole way of a sniper's bullet
    Beam,  // electric
    Laser, // of a sight
    Arc,   // where a grenade will fly
    Rope,
};

// A line renderer on the object with that look. Its points are the caller's.
Engine::LineRenderer& AddLine(Engine::Object& object, Line id);

// A child "Tracer" that trails behind its parent's origin, along z. It grows out of the place where it was switched on,
// and is wider far from the main camera. The enemy's are redder.
Engine::Object& AddTracer(Engine::Object& parent, bool opponent = false);

} // namespace Olvex::Content::Effects
