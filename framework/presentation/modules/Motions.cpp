/*
 * Sets positions, angles and light values anew in each frame step, from a target or from repeating
 * curves. The curve-driven components keep their own time, which `speed` scales, and Started must
 * prepare the curves first.
 */
#include "framework/presentation/modules/Motions.h"

#include "engine/objects/Object.h"
#include "engine/picture/Light.h"
#include "engine/time/Random.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"
#include "framework/core/values/MathHelper.h"

using namespace Engine;

namespace Olvex::Framework::Modules {

namespace {

void Repeat(Curve& curve) { curve.before = curve.after = WrapMode::Loop; }

bool IsAnimated(const Curve& curve) { return curve.keys().size() > 1; }

} // namespace

void SyncPosition::FrameStep() {
    if (!target) return;
    const Vector3 sought = target->place().position() + target->place().forward() * offset + worldOffset;
    // Starts from the present position, so that an axis that is switched off keeps its value.
    Vector3 position = place().position();
    if (x) position.x = sought.x;
    if (y) position.y = sought.y;
    if (z) position.z = sought.z;
    place().setPosition(position);
}

void SyncRotation::FrameStep() {
    if (!target) return;
    const Vector3 angles = target->place().localEulerAngles();
    Vector3 own;
    for (int axis = 0; axis < 3; ++axis) {
        // The difference is brought into the half-turn range before scaling, because equal angles
        // stop being equal once scaled: -340 and 20 are the same turn, but half of them is -170
        // and 10.
        own[axis] = MathHelper::ClampAngle180(source[axis] - angles[axis]) * scale[axis] + offset[axis];
    }
    place().setLocalEulerAngles(own);
}

void ShadowMover::Started() {
    DynamicBehaviour::Started();
    Repeat(movementX);
    Repeat(movementZ);
    initialPosition_ = place().position();
}

void ShadowMover::FrameStep() {
    time_ += Time::frameTime() * speed;
    // Adds to the stored position instead of the present one, so the offsets don't pile up. Other
    // changes to the position are overwritten.
    place().setPosition(initialPosition_ + Vector3(movementX.at(time_), 0, movementZ.at(time_)) * scale);
}

void LightAnimator::Started() {
    DynamicBehaviour::Started();
    light_ = Find<Light>();
    Repeat(range);
    Repeat(intencity);
    const Curve& leading = IsAnimated(range) ? range : intencity;
    const Random::ForShow chance;
    // One time serves both curves, so the random start is drawn from the range curve if it is
    // animated, otherwise from the other. The check also keeps front() from being called on an
    // empty curve.
    if (IsAnimated(leading)) time_ = Random::Range(leading.keys().front().time, leading.lastTime());
}

void LightAnimator::FrameStep() {
    // Time stands still during a pause, so the flicker goes on from where it stopped.
    if (Global::isGamePaused || !light_) return;
    constexpr float Enough = 1e8f;
    time_ += Time::frameTime() * speed;
    if (time_ > Enough) time_ -= Enough;
    // Each curve is checked separately, so the light keeps its own value where a curve has fewer
    // than two keys.
    if (IsAnimated(range)) light_->range = range.at(time_);
    if (IsAnimated(intencity)) light_->intensity = intencity.at(time_);
}

} // namespace Olvex::Framework::Modules
