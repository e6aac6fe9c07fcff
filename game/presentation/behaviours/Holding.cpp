/*
 * Writes local transforms frame by frame, either for a limited time or for as long as the
 * component runs, and sets an animator's speed once.
 */
#include "game/presentation/behaviours/Holding.h"

#include "engine/animation/Animator.h"
#include "engine/objects/Object.h"

namespace Olvex::Game {

void LockTransformStartUp::FrameStep() {
    if (!watch_.isEnabled()) return;
    // The values are still written in this last frame; from the next one on, the transform is
    // free.
    if (watch_.isOver()) watch_.End();
    place().setLocalScale(scale);
    place().setLocalPosition(position);
    place().setLocalEulerAngles(rotation);
}

void OverrideRotation::Started() {
    if (euler == Engine::Vector3::Zero) euler = place().localEulerAngles();
}

void OverrideRotation::LateStep() { place().setLocalEulerAngles(euler); }

void ResetRotation::ResetNow(float duration) {
    // A call during a turn is ignored, so the running turn keeps its own duration.
    if (rotation_.isEnabled()) return;
    setEnabled(true);
    rotation_.smoothStep = true;
    rotation_.Begin(place().localRotation(), Engine::Quaternion::Identity, duration);
}

void ResetRotation::FrameStep() {
    if (!rotation_.isEnabled()) return;
    // Set before the check for the end, so the final rotation is applied too.
    place().setLocalRotation(rotation_.value());
    if (!rotation_.isOver()) return;
    rotation_.End();
    setEnabled(false);
}

void AnimatorSpeed::Started() { object().Need<Engine::Animator>().speed = speed; }

} // namespace Olvex::Game
