/*
 * Picks the clip with which a figure falls, and the turn that keeps it out of walls. Choose sorts
 * the bone that was hit into a wound, looks up the range of clips for the side, the body's state
 * and that wound, and draws one of them at random. A side without a clip for the wound gives way
 * to a fall backwards. TurnToFreeGround is independent of this: it probes the ground behind the
 * figure with lines.
 */
#include "game/battle/actors/walking/DeadAnimation.h"

#include "engine/physics/Physics.h"
#include "engine/time/Random.h"
#include "game/battle/actors/Layers.h"

namespace Olvex::Game {

using Engine::Quaternion;
using Engine::Vector3;
using Framework::HitBone;

namespace {

// The values index the columns of the tables below, so both must keep the same order.
enum Wound : size_t { LowerBody, Chest, Head, LeftArm, RightArm, Anywhere, WoundCount };

Wound WoundOf(HitBone bone) {
    switch (bone) {
        case HitBone::Chest:
            return Chest;
        case HitBone::Neck:
        case HitBone::Head:
            return Head;
        case HitBone::LeftShoulder:
        case HitBone::LeftUpperArm:
        case HitBone::LeftLowerArm:
        case HitBone::LeftHand:
            return LeftArm;
        case HitBone::RightShoulder:
        case HitBone::RightUpperArm:
        case HitBone::RightLowerArm:
        case HitBone::RightHand:
            return RightArm;
        default:
            return bone <= HitBone::Spine ? LowerBody : Anywhere;
    }
}

struct Variations {
    // One number alone stands for a single clip: {4} gives 4 to 4, while {8, 10} gives 8, 9 or 10.
    int first = 0; // 0: there are none
    int last = first;
};
using ByWound = Variations[WoundCount];

// clang-format off
//                                 lower body  chest     head      left arm  right arm  anywhere
constexpr ByWound BackCrouched  = {{6, 7},     {1},      {2, 3},   {4},      {5},       {1, 3}};
// Neither table for falling backwards may have an empty entry, because Choose falls back on them
// and would otherwise call itself without end.
constexpr ByWound BackUpright   = {{17, 18},   {8, 10},  {11, 14}, {15},     {16},      {8, 14}};
constexpr ByWound FrontCrouched = {{5},        {1},      {1},      {2, 3},   {4},       {1, 5}};
constexpr ByWound FrontUpright  = {{15, 17},   {6, 7},   {8, 13},  {6, 7},   {14},      {8, 13}};
constexpr ByWound LeftStanding  = {{},         {},       {2},      {3},      {},        {}};
constexpr ByWound RightCrouched = {{2},        {1},      {},       {},       {},        {}};
constexpr ByWound RightUpright  = {{},         {5},      {2, 3},   {},       {},        {}};
// clang-format on
constexpr Variations FarBack{1, 2}, FrontRunning{16, 18}, LeftLow{1};

Variations VariationsOf(DeadType type, const BodyState& body, Wound wound) {
    const bool crouched = body.posture == Posture::Crouched;
    switch (type) {
        case DeadType::FarBack:
            return FarBack;
        case DeadType::Front:
            if (crouched) return FrontCrouched[wound];
            // Looked at only after crouching, and the same for each wound.
            if (body.isRun) return FrontRunning;
            return FrontUpright[wound];
        case DeadType::Left:
            return body.posture == Posture::Standing ? LeftStanding[wound] : LeftLow;
        case DeadType::Right:
            return crouched ? RightCrouched[wound] : RightUpright[wound];
        case DeadType::Back:
            break;
    }
    return crouched ? BackCrouched[wound] : BackUpright[wound];
}

} // namespace

DeadAnimation DeadAnimation::Choose(DeadType room, const BodyState& body, HitBone wound) {
    const auto [first, last] = VariationsOf(room, body, WoundOf(wound));
    // For example, a crouched figure hit in the head with room on its right finds {} in
    // RightCrouched, so it gets type Back and clip 2 or 3.
    if (first == 0) return Choose(DeadType::Back, body, wound);
    const Engine::Random::ForShow chance;
    return {room, Engine::Random::Range(first, last + 1)};
}

float DeadAnimation::TurnToFreeGround(const Vector3& spot, const Quaternion& rotation) {
    constexpr Vector3 Reach[] = {{-1, 0, -1.3f}, {0, 0, -2}, {1, 0, -1.3f}}; // to his hands and his head
    constexpr float Step = 30;
    const Vector3 foot = spot + Vector3::Up * 0.3f;
    // A turn is free only if all three lines, which start a little above the ground, hit nothing
    // solid.
    const auto isFree = [&](float turn) {
        const Quaternion heading = rotation * Quaternion::Euler(0, turn, 0);
        return std::ranges::none_of(Reach, [&](const Vector3& limb) {
            return Engine::Physics::CastLine(foot, foot + heading * limb, Layers::Solid, Engine::Triggers::Ignored)
                .has_value();
        });
    };
    // Tries the smallest turns first, 0, 30, -30, 60, -60 and so on, so the figure turns no
    // further than it must.
    for (float turn = 0; turn <= 180; turn += Step) {
        for (const float each : {turn, -turn}) {
            if (isFree(each)) return each;
        }
    }
    // Nothing is free: it falls without a turn, and the caller can't tell this from free ground
    // straight behind.
    return 0;
}

} // namespace Olvex::Game
