/*
 * Passes both queries to the current Ground and reduces its answers to a yes or no and to an
 * optional point.
 */
#include "engine/navigation/Navigation.h"

#include "engine/navigation/Ground.h"

namespace Engine {

bool Navigation::FindPath(const Vector3& from, const Vector3& to, NavigationPath& path) {
    Ground::Current().FindPath(from, to, Ground::onFoot(), path);
    return path.status == PathStatus::Complete;
}

std::optional<Vector3> Navigation::NearestPoint(const Vector3& point, float distance) {
    const Ground::Spot spot = Ground::Current().Nearest(point, Vector3::One * distance);
    // An offset of (3, 3, 0) stays within 4 on each axis but is 4.24 long, so the true distance is
    // checked too.
    if (!spot.polygon || Vector3::Distance(spot.point, point) > distance) return std::nullopt;
    return spot.point;
}

} // namespace Engine
