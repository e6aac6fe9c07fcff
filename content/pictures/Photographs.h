// Pictures that are taken of the models, on nothing and all in one light. Without a painter they are empty.
#pragma once

#include "content/models/Daylight.h"
#include "engine/base/Ref.h"
#include "engine/math/Vector2.h"
#include "engine/picture/painting/Bitmap.h"

namespace Engine {
class Material;
}

namespace Olvex::Content::Pictures {

// Brighter than any day, because the screens are dark.
inline constexpr Daylight StudioLight{.sunHeight = 34,
                                      .sunHeading = 32,
                                      .sun = 0xfff0d8,
                                      .sunIntensity = 0.72f,
                                      .fromAbove = 0xb4bfd9,
                                      .fromBelow = 0x8c8490,
                                      .fogEnd = 0};

Engine::Ref<Engine::Material> DummyMaterial(); // of a figure that only shows off what it wears

Engine::Bitmap PhotographBuddy(int index, const Engine::Vector2& size); // of the soldiers, from the belt up

} // namespace Olvex::Content::Pictures
