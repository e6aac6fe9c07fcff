// Draws the graphics of an object again behind them in one colour, as a shadow.
#pragma once

#include <span>

#include "engine/canvas/CanvasComponent.h"
#include "engine/math/Color.h"
#include "engine/math/Vector2.h"

namespace Engine {

class ShadowEffect : public CanvasComponent {
public:
    const Color& color() const { return color_; } // drawn at most as opaque as the graphic
    void setColor(const Color& color);
    const Vector2& distance() const { return distance_; }
    void setDistance(const Vector2& distance);

    virtual std::span<const Vector2> directions() const; // one for each copy; the distance is multiplied by it

private:
    Color color_{0, 0, 0, 0.5f};
    Vector2 distance_{1, -1};
};

// An outline: copies in eight directions, so that thin strokes and sharp corners have it on all sides.
class OutlineEffect : public ShadowEffect {
public:
    std::span<const Vector2> directions() const override;
};

} // namespace Engine
