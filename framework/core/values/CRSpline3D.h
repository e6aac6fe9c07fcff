// A path that curves smoothly through its points.
#pragma once

#include "framework/core/values/Path3D.h"

namespace Olvex::Framework {

// A uniform Catmull-Rom spline. Operations with 01 in their names take a value from 0 to 1 along the path, in which
// each segment between two keys has the same share.
class CRSpline3D : public Path3D {
public:
    using Points = std::vector<Engine::Vector3>;

    Points keys;              // Rebuild adds missing ones up to two; if the first equals the last, the path is a loop
    std::vector<float> times; // one for each key, ascending from 0

    int length() const override { return static_cast<int>(keys.size()); }
    float timeLength() const override { return times.empty() ? 0 : times.back(); }
    void Rebuild() override;
    void Smooth(int interpolations); // lasts until the next Rebuild

    Engine::Vector3 Evaluate(float time) const override;
    Engine::Vector3 Evaluate01(float t) const;
    Engine::Vector3 GetDirection01(float t, float deltaTime = 0.001f) const;
    // The velocity of a point that takes one second for each segment, in the space of the keys.
    Engine::Vector3 GetVelocity(float time) const;
    Engine::Vector3 GetVelocity01(float t) const;
    float ConvertToInterpolationTime(float time) const;

    float GetTime(int pointIndex) const override { return times.at(GetValidIndex(pointIndex)); }
    Engine::Vector3 GetPoint(int pointIndex) const override { return keys[GetValidIndex(pointIndex)]; }
    float GetPathLength() const; // of the straight lines between all control points, also the added ones at both ends

    // The curve runs from the second point to the last but one. The outer two only set its direction there.
    static Engine::Vector3 Interpolate(const Points& points, float t);
    static Points GeneratorPathControlPoints(const Points& pathPoints);
    static float GetPathLength(const Points& waypoints);
    static Points SmoothCurve(const Points& pathToCurve, int interpolations); // returns `interpolations` times as many

private:
    float ValidateTime(float time) const;

    Points pathControlPoints_;
};

} // namespace Olvex::Framework
