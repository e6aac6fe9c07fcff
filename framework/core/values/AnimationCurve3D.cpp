#include "framework/core/values/AnimationCurve3D.h"

namespace Olvex::Framework {

using Engine::Curve;
using Engine::CurveKey;
using Engine::Vector3;
using Engine::WrapMode;

namespace {

CurveKey AlongAxis(const Keyframe3D& key, int axis) {
    return {key.time, key.value[axis], key.inTangent[axis], key.outTangent[axis]};
}

} // namespace

AnimationCurve3D::AnimationCurve3D(const std::vector<Keyframe3D>& keys) {
    for (const Keyframe3D& key : keys) AddKey(key);
}

AnimationCurve3D::AnimationCurve3D(const Curve& x, const Curve& y, const Curve& z) : axes_{x, y, z} {
    *this = AnimationCurve3D(GetKeys());
}

AnimationCurve3D AnimationCurve3D::EaseInOut(float timeStart, const Vector3& valueStart, float timeEnd,
                                             const Vector3& valueEnd) {
    const auto curve = [&](int axis) { return Curve::EaseInOut(timeStart, valueStart[axis], timeEnd, valueEnd[axis]); };
    return {curve(0), curve(1), curve(2)};
}

AnimationCurve3D AnimationCurve3D::Linear(float timeStart, const Vector3& valueStart, float timeEnd,
                                          const Vector3& valueEnd) {
    const auto curve = [&](int axis) { return Curve::Linear(timeStart, valueStart[axis], timeEnd, valueEnd[axis]); };
    return {curve(0), curve(1), curve(2)};
}

Vector3 AnimationCurve3D::Evaluate(float time) const {
    return {axes_[0].at(time), axes_[1].at(time), axes_[2].at(time)};
}

Keyframe3D AnimationCurve3D::operator[](int index) const {
    Keyframe3D key{.time = axes_[0][index].time};
    for (int axis = 0; axis < 3; ++axis) {
        const CurveKey& along = this->axis(axis)[index];
        key.value[axis] = along.value;
        key.inTangent[axis] = along.inTangent;
        key.outTangent[axis] = along.outTangent;
    }
    return key;
}

std::vector<Keyframe3D> AnimationCurve3D::GetKeys() const {
    std::vector<Keyframe3D> keys;
    for (int i = 0; i < length(); ++i) keys.push_back((*this)[i]);
    return keys;
}

int AnimationCurve3D::AddKey(const Keyframe3D& key) {
    axes_[0].Add(AlongAxis(key, 0));
    axes_[1].Add(AlongAxis(key, 1));
    return axes_[2].Add(AlongAxis(key, 2));
}

int AnimationCurve3D::MoveKey(int index, const Keyframe3D& key) {
    RemoveKey(index);
    return AddKey(key);
}

void AnimationCurve3D::RemoveKey(int index) {
    for (Curve& axis : axes_) axis.Remove(index);
}

void AnimationCurve3D::SmoothTangents(int index, float weight) {
    for (Curve& axis : axes_) axis.Smooth(index, weight);
}

void AnimationCurve3D::setPreWrapMode(WrapMode mode) {
    for (Curve& axis : axes_) axis.before = mode;
}

void AnimationCurve3D::setPostWrapMode(WrapMode mode) {
    for (Curve& axis : axes_) axis.after = mode;
}

} // namespace Olvex::Framework
