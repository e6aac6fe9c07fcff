/*
 * Ages the trail's points each frame, drops expired ones from the front and lets the last point
 * follow the object, until it is far enough from the one before to be left behind.
 */
#include "engine/picture/renderers/TrailRenderer.h"

#include "engine/objects/Object.h"
#include "engine/time/Time.h"

namespace Engine {

void TrailRenderer::Enabled() {
    Renderer::Enabled();
    Clear();
    drawing_ = false;
}

void TrailRenderer::LateStep() {
    for (Point& point : points_) point.age += Time::frameTime();
    const auto lives = [&](const Point& point) { return point.age < lifeTime; };
    points_.erase(points_.begin(), std::find_if(points_.begin(), points_.end(), lives));
    if (!emitting) {
        drawing_ = false;
        return;
    }
    const Vector3 position = place().position();
    const bool begins = !*drawing_ || points_.empty();
    // With a step of 0.1 and points at 0 and 0.06, reaching 0.12 leaves the one at 0.06 in place
    // and adds a new last point. The first point of a stretch is never moved.
    const bool fixed = !begins && (points_.size() < 2 || points_.back().begins ||
                                   Vector3::Distance(points_[points_.size() - 2].position, position) >= step);
    if (begins || fixed) points_.push_back({position, 0, begins});
    if (!begins) points_.back() = {position, 0, points_.back().begins};
    drawing_ = true;
}

std::optional<Box> TrailRenderer::bounds() const {
    if (points_.size() < 2) return std::nullopt;
    Box box(points_.front().position, Vector3::Zero);
    for (const Point& point : points_) box.Encapsulate(point.position);
    box.extents += Vector3::One * (std::max(startWidth, endWidth) * 0.5f);
    return box;
}

} // namespace Engine
