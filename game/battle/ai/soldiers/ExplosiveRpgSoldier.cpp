/*
 * Runs a foot soldier who fires one rocket at a time and reloads after each. His tree goes from a
 * cover to the choice of a target, then through aiming and firing to Reload, and from there to
 * another cover or straight to the next target. LockAtTarget and Steer share aimsAtCover_, which
 * is settled once for each aiming, while aimWatch_ both times the aiming and tells others when a
 * shot is near. The methods run over many steps: the call with begin set starts a watch or pause,
 * and later calls wait for it.
 */
#include "game/battle/ai/soldiers/ExplosiveRpgSoldier.h"

#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/WeaponKinds.h"
#include "game/battle/ai/Foes.h"
#include "game/battle/ai/UnitBTree.h"
#include "game/presentation/sounds/HumanSoundManager.h"

namespace Olvex::Game {

using Framework::AI::Action;
using enum Framework::AI::BehaviorResult;

namespace {

// If he aims for 2 seconds, he counts as about to fire from 1.4 seconds on.
constexpr float WarningFrom = 0.7f;        // share of his aiming time after which he counts as about to fire
// Being squared, it stands for a speed of about 0.71.
constexpr float SquaredMovingSpeed = 0.5f; // a target counts as moving from this on
constexpr float Patience = 3;              // times his usual aiming time; he waits no longer for a target to stop

// Seconds.
constexpr float TriggerTime = 1;
constexpr float RestAfterReload = 1;

class ExplosiveRpgSoldierBTree : public UnitBTree<ExplosiveRpgSoldier> {
public:
    std::string_view name() const override { return "ExplosiveRpgSoldierBTree"; }
    std::string_view defaultState() const override { return ChangeCoverState; }

protected:
    // There is no loop here: every shot passes through Reload and then selects its target anew.
    // NeedChangeTarget, despite its name, decides whether he changes his cover.
    States CreateTree() override {
        // clang-format off
        return {
            State(ChangeCoverState).AtLeast(1).Of({
                Sequence("ChangeCoverSq").Of({
                    If("IsAim", &My::IsAim).NeverFails().Then(Do("StopLockingTarget", &My::StopLockingTarget)),
                    Do("SelectCover", &My::SelectCover),
                    Do("WaitReachCover", &My::WaitReachCover).AtLeast(2),
                    GoTo("FireTarget"),
                }),
                GoTo("FireTarget"),
            }),
            State("FireTarget").AtLeast(1).Of({
                Sequence("FireTargetSequence").Of({
                    Do("SelectTarget", &My::SelectTarget),
                    If("NoTarget", &My::NoTarget).NeverFails().Then(GoTo("Idle")),
                    Do("LockAtTarget", &My::LockAtTarget).AtLeast(1),
                    Do("Fire", &My::Fire),
                    GoTo("Reload"),
                }),
            }),
            State("Idle").Of({
                If("HasTarget", &My::HasTarget).Then(GoTo("FireTarget")),
                Do("StayIdle", &My::StayIdle),
            }),
            State("Reload").AtLeast(1).Of({
                Sequence("ReloadSequence").Of({
                    Again("StopLockingTarget"),
                    Do("ReloadWeapon", &My::ReloadWeapon),
                    If("NeedChangeTarget", &My::NeedChangeTarget).NeverFails().Then(GoTo(ChangeCoverState)),
                    GoTo("FireTarget"),
                }),
            }),
        };
        // clang-format on
    }
};

} // namespace

ExplosiveRpgSoldier::Tree ExplosiveRpgSoldier::TakeTree() { return TreePool<ExplosiveRpgSoldierBTree>::Create(*this); }

void ExplosiveRpgSoldier::Reboot() {
    FootSoldier::Reboot();
    aimsAtCover_ = false;
    // A watch still running from an earlier life could make isAboutFiring report a shot that
    // nobody is preparing.
    aimWatch_.End();
}

void ExplosiveRpgSoldier::SetUp(GameWeapon& launcher) {
    launcher.object().Need<RpgWeapon>().initialSpeedFactor = abilityShare();
    // The speed is worked out from the fixed initial value, so repeated set-ups don't add up. A
    // share of 0.5 gives 1.5 times that value.
    launcher.selectedProjectile().initialSpeed = initialRocketSpeed * (1 + abilityShare());
}

// ---- Covers ----

Cover* ExplosiveRpgSoldier::FindCover() {
    // Once he has a cover he only moves on to one near it. The wider search is for his first
    // cover: the one of his spawner, then a sniper's cover nearby, then whatever is left.
    if (const Cover* current = walker().currentCover()) return current->GetRandomNearCovered();
    Cover* cover = SpawnerCover();
    if (!cover) cover = CoveredNearby({.ai = AIType::Sniper});
    return cover ? cover : CoveredNearbyOrAny({});
}

bool ExplosiveRpgSoldier::NeedChangeTarget() {
    // He never gives up a sniper's cover by choice, and without a cover he stays where he is.
    return walker().currentCover() && !isInSniperCover() && Engine::Random::value() < changeCoverFactor;
}

// ---- Aiming ----

ExplosiveRpgSoldier::Result ExplosiveRpgSoldier::SelectTarget() {
    Actor* machine = NearestFoeMachine();
    // The nearest foe is considered only when there is no machine.
    setTargetActor(machine ? machine : NearestFoe());
    return Success;
}

bool ExplosiveRpgSoldier::NoTarget() const {
    // Having no target actor isn't enough for true while enemies are alive, but a target that has
    // died is.
    return (targetActor() && !isTargetAlive()) || !Foes::AnybodyAlive(playerSide());
}

bool ExplosiveRpgSoldier::isAboutFiring() const { return IsNearlyOver(aimWatch_, WarningFrom); }

ExplosiveRpgSoldier::Result ExplosiveRpgSoldier::LockAtTarget(Action& sender, bool begin) {
    // Set in every call and not just the first, so he goes on aiming if something resets it
    // meanwhile.
    input().setIsAim(true);
    if (begin) {
        // Drawn once, so that he doesn't waver between the target and its cover while he aims. A
        // smart factor of 0.8 makes him choose the cover in about 8 of 10 cases.
        aimsAtCover_ = Engine::Random::value() < info().smartFactor;
        Say(HumanSoundType::StartFire);
        input().setWeaponLaser(true);
        aimWatch_.Begin(BeginAiming(sender, lookDuration));
        return Running;
    }
    // The aiming time is a minimum; a moving target makes it longer.
    if (!aimWatch_.isOver() || waitsForTargetToStop()) return Running;
    aimWatch_.End();
    return Success;
}

bool ExplosiveRpgSoldier::waitsForTargetToStop() const {
    return isTargetAlive() && targetActor()->velocity().squaredLength() >= SquaredMovingSpeed &&
           aimWatch_.elapsedTime() <= Patience * aimWatch_.length();
}

ExplosiveRpgSoldier::Result ExplosiveRpgSoldier::StopLockingTarget(Action& sender, bool begin) {
    if (begin) return BeginPause(waitDuration.Lerp(1 - info().smartFactor));
    // The base method has its turn only when the pause is over, so until then he stays locked on
    // as far as it is concerned.
    return ContinuePause() == Running ? Running : FootSoldier::StopLockingTarget(sender, begin);
}

void ExplosiveRpgSoldier::Steer() {
    const ActorTarget* chest = targetActor() ? targetActor()->GetTargetOrAny(Framework::HitBone::Chest) : nullptr;
    // Smart aiming takes the cover that belongs to the chest's position in place of the chest
    // itself. Without a target point the aim is left as it was.
    if (chest) AimAhead(*chest, aimsAtCover_ ? GetTargetCover(chest->position()) : chest->position());
}

// ---- Firing ----

ExplosiveRpgSoldier::Result ExplosiveRpgSoldier::Fire(bool begin) {
    if (begin) {
        input().setWeaponLaser(false);
        triggerWatch_.Begin(TriggerTime);
    }
    // The same watch decides both the trigger and the result, so the trigger is already released
    // in the call that returns Success.
    input().setIsFiring(!triggerWatch_.isOver());
    return triggerWatch_.isOver() ? Success : Running;
}

ExplosiveRpgSoldier::Result ExplosiveRpgSoldier::ReloadWeapon(bool begin) {
    // With infinite ammunition there is nothing to reload, and the rest of 1 second after it is
    // left out too.
    if (begin && weapon() && weapon()->selectedProjectile().infinitAmmo) return Success;
    return begin ? BeginReload(RestAfterReload) : FootSoldier::ReloadWeapon(false);
}

} // namespace Olvex::Game
