/*
 * Calculates headings, angles, distances, intersections, camera view sizes and canvas areas, and
 * formats or rescales numbers. The functions keep no state; their results depend on the arguments
 * and, in a few cases, on the display or the game time. Overloads that take a camera or a
 * direction read the numbers from it and pass them to a plain version, so the formula stands in
 * one place. The line and triangle tests share the signed Cross, and the perspective functions
 * share HalfHeightAtOne.
 */
#include "framework/core/values/MathHelper.h"

#include <algorithm>

#include "engine/base/Errors.h"
#include "engine/canvas/Canvas.h"
#include "engine/math/Box.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Ray.h"
#include "engine/math/Rect.h"
#include "engine/math/Round.h"
#include "engine/objects/Place.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "engine/text/NumberText.h"
#include "engine/time/Time.h"
#include "framework/ui/RectTransformData.h"

namespace Olvex::Framework::MathHelper {

using Engine::Box;
using Engine::Camera;
using Engine::Rect;
namespace Math = Engine::Math;

namespace {

// The z axis becomes y of the result, so code for two dimensions can be used on the ground.
Vector2 OnGround(const Vector3& vector) { return {vector.x, vector.z}; }

// Positive if b lies counterclockwise from a with y pointing up, negative if clockwise, 0 if they
// are parallel. Its size is twice the area of the triangle between them.
constexpr float Cross(const Vector2& a, const Vector2& b) { return a.x * b.y - a.y * b.x; }

// Where the second line crosses the first: 0 at the start of the first, 1 at its end.
std::optional<float> WhereCrossed(const Vector2& line1Start, const Vector2& line1End, const Vector2& line2Start,
                                  const Vector2& line2End) {
    const Vector2 line2 = line2End - line2Start;
    const float spread = Cross(line1End - line1Start, line2);
    if (spread == 0) return {}; // parallel, or a line of length 0
    // For a first line from (0, 0) to (4, 0) and a second from (1, -1) to (1, 1), spread is 8 and
    // the other product 2, which gives 0.25: the point (1, 0).
    return Cross(line2Start - line1Start, line2) / spread;
}

// The angle is the whole opening in degrees, hence the half: 90 degrees give tan(45) = 1.
float HalfHeightAtOne(float fieldOfView) { return std::tan(fieldOfView * 0.5f * Math::RadiansPerDegree); }

} // namespace

// ---- On the ground ----

float HorizontalAngle(const Vector3& direction) { return HorizontalAngle(direction.x, direction.z); }

// x comes first, unlike in the usual atan2(y, x), so that the angle starts at +z and (1, 0) gives
// 90.
float HorizontalAngle(float x, float z) { return std::atan2(x, z) * Math::DegreesPerRadian; }

float HorizontalAngle(const Vector3& a, const Vector3& b) { return Vector2::Angle(OnGround(a), OnGround(b)); }

// Measures against the direction's own projection on the ground. That angle has no sign, so y
// supplies it: (0, -1, 1) gives -45.
float VerticalAngle(const Vector3& direction) {
    return Vector3::Angle(direction, {direction.x, 0, direction.z}) * Math::Sign(direction.y);
}

Vector3 HorizontalDirectionNormalized(const Vector3& from, const Vector3& to) {
    return HorizontalDirection(from, to).normalized();
}

float NormalizeAndMagnitude(Vector3& vector) {
    // Must be read before Normalize changes the vector. A length up to ShortestLength is returned
    // as 0, not as the tiny value.
    const float length = vector.length();
    vector.Normalize();
    return length > Math::ShortestLength ? length : 0;
}

float NormalizeAndMagnitudeH(Vector3& vector) {
    vector.y = 0;
    return NormalizeAndMagnitude(vector);
}

// ---- Angles ----

float ClampAngle180(float angle) {
    // fmod keeps the sign and leaves less than one turn, so a single correction is enough: 270
    // becomes -90, and -200 becomes 160. Both -180 and 180 stay as they are.
    const float turn = std::fmod(angle, 360.0f);
    return turn > 180 ? turn - 360 : turn < -180 ? turn + 360 : turn;
}

float ClampAngle360(float angle) {
    const float turn = std::fmod(angle, 360.0f);
    if (turn < 0) return turn + 360;
    // Whole positive turns end at 360 instead of 0, so 360 and 720 both give 360, while 0 and -360
    // give 0.
    return turn == 0 && angle > 0 ? 360 : turn;
}

float LerpAngle(float angle1, float angle2, float t) {
    angle1 = ClampAngle360(angle1);
    angle2 = ClampAngle360(angle2);
    // Raises the smaller angle by a turn if the way between them is longer than half a turn. From
    // 350 to 10, the target becomes 370 and the middle is 360, so results may exceed 360. At most
    // one of the two lines takes effect.
    if (angle2 - angle1 > 180) angle1 += 360;
    if (angle1 - angle2 > 180) angle2 += 360;
    return Math::Lerp(angle1, angle2, t);
}

float AngleAroundAxis(const Vector3& a, const Vector3& b, const Vector3& axis) {
    const Vector3 from = Vector3::ProjectOnPlane(a, axis);
    const Vector3 to = Vector3::ProjectOnPlane(b, axis);
    const float angle = Vector3::Angle(from, to);
    // Vector3::Angle has no sign. It comes from whether the cross product points along the axis or
    // against it: from +z to +x around +y is 90, and the reverse is -90. The length of the axis
    // doesn't affect the sign.
    return Vector3::Dot(axis, Vector3::Cross(from, to)) < 0 ? -angle : angle;
}

// ---- In space ----

Vector3 ProjectPointOnLine(const Vector3& point, const Vector3& lineStart, const Vector3& lineDirection) {
    return lineStart + Vector3::Project(point - lineStart, lineDirection);
}

float DistanceToLine(const Engine::Ray& ray, const Vector3& point) {
    // The length of the cross product is the distance only if ray.direction has length 1;
    // otherwise it is scaled by that length.
    return Vector3::Cross(ray.direction, point - ray.origin).length();
}

Vector3 RotatePointAroundPivot(const Vector3& point, const Vector3& pivot, const Vector3& angles) {
    return pivot + Engine::Quaternion::Euler(angles) * (point - pivot);
}

Box GetOccupiedSpace(const Box& bounds, const Engine::Place& place) {
    // Starts at the transformed centre, which is inside the result anyway. A box starting at the
    // world's origin would stretch to include it.
    Box space(place.PointToWorld(bounds.center), Vector3::Zero);
    for (int corner = 0; corner < 8; ++corner) {
        // The three bits of the number choose the side on each axis: corner 5 is binary 101 and
        // gives (1, -1, 1).
        const Vector3 sides(corner & 1 ? 1 : -1, corner & 2 ? 1 : -1, corner & 4 ? 1 : -1);
        space.Encapsulate(place.PointToWorld(bounds.center + Vector3::Scale(bounds.extents, sides)));
    }
    return space;
}

bool IsPointInOABB(const Vector3& point, const Box& bounds, const Engine::Place& place) {
    // In local space the box is aligned with the axes, so moving the point there replaces turning
    // the box.
    return bounds.Contains(place.PointToLocal(point));
}

std::vector<Vector3> GetCirclePath(int resolution, bool loop) {
    if (resolution < 3) throw Engine::ArgumentError("Invalid resolution - must be at least 3");
    std::vector<Vector3> path;
    float angle = 0;
    for (int i = 0; i < resolution; ++i) {
        // Starts at +z and turns towards +x. A resolution of 4 gives (0, 0, 1), (1, 0, 0), (0, 0,
        // -1) and (-1, 0, 0), apart from rounding.
        path.emplace_back(std::sin(angle), 0, std::cos(angle));
        angle += 2 * Math::Pi / static_cast<float>(resolution);
    }
    // Copies the point instead of calculating it from the summed angle, whose rounding errors
    // would keep the ends from being equal. CRSpline3D recognizes a loop by equal ends.
    if (loop) path.push_back(path.front());
    return path;
}

Vector2 Abs(const Vector2& vector) { return {std::abs(vector.x), std::abs(vector.y)}; }

Vector3 Abs(const Vector3& vector) { return {std::abs(vector.x), std::abs(vector.y), std::abs(vector.z)}; }

// ---- Cameras ----

float FrustumHeightAtDistance(float fieldOfView, float distance) { return HalfHeightAtOne(fieldOfView) * distance * 2; }

float FrustumHeightAtDistance(const Camera& camera, float distance) {
    return FrustumHeightAtDistance(camera.fieldOfView, distance);
}

float FrustumWidthAtDistance(float fieldOfView, float aspect, float distance) {
    return FrustumHeightAtDistance(fieldOfView, distance) * aspect;
}

float FrustumWidthAtDistance(const Camera& camera, float distance) {
    return FrustumWidthAtDistance(camera.fieldOfView, camera.aspect(), distance);
}

float FrameFrustumHeight(float fieldOfView, float frustumHeight) {
    // The inverse of FrustumHeightAtDistance: at 90 degrees a height of 10 needs a distance of 5.
    return frustumHeight * 0.5f / HalfHeightAtOne(fieldOfView);
}

float FrameFrustumHeight(const Camera& camera, float frustumHeight) {
    return FrameFrustumHeight(camera.fieldOfView, frustumHeight);
}

float FrameFrustumWidth(float fieldOfView, float aspect, float frustumWidth) {
    return FrameFrustumHeight(fieldOfView, frustumWidth / aspect);
}

float FrameFrustumWidth(const Camera& camera, float frustumWidth) {
    return FrameFrustumWidth(camera.fieldOfView, camera.aspect(), frustumWidth);
}

float OrthographicWidth(float orthographicSize, float screenWidth, float screenHeight) {
    // orthographicSize is half the visible height, hence the 2: size 5 on 1920 x 1080 gives about
    // 17.8.
    return orthographicSize * screenWidth / screenHeight * 2;
}

float OrthographicWidth(const Camera& camera) {
    const Rect screen = Engine::Display::area();
    return OrthographicWidth(camera.orthographicSize, screen.width, screen.height);
}

// ---- On a plane ----

std::optional<Vector2> LineLineIntersection(const Vector2& line1Start, const Vector2& line1End,
                                            const Vector2& line2Start, const Vector2& line2End) {
    const std::optional<float> part = WhereCrossed(line1Start, line1End, line2Start, line2End);
    if (!part) return {};
    // The part isn't limited to 0..1, so the point may lie outside both given stretches.
    return line1Start + (line1End - line1Start) * *part;
}

std::optional<Vector2> LineLineSegmentIntersection(const Vector2& line1Start, const Vector2& line1End,
                                                   const Vector2& line2Start, const Vector2& line2End) {
    if (line1Start == line2Start || line1End == line2Start || line1Start == line2End || line1End == line2End) return {};
    const Vector2 line1 = line1End - line1Start;
    // Both ends of the second segment on the same side of the first line means no crossing. This
    // limits the second segment; the range check of the part below limits the first. An end
    // exactly on the line counts with the side that isn't negative.
    if ((Cross(line1, line2Start - line1Start) < 0) == (Cross(line1, line2End - line1Start) < 0)) return {};
    const std::optional<float> part = WhereCrossed(line1Start, line1End, line2Start, line2End);
    if (!part || *part < 0 || *part > 1) return {};
    return line1Start + line1 * *part;
}

bool IsPointInTriangle(const Vector2& point, const Vector2& a, const Vector2& b, const Vector2& c) {
    // The point is inside if it is on the same side of all three edges, whichever way the corners
    // run. On an edge the product is 0, so such a point counts as inside only if the corners run
    // counterclockwise with y up.
    const bool side = Cross(point - b, a - b) < 0;
    return side == (Cross(point - c, b - c) < 0) && side == (Cross(point - a, c - a) < 0);
}

Vector3 Barycentric(const Vector2& point, const Vector2& a, const Vector2& b, const Vector2& c) {
    // The corners come first: their weights are known even if the triangle has no area.
    if (point == a) return {1, 0, 0};
    if (point == b) return {0, 1, 0};
    if (point == c) return {0, 0, 1};
    // Twice the area, with a sign that cancels out in the divisions. For a (0, 0), b (4, 0), c (0,
    // 4) and the point (1, 2) it is 16, and the weights are 0.25, 0.25 and 0.5. Outside the
    // triangle at least one weight is negative.
    const float area = Cross(b - a, c - a);
    const float ofB = Cross(point - a, c - a) / area;
    const float ofC = Cross(b - a, point - a) / area;
    return {1 - ofB - ofC, ofB, ofC};
}

Vector2 IntersectRectWithRayFromCenter(const Rect& rect, const Vector2& pointOnRay) {
    const Vector2 center = rect.center();
    const Vector2 direction = pointOnRay - center;
    // How many times the direction fits before it meets a vertical or horizontal edge; the smaller
    // number is met first. In a 4 x 2 rectangle, direction (1, 1) gives 2 and 1, so it leaves
    // through the top. A direction along one axis makes the other number infinite, which then
    // loses.
    const float toSide = rect.width * 0.5f / std::abs(direction.x);
    const float toTop = rect.height * 0.5f / std::abs(direction.y);
    if (toSide < toTop) return {direction.x > 0 ? rect.xMax() : rect.x, center.y + direction.y * toSide};
    return {center.x + direction.x * toTop, direction.y > 0 ? rect.yMax() : rect.y};
}

float DistancePointToRectangle(const Vector2& point, const Rect& rect) {
    // Limiting the point to the rectangle gives its nearest point: for (7, 8) and a rectangle from
    // (0, 0) to (4, 4) that is (4, 4), at distance 5.
    return Vector2::Distance(point, Vector2::Max(rect.min(), Vector2::Min(rect.max(), point)));
}

Rect Intersect(const Rect& a, const Rect& b) {
    const Rect shared = Rect::FromCorners(Vector2::Max(a.min(), b.min()), Vector2::Min(a.max(), b.max()));
    // Rectangles that only touch share a width or height of 0 and count as not overlapping.
    return shared.width > 0 && shared.height > 0 ? shared : Rect();
}

Rect Union(const Rect& a, const Rect& b) {
    return Rect::FromCorners(Vector2::Min(a.min(), b.min()), Vector2::Max(a.max(), b.max()));
}

// ---- Elements of a canvas ----

Rect GetScreenRect(const Engine::CanvasRect& rect, const Engine::Canvas& canvas) {
    const auto corners = rect.worldCorners();
    const float screenHeight = Engine::Display::area().height;
    const auto fromTop = [&](const Vector3& corner) {
        const Vector2 point = canvas.ToScreen(corner);
        return Vector2(point.x, screenHeight - point.y);
    };
    // Turning y over makes corner 1 the minimum and corner 3 the maximum, so these must be the top
    // left and bottom right ones.
    return Rect::FromCorners(fromTop(corners[1]), fromTop(corners[3]));
}

RectTransformData GetRelative(const Engine::CanvasRect& rect) {
    RectTransformData layout;
    layout.CopyFrom(rect);
    const Engine::CanvasRect* parent = rect.parent();
    const Rect outer = parent ? parent->rect() : Rect();
    // Also catches a missing parent, whose area is empty, before parent is used below. Without an
    // area there is nothing to divide by, so the copied layout is returned.
    if (outer.width <= 0 || outer.height <= 0) return layout;

    Vector2 min(Math::Infinity, Math::Infinity);
    Vector2 max = -min;
    for (const Vector3& corner : rect.worldCorners()) {
        // The corner as a share of the parent's area: 50 from the left of a parent 200 wide is
        // 0.25. Taking all corners also encloses a rotated element.
        const Vector2 point = Divide(parent->place().PointToLocal(corner).xy() - outer.min(), outer.size());
        min = Vector2::Min(min, point);
        max = Vector2::Max(max, point);
    }
    return {rect.pivot(), min, max, Vector2::Zero, Vector2::Zero};
}

// ---- Numbers and time ----

void Normalize(std::vector<float>& values, float minNormalizedValue, float maxNormalizedValue) {
    // Each search starts at the opposite limit, which takes part in the result. With limits 0 and
    // 1, the values 2, 4 and 6 leave lowest at 1 and become 0.2, 0.6 and 1.
    float highest = minNormalizedValue;
    float lowest = maxNormalizedValue;
    for (const float value : values) {
        highest = std::max(highest, value);
        lowest = std::min(lowest, value);
    }
    const float room = maxNormalizedValue - minNormalizedValue;
    for (float& value : values) {
        // Equal values within the limits have no spread to divide by, so each gets an equal share:
        // four times 0.5 becomes 0.25 in 0..1.
        const float part =
            highest > lowest ? (value - lowest) / (highest - lowest) : 1 / static_cast<float>(values.size());
        value = room * part + minNormalizedValue;
    }
}

std::string SizeSuffix(int64_t value, int decimalPlaces) {
    if (value < 0) throw Engine::ArgumentError("Bytes should not be negative (value)");
    static constexpr const char* Suffixes[] = {"bytes", "KB", "MB", "GB", "TB", "PB", "EB"};
    double number = static_cast<double>(value);
    size_t unit = 0;
    // The largest int64_t is about 8 EB, so unit can't go past the last suffix. 1536 becomes 1.5
    // with unit 1.
    for (; number >= 1024; ++unit) number /= 1024;
    return Engine::NumberText::Format("{0} {1}", Engine::Round::HalfToEven(number, decimalPlaces), Suffixes[unit]);
}

float TimeToNextUpdate() { return TimeToNextUpdate(Engine::Time::now()); }

// 12.25 gives 0.75, and exactly 12 gives 1.
float TimeToNextUpdate(float time) { return std::floor(time) - time + 1; }

} // namespace Olvex::Framework::MathHelper
