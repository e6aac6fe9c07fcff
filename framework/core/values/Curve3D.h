// A path whose keys say how fast it passes them.
#pragma once

#include "framework/core/values/AnimationCurve3D.h"
#include "framework/core/values/Path3D.h"

namespace Olvex::Framework {

class Curve3D : public Path3D {
public:
    std::vector<Keyframe3D> keys; // a rebuild puts them in order of time

    int length() const override { return static_cast<int>(keys.size()); }
    float timeLength() const override { return keys.empty() ? 0 : keys.back().time; }
    void Rebuild() override;

    Engine::Vector3 Evaluate(float time) const override; // where the object is, before there were any keys
    float GetTime(int pointIndex) const override { return keys[GetValidIndex(pointIndex)].time; }
    Engine::Vector3 GetPoint(int pointIndex) const override { return keys[GetValidIndex(pointIndex)].value; }

private:
    AnimationCurve3D curve_;
};

} // namespace Olvex::Framework
