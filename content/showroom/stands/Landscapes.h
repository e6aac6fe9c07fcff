// Painted pictures for the stands that need some.
#pragma once

#include "engine/picture/materials/Texture.h"

namespace Olvex::Content {

// Ridges under a sky with the sun or the moon, 8 by 5.
enum class Landscape : uint8_t { Dawn, Noon, Storm, Dusk, Night };
Engine::Ref<Engine::Texture> PaintLandscape(Landscape landscape, int width);

} // namespace Olvex::Content
