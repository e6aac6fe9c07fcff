// Painted landscapes, for stands that need some picture.
#pragma once

#include "engine/picture/materials/Texture.h"

namespace Olvex::Content {

// Mountain ridges under a sky with the sun or the moon. The picture's width and height are as 8 to 5.
enum class Landscape : uint8_t { Dawn, Noon, Storm, Dusk, Night };
Engine::Ref<Engine::Texture> PaintLandscape(Landscape landscape, int width);

} // namespace Olvex::Content
