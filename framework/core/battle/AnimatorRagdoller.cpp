/*
 * Switches a figure's bones between the animator and physics, and blends back from one to the
 * other. Started collects the bodies, freezes and bones that the other methods loop over. GoLimp
 * hands the bones to physics; GetUp records the lying pose, and LateStep then blends from it into
 * the animation. state_ runs from Animated through Ragdolled and BlendToAnim back to Animated.
 * UpdateColliders derives the colliders from it, so state_ has to be set first.
 */
#include "framework/core/battle/AnimatorRagdoller.h"

#include "engine/animation/Animator.h"
#include "engine/objects/Object.h"
#include "engine/physics/Body.h"
#include "engine/physics/BodyJoint.h"
#include "engine/physics/MeshCollider.h"
#include "framework/core/Utility.h"
#include "framework/core/values/MathHelper.h"
#include "framework/presentation/FreezeTransform.h"

namespace Olvex::Framework {

using Engine::Body;
using Engine::Quaternion;
using Engine::Vector3;

void AnimatorRagdoller::Created() {
    animator_ = Find<Engine::Animator>();
    object().Need<EventManager>().cached.Add(this, &AnimatorRagdoller::HandleCached);
}

void AnimatorRagdoller::Started() {
    state_ = RagdollState::Animated;
    bodies_.clear();
    freezes_.clear();
    bodyParts_.clear();
    for (Engine::BodyJoint* joint : rootBone->FindAllBelow<Engine::BodyJoint>()) AddBody(joint->Find<Body>());
    // The search above reaches bodies by way of joints, so a root body without a joint would be
    // missed. If it was found already, AddBody ignores it.
    AddBody(rootChildBody.get());
    for (auto* freeze : rootBone->FindAllBelow<Modules::FreezeTransform>(true)) freezes_.push_back(freeze);
    // Bones without a body are stored too, since the blend has to turn the whole skeleton and not
    // just the simulated parts.
    rootBone->ForEachBelow([this](Engine::Object& bone) { bodyParts_.push_back({&bone, {}}); });
    Stiffen();
}

// Skips null and bodies that are already listed. If the object has several colliders of one kind,
// the last one found is kept.
void AnimatorRagdoller::AddBody(Body* body) {
    const auto isThis = [body](const RagdollRigidbody& each) { return each.body == body; };
    if (!body || std::ranges::any_of(bodies_, isThis)) return;
    RagdollRigidbody& added = bodies_.emplace_back();
    added.body = body;
    for (auto* collider : body->object().FindAll<Engine::Collider>()) {
        if (auto* mesh = dynamic_cast<Engine::MeshCollider*>(collider)) {
            added.mesh = mesh;
        } else {
            added.collider = collider;
        }
    }
}

void AnimatorRagdoller::Enabled() { Stiffen(); }

void AnimatorRagdoller::HandleCached(EventManager::Sender, const CacheEventArgs&) {
    // Has to come before Stiffen, whose UpdateColliders would otherwise still choose the ragdoll's
    // colliders.
    state_ = RagdollState::Animated;
    Stiffen();
}

void AnimatorRagdoller::Stiffen() {
    for (const RagdollRigidbody& each : bodies_) Utility::SetKinematic(each.body.get(), true);
    SetFreezes(false);
    UpdateColliders();
}

void AnimatorRagdoller::SetFreezes(bool on) {
    for (const auto& freeze : freezes_) {
        if (freeze) freeze->setEnabled(on);
    }
}

// BlendToAnim counts as not limp, so the animated set returns as soon as the figure begins to get
// up. A body with both kinds swaps them: limp turns the plain collider on and the mesh off,
// otherwise the reverse. A body with just a plain collider keeps it on throughout.
void AnimatorRagdoller::UpdateColliders() {
    const bool limp = state_ == RagdollState::Ragdolled;
    for (const RagdollRigidbody& each : bodies_) {
        if (each.collider) each.collider->setEnabled(limp || !each.mesh);
        if (each.mesh) each.mesh->setEnabled(!limp);
    }
    for (const auto& mesh : extraMeshColliders) {
        if (mesh) mesh->setEnabled(limp);
    }
}

// The colliders are switched before the event, so listeners find them in the new state. An
// override that doesn't call this one loses both.
void AnimatorRagdoller::OnStateChanged() {
    UpdateColliders();
    stateChanged();
}

std::vector<Body*> AnimatorRagdoller::GetRigidbodies() const {
    std::vector<Body*> all;
    for (const RagdollRigidbody& each : bodies_) {
        if (each.body) all.push_back(each.body.get());
    }
    return all;
}

void AnimatorRagdoller::Stop() {
    for (const RagdollRigidbody& each : bodies_) {
        if (!each.body) continue;
        each.body->setVelocity(Vector3::Zero);
        each.body->setAngularVelocity(Vector3::Zero);
    }
}

// ---- Ragdoll and getting up ----

void AnimatorRagdoller::setIsRagdolled(bool ragdolled) {
    // Asking again for the current state passes neither test, so GetUp can't overwrite the stored
    // pose in the middle of a blend.
    if (ragdolled && state_ == RagdollState::Animated) GoLimp();
    if (!ragdolled && state_ == RagdollState::Ragdolled) GetUp();
}

void AnimatorRagdoller::GoLimp() {
    // The animator has to let go of the bones, or it would go on writing its poses over the
    // simulated ones.
    animator_->setEnabled(false);
    for (Body* body : GetRigidbodies()) {
        body->setKinematic(false);
        // Continuous detection keeps fast limbs from passing through thin geometry between two
        // physics steps.
        body->setDetection(Engine::Detection::Continuous);
    }
    SetFreezes(true);
    state_ = RagdollState::Ragdolled;
    OnStateChanged();
}

// Records the lying pose while the bones still have it, then stops physics and starts the
// animator. The figure itself isn't moved until the first LateStep of the blend.
void AnimatorRagdoller::GetUp() {
    const Engine::Place& hips = rootChildBody->place();
    // The midpoint between the toes, so that neither leg alone decides the heading.
    const Vector3 feet = (leftToes->place().position() + rightToes->place().position()) * 0.5f;
    ragdolledPosition_ = hips.position();
    ragdolledHeading_ = MathHelper::HorizontalAngle(head->place().position() - feet);
    for (BodyPart& part : bodyParts_) {
        if (part.bone) part.storedRotation = part.bone->place().rotation();
    }

    for (Body* body : GetRigidbodies()) Utility::SetKinematic(body, true);
    blendWatch_.Begin(ragdollToAnimationBlendTime);
    isPlaced_ = false;
    state_ = RagdollState::BlendToAnim;
    animator_->setEnabled(true);
    // The hips' forward axis points out of the belly, so a y of 0.8 means that the figure lies on
    // its back. At 0 or below, it gets up from the belly.
    const std::string& getUp = hips.forward().y > 0 ? getUpFromBackState : getUpFromBellyState;
    if (!getUp.empty()) animator_->CrossFade(getUp);
    OnStateChanged();
}

// Treats the bones' current place as the animated pose and mixes the stored pose into it, so it
// relies on the animator having posed them before.
void AnimatorRagdoller::LateStep() {
    if (state_ != RagdollState::BlendToAnim) return;
    if (!std::exchange(isPlaced_, true)) StandWhereItLies();
    const float animated = blendWatch_.percent();
    for (const BodyPart& part : bodyParts_) {
        if (!part.bone) continue;
        Engine::Place& bone = part.bone->place();
        // The hips alone are blended in position as well; the other bones follow through their
        // rotations. A weight of 0.25 still leaves the hips three quarters of the way towards
        // where they lay.
        if (part.bone == &rootChildBody->object()) {
            bone.setPosition(Vector3::Lerp(ragdolledPosition_, bone.position(), animated));
        }
        bone.setRotation(Quaternion::Slerp(part.storedRotation, bone.rotation(), animated));
    }
    // Tested after the bones are set, so the final weight is still applied. OnStateChanged isn't
    // called here: the colliders are the same in BlendToAnim and Animated.
    if (!blendWatch_.isOver()) return;
    blendWatch_.End();
    state_ = RagdollState::Animated;
}

void AnimatorRagdoller::StandWhereItLies() {
    // Shifts the whole figure by the gap between the lying and the animated hips: with x at 3 and
    // 1, it moves by 2. Without this, the hips would slide across that gap during the blend.
    place().Move(ragdolledPosition_ - rootChildBody->place().position());
    place().setEulerAngles({0, ragdolledHeading_ + getUpRotationOffset, 0});
    // The freezes that GoLimp turned on stay on until this point.
    SetFreezes(false);
}

} // namespace Olvex::Framework
