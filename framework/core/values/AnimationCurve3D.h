// A smooth curve through points in space, each at its own time.
#pragma once

#include <array>
#include <vector>

#include "engine/math/Curve.h"
#include "engine/math/Vector3.h"

namespace Olvex::Framework {

struct Keyframe3D {
    float time = 0;
    Engine::Vector3 value{};
    Engine::Vector3 inTangent{};  // the velocity on reaching the point
    Engine::Vector3 outTangent{}; // the velocity on leaving the point
};

class AnimationCurve3D {
public:
    AnimationCurve3D() = default;
    explicit AnimationCurve3D(const std::vector<Keyframe3D>& keys);
    // From one curve for each axis. The keys' times are those of the first curve.
    AnimationCurve3D(const Engine::Curve& x, const Engine::Curve& y, const Engine::Curve& z);
    static AnimationCurve3D EaseInOut(float timeStart, const Engine::Vector3& valueStart, float timeEnd,
                                      const Engine::Vector3& valueEnd);
    static AnimationCurve3D Linear(float timeStart, const Engine::Vector3& valueStart, float timeEnd,
                                   const Engine::Vector3& valueEnd);

    Engine::Vector3 Evaluate(float time) const; // zero if there are no keys

    // Keys are sorted by time. These operations work like those of Curve.
    int length() const { return static_cast<int>(axes_[0].keys().size()); }
    Keyframe3D operator[](int index) const;
    std::vector<Keyframe3D> GetKeys() const;
    const Engine::Curve& axis(int axis) const { return axes_[static_cast<size_t>(axis)]; }
    int AddKey(const Keyframe3D& key);
    int MoveKey(int index, const Keyframe3D& key);
    void RemoveKey(int index);
    void SmoothTangents(int index, float weight);

    Engine::WrapMode preWrapMode() const { return axes_[0].before; }
    Engine::WrapMode postWrapMode() const { return axes_[0].after; }
    void setPreWrapMode(Engine::WrapMode mode);
    void setPostWrapMode(Engine::WrapMode mode);

private:
    std::array<Engine::Curve, 3> axes_; // all three have keys at the same times
};

} // namespace Olvex::Framework
