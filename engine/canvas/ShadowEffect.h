// Draws the graphics of an object once more behind them, in one colour.
#pragma once

#include <span>

#include "engine/canvas/CanvasComponent.h"
#include "engine/math/Color.h"
#include "engine/math/Vector2.h"

namespace Engine {

class ShadowEffect : public CanvasComponent {
public:
    const Color& color() const { return color_; } // as opaque as the graphic at most
    void setColor(const Color& color);
    const Vector2& distance() const { return distance_; }
    void setDistance(const Vector2& distance);

    virtual std::span<const Vector2> directions() const; // times the distance: one for each time that it is drawn

private:
    Color color_{0, 0, 0, 0.5f};
    Vector2 distance_{1, -1};
};

// In eight directions, so that also thin strokes and sharp corners have it all around.
class OutlineEffect : public ShadowEffect {
public:
    std::span<const Vector2> directions() const override;
};

} // namespace Engine
