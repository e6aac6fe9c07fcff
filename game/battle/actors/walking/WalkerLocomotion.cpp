/*
 * Runs the life of a figure on top of CoverWalker. Enabled resets combat and pose and provides a
 * behaviour tree, FrameStep updates that tree and then the pose, and HandleDie takes away the
 * weapon and stops the walk. HandleCached and Destroyed remove the tree, while a dead figure's
 * tree is merely not updated from here.
 */
#include "game/battle/actors/walking/WalkerLocomotion.h"

#include "engine/objects/Object.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/TreePool.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/looks/RagdollKiller.h"
#include "game/battle/actors/walking/DeadAnimation.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/actors/walking/WalkerBTree.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/WalkerInventory.h"
#include "game/battle/flow/BattleManager.h"

namespace Olvex::Game {

using Framework::EventManager;

namespace {

constexpr float GuestTreeInterval = 0.01f; // so that it follows the host's orders without delay

} // namespace

// ---- A life ----

void WalkerLocomotion::GetReferences() {
    CoverWalker::GetReferences();
    inventory_ = Find<WalkerInventory>();
    pose_.FindParts(*this);
    combat_.FindParts(*this);
    input().wpLaser.Add(this, &WalkerLocomotion::EnableLaser);
}

void WalkerLocomotion::Enabled() {
    CoverWalker::Enabled();
    combat_.Reset();
    pose_.Begin();
    animatorManager().visible->setValue(true);

    // Enabled may come while the tree is still there, and then it is kept.
    if (behavior()) return;
    const auto tree = TreePool<WalkerBTree>::Create(*this);
    if (!BattleManager::isServer()) tree->updateTimeInterval = GuestTreeInterval;
    setBehavior(tree);
}

void WalkerLocomotion::HandleDie(EventManager::Sender sender) {
    CoverWalker::HandleDie(sender);
    // Fall must not break off the vault first: landing() would then give the present place instead
    // of the far side of the wall.
    Find<RagdollKiller>() ? vault().BreakOff() : Fall();
    input().setWeaponLaser(false);
    EnableCurve(false); // it would hang over the dropped weapon
    if (inventory_) inventory_->DropEquipped();
    StopWalking();
    pose_.End();
}

void WalkerLocomotion::Fall() {
    const DeadAnimation fall = GetDeadType();
    WalkerAnimatorManager& animator = animatorManager();
    animator.deadType->setValue(static_cast<int>(fall.type));
    animator.deadVariation->setValue(fall.variation);
    animator.angle->setValue(DeadAnimation::TurnToFreeGround(vault().landing(), place().rotation()));
    // The trigger comes last, so that the animator has type, variation and angle when the fall
    // begins.
    animator.dead->Set();
}

DeadAnimation WalkerLocomotion::GetDeadType() const {
    const Cover* cover = currentCover();
    if (!cover) return {DeadType::FarBack, 0};
    const Framework::HitEventArgs* hit = health() ? health()->lastHit() : nullptr;
    // Without health or a recorded hit, the cover's choice is made for AnyBone.
    return DeadAnimation::Choose(cover->dead, bodyState(), hit ? hit->bone : Framework::HitBone::AnyBone);
}

void WalkerLocomotion::HandleCached(EventManager::Sender sender, const Framework::CacheEventArgs& args) {
    CoverWalker::HandleCached(sender, args);
    // Enabled takes a tree from the pool only if there is none, so this is what gives the next
    // life a new one.
    setBehavior(nullptr);
    StopWalking();
}

void WalkerLocomotion::Destroyed() {
    CoverWalker::Destroyed();
    setBehavior(nullptr);
    setCurrentCover(nullptr);
}

// ---- A frame ----

void WalkerLocomotion::FrameStep() {
    CoverWalker::FrameStep();
    if (isDead()) {
        input().setWeaponLaser(false);
        // Repeated in each frame, since the Update below would otherwise let the weight build up
        // while a weapon is still in hand.
        pose_.DropLeftHand();
    } else {
        if (behavior()) behavior()->Update();
        // Without aim the weapon keeps the target it was last given.
        if (weapon() && input().isAim()) weapon()->target = input().target();
    }
    pose_.Update(bodyState(), aimSmoothing, animationAimFactor);
}

// ---- Firing ----

bool WalkerLocomotion::mayFire() const { return bodyState().isAim || (currentCover() && currentCover()->isVisible()); }

// StopFire has no such check, so firing can be ended in whatever state the body is.
void WalkerLocomotion::StartFire() {
    if (mayFire()) combat_.StartFire();
}

void WalkerLocomotion::FireEvent() {
    if (mayFire()) combat_.FireEvent();
}

bool WalkerLocomotion::FireInMove() const { return input().isFiring(); }

} // namespace Olvex::Game
