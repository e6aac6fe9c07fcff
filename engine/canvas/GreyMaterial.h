// Takes the colour out of what a graphic shows: for things that are locked or switched off.
#pragma once

#include "engine/picture/materials/Material.h"

namespace Engine {

Ref<Material> GreyMaterial(); // shared

} // namespace Engine
