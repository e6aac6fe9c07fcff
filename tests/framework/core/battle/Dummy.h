// A figure for shooting tests: hips and a head with rigid bodies, toes, and an animator.
#pragma once

#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/Clip.h"
#include "engine/physics/Body.h"
#include "engine/physics/BodyJoint.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/SphereCollider.h"
#include "engine/storage/Assets.h"
#include "framework/core/battle/AnimatorRagdoller.h"
#include "framework/core/battle/Health.h"
#include "framework/core/battle/HealthCollider.h"

// Builds a figure in two steps: the first function makes a controller whose states all play one
// still clip, the second makes the object tree and wires it up. The clip addresses its targets by
// path, such as "hips/head", so the names of the children made below must match those paths. Each
// body part has an event manager of its own, but its HealthCollider points to the one on the root,
// next to the Health.
inline Engine::Ref<Engine::AnimatorController> MakeDummyController() {
    const Engine::Ref<Engine::Clip> stand = Engine::Assets::Create<Engine::Clip>(1.0f, true);
    // These keys repeat the local positions that MakeDummy gives to hips and head, so playing the
    // clip leaves the figure in the pose in which it was built.
    stand->Move("hips", {{0, {0, 1, 0}}});
    stand->Turn("hips", {{0, {0, 0, 0}}});
    stand->Move("hips/head", {{0, {0, 0.6f, 0}}});
    stand->Turn("hips/head", {{0, {0, 0, 0}}});
    const Engine::Ref<Engine::AnimatorController> controller = Engine::Assets::Create<Engine::AnimatorController>();
    Engine::AnimatorLayer& body = controller->AddLayer("Body");
    for (const char* state : {"Stand", "GetUpFromBelly", "GetUpFromBack"}) body.Add(state, stand);
    return controller;
}

inline Engine::Object& MakeDummy(const Engine::Ref<Engine::AnimatorController>& controller) {
    using namespace Olvex::Framework;
    Engine::Object& dummy = Engine::Object::Make("dummy");
    EventManager& events = dummy.Add<EventManager>();
    dummy.Add<Health>();
    dummy.Add<Engine::Animator>().setController(controller);
    // Returns the body because the neck joint and the ragdoller both need the one of the hips.
    const auto addPart = [&](Engine::Object& part, const Engine::Vector3& position, HitBone bone) -> Engine::Body& {
        part.place().setLocalPosition(position);
        part.Add<EventManager>();
        HealthCollider& link = part.Add<HealthCollider>();
        link.health = &events;
        link.bone = bone;
        return part.Add<Engine::Body>();
    };
    Engine::Object& hips = dummy.MakeChild("hips");
    Engine::Body& hipsBody = addPart(hips, {0, 1, 0}, HitBone::Hips);
    hips.Add<Engine::BoxCollider>().setSize({0.4f, 0.8f, 0.2f});
    Engine::Object& head = hips.MakeChild("head");
    addPart(head, {0, 0.6f, 0}, HitBone::Head);
    head.Add<Engine::SphereCollider>().setRadius(0.15f);
    head.Add<Engine::BodyJoint>([&](Engine::BodyJoint& neck) {
        neck.other = &hipsBody;
        // The joint sits 0.15 below the centre of the head, which is the radius of its sphere.
        neck.anchor = {0, -0.15f, 0};
        neck.axis = Engine::Vector3::Up;
    });
    AnimatorRagdoller& ragdoller = dummy.Add<AnimatorRagdoller>();
    ragdoller.rootBone = &hips;
    ragdoller.rootChildBody = &hipsBody;
    ragdoller.head = &head;
    // Both toes are 1 below the hips, and the hips are 1 above the root, so the toes are level
    // with the root.
    for (auto* toes : {&ragdoller.leftToes, &ragdoller.rightToes}) {
        *toes = &hips.MakeChild("toes");
        (*toes)->place().setLocalPosition({0, -1, 0});
    }
    return dummy;
}
