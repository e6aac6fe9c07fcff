/*
 * Adds a ground marker, a smoothed aiming pose and shots from behind a wall to the behaviour of
 * the RPG soldier, whose tree it keeps. Each override wraps its base method. The marker shows
 * while he aims and is hidden as soon as he fires, loses his targets, dies, stops fighting or
 * returns to the pool. It is created once and reused, so hiding only deactivates it.
 */
#include "game/battle/ai/soldiers/ExplosiveRocketSoldier.h"

#include "engine/objects/Object.h"
#include "framework/core/pool/CacheManager.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/looks/RocketDirectionalTarget.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/WeaponKinds.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Vector3;

namespace {

// A new marker waits here, away from the field, until LockAtTarget places it.
constexpr Vector3 OutOfSight{-1000, 0, 0};
constexpr float AimSmoothing = 5;

} // namespace

// ---- A life ----

void ExplosiveRocketSoldier::Reboot() {
    ExplosiveRpgSoldier::Reboot();
    aimWeight_.Reset(0);
    isBehindWall_ = false;
    // A marker from an earlier life is kept. Without a prefab there is none, which is why each use
    // of marker_ checks it first.
    if (marker_ || !targetPrefab) return;
    marker_ = &CacheManager::Spawn(targetPrefab.get(), OutOfSight, {})->Need<RocketDirectionalTarget>();
}

void ExplosiveRocketSoldier::SetUp(GameWeapon& launcher) {
    // A smart factor of 1 gives a delay of 0.5 seconds, 0 gives 1 second.
    launcher.object().Need<JavelinWeapon>().delay = rocketDelay.Lerp(1 - info().smartFactor);
}

void ExplosiveRocketSoldier::FrameStep() {
    ExplosiveRpgSoldier::FrameStep();
    const Vector3 target = input().target();
    if (marker_) marker_->setTarget(target);
    // The marker gets the full point first, then the input is put on the ground: (4, 1.4, 9)
    // becomes (4, 0, 9).
    input().setTarget({target.x, 0, target.z});
    // The weight moves towards 1 after LockAtTarget begins and back towards 0 after
    // StopLockingTarget begins.
    walker().animationAimFactor = aimWeight_.Update(AimSmoothing);
}

void ExplosiveRocketSoldier::StopBattle() {
    ExplosiveRpgSoldier::StopBattle();
    ReleaseMarker();
}

void ExplosiveRocketSoldier::HandleDie(EventManager::Sender sender) {
    ExplosiveRpgSoldier::HandleDie(sender);
    ReleaseMarker();
}

void ExplosiveRocketSoldier::HandleCached(EventManager::Sender sender, const CacheEventArgs& args) {
    ExplosiveRpgSoldier::HandleCached(sender, args);
    ReleaseMarker();
}

void ExplosiveRocketSoldier::Destroyed() {
    ExplosiveRpgSoldier::Destroyed();
    // The marker is an object of its own and would otherwise outlive him.
    if (marker_) marker_->object().Destroy();
}

void ExplosiveRocketSoldier::ReleaseMarker() const {
    if (marker_) marker_->Deactivate();
}

// ---- Covers ----

// `{}` asks for the back row. If that has no free cover, CoverHost goes on with the other rows.
Cover* ExplosiveRocketSoldier::FindCover() {
    const Cover* current = walker().currentCover();
    const Vector3 here = place().position();
    Cover* wall = DrawAbility() ? CoverHost::GetNearestCoveredToTarget(playerSide(), current, here, {}) : nullptr;
    if (!wall) return CoverHost::GetNearestVisibleToTarget(playerSide(), current, here, {});
    // Set only if a wall was really found; with the ability drawn but no wall free, he fires from
    // the open as usual.
    isBehindWall_ = true;
    return wall;
}

bool ExplosiveRocketSoldier::NeedChangeTarget() {
    // After a shot from behind a wall he moves for certain, and the exchange clears the flag so
    // that this happens once. Otherwise the usual chance decides.
    return std::exchange(isBehindWall_, false) || ExplosiveRpgSoldier::NeedChangeTarget();
}

// ---- The shot ----

bool ExplosiveRocketSoldier::NoTarget() const {
    const bool hasNone = ExplosiveRpgSoldier::NoTarget();
    // The tree goes to Idle from here without passing through Fire, which would have hidden the
    // marker.
    if (hasNone) ReleaseMarker();
    return hasNone;
}

ExplosiveRocketSoldier::Result ExplosiveRocketSoldier::LockAtTarget(AI::Action& sender, bool begin) {
    if (begin) {
        aimWeight_.target = 1;
        if (marker_) {
            // Without this the marker would appear over his last target, and move across the field.
            if (targetActor()) marker_->setTarget(targetActor()->place().position());
            marker_->Activate();
        }
    }
    return ExplosiveRpgSoldier::LockAtTarget(sender, begin);
}

ExplosiveRocketSoldier::Result ExplosiveRocketSoldier::Fire(bool begin) {
    if (begin) ReleaseMarker();
    return ExplosiveRpgSoldier::Fire(begin);
}

ExplosiveRocketSoldier::Result ExplosiveRocketSoldier::StopLockingTarget(AI::Action& sender, bool begin) {
    if (begin) {
        // The aim is dropped before the base begins its pause, so he lowers the launcher during
        // the pause and not after it.
        input().setIsAim(false);
        aimWeight_.target = 0;
    }
    return ExplosiveRpgSoldier::StopLockingTarget(sender, begin);
}

} // namespace Olvex::Game
