/*
 * Measures, samples and draws a path using only what a derived class supplies: its keys and
 * Evaluate. Lengths are sums of short straight steps between evaluated points. CalcDistances
 * builds on CalcDeltaDistances, which in turn calls CalcDistance for each pair of neighbouring
 * keys. GetValidIndex maps an index outside the keys to an existing key according to the wrap
 * modes.
 */
#include "framework/core/values/Path3D.h"

#include <algorithm>
#include <numeric>

#include "engine/base/Errors.h"
#include "engine/objects/Place.h"

namespace Olvex::Framework {

using Engine::Vector3;
using Engine::WrapMode;

void Path3D::Created() {
    StaticBehaviour::Created();
    // Prepares the derived path from its keys once the base class has been set up.
    Rebuild();
}

void Path3D::DrawMarkers() {
    using Engine::Markers;
    Markers::setColor(color);
    for (int i = 0; i < length(); ++i) {
        if (showPoints) Markers::DrawSphere(ToWorld(GetPoint(i)), pointRadius);
        // Each line starts at the key before, so the first key has none. The lines join the keys
        // directly and don't follow the curve.
        if (showPath && i > 0) Markers::DrawLine(ToWorld(GetPoint(i - 1)), ToWorld(GetPoint(i)));
    }
}

Vector3 Path3D::GetDirection(float time, float deltaTime) const {
    // The lower limit keeps the second time after the first even if `deltaTime` is zero or
    // negative.
    return (Evaluate(time + std::max(deltaTime, 0.0001f)) - Evaluate(time)).normalized();
}

// Straight steps cut corners, so a higher precision brings a curve's length closer to the true
// one. With a precision of 0 or less the loop doesn't run and the result is 0.
float Path3D::CalcDistance(float startTime, float endTime, int precision) const {
    float distance = 0;
    const float step = (endTime - startTime) / static_cast<float>(precision);
    Vector3 from = Evaluate(startTime);
    for (int i = 1; i <= precision; ++i) {
        const Vector3 to = Evaluate(startTime + step * static_cast<float>(i));
        distance += Vector3::Distance(from, to);
        from = to;
    }
    return distance;
}

std::vector<float> Path3D::CalcDistances(int precision) const {
    std::vector<float> distances = CalcDeltaDistances(precision);
    // Turns the single lengths into running totals in place: 0, 3, 4 becomes 0, 3, 7.
    std::partial_sum(distances.begin(), distances.end(), distances.begin());
    return distances;
}

std::vector<float> Path3D::CalcDeltaDistances(int precision) const {
    std::vector<float> distances(static_cast<size_t>(length()));
    for (int i = 1; i < length(); ++i) {
        // Entry 0 stays 0, as no key lies before the first. Fewer than 10 steps are raised to 10.
        distances[static_cast<size_t>(i)] = CalcDistance(GetTime(i - 1), GetTime(i), std::max(precision, 10));
    }
    return distances;
}

std::vector<Vector3> Path3D::CalcPoints(int count) const {
    // The step is divided by `count - 1`, so at least two points are needed.
    if (count < 2) throw Engine::ArgumentError("Invalid resolution");
    std::vector<Vector3> points;
    const float step = timeLength() / static_cast<float>(count - 1);
    // For a path of 8 seconds and 5 points the step is 2, which gives the times 0, 2, 4, 6 and 8.
    for (int i = 0; i < count; ++i) points.push_back(Evaluate(step * static_cast<float>(i)));
    return points;
}

// The last key of a loop is usually the same point as the first. So index -1 means the last key but one. Beyond the end
// it simply counts on, and `count` means the first key.
size_t Path3D::GetValidIndex(int pointIndex) const {
    const int count = length();
    // Must come before the remainder below, which is undefined for a divisor of 0.
    if (count == 0) throw Engine::IndexError("the path has no keys");
    const bool isBefore = pointIndex < 0;
    // The remainder takes the sign of the index: with 5 keys, -7 gives -2 and 7 gives 2.
    const int beyond = pointIndex % count;
    int index = pointIndex;
    if (isBefore || pointIndex >= count) {
        switch (isBefore ? preWrapMode : postWrapMode) {
            case WrapMode::Loop:
                // With 5 keys, -1 becomes 4 - 1 = 3, and 7 becomes 2.
                index = isBefore ? count - 1 + beyond : beyond;
                break;
            case WrapMode::PingPong:
                // Runs back from the end that was passed: with 5 keys, -2 becomes 2, and 6 becomes
                // 4 - 1 = 3.
                index = isBefore ? -beyond : count - 1 - beyond;
                break;
            default:
                index = isBefore ? 0 : count - 1;
        }
    }
    return static_cast<size_t>(index);
}

Vector3 Path3D::ToWorld(const Vector3& point) const { return useWorldSpace ? point : place().PointToWorld(point); }

} // namespace Olvex::Framework
