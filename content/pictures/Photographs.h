// Pictures that are taken of the 3D models, without a background and all in the same light. Only those of maps show the
// map's own sky and light. All are empty if nothing can be drawn.
#pragma once

#include "content/models/Daylight.h"
#include "engine/base/Ref.h"
#include "engine/math/Vector2.h"
#include "engine/picture/painting/Bitmap.h"

namespace Engine {
class Material;
}

namespace Olvex::Content::Pictures {

// This light is brighter than that of any map, since the screens are dark.
inline constexpr Daylight StudioLight{.sunHeight = 34,
                                      .sunHeading = 32,
                                      .sun = 0xfff0d8,
                                      .sunIntensity = 0.72f,
                                      .fromAbove = 0xb4bfd9,
                                      .fromBelow = 0x8c8490,
                                      .fogEnd = 0};

Engine::Ref<Engine::Material> DummyMaterial(); // for a figure that only presents clothes

Engine::Bitmap PhotographBuddy(int index, const Engine::Vector2& size); // a soldier, from the belt up

} // namespace Olvex::Content::Pictures
