// Tests how a figure's pose is adjusted to its targets: weapon, hands and feet.
#include "engine/animation/BodyPoser.h"

#include <gtest/gtest.h>

#include "engine/objects/World.h"
#include "engine/time/Time.h"

using namespace Engine;

namespace {

class Follower : public Component {
public:
    int times = 0;
    void Follow() { ++times; }
};

// A figure of 1.8 m that looks along the z axis, with hanging arms.
class BodyPoserTest : public testing::Test {
protected:
    BodyPoserTest() {
        poser.aim.pointer = &gun;
        poser.aim.bones = {&spine, &chest};
        poser.look.spine = {{&spine}, {&chest}};
        poser.look.head = {&head};
        BodyPoser::Limb& arm = poser.limb(LimbName::LeftHand);
        arm.upper = &shoulder;
        arm.lower = &elbow;
        arm.end = &hand;
        BodyPoser::Limb& leg = poser.limb(LimbName::RightFoot);
        leg.upper = &hip;
        leg.lower = &knee;
        leg.end = &foot;
    }

    static Object& Bone(Object& parent, const Vector3& position) {
        Object& bone = parent.MakeChild();
        bone.place().setLocalPosition(position);
        return bone;
    }
    static void RunFrame() { World::Current().RunFrame(0.1); }
    // The angle between a line of sight and a point.
    static float Miss(const Object& from, const Vector3& point) {
        const Vector3 way = point - from.place().position();
        return Vector3::Angle(from.place().forward(), way);
    }

    Object& body = Object::Make();
    Object& hip = Bone(body, {0.1f, 0.9f, 0});
    Object& knee = Bone(hip, {0, -0.45f, 0});
    Object& foot = Bone(knee, {0, -0.45f, 0});
    Object& spine = Bone(body, {0, 1, 0});
    Object& chest = Bone(spine, {0, 0.25f, 0});
    Object& head = Bone(chest, {0, 0.4f, 0});
    Object& gun = Bone(chest, {0.2f, 0.2f, 0.4f});
    Object& shoulder = Bone(chest, {-0.2f, 0.2f, 0});
    Object& elbow = Bone(shoulder, {0, -0.3f, 0});
    Object& hand = Bone(elbow, {0, -0.3f, 0});
    BodyPoser& poser = body.Add<BodyPoser>();
};

TEST_F(BodyPoserTest, TheWeaponPointsAtTheTarget) {
    for (const Vector3& target : {Vector3{0, 1, 10}, {-6, 3, 5}, {4, 0, 2}}) {
        poser.aim.target.position = target;
        poser.aim.weight = 1;
        RunFrame();
        EXPECT_LT(Miss(gun, target), 0.5f);
        // The chest does a part of the turn.
        EXPECT_LT(Quaternion::Angle(spine.place().rotation(), Quaternion::Identity), 60);
    }
    poser.aim.target.position = {0, 1.4f, -10}; // too far behind him to be looked at
    RunFrame();
    EXPECT_LT(Vector3::Angle(gun.place().forward(), Vector3::Forward), 101);
}

// No clip moves these bones, but each frame must begin with the same pose.
TEST_F(BodyPoserTest, AWeightHoldsFromFrameToFrame) {
    poser.look.target.position = {10, 1.65f, 0};
    poser.look.weight = 0.5f;
    poser.look.bodyWeight = 0;
    for (int i = 0; i < 10; ++i) RunFrame();
    EXPECT_NEAR(Vector3::Angle(head.place().forward(), Vector3::Forward), 45, 0.1f);
    poser.look.clampWeight = 1 - 30 / 180.0f;
    RunFrame();
    EXPECT_NEAR(Vector3::Angle(head.place().forward(), Vector3::Forward), 15, 0.1f);
    poser.look.bodyWeight = 1;
    RunFrame();
    EXPECT_NEAR(Vector3::Angle(chest.place().forward(), Vector3::Forward), 15, 0.1f);
    poser.look.weight = 0;
    RunFrame();
    EXPECT_EQ(head.place().rotation(), Quaternion::Identity);
}

TEST_F(BodyPoserTest, HandsAndFeetReachTheirTargets) {
    Object& grip = Object::Make();
    grip.place().Set({-0.1f, 1.3f, 0.35f}, Quaternion::Euler(0, 0, 90));
    BodyPoser::Limb& arm = poser.limb(LimbName::LeftHand);
    arm.target.object = &grip;
    arm.positionWeight = arm.rotationWeight = 1;
    BodyPoser::Limb& leg = poser.limb(LimbName::RightFoot);
    leg.target.position = {0.1f, 0.3f, 0};
    leg.positionWeight = 1;
    RunFrame();
    EXPECT_LT(Vector3::Distance(hand.place().position(), grip.place().position()), 1e-3f);
    EXPECT_EQ(hand.place().rotation(), grip.place().rotation());
    EXPECT_LT(Vector3::Distance(foot.place().position(), leg.target.position), 1e-3f);
    EXPECT_GT(knee.place().position().z, 0.1f);  // knees bend forwards
    EXPECT_LT(elbow.place().position().y, 1.2f); // the elbow is below the hand that holds a weapon

    grip.place().setPosition({-0.2f, 1.45f, 5}); // out of reach, so the arm is stretched towards it
    RunFrame();
    EXPECT_LT(Vector3::Distance(hand.place().position(), {-0.2f, 1.45f, 0.6f}), 1e-2f);
}

TEST_F(BodyPoserTest, OthersAreToldOnceAFrame) {
    Follower& follower = Object::Make().Add<Follower>();
    poser.posed.Add(&follower, &Follower::Follow);
    RunFrame();
    RunFrame();
    poser.setEnabled(false);
    RunFrame();
    EXPECT_EQ(follower.times, 2);
}

} // namespace
