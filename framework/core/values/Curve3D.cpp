/*
 * Samples a keyframed path in world space from curve_, which Rebuild makes from the sorted keys,
 * so Rebuild must run after keys or wrap modes change.
 */
#include "framework/core/values/Curve3D.h"

#include "engine/objects/Place.h"
#include "framework/core/values/ArrayUtil.h"

namespace Olvex::Framework {

void Curve3D::Rebuild() {
    if (keys.empty()) return;
    ArrayUtil::Sort(keys, [](const Keyframe3D& a, const Keyframe3D& b) { return a.time < b.time; });
    curve_ = AnimationCurve3D(keys);
    // The modes must follow the assignment, which replaces the whole curve.
    curve_.setPreWrapMode(preWrapMode);
    curve_.setPostWrapMode(postWrapMode);
}

Engine::Vector3 Curve3D::Evaluate(float time) const {
    return curve_.length() == 0 ? place().position() : ToWorld(curve_.Evaluate(time));
}

} // namespace Olvex::Framework
