// A material that turns a graphic grey, for things that are locked or disabled.
#pragma once

#include "engine/picture/materials/Material.h"

namespace Engine {

Ref<Material> GreyMaterial(); // shared

} // namespace Engine
