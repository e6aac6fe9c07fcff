/*
 * Carries out the animator keys: single commands go straight to the animator, gradual keys supply
 * current() and Apply() for their base class, and the figure's keys write to the BodyPoser.
 */
#include "framework/presentation/tracks/keys/AnimatorKeys.h"

#include "engine/objects/Object.h"

namespace Olvex::Framework::Sequence {

using Engine::BodyPoser;

namespace {

// Replaces a target object by its present position and rotation, which can then be changed.
BodyPoser::Target& Release(BodyPoser::Target& target) {
    // The right side is evaluated completely before the assignment, so the object can still be
    // read although it is being cleared. A target without an object stays as it is.
    if (target.object) target = {nullptr, target.object->place().position(), target.object->place().rotation()};
    return target;
}

} // namespace

void CrossFadeAnimatorKey::FireEvent() {
    if (animator) animator->CrossFade(stateName, transitionDuration, layer, normalizedTime);
}

float LayerWeightAnimatorKey::current() const {
    // Without an animator the start is the end farther from `value`: 0 for 0.8, 1 for 0.3.
    if (!animator) return value > 0.5f ? 0 : 1;
    return animator->layerWeight(layerIndex);
}

void LayerWeightAnimatorKey::Apply(float weight) {
    if (animator) animator->setLayerWeight(layerIndex, weight);
}

// ---- Parameters ----

void BooleanAnimatorKey::FireEvent() {
    if (animator) animator->setBoolean(parameterName, value);
}

void IntengerAnimatorKey::FireEvent() {
    if (animator) animator->setInteger(parameterName, value);
}

float FloatAnimatorKey::current() const { return animator ? animator->number(parameterName) : 0; }

void FloatAnimatorKey::Apply(float number) {
    if (animator) animator->setNumber(parameterName, number);
}

void TriggerAnimatorKey::FireEvent() {
    if (animator) animator->Trigger(parameterName);
}

// ---- The figure ----

void LookAtAnimatorKey::FireEvent() {
    if (!poser()) return;
    BodyPoser::Look& look = poser()->look;
    // Only the position changes; the target keeps its rotation.
    Release(look.target).position = lookAtPosition;
    look.weight = weight;
    look.bodyWeight = bodyWeight;
    look.headWeight = headWeight;
    look.eyesWeight = eyesWeight;
    look.clampWeight = clampWeight;
}

void IkPositionAnimatorKey::FireEvent() {
    if (!poser()) return;
    BodyPoser::Limb& limb = poser()->limb(goal);
    // Shares the limb's target with IkRotationAnimatorKey. Each sets its own half and its own
    // weight, so both can act on one limb in either order.
    Release(limb.target).position = goalPosition;
    limb.positionWeight = weight;
}

void IkRotationAnimatorKey::FireEvent() {
    if (!poser()) return;
    BodyPoser::Limb& limb = poser()->limb(goal);
    // The goal's position, perhaps set by an IkPositionAnimatorKey, is kept.
    Release(limb.target).rotation = Engine::Quaternion::Euler(goalRotation);
    limb.rotationWeight = weight;
}

} // namespace Olvex::Framework::Sequence
