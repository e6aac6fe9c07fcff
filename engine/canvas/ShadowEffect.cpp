/*
 * Holds the colour and distance of the copies and supplies their directions: a single diagonal for
 * a shadow, eight for an outline.
 */
#include "engine/canvas/ShadowEffect.h"

namespace Engine {

void ShadowEffect::setColor(const Color& color) {
    if (Replace(color_, color)) NoteChange();
}

void ShadowEffect::setDistance(const Vector2& distance) {
    if (Replace(distance_, distance)) NoteChange();
}

std::span<const Vector2> ShadowEffect::directions() const { return {&Vector2::One, 1}; }

std::span<const Vector2> OutlineEffect::directions() const {
    // Keeps the diagonals as long as the straight directions: (0.7071, 0.7071) has length 1.
    constexpr float slant = 0.7071f;
    static constexpr Vector2 all[] = {{1, 0},  {slant, slant},   {0, 1},  {-slant, slant},
                                      {-1, 0}, {-slant, -slant}, {0, -1}, {slant, -slant}};
    return all;
}

} // namespace Engine
