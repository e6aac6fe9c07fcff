/*
 * Fills in what the shared hover attack leaves open for a flying soldier with one launcher. The
 * behaviour tree of the base class asks FindGroundUnit for a target and GetAttackPosition for a
 * point, while Steer keeps the aim on the target between bursts. PullTriggers hands the aim to the
 * weapon when a burst starts. Reboot and HandleDie run the base step first, then switch the
 * weapon, pose and jets.
 */
#include "game/battle/ai/flyers/ExplosiveGrenadeLauncher.h"

#include "engine/animation/BodyPoser.h"
#include "engine/objects/Object.h"
#include "framework/core/battle/AnimatorRagdoller.h"
#include "framework/gameplay/weapons/Weapon.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/actors/machines/FlyerLocomotion.h"
#include "game/battle/ai/BuiltInGun.h"
#include "game/battle/ai/Foes.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Vector3;

namespace {

constexpr float HalfWidth = 12, HalfDepth = 15; // metres; he stays within this area even on larger maps

} // namespace

// ---- His target ----

bool ExplosiveGrenadeLauncher::IsOfItsKind(const Actor& unit) const {
    return dynamic_cast<const ExplosiveGrenadeLauncher*>(&unit);
}

Actor* ExplosiveGrenadeLauncher::FindGroundUnit(Ignored ignore) const {
    using enum UnitFightMode;
    // Both searches leave out the ignored target. If the only machine is already the partner's
    // target, he takes a soldier instead.
    Actor* machine = SelectNearestGroundTarget(Foes::Units(playerSide()), Vehicle | Mechanical, ignore);
    return machine ? machine : SelectNearestGroundTarget(Foes::Units(playerSide()), Soldier, ignore);
}

Vector3 ExplosiveGrenadeLauncher::GetAttackPosition() const {
    const Vector3 point = HoverAttacker::GetAttackPosition();
    // Limits the point after the base class has chosen it and keeps its height: a z of 18 becomes
    // 15.
    return {std::clamp(point.x, -HalfWidth, HalfWidth), point.y, std::clamp(point.z, -HalfDepth, HalfDepth)};
}

void ExplosiveGrenadeLauncher::Steer() {
    if (targetActor() && !isFiring()) firingInput().setTarget(targetActor()->GetTargetPosition(HitBone::Chest));
}

// ---- His launcher ----

void ExplosiveGrenadeLauncher::PullTriggers() {
    weapon->target = flyer().input().aim();
    // The draw uses the attack number that both devices share. The count must be set before
    // StartFire.
    weapon->selectedProjectile().automatic = DrawAbility(attack()) ? 2 : 1;
    weapon->StartFire();
}

void ExplosiveGrenadeLauncher::ReleaseTriggers() { weapon->StopFire(); }

// ---- A life ----

void ExplosiveGrenadeLauncher::Reboot() {
    HoverAttacker::Reboot();
    BuiltInGun::Rearm(*weapon, *this);
    ShowAlive(true);
}

void ExplosiveGrenadeLauncher::HandleDie(EventManager::Sender sender) {
    HoverAttacker::HandleDie(sender);
    BuiltInGun::Silence(*weapon);
    ShowAlive(false);
}

void ExplosiveGrenadeLauncher::ShowAlive(bool alive) {
    if (auto* poser = Find<Engine::BodyPoser>()) {
        // A weight of 0 releases the hand from its pose, so that it can fall with the ragdoll.
        Engine::BodyPoser::Limb& arm = poser->limb(Engine::LimbName::LeftHand);
        arm.positionWeight = arm.rotationWeight = alive ? 1 : 0;
    }
    if (auto* ragdoller = Find<AnimatorRagdoller>()) ragdoller->setIsRagdolled(!alive);
    if (jetFires) jetFires->setActive(alive);
}

} // namespace Olvex::Game
