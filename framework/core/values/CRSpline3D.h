// A path that bends smoothly through its points.
#pragma once

#include "framework/core/values/Path3D.h"

namespace Olvex::Framework {

// A uniform Catmull-Rom spline. Operations with 01 in their names take the part of the way, each stretch from key to
// key being as long as the others.
class CRSpline3D : public Path3D {
public:
    using Points = std::vector<Engine::Vector3>;

    Points keys;              // one or none gets a neighbour; when the first and the last are the same, it is a loop
    std::vector<float> times; // one for each key, from 0 upwards

    int length() const override { return static_cast<int>(keys.size()); }
    float timeLength() const override { return times.empty() ? 0 : times.back(); }
    void Rebuild() override;
    void Smooth(int interpolations); // until it is rebuilt

    Engine::Vector3 Evaluate(float time) const override;
    Engine::Vector3 Evaluate01(float t) const;
    Engine::Vector3 GetDirection01(float t, float deltaTime = 0.001f) const;
    // For each stretch, in the space of the keys.
    Engine::Vector3 GetVelocity(float time) const;
    Engine::Vector3 GetVelocity01(float t) const;
    float ConvertToInterpolationTime(float time) const;

    float GetTime(int pointIndex) const override { return times.at(GetValidIndex(pointIndex)); }
    Engine::Vector3 GetPoint(int pointIndex) const override { return keys[GetValidIndex(pointIndex)]; }
    float GetPathLength() const; // straight from point to point, with those before the first key and after the last

    // The spline runs from the second point to the last but one.
    static Engine::Vector3 Interpolate(const Points& points, float t);
    static Points GeneratorPathControlPoints(const Points& pathPoints);
    static float GetPathLength(const Points& waypoints);
    static Points SmoothCurve(const Points& pathToCurve, int interpolations); // so many times as many points

private:
    float ValidateTime(float time) const;

    Points pathControlPoints_;
};

} // namespace Olvex::Framework
