// Makes the wreck of a machine: the same parts, but tilted, dented and burnt.
#pragma once

#include "content/models/machines/Rig.h"

namespace Olvex::Content {

// Makes a new mesh without bones and without the colour of a side. It lies on the ground at its origin. `tilt` turns
// its body.
Engine::Ref<Engine::Mesh> MakeWreck(const Rigged& machine, const Vector3& tilt);

} // namespace Olvex::Content
