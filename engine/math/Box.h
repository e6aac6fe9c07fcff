// A box whose sides are parallel to the axes. Points on its faces count as inside.
#pragma once

#include <optional>

#include "engine/math/Vector3.h"

namespace Engine {

struct Matrix4;
struct Ray;

struct Box {
    Vector3 center;
    Vector3 extents; // half its size

    constexpr Box() = default;
    constexpr Box(const Vector3& center, const Vector3& size) : center(center), extents(size * 0.5f) {}
    static constexpr Box FromCorners(const Vector3& min, const Vector3& max) { return {(min + max) * 0.5f, max - min}; }

    constexpr Vector3 min() const { return center - extents; }
    constexpr Vector3 max() const { return center + extents; }
    constexpr Vector3 size() const { return extents * 2; }

    bool Contains(const Vector3& point) const;
    bool Intersects(const Box& other) const;
    Vector3 Nearest(const Vector3& point) const; // the point itself if it is inside
    float SquaredDistance(const Vector3& point) const;

    // The distance along the ray where it enters the box: 0 if it starts inside, none if it misses.
    std::optional<float> Hit(const Ray& ray) const;

    Box Transformed(const Matrix4& matrix) const; // the smallest box that contains all transformed corners

    // Grow the box just enough to contain the point or the other box.
    void Encapsulate(const Vector3& point);
    void Encapsulate(const Box& other);

    bool operator==(const Box&) const = default;
};

} // namespace Engine
