// The one skeleton of all figures: 1.85 m high, looking along z.
#pragma once

#include <array>
#include <string>

#include "engine/objects/Object.h"

namespace Engine {
class BodyPoser;
}

namespace Olvex::Content {

// Each is a child object of that name. A limb hangs down its y axis and looks along z; a hand lies in the frame of what
// it holds, with the middle of the fist at its origin.
enum class Bone : uint8_t {
    Root, // no clip moves it

    // Those that clips turn, and that carry the mesh.
    Hips,
    Chest,
    Head,
    LeftUpperArm,
    LeftLowerArm,
    LeftHand,
    RightUpperArm,
    RightLowerArm,
    RightHand,
    LeftUpperLeg,
    LeftLowerLeg,
    LeftFoot,
    RightUpperLeg,
    RightLowerLeg,
    RightFoot,

    // What the enemy aims at.
    Neck,
    ChestPoint,
    HeadPoint,

    // Where things are carried.
    Weapon,   // points where he shoots
    Hold,     // below it, and kicked by a shot: the weapon in use
    LeftProp, // a shield, a second revolver, an arrow
    Back1,    // weapons that are put away
    Back2,
    Hip1,
    Hip2,

    // Beside the root: they stay where they are, whatever he does.
    AimTarget,
    Custom,    // for worn things that are built into a figure
    Character, // what cameras follow: in the open, at a high cover and at a low one
    Hi,
    Lo,
};

// Finds the bones of one figure. Like a pointer, it is not kept beyond a call.
class Skeleton {
public:
    static constexpr size_t BoneCount = static_cast<size_t>(Bone::Lo) + 1;
    static constexpr size_t JointCount = static_cast<size_t>(Bone::RightFoot); // from the hips on

    // Metres. An arm ends in the middle of the fist, a leg at the ankle.
    static constexpr float UpperArm = 0.29f, LowerArm = 0.29f, Thigh = 0.4f, Shin = 0.38f;
    static constexpr float Ankle = 0.1f, Heel = 0.085f, Toe = 0.2f; // the sole lies below, behind and before it

    static Skeleton Build(Engine::Object& figure); // upright, with hanging arms
    explicit Skeleton(Engine::Object& figure);     // one that is there, else an error

    Engine::Object& figure() const { return *figure_; }
    Engine::Object& operator[](Bone bone) const { return *bones_[static_cast<size_t>(bone)]; }

    // Aims by the chest, looks by the head, and has all four limbs. Its weights are 0.
    Engine::BodyPoser& AddPoser() const;

    static std::string PathOf(Bone bone);       // from the figure
    static Bone ParentOf(Bone bone);            // what hangs on the figure itself is its own parent
    static Engine::Vector3 OffsetOf(Bone bone); // from its parent, at rest

    static constexpr Bone Joint(size_t index) { return static_cast<Bone>(index + 1); }
    static constexpr size_t IndexOf(Bone joint) { return static_cast<size_t>(joint) - 1; }

private:
    Skeleton() = default;

    Engine::Object* figure_ = nullptr;
    std::array<Engine::Object*, BoneCount> bones_{};
};

} // namespace Olvex::Content
