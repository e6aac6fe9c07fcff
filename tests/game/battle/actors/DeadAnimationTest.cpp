// Tests which animation a dying soldier plays.
#include "game/battle/actors/walking/DeadAnimation.h"

#include <gtest/gtest.h>

#include <set>

using namespace Olvex::Game;
using Olvex::Framework::HitBone;

namespace {

// Calls DeadAnimation::Choose many times per case and compares the type of fall and the set of
// variations drawn with a table. room is the direction offered, type the one that must come out.
// They can differ for a sideways room: standing with a chest wound, Left becomes Back with 8 to
// 10, while a wound in the left shoulder keeps Left.
TEST(DeadAnimation, SuitsTheRoomThePostureAndTheWound) {
    constexpr BodyState Standing{.posture = Posture::Standing}, Crouched{.posture = Posture::Crouched};
    constexpr BodyState Running{.isRun = true, .posture = Posture::Standing};
    const struct {
        DeadType room;
        BodyState body;
        HitBone wound;
        DeadType type;
        std::set<int> variations;
    } cases[] = {
        {DeadType::Back, Crouched, HitBone::Spine, DeadType::Back, {6, 7}},
        {DeadType::Back, Standing, HitBone::AnyBone, DeadType::Back, {8, 9, 10, 11, 12, 13, 14}},
        {DeadType::FarBack, Standing, HitBone::Head, DeadType::FarBack, {1, 2}},
        {DeadType::Front, Running, HitBone::RightHand, DeadType::Front, {16, 17, 18}},
        {DeadType::Front, Standing, HitBone::RightHand, DeadType::Front, {14}},
        {DeadType::Left, {}, HitBone::Chest, DeadType::Left, {1}},
        {DeadType::Left, Standing, HitBone::LeftShoulder, DeadType::Left, {3}},
        {DeadType::Left, Standing, HitBone::Chest, DeadType::Back, {8, 9, 10}},
        {DeadType::Right, Crouched, HitBone::LeftLowerLeg, DeadType::Right, {2}},
        {DeadType::Right, Crouched, HitBone::Neck, DeadType::Back, {2, 3}},
    };
    for (const auto& each : cases) {
        std::set<int> drawn;
        // For the widest set, seven variations, 300 equally likely draws miss one with a chance of
        // about 7 * (6/7)^300, or 6e-20.
        for (int i = 0; i < 300; ++i) {
            const DeadAnimation fall = DeadAnimation::Choose(each.room, each.body, each.wound);
            // The pointer difference gives the index of the case, so each must stay a reference.
            ASSERT_EQ(fall.type, each.type) << &each - cases;
            drawn.insert(fall.variation);
        }
        EXPECT_EQ(drawn, each.variations) << &each - cases;
    }
}

} // namespace
