/*
 * Runs the sniper through a cycle of aiming, one pull of the trigger, a look at the result and a
 * rest in cover. SelectTarget settles whether this shot goes for the head, and Steer then moves a
 * smoothed aim towards that mark until the shot. The laser comes on late in the lock and goes off
 * with firing, resting or a change of cover. Several actions set the minimum duration of their own
 * node or wait on the shared pause watch, so their timing depends on his level or on chance.
 */
#include "game/battle/ai/soldiers/ShooterSniperSoldier.h"

#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/ai/Foes.h"
#include "game/battle/ai/UnitBTree.h"
#include "game/presentation/sounds/HumanSoundManager.h"

namespace Olvex::Game {

using Engine::Vector3;
using Framework::AI::Action;
using enum Framework::AI::BehaviorResult;

namespace {

constexpr float FirstMiss = 0.5f; // metres by which his aim is off at most when he raises the rifle

// Seconds.
constexpr float LaserDelay = 0.7f;
// How long he holds the trigger before Fire releases it.
constexpr float TriggerTime = 0.5f;
constexpr Framework::MinMaxInt LookAfterShot{1, 3};

class ShooterSniperSoldierBTree : public UnitBTree<ShooterSniperSoldier> {
public:
    std::string_view name() const override { return "ShooterSniperSoldierBTree"; }
    std::string_view defaultState() const override { return ChangeCoverState; }

protected:
    // NoTarget is asked before SelectTarget here, so it may only ask whether any foe lives: a test
    // of his current target would send him to Idle after each kill. HideInCover is the hub after a
    // shot, leading to Reload when needed and otherwise back to firing after the interval. Only
    // Reload can send him on to another cover.
    States CreateTree() override {
        // clang-format off
        return {
            State(ChangeCoverState).AtLeast(1).Of({
                Sequence("ChangeCoverSq").Of({
                    Do("SelectCover", &My::SelectCover),
                    Do("WaitReachCover", &My::WaitReachCover).AtLeast(2),
                    GoTo("FireTarget"),
                }),
                GoTo("FireTarget"),
            }),
            State("FireTarget").AtLeast(1).Of({
                Sequence("FireTargetSequence").Of({
                    If("NoTarget", &My::NoTarget).NeverFails().Then(GoTo("Idle")),
                    Do("SelectTarget", &My::SelectTarget),
                    Do("LockAtTarget", &My::LockAtTarget).AtLeast(1),
                    Do("Fire", &My::Fire).AtLeast(1),
                    Do("StopLockingTarget", &My::StopLockingTarget).AtLeast(1),
                    GoTo("HideInCover"),
                }),
                GoTo("HideInCover"),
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
                    GoTo("HideInCover"),
                }),
            }),
            State("HideInCover").Of({
                Sequence("HideInCoverSequence").Of({
                    If("NeedReload", &My::NeedReload).NeverFails().Then(GoTo("Reload")),
                    Do("WaitFireInterval", &My::WaitFireInterval),
                    GoTo("FireTarget"),
                }),
                GoTo("FireTarget"),
            }),
        };
        // clang-format on
    }
};

} // namespace

ShooterSniperSoldier::Tree ShooterSniperSoldier::TakeTree() {
    return TreePool<ShooterSniperSoldierBTree>::Create(*this);
}

void ShooterSniperSoldier::Reboot() {
    ShooterSoldier::Reboot();
    isHeadshot_ = false;
    aimWatch_.End();
}

// ---- Covers ----

ShooterSniperSoldier::Result ShooterSniperSoldier::SelectCover() {
    input().setWeaponLaser(false);
    const Cover* current = walker().currentCover();
    return GoTo(current ? FindNeighbour(*current) : FindFirstCover());
}

// The intended user counts more than the row: both rows are searched for a sniper's cover before a
// default one is considered. With none free he gets null, and GoTo leaves him where he is.
Cover* ShooterSniperSoldier::FindNeighbour(const Cover& current) {
    for (const AIType user : {AIType::Sniper, AIType::Default}) {
        for (const CoverPosition row : {CoverPosition::Back, CoverPosition::Middle}) {
            if (Cover* cover = current.GetRandomNearCovered(row, user)) return cover;
        }
    }
    return nullptr;
}

// The spawner's own covers come first. Only a sniper on high ground then looks for a sniper's
// cover nearby; the last resort takes covers without a filter.
Cover* ShooterSniperSoldier::FindFirstCover() const {
    Cover* cover = SpawnerCover();
    if (!cover && place().position().y > HighGround) cover = CoveredNearby({.ai = AIType::Sniper});
    return cover ? cover : CoveredNearbyOrAny({});
}

bool ShooterSniperSoldier::NeedChangeTarget() const {
    // A sniper's cover is never given up here, and the chance isn't even drawn.
    return !isInSniperCover() && Engine::Random::value() < changeCoverFactor;
}

// ---- Aiming ----

bool ShooterSniperSoldier::NoTarget() const { return !Foes::AnybodyAlive(playerSide()); }

ShooterSniperSoldier::Result ShooterSniperSoldier::SelectTarget() {
    const Result result = ShooterSoldier::SelectTarget();
    // Drawn once for each selection and kept, so that the mark doesn't jump between head and body
    // while he aims.
    isHeadshot_ = DrawAbility();
    return result;
}

ShooterSniperSoldier::Result ShooterSniperSoldier::LockAtTarget(Action& sender, bool begin) {
    input().setIsAim(true);
    if (begin) {
        Say(HumanSoundType::StartFire);
        // The aim starts up to half a metre off the mark, and Steer closes the gap during the
        // lock.
        if (targetActor()) aim_.Reset(mark() + Engine::Random::PointInSphere() * FirstMiss);
        isLaserOn_ = false;
        aimWatch_.Begin(BeginAiming(sender, lookDuration));
        return Running;
    }
    // Success comes one call after the laser was switched on, so he can't fire before it has
    // shown.
    if (isLaserOn_) return Success;
    isLaserOn_ = sender.elapsedTime() > LaserDelay;
    if (isLaserOn_) input().setWeaponLaser(true);
    return Running;
}

// Without a headshot he aims halfway between head and body: heights of 1.8 and 1.2 metres give
// 1.5. If there is no body point the head is used. Needs a target actor.
Vector3 ShooterSniperSoldier::mark() const {
    const Vector3 head = targetActor()->GetTargetPosition(Framework::HitBone::Head);
    const ActorTarget* body = isHeadshot_ ? nullptr : bodyPoint();
    return body ? (head + body->position()) / 2 : head;
}

void ShooterSniperSoldier::Steer() {
    if (!targetActor()) return;
    aim_.target = mark();
    input().setTarget(aim_.Update(targetSmoothing.Lerp(levelFraction())));
}

ShooterSniperSoldier::Result ShooterSniperSoldier::StopLockingTarget(Action& sender, bool begin) {
    // He keeps the rifle raised during this pause; the base class lowers it once the pause is
    // over.
    if (begin) return BeginPause(static_cast<float>(LookAfterShot.Random()));
    return ContinuePause() == Running ? Running : ShooterSoldier::StopLockingTarget(sender, begin);
}

// ---- Firing ----

ShooterSniperSoldier::Result ShooterSniperSoldier::Fire(Action& sender, bool begin) {
    AimUntilShot(begin);
    if (begin) input().setWeaponLaser(false);
    // The first call pulls the trigger in any case, and later ones hold it until the time is up.
    const bool isOver = !begin && sender.elapsedTime() > TriggerTime;
    input().setIsFiring(!isOver);
    return isOver ? Success : Running;
}

ShooterSniperSoldier::Result ShooterSniperSoldier::WaitFireInterval(Action& sender, bool begin) {
    if (!begin) return Success;
    input().setWeaponLaser(false);
    // The wait lies in the node's minimum duration, not in a watch: the second call already
    // reports success. Higher levels get the shorter end of the range.
    sender.minDuration = fireInterval.Lerp(1 - levelFraction());
    return Running;
}

} // namespace Olvex::Game
