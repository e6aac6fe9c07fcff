// What is left of a machine: the same parts, knocked askew, dented and burnt.
#pragma once

#include "content/models/machines/Rig.h"

namespace Olvex::Content {

// A new mesh without bones or a side's colour, which lies on the ground at its origin. Its body is turned by `tilt`.
Engine::Ref<Engine::Mesh> MakeWreck(const Rigged& machine, const Vector3& tilt);

} // namespace Olvex::Content
