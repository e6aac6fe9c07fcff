#include "content/battle/soldiers/Walker.h"

#include "content/arsenal/Stock.h"
#include "content/battle/soldiers/WalkerStates.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/physics/Body.h"
#include "engine/physics/BodyJoint.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CharacterBody.h"
#include "engine/storage/Assets.h"
#include "framework/core/battle/AnimatorRagdoller.h"
#include "framework/core/battle/DamageModifier.h"
#include "framework/core/battle/HealthCollider.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/RunHeading.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"

using namespace Engine;

namespace Olvex::Content {

using Framework::DamageModifier;
using Framework::EventManager;
using Framework::HitBone;
using Framework::HitSource;

namespace {

struct HitZone {
    Bone bone;
    HitBone hitBone;
    Vector3 size;
    float middle; // along the bone's y axis
    bool isRound = false;
    float mass = 5;
};

constexpr HitZone Limb(Bone bone, HitBone hitBone, float length, float radius) {
    return {bone, hitBone, {2 * radius, length + radius, 2 * radius}, -length / 2, true};
}

constexpr float Leg = 0.09f, Arm = 0.065f; // radii

// Parents before their children.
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

void Shape(CapsuleCollider& capsule, float radius, float height, float middle) {
    capsule.setRadius(radius);
    capsule.setHeight(height);
    capsule.setCenter(Vector3::Up * middle);
}

void AddHitZone(Object& bone, const HitZone& zone, EventManager& whole) {
    bone.setLayer(Game::Layer::PlayerBody);
    bone.Add<EventManager>();
    if (zone.isRound) {
        Shape(bone.Add<CapsuleCollider>(), zone.size.x / 2, zone.size.y, zone.middle);
    } else {
        auto& box = bone.Add<BoxCollider>();
        box.setSize(zone.size);
        box.setCenter(Vector3::Up * zone.middle);
    }
    auto& part = bone.Add<Framework::HealthCollider>();
    part.health = &whole;
    part.bone = zone.hitBone;
}

// A factor on the head's zone would raise every blast too.
Ref<DamageModifier> HeadShots() {
    static Ref<DamageModifier> modifier;
    if (modifier) return modifier;
    modifier = Assets::Create<DamageModifier>();
    for (const HitSource source :
         {HitSource::Player, HitSource::Enemy, HitSource::PlayerFriend, HitSource::EnemyFriend}) {
        modifier->modifies.push_back(
            {.source = source, .type = Framework::HitType::Raycast, .bone = HitBone::Head, .factor = 1.5f});
    }
    return modifier;
}

} // namespace

Skeleton WalkerParts::MakeBody(Object& figure, const FigureModel& model) {
    const Skeleton skeleton = model.Make(figure);
    TakePose(skeleton, Motion::Stand, model.stance);
    figure.setTag(Game::PlayerTag);
    figure.setLayer(Game::Layer::Player);

    auto& events = figure.Add<EventManager>();
    figure.Add<Body>().setKinematic(true);
    Shape(figure.Add<CharacterBody>(), 0.3f, 1.8f, 0.9f);
    auto& agent = figure.Add<NavigationAgent>();
    agent.speed = 4;
    agent.acceleration = 12;
    agent.turnSpeed = 360;
    agent.crossesLinks = false;
    figure.Add<Animator>().setController(WalkerStatesOf(model.stance));
    skeleton.AddPoser();

    for (const HitZone& zone : HitZones) AddHitZone(skeleton[zone.bone], zone, events);
    return skeleton;
}

void WalkerParts::AddAnimatorManager(Object& figure) { figure.Add<Game::WalkerAnimatorManager>(); }

void WalkerParts::AddInput(const Skeleton& skeleton) {
    skeleton.figure().Add<Game::WalkerInput>().aimTarget = &skeleton[Bone::AimTarget];
}

void WalkerParts::Finish() const {
    health.modifier = HeadShots();

    inventory.equipSlots = {&skeleton[Bone::Hold]};
    auto& weapons = inventory.groups.emplace_back();
    weapons.name = "Weapons";
    weapons.autoEquip = true;
    for (const Bone slot : {Bone::Back1, Bone::Back2, Bone::Hip2, Bone::Hip1}) {
        weapons.disarmSlots.push_back(&skeleton[slot]);
    }

    locomotion.vaultDuration = Curve::Linear(0, 0, ClipOf(Motion::Vault, Stance::Rifle)->length(), 1);
    locomotion.rotationSmoothing = 12; // he has turned by the time he runs
    skeleton.figure().Add<Game::RunHeading>().root = &skeleton[Bone::Root];
}

std::vector<Game::Actor::ActorTarget> WalkerParts::AimPoints() const {
    return {{&skeleton[Bone::ChestPoint], HitBone::Chest},
            {&skeleton[Bone::HeadPoint], HitBone::Head},
            {&skeleton[Bone::Neck], HitBone::Neck}};
}

void WalkerParts::ShowHits() const {
    health.hitParticles = {&Arsenal::TemplateOf(Arsenal::Stock::HitBody),
                           &Arsenal::TemplateOf(Arsenal::Stock::HitBlood)};
}

void WalkerParts::AddRagdoll() const {
    for (const HitZone& zone : HitZones) {
        Object& bone = skeleton[zone.bone];
        auto& body = bone.Add<Body>();
        body.setKinematic(true);
        body.setMass(zone.mass);
        if (zone.bone == Bone::Hips) continue;
        auto& joint = bone.Add<BodyJoint>();
        joint.other = &bone.parent()->Need<Body>();
        joint.axis = Vector3::Up;
        joint.swing = 40;
        joint.twist = 15;
    }
    auto& ragdoller = skeleton.figure().Add<Framework::AnimatorRagdoller>();
    ragdoller.rootBone = &skeleton[Bone::Root];
    ragdoller.head = &skeleton[Bone::Head];
    ragdoller.rootChildBody = &skeleton[Bone::Hips].Need<Body>();
    ragdoller.leftToes = &skeleton[Bone::LeftFoot];
    ragdoller.rightToes = &skeleton[Bone::RightFoot];
    ragdoller.getUpFromBellyState = ragdoller.getUpFromBackState = "";
}

} // namespace Olvex::Content
