#include "engine/canvas/ShadowEffect.h"

namespace Engine {

void ShadowEffect::setColor(const Color& color) {
    if (Replace(color_, color)) NoteChange();
}

void ShadowEffect::setDistance(const Vector2& distance) {
    if (Replace(distance_, distance)) NoteChange();
}

std::vector<Vector2> OutlineEffect::offsets() const {
    const auto [x, y] = distance();
    return {{x, y}, {x, -y}, {-x, y}, {-x, -y}};
}

} // namespace Engine
