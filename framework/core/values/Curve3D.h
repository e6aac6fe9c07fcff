// A path through points that also define its velocity at each of them.
#pragma once

#include "framework/core/values/AnimationCurve3D.h"
#include "framework/core/values/Path3D.h"

namespace Olvex::Framework {

class Curve3D : public Path3D {
public:
    std::vector<Keyframe3D> keys; // Rebuild sorts them by time

    int length() const override { return static_cast<int>(keys.size()); }
    float timeLength() const override { return keys.empty() ? 0 : keys.back().time; }
    void Rebuild() override;

    Engine::Vector3 Evaluate(float time) const override; // the object's position if there are no keys
    float GetTime(int pointIndex) const override { return keys[GetValidIndex(pointIndex)].time; }
    Engine::Vector3 GetPoint(int pointIndex) const override { return keys[GetValidIndex(pointIndex)].value; }

private:
    AnimationCurve3D curve_;
};

} // namespace Olvex::Framework
