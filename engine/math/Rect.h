// A rectangle with horizontal and vertical sides, given by its corner with the least x and y and its size.
#pragma once

#include "engine/math/Vector2.h"

namespace Engine {

struct Rect {
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    constexpr Rect() = default;
    constexpr Rect(float x, float y, float width, float height) : x(x), y(y), width(width), height(height) {}
    constexpr Rect(const Vector2& position, const Vector2& size) : Rect(position.x, position.y, size.x, size.y) {}
    static constexpr Rect FromCorners(const Vector2& min, const Vector2& max) { return {min, max - min}; }

    constexpr float xMax() const { return x + width; }
    constexpr float yMax() const { return y + height; }
    constexpr Vector2 position() const { return {x, y}; }
    constexpr Vector2 size() const { return {width, height}; }
    constexpr Vector2 min() const { return {x, y}; }
    constexpr Vector2 max() const { return {xMax(), yMax()}; }
    constexpr Vector2 center() const { return {x + width * 0.5f, y + height * 0.5f}; }

    // Adjacent rectangles share no point: the sides at the least x and y are part of a rectangle, the other two aren't.
    constexpr bool Contains(const Vector2& point) const {
        return point.x >= x && point.y >= y && point.x < xMax() && point.y < yMax();
    }
    constexpr bool Overlaps(const Rect& other) const {
        return x < other.xMax() && other.x < xMax() && y < other.yMax() && other.y < yMax();
    }

    bool operator==(const Rect&) const = default;
};

} // namespace Engine
