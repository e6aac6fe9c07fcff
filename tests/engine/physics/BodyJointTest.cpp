// Tests the joints between bodies.
#include <gtest/gtest.h>

#include "engine/objects/Scene.h"
#include "engine/physics/BodyJoint.h"
#include "engine/physics/CapsuleCollider.h"
#include "tests/engine/physics/Ground.h"

using namespace Engine;

namespace {

// Bones connected by joints, as in a ragdoll.
TEST(BodyJoint, HoldsALimpBodyTogether) {
    MakeGround();
    const Object& limp = Templates::Make([] {
        Body* last = nullptr;
        for (int i = 0; i < 8; ++i) {
            Object& bone = last ? last->object().MakeChild() : Object::Make();
            // The chain climbs 0.1 m for each 0.4 m, and atan(0.1 / 0.4) is about 14 degrees, so
            // the bones lie along its slope.
            bone.place().Set({0.4f * i, 3 + 0.1f * i, 0}, Quaternion::Euler(0, 0, 14));
            bone.Add<CapsuleCollider>([](CapsuleCollider& capsule) {
                capsule.setAxis(0);
                capsule.setRadius(0.08f);
                capsule.setHeight(0.38f);
            });
            Body& body = bone.Add<Body>();
            body.setKinematic(true);
            // The first bone has no predecessor and so no joint: eight bones are held by seven
            // joints.
            if (last) {
                BodyJoint& joint = bone.Add<BodyJoint>();
                joint.other = last;
                joint.anchor = {-0.2f, 0, 0};
            }
            last = &body;
        }
    });
    const std::vector<Body*> bones = limp.Copy().FindAllBelow<Body>();
    Step(5);
    for (Body* bone : bones) {
        // The bones were kinematic for five steps; from here on gravity and the joints move them.
        bone->setKinematic(false);
        bone->setDetection(Detection::Continuous);
    }
    bones.back()->AddForce({0, 0, 4}, ForceMode::VelocityChange);
    float widest = 0;
    for (int i = 0; i < 400; ++i) {
        Step();
        // Reset in each step, so after the loop it holds the gap of the last step alone, which
        // must be far smaller than those allowed on the way.
        widest = 0;
        for (size_t k = 1; k < bones.size(); ++k) {
            // 0.206 is half of 0.412, the distance between two neighbours: the root of 0.4² +
            // 0.1².
            const Vector3 end = bones[k - 1]->place().PointToWorld({0.206f, 0, 0});
            widest = std::max(widest, Vector3::Distance(bones[k]->place().PointToWorld({-0.2f, 0, 0}), end));
            // The ground's top is at 0 and the capsules have a radius of 0.08, so a bone may sink
            // in by 5 cm at most.
            ASSERT_GT(bones[k]->place().position().y, 0.03f) << i;
        }
        ASSERT_LT(widest, 0.15f) << i; // the lowest bone is stopped one step before the others
    }
    EXPECT_LT(widest, 0.01f);
    EXPECT_LT(bones.back()->place().position().y, 0.2f);
    for (const Body* bone : bones) EXPECT_LT(bone->velocity().length(), 0.05f);
}

} // namespace
