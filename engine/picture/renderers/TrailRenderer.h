// Shows where its object has been, as a band that faces the camera.
#pragma once

#include "engine/picture/renderers/Renderer.h"

namespace Engine {

class TrailRenderer : public Renderer {
public:
    float lifeTime = 1;      // seconds until a point has faded
    float step = 0.1f;       // how far the object moves from one point to the next
    float startWidth = 0.1f; // at the object
    float endWidth = 0.1f;
    Color startColor = Color::White;
    Color endColor = Color::White;
    bool emitting = true; // else the trail that is there fades

    struct Point {
        Vector3 position; // in the world
        float age = 0;
        bool begins = false; // a new stretch: nothing joins it to the point before
    };
    const std::vector<Point>& points() const { return points_; } // the oldest first
    void Clear() { points_.clear(); }

    std::optional<Box> bounds() const override;

    void Enabled() override;
    void LateStep() override;

private:
    bool flows() const override { return true; }

    std::vector<Point> points_; // while it emits, the last point moves with the object
    Transient<bool> drawing_;
};

} // namespace Engine
