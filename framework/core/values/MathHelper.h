// Geometry and number functions for the whole game. What engine/math offers isn't repeated here: the nearest point on a
// plane is Plane::nearest, a set of layers is a LayerMask.
#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/math/Vector3.h"

namespace Engine {
class Camera;
class Canvas;
class CanvasRect;
class Place;
struct Box;
struct Ray;
struct Rect;
} // namespace Engine
namespace Olvex::Framework {
struct RectTransformData;
}

namespace Olvex::Framework::MathHelper {

using Engine::Vector2;
using Engine::Vector3;

// These ignore heights. A heading is an angle on the ground: 0 towards +z, 90 towards +x.
float HorizontalAngle(const Vector3& direction); // the heading, -180..180
float HorizontalAngle(float x, float z);
float HorizontalAngle(const Vector3& a, const Vector3& b); // between two directions, 0..180
float VerticalAngle(const Vector3& direction);             // above the ground; 0 if it points straight up or down
constexpr float HorizontalSqrMagnitude(const Vector3& vector) { return vector.x * vector.x + vector.z * vector.z; }
inline float HorizontalMagnitude(const Vector3& vector) { return std::sqrt(HorizontalSqrMagnitude(vector)); }
constexpr float HorizontalSqrDistance(const Vector3& a, const Vector3& b) { return HorizontalSqrMagnitude(b - a); }
inline float HorizontalDistance(const Vector3& a, const Vector3& b) { return HorizontalMagnitude(b - a); }
constexpr Vector3 HorizontalDirection(const Vector3& from, const Vector3& to) {
    return {to.x - from.x, 0, to.z - from.z};
}
Vector3 HorizontalDirectionNormalized(const Vector3& from, const Vector3& to);

// Scales the vector to length 1, or to 0 if it is too short. Returns its former length.
float NormalizeAndMagnitude(Vector3& vector);
float NormalizeAndMagnitudeH(Vector3& vector); // sets y to 0 first

// Angles.
float ClampAngle180(float angle);                     // the same angle in -180..180
float ClampAngle360(float angle);                     // the same angle in 0..360
float LerpAngle(float angle1, float angle2, float t); // first maps both to 0..360, then turns the short way
float AngleAroundAxis(const Vector3& a, const Vector3& b, const Vector3& axis); // -180..180

// Points, lines and boxes in space.
Vector3 ProjectPointOnLine(const Vector3& point, const Vector3& lineStart, const Vector3& lineDirection);
float DistanceToLine(const Engine::Ray& ray, const Vector3& point); // the ray is taken as an infinite line
Vector3 RotatePointAroundPivot(const Vector3& point, const Vector3& pivot, const Vector3& angles);
// For a box in a transform's local space: its bounding box in world space, and whether it contains a world point.
Engine::Box GetOccupiedSpace(const Engine::Box& bounds, const Engine::Place& place);
bool IsPointInOABB(const Vector3& point, const Engine::Box& bounds, const Engine::Place& place);
std::vector<Vector3> GetCirclePath(int resolution, bool loop = false); // radius 1; a loop repeats its first point

// These work on each axis separately.
template <class Vector>
Vector SmoothStep(const Vector& from, const Vector& to, float t) {
    return from + (to - from) * Engine::Math::SmoothStep(0, 1, t);
}
Vector2 Abs(const Vector2& vector);
Vector3 Abs(const Vector3& vector);
constexpr Vector2 Divide(const Vector2& a, const Vector2& b) { return {a.x / b.x, a.y / b.y}; }
constexpr Vector3 Divide(const Vector3& a, const Vector3& b) { return {a.x / b.x, a.y / b.y, a.z / b.z}; }

// What a camera sees at a distance, and the distance at which it sees a given height or width.
float FrustumHeightAtDistance(float fieldOfView, float distance);
float FrustumHeightAtDistance(const Engine::Camera& camera, float distance);
float FrustumWidthAtDistance(float fieldOfView, float aspect, float distance);
float FrustumWidthAtDistance(const Engine::Camera& camera, float distance);
float FrameFrustumHeight(float fieldOfView, float frustumHeight);
float FrameFrustumHeight(const Engine::Camera& camera, float frustumHeight);
float FrameFrustumWidth(float fieldOfView, float aspect, float frustumWidth);
float FrameFrustumWidth(const Engine::Camera& camera, float frustumWidth);
float OrthographicWidth(float orthographicSize, float screenWidth, float screenHeight);
float OrthographicWidth(const Engine::Camera& camera);

// In two dimensions.
std::optional<Vector2> LineLineIntersection(const Vector2& line1Start, const Vector2& line1End,
                                            const Vector2& line2Start, const Vector2& line2End);
// Also none if the segments only share an end.
std::optional<Vector2> LineLineSegmentIntersection(const Vector2& line1Start, const Vector2& line1End,
                                                   const Vector2& line2Start, const Vector2& line2End);
bool IsPointInTriangle(const Vector2& point, const Vector2& a, const Vector2& b, const Vector2& c);
Vector3 Barycentric(const Vector2& point, const Vector2& a, const Vector2& b, const Vector2& c); // the corners' weights
Vector2 IntersectRectWithRayFromCenter(const Engine::Rect& rect, const Vector2& pointOnRay);     // where the ray exits
float DistancePointToRectangle(const Vector2& point, const Engine::Rect& rect);                  // 0 inside
Engine::Rect Intersect(const Engine::Rect& a, const Engine::Rect& b); // all 0 if they don't overlap
Engine::Rect Union(const Engine::Rect& a, const Engine::Rect& b);     // the smallest that contains both

// Elements of a user interface.
Engine::Rect GetScreenRect(const Engine::CanvasRect& rect, const Engine::Canvas& canvas); // in pixels from the top left
RectTransformData GetRelative(const Engine::CanvasRect& rect); // its present area as anchors, without offsets

// Numbers and time.
constexpr float MpsToKph(float metersPerSecond) { return metersPerSecond * 3.6f; }
constexpr float KphToMps(float kilometersPerHour) { return kilometersPerHour / 3.6f; }
// Scales the values so that the lowest becomes the minimum and the highest the maximum, unless all lie beyond one end.
void Normalize(std::vector<float>& values, float minNormalizedValue, float maxNormalizedValue);
std::string SizeSuffix(int64_t value, int decimalPlaces = 0); // "1.5 KB"
float TimeToNextUpdate();                                     // seconds to the next whole second of game time; never 0
float TimeToNextUpdate(float time);

// Bytes, counted from the lowest. An index beyond the last wraps around.
template <std::integral T>
constexpr uint8_t GetByte(T value, int index) {
    return static_cast<uint8_t>(value >> static_cast<unsigned>(index) % sizeof(T) * 8);
}
template <std::integral T>
constexpr T ReplaceByte(T value, int index, uint8_t replaceByte) {
    using Bits = std::make_unsigned_t<T>;
    const size_t shift = static_cast<unsigned>(index) % sizeof(T) * 8;
    return static_cast<T>((static_cast<Bits>(value) & ~(Bits{0xFF} << shift)) | Bits{replaceByte} << shift);
}

// Bits, counted from the lowest. The index wraps around at 32, even for narrower types.
template <std::integral T>
constexpr bool GetBit(T value, int index) {
    return static_cast<std::make_unsigned_t<T>>(value) >> (index & 31) & 1;
}
template <std::integral T>
constexpr T ReplaceBit(T value, int index, bool set) {
    const auto bit = static_cast<T>(1u << (index & 31));
    return static_cast<T>(set ? value | bit : value & ~bit);
}
template <std::integral T>
constexpr bool BitCheck(T value, T check) { // whether all bits of `check` are set
    return (value & check) == check;
}
template <std::integral T>
constexpr T AddBits(T value, T add) {
    return static_cast<T>(value | add);
}
template <std::integral T>
constexpr T RemoveBits(T value, T remove) {
    return static_cast<T>(value & ~remove);
}

} // namespace Olvex::Framework::MathHelper
