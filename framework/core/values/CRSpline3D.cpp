#include "framework/core/values/CRSpline3D.h"

#include <algorithm>

#include "engine/base/Errors.h"
#include "engine/math/Round.h"
#include "engine/objects/Place.h"

namespace Olvex::Framework {

using Engine::Vector3;
using Engine::WrapMode;
namespace Math = Engine::Math;

namespace {

// The four control points around a position on the spline, and the position between the inner two, from 0 to 1.
struct Stretch {
    const Vector3* p;
    float u;

    Stretch(const CRSpline3D::Points& points, float t) {
        if (points.size() < 4) throw Engine::ArgumentError("lenght of points must be at least 4");
        const float place = static_cast<float>(points.size() - 3) * std::max(t, 0.0f);
        const int index = std::min(Engine::Round::Down(place), static_cast<int>(points.size()) - 4);
        p = &points[static_cast<size_t>(index)];
        u = place - static_cast<float>(index);
    }
    Vector3 slope() const { return p[2] - p[0]; }
    Vector3 squared() const { return 2 * p[0] - 5 * p[1] + 4 * p[2] - p[3]; }
    Vector3 cubed() const { return 3 * p[1] - p[0] - 3 * p[2] + p[3]; }
};

} // namespace

void CRSpline3D::Rebuild() {
    if (keys.empty()) keys = {place().position()};
    if (keys.size() == 1) keys.push_back(keys[0] + Vector3::Forward);
    if (times.empty()) times = {0};
    if (times.size() == 1) times.push_back(times[0] + 1);
    pathControlPoints_ = GeneratorPathControlPoints(keys);
}

void CRSpline3D::Smooth(int interpolations) { pathControlPoints_ = SmoothCurve(pathControlPoints_, interpolations); }

Vector3 CRSpline3D::Evaluate(float time) const { return Evaluate01(ConvertToInterpolationTime(time)); }

Vector3 CRSpline3D::Evaluate01(float t) const { return ToWorld(Interpolate(pathControlPoints_, t)); }

Vector3 CRSpline3D::GetDirection01(float t, float deltaTime) const {
    t = Math::Clamp01(t);
    const float step = deltaTime < 0.0001f ? 0.00001f : deltaTime;
    return (Evaluate01(t + step) - Evaluate01(t)).normalized();
}

Vector3 CRSpline3D::GetVelocity(float time) const { return GetVelocity01(ConvertToInterpolationTime(time)); }

Vector3 CRSpline3D::GetVelocity01(float t) const {
    const Stretch stretch(pathControlPoints_, Math::Clamp01(t));
    const float u = stretch.u;
    return 0.5f * stretch.slope() + stretch.squared() * u + 1.5f * stretch.cubed() * u * u;
}

float CRSpline3D::ConvertToInterpolationTime(float time) const {
    if (times.size() < 2 || keys.size() < 2) return 0;
    time = ValidateTime(time);
    // The time of a key belongs to the segment that ends there.
    const auto next = std::lower_bound(times.begin() + 1, times.end() - 1, time);
    const auto index = static_cast<float>(next - times.begin() - 1);
    return (index + Math::InverseLerp(next[-1], *next, time)) / static_cast<float>(keys.size() - 1);
}

float CRSpline3D::GetPathLength() const { return GetPathLength(pathControlPoints_); }

Vector3 CRSpline3D::Interpolate(const Points& points, float t) {
    const Stretch stretch(points, t);
    const float u = stretch.u;
    return stretch.p[1] + 0.5f * u * (stretch.slope() + u * (stretch.squared() + u * stretch.cubed()));
}

CRSpline3D::Points CRSpline3D::GeneratorPathControlPoints(const Points& pathPoints) {
    if (pathPoints.size() < 2) throw Engine::ArgumentError("a path needs two points");
    const Vector3& first = pathPoints.front();
    const Vector3& last = pathPoints.back();
    const Vector3& second = pathPoints[1];
    const Vector3& lastButOne = pathPoints[pathPoints.size() - 2];
    const bool isLoop = first == last;
    Points points{isLoop ? lastButOne : first + (first - second)};
    points.insert(points.end(), pathPoints.begin(), pathPoints.end());
    points.push_back(isLoop ? second : last + (last - lastButOne));
    return points;
}

float CRSpline3D::GetPathLength(const Points& waypoints) {
    float length = 0;
    for (size_t i = 1; i < waypoints.size(); ++i) length += Vector3::Distance(waypoints[i - 1], waypoints[i]);
    return length;
}

// Evaluates one Bézier curve with all points as control points, by repeatedly blending neighbours (de Casteljau).
CRSpline3D::Points CRSpline3D::SmoothCurve(const Points& pathToCurve, int interpolations) {
    Points curved(pathToCurve.size() * static_cast<size_t>(std::max(interpolations, 1)));
    for (size_t i = 0; i < curved.size(); ++i) {
        const float t = i == 0 ? 0 : static_cast<float>(i) / static_cast<float>(curved.size() - 1);
        Points blended = pathToCurve;
        for (size_t left = blended.size() - 1; left > 0; --left) {
            for (size_t j = 0; j < left; ++j) blended[j] = (1 - t) * blended[j] + t * blended[j + 1];
        }
        curved[i] = blended[0];
    }
    return curved;
}

float CRSpline3D::ValidateTime(float time) const {
    const float end = timeLength();
    if (time >= 0 && time <= end) return time;
    const WrapMode mode = time < 0 ? preWrapMode : postWrapMode;
    if (mode == WrapMode::Loop && end > 0) return Math::Repeat(time, end);
    if (mode == WrapMode::PingPong && end > 0) return Math::PingPong(time, end);
    return time < 0 ? 0 : end;
}

} // namespace Olvex::Framework
