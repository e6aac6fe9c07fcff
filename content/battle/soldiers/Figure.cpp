/*
 * Turns an object into a human figure that can be hit, aimed at, armed and dropped as a ragdoll.
 * Make calls MakeBody first, then adds the health and the bonus for head shots. The remaining
 * methods are optional extras that work on the skeleton and health kept in FigureParts. One table
 * of hit zones feeds both the colliders and the ragdoll, so a change to a row affects how a figure
 * is hit as well as how it falls.
 */
#include "content/battle/soldiers/Figure.h"

#include "content/arsenal/Noise.h"
#include "content/arsenal/Stock.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Body.h"
#include "engine/physics/BodyJoint.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/storage/Assets.h"
#include "framework/core/battle/AnimatorRagdoller.h"
#include "framework/core/battle/DamageModifier.h"
#include "framework/core/battle/HealthCollider.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/weapons/WalkerInventory.h"
#include "game/presentation/bodies/Leftovers.h"

using namespace Engine;

namespace Olvex::Content {

using Framework::DamageModifier;
using Framework::EventManager;
using Framework::HitBone;
using Framework::HitSource;

namespace {

// A box in the bone's own space, or a capsule if it is round. A capsule takes its diameter from x
// and its height from y, and ignores z. The mass matters only to AddRagdoll.
struct HitZone {
    Bone bone;
    HitBone hitBone;
    Vector3 size;
    float middle; // of the zone, along the bone's y axis
    bool isRound = false;
    float mass = 5;
};

// A limb hangs from its bone towards negative y, so its middle is at minus half its length. The
// extra radius lets it reach half a radius past both joints, which closes the gaps between
// neighbours. A limb of 0.4 m with a radius of 0.09 m becomes 0.49 m high, with its middle at
// -0.2.
constexpr HitZone Limb(Bone bone, HitBone hitBone, float length, float radius) {
    return {bone, hitBone, {2 * radius, length + radius, 2 * radius}, -length / 2, true};
}

constexpr float Leg = 0.09f, Arm = 0.065f; // radii

// Sorted so that parents come before their children.
constexpr HitZone HitZones[] = {
    {Bone::Hips, HitBone::Hips, {0.36f, 0.26f, 0.26f}, 0, false, 15},
    {Bone::Chest, HitBone::Chest, {0.44f, 0.42f, 0.3f}, 0.21f, false, 15},
    {Bone::Head, HitBone::Head, {0.28f, 0.38f, 0.28f}, 0.19f},
    Limb(Bone::LeftUpperArm, HitBone::LeftUpperArm, Skeleton::UpperArm, Arm),
    Limb(Bone::LeftLowerArm, HitBone::LeftLowerArm, Skeleton::LowerArm, Arm),
    Limb(Bone::RightUpperArm, HitBone::RightUpperArm, Skeleton::UpperArm, Arm),
    Limb(Bone::RightLowerArm, HitBone::RightLowerArm, Skeleton::LowerArm, Arm),
    Limb(Bone::LeftUpperLeg, HitBone::LeftUpperLeg, Skeleton::Thigh, Leg),
    Limb(Bone::LeftLowerLeg, HitBone::LeftLowerLeg, Skeleton::Shin, Leg),
    Limb(Bone::RightUpperLeg, HitBone::RightUpperLeg, Skeleton::Thigh, Leg),
    Limb(Bone::RightLowerLeg, HitBone::RightLowerLeg, Skeleton::Shin, Leg),
};

void AddHitZone(Object& bone, const HitZone& zone, EventManager& whole) {
    bone.setLayer(Game::Layer::PlayerBody);
    // The zone has its own EventManager, but its HealthCollider points to the one of the whole
    // figure. That is how hits on different bones reach the same health.
    bone.Add<EventManager>();
    if (zone.isRound) {
        auto& capsule = bone.Add<CapsuleCollider>();
        capsule.setRadius(zone.size.x / 2);
        capsule.setHeight(zone.size.y);
        capsule.setCenter(Vector3::Up * zone.middle);
    } else {
        auto& box = bone.Add<BoxCollider>();
        box.setSize(zone.size);
        box.setCenter(Vector3::Up * zone.middle);
    }
    auto& part = bone.Add<Framework::HealthCollider>();
    part.health = &whole;
    part.bone = zone.hitBone;
}

// Raises the damage of bullets to the head. A factor on the head's hit zone would also raise that of every blast.
Ref<DamageModifier> HeadShots() {
    // Made at the first call and then shared by all figures, so a change to it would affect every
    // one of them.
    static Ref<DamageModifier> modifier;
    if (modifier) return modifier;
    modifier = Assets::Create<DamageModifier>();
    // An entry covers a single source, hence one for each. With the factor of 1.5, a bullet that
    // does 20 damage does 30 to the head.
    for (const HitSource source :
         {HitSource::Player, HitSource::Enemy, HitSource::PlayerFriend, HitSource::EnemyFriend}) {
        modifier->modifies.push_back(
            {.source = source, .type = Framework::HitType::Raycast, .bone = HitBone::Head, .factor = 1.5f});
    }
    return modifier;
}

} // namespace

// The order matters: the skeleton must exist before it can take a pose or get a poser, and the hit
// zones need both its bones and the figure's EventManager.
Skeleton FigureParts::MakeBody(Object& figure, const FigureModel& model, const Ref<AnimatorController>& states) {
    const Skeleton skeleton = model.Make(figure);
    TakePose(skeleton, Motion::Stand, model.stance);
    figure.setTag(Game::PlayerTag);
    figure.setLayer(Game::Layer::Player);

    auto& events = figure.Add<EventManager>();
    // Kinematic, because the figure is moved by code and animation and not by forces.
    figure.Add<Body>().setKinematic(true);
    figure.Add<Animator>().setController(states);
    skeleton.AddPoser();

    for (const HitZone& zone : HitZones) AddHitZone(skeleton[zone.bone], zone, events);
    return skeleton;
}

void FigureParts::CountHeadShots() const { health.modifier = HeadShots(); }

// Sets the hand's slot anew but appends a group, so call it once for each inventory. A second call
// would leave two groups with the same slots.
void FigureParts::AddSlots(Game::WalkerInventory& inventory) const {
    inventory.equipSlots = {&skeleton[Bone::Hold]};
    auto& weapons = inventory.groups.emplace_back();
    weapons.name = "Weapons";
    weapons.autoEquip = true;
    for (const Bone slot : {Bone::Back1, Bone::Back2, Bone::Hip2, Bone::Hip1}) {
        weapons.disarmSlots.push_back(&skeleton[slot]);
    }
}

// The points are bones, so they follow the animation. The neck is only a point to aim at and has
// no row among the hit zones.
std::vector<Game::Actor::ActorTarget> FigureParts::AimPoints() const {
    return {{&skeleton[Bone::ChestPoint], HitBone::Chest},
            {&skeleton[Bone::HeadPoint], HitBone::Head},
            {&skeleton[Bone::Neck], HitBone::Neck}};
}

void FigureParts::ShowHits() const {
    health.hitParticles = {&Arsenal::TemplateOf(Arsenal::Stock::HitBody),
                           &Arsenal::TemplateOf(Arsenal::Stock::HitBlood)};
}

// Needs the bones from MakeBody. The bodies start out kinematic, so that the animator keeps
// control of the bones until they are released.
void FigureParts::AddRagdoll() const {
    for (const HitZone& zone : HitZones) {
        Object& bone = skeleton[zone.bone];
        auto& body = bone.Add<Body>();
        body.setKinematic(true);
        body.setMass(zone.mass);
        // The hips are the root of the ragdoll, so there is no body above them to be joined to.
        if (zone.bone == Bone::Hips) continue;
        auto& joint = bone.Add<BodyJoint>();
        // The direct parent must already have its body. That is why the zones are sorted, and why
        // a new zone can't skip a bone between itself and its parent's zone.
        joint.other = &bone.parent()->Need<Body>();
        joint.axis = Vector3::Up;
        joint.swing = 40;
        joint.twist = 15;
    }
    // Must follow the loop, which gives the hips and the other zones their bodies and masses.
    Game::RagdollMass::Set(skeleton[Bone::Hips]);
    Arsenal::AddKnock(skeleton[Bone::Hips], "Step/Fall", 0.7f); // the hips only touch the ground when he falls
    auto& ragdoller = skeleton.figure().Add<Framework::AnimatorRagdoller>();
    ragdoller.rootBone = &skeleton[Bone::Root];
    ragdoller.head = &skeleton[Bone::Head];
    ragdoller.rootChildBody = &skeleton[Bone::Hips].Need<Body>();
    ragdoller.leftToes = &skeleton[Bone::LeftFoot];
    ragdoller.rightToes = &skeleton[Bone::RightFoot];
    ragdoller.getUpFromBellyState = ragdoller.getUpFromBackState = "";
}

} // namespace Olvex::Content
