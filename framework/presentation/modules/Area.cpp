/*
 * Tests points against a polygon seen from above and moves outside points to its border. The
 * corners are read from the children at each call, so moving a child changes the area at once.
 * BringInside goes from the nearest corner to one of its two edges and then to the nearest point
 * on that edge.
 */
#include "framework/presentation/modules/Area.h"

#include "engine/objects/Object.h"
#include "framework/core/values/MathHelper.h"

namespace Olvex::Framework::Modules {

using Engine::Vector3;

namespace {

constexpr int FewestCorners = 3;

} // namespace

int Area::cornerCount() const { return static_cast<int>(object().children().size()); }

Vector3 Area::corner(int index) const {
    if (index < 0 || index >= cornerCount()) throw Engine::OutOfRange("the area has no such corner");
    return object().children()[static_cast<size_t>(index)]->place().position();
}

// Counts the edges that a ray along the x axis crosses. A corner on the ray counts only for the edge below it,
// so that it isn't counted twice.
Area::PointState Area::GetState(const Vector3& point) const {
    const int count = cornerCount();
    if (count < FewestCorners) return PointState::Outside;
    bool inside = false;
    for (int i = 0; i < count; ++i) {
        // Both ends are taken relative to the point, which makes the point the origin. The first
        // edge joins the last corner to corner 0 and so closes the outline.
        const Vector3 from = corner((i + count - 1) % count) - point;
        const Vector3 to = corner(i) - point;
        if (!Between(0, from.z, to.z)) continue;
        // The cross product tells on which side of the edge the origin lies; 0 means on its line.
        // An edge from (2, -1) to (2, 1) gives 4 and rises in z, so the ray towards larger x
        // crosses it. The same edge at x = -2 gives -4 and isn't counted.
        const float side = from.x * to.z - from.z * to.x;
        if (side == 0 && Between(0, from.x, to.x)) return PointState::OnEdge;
        if (std::min(from.z, to.z) < 0 && (from.z < to.z) == (side > 0)) inside = !inside;
    }
    return inside ? PointState::Inside : PointState::Outside;
}

bool Area::IsInside(const Vector3& point) const {
    if (GetState(point) == PointState::Outside) return false;
    // Corner 0 exists here, since GetState finds everything outside when there are fewer than
    // three corners. In a square from 0 to 4, the point (0, 2) passes the test below and (4, 2)
    // doesn't.
    Vector3 max = corner(0);
    for (int i = 1; i < cornerCount(); ++i) max = Vector3::Max(max, corner(i));
    return point.x < max.x && point.z < max.z;
}

Vector3 Area::BringInside(const Vector3& point) const {
    if (cornerCount() < FewestCorners || IsInside(point)) return point;
    return GetClosestPointInSegment(ClosestSegment(point), point);
}

int Area::ClosestPointIndex(const Vector3& point) const {
    const auto distance = [&](int index) { return MathHelper::HorizontalSqrDistance(point, corner(index)); };
    int closest = -1;
    for (int i = 0; i < cornerCount(); ++i) {
        // The strict comparison keeps the lower index when two corners are equally near.
        if (closest < 0 || distance(i) < distance(closest)) closest = i;
    }
    return closest;
}

Area::Segment Area::ClosestSegment(const Vector3& point) const {
    const int count = cornerCount();
    // Without corners the segment is {0, 0}. GetClosestPointInSegment checks the count itself
    // before it reads a corner.
    if (count == 0) return {};
    const int closest = ClosestPointIndex(point);
    const int next = (closest + 1) % count;
    const int previous = (closest + count - 1) % count;
    const auto angleTo = [&](int other) { return GetAngle(point, corner(closest), corner(other)); };
    return {closest, angleTo(next) < angleTo(previous) ? next : previous};
}

Vector3 Area::GetClosestPointInSegment(const Segment& segment, const Vector3& point) const {
    if (cornerCount() == 0) return point;
    return NearestPointOnLine(corner(segment.p1), corner(segment.p2), point);
}

Vector3 Area::NearestPointOnLine(const Vector3& a, const Vector3& b, const Vector3& point) {
    const Vector3 along = MathHelper::HorizontalDirection(a, b);
    const float squaredLength = along.squaredLength();
    // The share is clamped so that the result doesn't pass either end. Two corners at the same
    // place give a length of 0, and the check then avoids a division by zero and yields `a`.
    const float share = squaredLength > 0 ? Engine::Math::Clamp01(Vector3::Dot(along, point - a) / squaredLength) : 0;
    return Vector3(a.x, point.y, a.z) + along * share;
}

float Area::GetAngle(const Vector3& p1, const Vector3& p2, const Vector3& p3) {
    // The difference isn't wrapped: directions at -170 and 170 degrees give 340 degrees, in
    // radians.
    return std::atan2(p3.z - p1.z, p3.x - p1.x) - std::atan2(p2.z - p1.z, p2.x - p1.x);
}

void Area::DrawMarkers() {
    Engine::Markers::setColor(color);
    for (int i = 0; i < cornerCount(); ++i) Engine::Markers::DrawLine(corner(i), corner((i + 1) % cornerCount()));
}

} // namespace Olvex::Framework::Modules
