// Shows a line through points, as a band that faces the camera.
#pragma once

#include <span>

#include "engine/picture/renderers/Renderer.h"

namespace Engine {

class LineRenderer : public Renderer {
public:
    float startWidth = 0.1f;
    float endWidth = 0.1f;
    Color startColor = Color::White;
    Color endColor = Color::White;
    bool inWorld = false; // the points are in the world, else in the object's own space

    const std::vector<Vector3>& points() const { return points_; }
    void setPoints(std::span<const Vector3> points) { points_.assign(points.begin(), points.end()); }
    void setCount(size_t count) { points_.resize(count); }
    void setPoint(size_t index, const Vector3& point); // throws if there is no such point

    std::optional<Box> bounds() const override;

private:
    bool flows() const override { return true; }

    std::vector<Vector3> points_{Vector3::Zero, Vector3::Forward};
};

} // namespace Engine
