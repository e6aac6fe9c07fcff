#include "engine/canvas/ShadowEffect.h"

#include "engine/canvas/Canvas.h"

namespace Engine {

void ShadowEffect::setColor(const Color& color) {
    color_ = color;
    NoteChange();
}

void ShadowEffect::setDistance(const Vector2& distance) {
    distance_ = distance;
    NoteChange();
}

void ShadowEffect::NoteChange() {
    if (const CanvasRect* rect = running() ? CanvasRect::Of(object()) : nullptr) Canvas::NoteChange(*rect);
}

std::vector<Vector2> OutlineEffect::offsets() const {
    const auto [x, y] = distance();
    return {{x, y}, {x, -y}, {-x, y}, {-x, -y}};
}

} // namespace Engine
