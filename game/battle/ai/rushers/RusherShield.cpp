/*
 * Runs a soldier whose shield is a separate actor, with its own health, events and id, that hangs
 * on him and can be lost before he dies. Losing it, by its own death or by his, goes through
 * DropShield, which acts once in a life; TakeShieldBack undoes this, so the same shield object
 * serves life after life. Reboot restores the shield, its health and the animator from the values
 * saved in GetReferences. His tree lets him shoot on the way to a cover, and breaks off into Guard
 * when a fresh hit is seen while the shield still holds.
 */
#include "game/battle/ai/rushers/RusherShield.h"

#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/BodyPoser.h"
#include "engine/objects/Object.h"
#include "engine/physics/Body.h"
#include "framework/core/Utility.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/ai/UnitBTree.h"
#include "game/battle/flow/BattleManager.h"
#include "game/net/Relay.h"
#include "game/presentation/bodies/DestroyBody.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Animator;
using Engine::Body;
using enum AI::BehaviorResult;

namespace {

// So he reloads with one round left when he stands, though on the way to a cover he may fire that
// round too.
constexpr int EnoughToGoOn = 2;       // rounds in the clip with which he doesn't reload
// Within this distance of his cover he counts as being in it, and goes on firing after a guard
// instead of walking there.
constexpr float InCoverRadius = 0.3f; // metres
// With a maximum health of 300 the shield gets 150.
constexpr float ShieldsShare = 0.5f;  // share of his health
// Damage meant to exceed whatever health the shield has left.
constexpr float Shattering = 100'000'000;

// Seconds.
constexpr float FreshHit = 1;
// Longer than FreshHit on purpose of the tree: when Crouch ends, the last hit is at least 2
// seconds old, so IsHit is false and he doesn't fall straight back into Guard.
constexpr float QuietAfterHit = 2;
constexpr float PauseBeforeReload = 0.2f;

// On the way to a cover three things run side by side: waiting for the arrival, watching for hits,
// and a loop of walking fire. Reloading is reached only from FireTarget, so a clip emptied on the
// way is filled after he arrives. The last GoTo in Guard and in Reload stands outside the
// sequence, as the way out if the sequence fails.
class RusherShieldBTree : public UnitBTree<RusherShield> {
public:
    std::string_view name() const override { return "RusherShieldBTree"; }
    std::string_view defaultState() const override { return ChangeCoverState; }

protected:
    States CreateTree() override {
        // clang-format off
        return {
            State(ChangeCoverState).AtLeast(1).Of({
                Sequence("ChangeCoverSq").Of({
                    Do("SelectCover", &My::SelectCover),
                    Concurrent("WaitConcurrent").SucceedsOnOne().Of({
                        Do("WaitReachCover", &My::WaitReachCover).AtLeast(1).UntilSuccess(),
                        If("IsHit", &My::IsHit).Then(GoTo("Guard")),
                        Loop("WalkAndFire").Of({
                            Check("IsWalking", &My::IsWalking),
                            Do("LockAtTarget", &My::LockAtTarget).AtLeast(1),
                            Do("Fire", &My::Fire).AtLeast(1),
                            Do("StopLockingTarget", &My::StopLockingTarget),
                            Do("WaitFireInterval", &My::WaitFireInterval).AtLeast(1),
                        }),
                    }),
                    GoTo("FireTarget"),
                }),
            }),
            State("FireTarget").AtLeast(1).Of({
                Sequence("CheckChangeCover").StartsIf(&My::CheckChangeCover).Of({
                    Again("StopLockingTarget"),
                    GoTo(ChangeCoverState),
                }),
                Again("IsHit"),
                Loop("FireTargeLoop").Of({
                    Do("SelectTarget", &My::SelectTarget),
                    If("NoTarget", &My::NoTarget).NeverFails().Then(GoTo("Idle")),
                    If("NeedReload", &My::NeedReload).NeverFails().Then(GoTo("Reload")),
                    Do("StandUp", &My::StandUp),
                    Again("LockAtTarget"),
                    Again("Fire"),
                    Again("StopLockingTarget"),
                    Again("WaitFireInterval"),
                }),
            }),
            State("Idle").AtLeast(1).Of({
                If("HasTarget", &My::HasTarget).Then(GoTo("FireTarget")),
                Do("StayIdle", &My::StayIdle),
            }),
            State("Guard").Of({
                Sequence("GuardSequence").Of({
                    Do("Crouch", &My::Crouch).AtLeast(3),
                    Again("StandUp"),
                    If("IsInCover", &My::IsInCover).Then(GoTo("FireTarget")),
                    GoTo(ChangeCoverState),
                }),
                GoTo(ChangeCoverState),
            }),
            State("Reload").Of({
                Sequence("ReloadSequence").Of({
                    Again("StopLockingTarget"),
                    Do("ReloadWeapon", &My::ReloadWeapon),
                    GoTo(ChangeCoverState),
                }),
                GoTo("Idle"),
            }),
        };
        // clang-format on
    }
};

} // namespace

RusherShield::Tree RusherShield::TakeTree() { return TreePool<RusherShieldBTree>::Create(*this); }

// ---- A life ----

void RusherShield::GetReferences() {
    // The shield must be set and have Health and an EventManager. Its parent and local pose are
    // saved here, while it still hangs as it was built, because DropShield detaches it later. The
    // die handler is added here and not in Reboot, which would add it again for each life.
    WalkingRusher::GetReferences();
    shieldHealth_ = &shield->Need<Health>();
    shieldParent_ = shield->parent();
    shieldLocalPosition_ = shield->place().localPosition();
    shieldLocalRotation_ = shield->place().localRotation();
    shield->Need<EventManager>().die.Add(this, &RusherShield::HandleShieldDie);

    const auto& animator = object().Need<Animator>();
    // Saved because HandleShieldDie replaces the controller and Reboot changes the speed.
    shieldController_ = animator.controller();
    animatorSpeed_ = animator.speed;
}

void RusherShield::Reboot() {
    WalkingRusher::Reboot();
    // Comes before the new health, so that the shield is back on his arm, active and without
    // physics, when its life begins again.
    TakeShieldBack();
    shieldDropped_ = isShieldNamed_ = false;
    // Taken after the base Reboot, so that it follows the maximum health of this life.
    const float strength = ShieldsShare * health()->maxHealth;
    shieldHealth_->Reset(strength, strength);

    if (GameWeapon* gun = weapon()) gun->selectedProjectile().infinitAmmo = false; // needed on the guest's device too

    Animator& animator = walker().animatorManager().animator();
    animator.setController(shieldController_);
    // Added to the saved speed, not to the current one, or it would grow with each life. A built
    // speed of 1 and an ability share of 0.2 give 1.2, in step with speedFactor().
    animator.speed = animatorSpeed_ + abilityShare();
    EndStartMode();
    EnablePoser(false);
    // His left hand holds the shield; DropShield gives it back to the gun.
    walker().EnableLeftHand(false);
    walker().setRecoverIfStuck(false);
}

void RusherShield::FrameStep() {
    // Runs in the first frame of each life, and only where he is the local player. Elsewhere the
    // id arrives through SpawnSubUnit.
    if (isLocalPlayer() && !std::exchange(isShieldNamed_, true)) NameShield();
    WalkingRusher::FrameStep();
}

// His own death drops the shield as well. If the hit in DropShield raises the shield's die event,
// HandleShieldDie finds the flag already set and him dead, and so leaves his animator alone.
void RusherShield::HandleDie(EventManager::Sender sender) {
    WalkingRusher::HandleDie(sender);
    DropShield();
}

void RusherShield::HandleCached(EventManager::Sender sender, const CacheEventArgs& args) {
    WalkingRusher::HandleCached(sender, args);
    TakeShieldBack();
    shield->Need<EventManager>().RaiseCached(this, args); // the shield leaves the game with him
}

void RusherShield::Destroyed() {
    WalkingRusher::Destroyed();
    // A dropped shield has no parent and wouldn't go with him, so it is destroyed separately. One
    // that still hangs on him is left to his own destruction.
    if (shield && !shield->parent()) shield->Destroy();
}

// ---- His shield ----

// Not called in Reboot: he gets his own id only after that, and the other device hears of him even later.
void RusherShield::NameShield() {
    // The id is applied on this device first and then sent with his controllerId, which tells the
    // other device whose shield it is.
    const uint16_t id = GetNewId();
    SpawnSubUnit(ShieldSubUnit, id);
    if (BattleManager::isMultiplayer() && Relay::current) {
        Relay::current->CreateSubUnit(controllerId, ShieldSubUnit, id);
    }
}

// The type is ignored, as he has just one kind of sub-unit. The id is set before the health is
// shared, so that the shared shield already carries it.
void RusherShield::SpawnSubUnit(uint8_t, uint16_t id) {
    shield->Need<Actor>().controllerId = id;
    if (BattleManager::isMultiplayer() && Relay::current) Relay::current->ShareHealth(*shield);
}

void RusherShield::DropShield() {
    // Set before anything else happens: the hit below can raise the shield's die event, whose
    // handler calls this method again.
    if (std::exchange(shieldDropped_, true)) return;
    shield->setParent(nullptr);
    HitEventArgs hit(&object(), nullptr, HitType::Bullet, HitSource::Environment, nullptr);
    hit.bone = HitBone::Chest;
    hit.setDamage(Shattering);
    shield->Need<EventManager>().RaiseHit(this, hit);

    // The remains must stay, because TakeShieldBack hangs this same object on him again.
    if (auto* remains = shield->Find<DestroyBody>()) remains->destroyOnEnd = false;
    walker().EnableLeftHand(true);
    if (auto* body = shield->Find<Body>()) {
        // From here physics moves the shield. Continuous detection keeps a thin, fast body from
        // passing through the ground between two steps.
        body->setKinematic(false);
        body->setDetection(Engine::Detection::Continuous);
    }
}

// Reached when the shield is shot to pieces while he lives: he drops it, then changes to the
// animations of a man with a gun and turns on the poser that was off behind the shield.
void RusherShield::HandleShieldDie(EventManager::Sender) {
    DropShield();
    if (isDead()) return;
    walker().animatorManager().animator().setController(shooterController);
    EnablePoser(true);
}

// Does nothing if the shield still hangs on him, so both Reboot and HandleCached may call it. The
// local pose is set after the parent, since it is relative to that parent.
void RusherShield::TakeShieldBack() {
    if (shield->parent() == shieldParent_.get()) return;
    shield->setActive(false); // ends the physics of a shield that still lies or sinks
    Utility::SetKinematic(shield->Find<Body>(), true);
    shield->setParent(shieldParent_.get());
    shield->place().setLocalPosition(shieldLocalPosition_);
    shield->place().setLocalRotation(shieldLocalRotation_);
    shield->setActive(true);
}

void RusherShield::EnablePoser(bool enable) {
    // A body without a poser is accepted.
    if (auto* poser = Find<Engine::BodyPoser>()) poser->setEnabled(enable);
}

// ---- On guard ----

bool RusherShield::WasHitWithin(float seconds) const { return lastHit() && lastHit()->elapsedTime() < seconds; }

// Once the shield is dead this stays false, so later hits no longer make him crouch.
bool RusherShield::IsHit() const { return !shieldHealth_->isDead() && WasHitWithin(FreshHit); }

RusherShield::Result RusherShield::Crouch(bool begin) {
    if (!begin) return WasHitWithin(QuietAfterHit) ? Running : Success;
    EnableWalk(false);
    input().setIsAim(false);
    EndBurst(); // the hit may have interrupted a burst
    input().setForcePosture(Posture::Crouched);
    return Running;
}

// Undoes what Crouch forced: he may walk again, and his posture is no longer prescribed.
RusherShield::Result RusherShield::StandUp() {
    EnableWalk(true);
    input().setForcePosture(Posture::Unknown);
    return Success;
}

// Without a current cover he isn't in one, and Guard then sends him to choose a cover.
bool RusherShield::IsInCover() const {
    return walker().currentCover() && DistanceTo(*walker().currentCover()) < InCoverRadius;
}

// ---- Firing ----

bool RusherShield::IsWalking() const { return WalkingRusher::IsWalking() && !isClipEmpty(); }

// The run mode is looked at on every call, so a burst also ends if he starts to run in the middle
// of it.
RusherShield::Result RusherShield::Fire(bool begin) {
    return input().runMode() ? EndBurst() : WalkingRusher::Fire(begin);
}

// The clip is looked at only when the pause begins; after that the base method continues whichever
// pause was started.
RusherShield::Result RusherShield::WaitFireInterval(bool begin) {
    return begin && isClipEmpty() ? BeginPause(PauseBeforeReload) : WalkingRusher::WaitFireInterval(begin);
}

bool RusherShield::NeedReload() const { return clipAmmo() < EnoughToGoOn; }

} // namespace Olvex::Game
