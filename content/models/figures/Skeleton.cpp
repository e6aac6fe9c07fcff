/*
 * Keeps the rest pose of the shared skeleton in one table and derives everything else from it: the
 * bone objects of a new figure, the lookup of bones in an existing one, and paths, parents and
 * offsets by bone. Building and finding both walk the table from front to back and reach each bone
 * through its parent, so they rely on the row order. AddPoser uses the finished set of bones to
 * connect a BodyPoser to them.
 */
#include "content/models/figures/Skeleton.h"

#include "engine/animation/BodyPoser.h"
#include "engine/base/Errors.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

using enum Bone;

// The position and angles are relative to the parent. A row that names itself as its parent, such
// as Root or AimTarget, hangs directly below the figure.
struct BoneRow {
    const char* name;
    Bone parent;
    Vector3 offset = {};
    Vector3 angles = {};
};

// In the order of Bone, in which parents come before their children.
constexpr BoneRow Bones[] = {
    {"Root", Root},
    {"Hips", Root, {0, 0.92f, 0}},
    {"Chest", Hips, {0, 0.1f, 0}},
    {"Head", Chest, {0, 0.465f, 0.015f}},
    {"LeftUpperArm", Chest, {-0.245f, 0.36f, 0}},
    {"LeftLowerArm", LeftUpperArm, {0, -Skeleton::UpperArm, 0}},
    {"LeftHand", LeftLowerArm, {0, -Skeleton::LowerArm, 0}, {90, 0, 0}},
    {"RightUpperArm", Chest, {0.245f, 0.36f, 0}},
    {"RightLowerArm", RightUpperArm, {0, -Skeleton::UpperArm, 0}},
    {"RightHand", RightLowerArm, {0, -Skeleton::LowerArm, 0}, {90, 0, 0}},
    {"LeftUpperLeg", Hips, {-0.105f, -0.04f, 0}},
    {"LeftLowerLeg", LeftUpperLeg, {0, -Skeleton::Thigh, 0}},
    {"LeftFoot", LeftLowerLeg, {0, -Skeleton::Shin, 0}},
    {"RightUpperLeg", Hips, {0.105f, -0.04f, 0}},
    {"RightLowerLeg", RightUpperLeg, {0, -Skeleton::Thigh, 0}},
    {"RightFoot", RightLowerLeg, {0, -Skeleton::Shin, 0}},
    {"Neck", Chest, {0, 0.42f, 0}},
    {"ChestPoint", Chest, {0, 0.33f, 0}},
    {"HeadPoint", Head, {0, 0.22f, 0}},
    {"Weapon", RightHand},
    {"Hold", Weapon},
    {"LeftProp", LeftHand},
    {"Back1", Chest, {0.08f, 0.3f, -0.22f}, {70, -90, 0}},
    {"Back2", Chest, {-0.08f, 0.3f, -0.3f}, {70, 90, 0}},
    {"Hip1", Hips, {0.24f, 0.02f, -0.06f}, {80, 0, 0}},
    {"Hip2", Hips, {-0.25f, 0.08f, -0.1f}, {-100, 0, 0}}, // upright, since a launcher may hang there, too
    {"AimTarget", AimTarget, {0, 1.4f, 20}},
    {"Custom", Custom},
    {"Character", Character, {0, 1.4f, 0}},
    {"Hi", Hi, {0, 1.6f, 0}},
    {"Lo", Lo, {0, 1.3f, 0}},
};
// Only the number of rows is checked here. Their order must be kept by hand, since RowOf uses the
// value of the bone as an index.
static_assert(std::size(Bones) == Skeleton::BoneCount);

const BoneRow& RowOf(Bone bone) { return Bones[static_cast<size_t>(bone)]; }

} // namespace

Skeleton Skeleton::Build(Object& figure) {
    Skeleton skeleton;
    skeleton.figure_ = &figure;
    for (size_t i = 0; i < BoneCount; ++i) {
        const BoneRow& row = Bones[i];
        // A bone that is its own parent can't be looked up yet, as its slot is still null, so the
        // figure takes its place.
        Object& parent = row.parent == static_cast<Bone>(i) ? figure : skeleton[row.parent];
        Object& bone = parent.MakeChild(row.name);
        bone.place().setLocalPosition(row.offset);
        bone.place().setLocalEulerAngles(row.angles);
        skeleton.bones_[i] = &bone;
    }
    return skeleton;
}

Skeleton::Skeleton(Object& figure) : figure_(&figure) {
    for (size_t i = 0; i < BoneCount; ++i) {
        const BoneRow& row = Bones[i];
        bones_[i] = (row.parent == static_cast<Bone>(i) ? figure : (*this)[row.parent]).Child(row.name);
        // Stopping at the first missing bone means that a finished Skeleton has no null entries,
        // which operator[] relies on.
        if (!bones_[i]) throw ArgumentError("\"" + figure.name + "\" has no bone \"" + row.name + "\"");
    }
}

BodyPoser& Skeleton::AddPoser() const {
    const auto bone = [&](Bone which) { return Ref<Object>(&(*this)[which]); };
    return figure_->Add<BodyPoser>([&](BodyPoser& poser) {
        poser.aim.target.object = poser.look.target.object = bone(AimTarget);
        poser.aim.pointer = bone(Weapon);
        poser.aim.bones = {bone(Chest)};
        poser.look.head.bone = bone(Head);
        constexpr std::pair<LimbName, Bone> Limbs[] = {{LimbName::LeftFoot, LeftFoot},
                                                       {LimbName::RightFoot, RightFoot},
                                                       {LimbName::LeftHand, LeftHand},
                                                       {LimbName::RightHand, RightHand}};
        for (const auto& [name, end] : Limbs) {
            BodyPoser::Limb& limb = poser.limb(name);
            // The upper and lower parts are found by walking up from the end: LeftFoot gives
            // LeftLowerLeg, and that gives LeftUpperLeg.
            limb.upper = bone(ParentOf(ParentOf(end)));
            limb.lower = bone(ParentOf(end));
            limb.end = bone(end);
        }
    });
}

// Recurses up to a bone that is its own parent, so Chest gives "Root/Hips/Chest", and AimTarget
// just "AimTarget".
std::string Skeleton::PathOf(Bone bone) {
    const BoneRow& row = RowOf(bone);
    return row.parent == bone ? row.name : PathOf(row.parent) + "/" + row.name;
}

Bone Skeleton::ParentOf(Bone bone) { return RowOf(bone).parent; }

Vector3 Skeleton::OffsetOf(Bone bone) { return RowOf(bone).offset; }

} // namespace Olvex::Content
