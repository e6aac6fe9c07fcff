/*
 * Runs a soldier with a flame weapon who walks from cover to cover, fires in long bursts and may
 * blow up when he dies. SelectCover prefers a commander and remembers where the target stood;
 * CheckIfTargetMoved compares against that while he walks and can start another search.
 * ChooseTarget weighs commander against unit once he fires. The blast is prepared in Reboot and
 * set off in HandleDie, which share the explosion parameters found by GetReferences.
 */
#include "game/battle/ai/rushers/RusherFlamer.h"

#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/explosions/Explosion.h"
#include "framework/gameplay/explosions/ExplosionParams.h"
#include "game/battle/actors/LayerValidator.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/looks/RagdollKiller.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/ai/Foes.h"
#include "game/battle/ai/UnitBTree.h"
#include "game/presentation/bodies/BoneLinks.h"
#include "game/presentation/sounds/HumanSounds.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Vector3;
using enum AI::BehaviorResult;

namespace {

constexpr float TargetsLeeway = 1; // metres that his target may move before he looks for another cover
constexpr float LowestAim = 1.3f;  // metres; high enough to fire over a low wall
constexpr float VanishTime = 0.1f; // seconds after his blast

// While he walks, a second branch watches the target: if it has moved, he stops aiming and selects
// a cover again without leaving the state. In FireTarget he fires one burst, and only then asks
// whether to change cover. If he stays, he waits out the pause between bursts.
class RusherFlamerBTree : public UnitBTree<RusherFlamer> {
public:
    std::string_view name() const override { return "RusherFlamerBTree"; }
    std::string_view defaultState() const override { return ChangeCoverState; }

protected:
    States CreateTree() override {
        // clang-format off
        return {
            State(ChangeCoverState).AtLeast(1).Of({
                Sequence("ChangeCoverSq").Of({
                    Do("SelectCover", &My::SelectCover),
                    Concurrent("WaitReachCoverConcurrent").FailsOnOne().Of({
                        Do("WaitReachCover", &My::WaitReachCover).AtLeast(1).UntilSuccess(),
                        If("CheckIfTargetMoved", &My::CheckIfTargetMoved).NeverFails().Then(
                            Sequence("CheckIfTargetMovedSequence").Of({
                                Do("StopLockingTarget", &My::StopLockingTarget),
                                Again("SelectCover"),
                            })),
                    }),
                    GoTo("FireTarget"),
                }),
            }),
            State("FireTarget").AtLeast(1).Of({
                Sequence("FireTargetSequence").Of({
                    Loop("FireTargeLoop").Times(1).Of({
                        Do("SelectTarget", &My::SelectTarget),
                        If("NoTarget", &My::NoTarget).NeverFails().Then(GoTo("Idle")),
                        Do("LockAtTarget", &My::LockAtTarget).AtLeast(1),
                        Do("Fire", &My::Fire).AtLeast(1),
                        Again("StopLockingTarget"),
                    }),
                    Sequence("CheckChangeCover").StartsIf(&My::CheckChangeCover).Of({GoTo(ChangeCoverState)}),
                }),
                Do("WaitFireInterval", &My::WaitFireInterval).AtLeast(1), // the next pass of the tree ends it early
            }),
            State("Idle").AtLeast(1).Of({
                If("HasTarget", &My::HasTarget).Then(GoTo("FireTarget")),
                Do("StayIdle", &My::StayIdle),
            }),
        };
        // clang-format on
    }
};

} // namespace

RusherFlamer::RusherFlamer() {
    fireTime = {2, 3};
    fireInterval = {1, 2.5f};
    walkDistance = 5;
}

RusherFlamer::Tree RusherFlamer::TakeTree() { return TreePool<RusherFlamerBTree>::Create(*this); }

// ---- A life ----

void RusherFlamer::GetReferences() {
    WalkingRusher::GetReferences();
    // PrepareBlast writes into these parameters without a check, so an unlocked ability needs them
    // on his object.
    explosionParams_ = Find<Dynamics::ExplosionParams>();
}

void RusherFlamer::Reboot() {
    WalkingRusher::Reboot();
    targetWatch_.End();
    walker().animatorManager().disableFireShake = true;
    if (auto* follower = weapon() ? weapon()->object().FindBelow<BippedIkSyncPosition>() : nullptr) follower->Resync();
    // HandleDie switches this off for a blast, so each new life has to switch it on again.
    EnableRagdoll(true);
    if (!abilityInfo().isLocked) PrepareBlast();
}

void RusherFlamer::FrameStep() {
    WalkingRusher::FrameStep();
    WalkerAnimatorManager& animator = walker().animatorManager();
    // Reboot sets disableFireShake, so the animator hears nothing of his firing unless that flag
    // is cleared later.
    if (!animator.disableFireShake) animator.isFiring->setValue(input().isFiring());
}

// ---- His target ----

void RusherFlamer::ChooseTarget() {
    EndStartMode();
    // He keeps a living target until the interval is over, so that he doesn't turn back and forth
    // between two foes at similar distances.
    if (isTargetAlive() && !targetWatch_.isOver()) return;
    targetWatch_.Begin(targetInterval);
    Actor* commander = SelectNearestTarget(Foes::Commanders(playerSide()));
    setTargetActor(PickBestTarget(commander, SelectNearestTarget(Foes::Units(playerSide()))));
}

Actor* RusherFlamer::PickBestTarget(Actor* commander, Actor* unit) const {
    if (!commander || !unit) return commander ? commander : unit;
    // A unit wins only if it is within targetDistance and the commander is not. With a limit of
    // 10, a commander at 14 loses to a unit at 6, but a commander at 8 wins against a unit at 3.
    // If both are too far, the commander wins.
    return commander->distance >= targetDistance && unit->distance < targetDistance ? unit : commander;
}

void RusherFlamer::Steer() {
    const ActorTarget* chest = targetActor() ? targetActor()->GetTarget(HitBone::Chest) : nullptr;
    if (!chest) return;
    const Vector3 point = chest->position();
    // A chest at 0.9 metres is aimed at as if it were at 1.3; one at 1.6 keeps its height.
    input().setTarget({point.x, std::max(point.y, LowestAim), point.z});
}

RusherFlamer::Result RusherFlamer::Fire(bool begin) {
    if (begin) Say(HumanSoundType::StartFire);
    return WalkingRusher::Fire(begin);
}

// ---- Covers ----

RusherFlamer::Result RusherFlamer::SelectCover() {
    // A living target is kept, even if it is a unit. Only a missing or dead one is replaced, and
    // then by a commander, never by a unit.
    if (!isTargetAlive()) setTargetActor(Foes::RandomCommander(playerSide()));
    const Result found = WalkingRusher::SelectCover();
    // Stored after the search, so that CheckIfTargetMoved measures from the position for which
    // this cover was chosen.
    if (targetActor()) lastTargetPosition_ = targetActor()->place().position();
    // A unit that has passed him has no cover in front of it, so the next search is for the commander again.
    if (found == Failure && dynamic_cast<UnitActor*>(targetActor())) setTargetActor(nullptr);
    // The failure is still reported; the cleared target takes effect only when the next search
    // begins.
    return found;
}

bool RusherFlamer::CheckIfTargetMoved() const {
    // A dead or missing target counts as moved. This test comes first because the distance needs a
    // target.
    return !isTargetAlive() ||
           MathHelper::HorizontalDistance(lastTargetPosition_, targetActor()->place().position()) > TargetsLeeway;
}

// Needs a target, as it is used without a check.
bool RusherFlamer::isOutOfPlace() const { return DistanceTo(*targetActor()) > targetDistance || isBehindOfTarget(); }

// ---- His blast ----

void RusherFlamer::PrepareBlast() {
    const auto power = static_cast<float>(abilityInfo().level * entity()->ability()->upgrade().levelCount());
    explosionParams_->damage = explosionDamage.Lerp(power);
    explosionParams_->radius = explosionRadius.Lerp(power);
    // Comes after damage and radius are set, and fits the blast's layers to his side.
    LayerValidator::Validate(*explosionParams_, playerSide());
}

void RusherFlamer::HandleDie(EventManager::Sender sender) {
    WalkingRusher::HandleDie(sender);
    // Without a blast he dies as any other rusher does and keeps his ragdoll.
    if (!DrawAbility(0)) return;
    // His body is about to vanish, so it should not begin to fall as a ragdoll.
    EnableRagdoll(false);
    const Engine::Place& tanks = explosionPos->place();
    Dynamics::Explosion::SetOff(
        *explosionPrefab, tanks.position(), tanks.rotation(),
        {.hitter = &object(), .source = GetHitSource(), .tag = object().tag(), .params = explosionParams_.get()});
    // The calls above may already have switched his object off, and then no routine is started on
    // it.
    if (object().activeInTree()) Start(Vanish());
}

void RusherFlamer::EnableRagdoll(bool enable) {
    if (auto* killer = Find<RagdollKiller>()) killer->setEnabled(enable);
}

Engine::Routine RusherFlamer::Vanish() {
    // The short delay leaves his body in place while the blast begins to cover it.
    co_await Engine::Seconds(VanishTime);
    DestroySelf();
}

} // namespace Olvex::Game
