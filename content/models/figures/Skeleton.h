// The skeleton that all human figures share. It is 1.85 m high and faces along z.
#pragma once

#include <array>
#include <string>

#include "engine/objects/Object.h"

namespace Engine {
class BodyPoser;
}

namespace Olvex::Content {

// Each bone is an object with this name. A limb points down its own y axis, and its front is along z. A hand has the
// axes of what it holds, and the middle of the fist as its origin.
enum class Bone : uint8_t {
    Root, // not moved by any clip

    // The joints: clips turn them, and the mesh is attached to them.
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

    // The points at which enemies aim.
    Neck,
    ChestPoint,
    HeadPoint,

    // Where things are carried.
    Weapon,   // points to where the figure shoots
    Hold,     // a child of Weapon that moves with each shot; holds the weapon in use
    LeftProp, // for a shield, a second revolver or an arrow
    Back1,    // for weapons that aren't in use
    Back2,
    Hip1,
    Hip2,

    // Fixed points of the figure, which don't move with its body.
    AimTarget,
    Custom,    // for worn items that are a fixed part of a figure
    Character, // the points that cameras follow: in the open, at a high cover, and at a low one
    Hi,
    Lo,
};

// Finds the bones of a figure. Like a pointer, a Skeleton must not be kept longer than a call.
class Skeleton {
public:
    static constexpr size_t BoneCount = static_cast<size_t>(Bone::Lo) + 1;
    static constexpr size_t JointCount = static_cast<size_t>(Bone::RightFoot); // from Hips to RightFoot

    // Lengths in metres. An arm ends in the middle of the fist, and a leg at the ankle.
    static constexpr float UpperArm = 0.29f, LowerArm = 0.29f, Thigh = 0.4f, Shin = 0.38f;
    static constexpr float Ankle = 0.1f, Heel = 0.085f, Toe = 0.2f; // from the ankle down, back and forwards

    static Skeleton Build(Engine::Object& figure); // in an upright pose with hanging arms
    explicit Skeleton(Engine::Object& figure);     // throws if the figure has no skeleton

    Engine::Object& figure() const { return *figure_; }
    Engine::Object& operator[](Bone bone) const { return *bones_[static_cast<size_t>(bone)]; }

    // Adds a BodyPoser that can aim with the chest, look with the head, and place all four limbs. All its weights are
    // 0.
    Engine::BodyPoser& AddPoser() const;

    static std::string PathOf(Bone bone);       // relative to the figure
    static Bone ParentOf(Bone bone);            // a bone directly below the figure is its own parent
    static Engine::Vector3 OffsetOf(Bone bone); // from its parent, in the rest pose

    static constexpr Bone Joint(size_t index) { return static_cast<Bone>(index + 1); }
    static constexpr size_t IndexOf(Bone joint) { return static_cast<size_t>(joint) - 1; }

private:
    Skeleton() = default;

    Engine::Object* figure_ = nullptr;
    std::array<Engine::Object*, BoneCount> bones_{};
};

} // namespace Olvex::Content
