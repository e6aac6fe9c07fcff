/*
 * Lets an archer shoot single arrows from behind low walls. LockAtTarget times the aim, Fire
 * starts the draw through the input's firing flag, and FrameStep passes that flag to the animator.
 * OnShot reports that the arrow has left, which lets Fire finish, and StopLockingTarget then sets
 * the wait. PickArrow and ArrowPlaced show the arrow and bend the string during the draw; timers
 * put both back if the shot never comes.
 */
#include "game/battle/ai/soldiers/DefenderArcher.h"

#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/ai/Foes.h"
#include "game/battle/ai/UnitBTree.h"

namespace Olvex::Game {

using namespace Framework;
using enum AI::BehaviorResult;

namespace {

constexpr float HeadshotChance = 0.75f; // for the smartest archer
// With an aim of 3 s he counts as about to fire from 2.1 s on.
constexpr float WarningFrom = 0.7f;     // share of his aiming time after which he counts as about to fire

// Seconds.
constexpr float LongestDraw = 3;
constexpr float FollowThrough = 0.5f;
constexpr float LongestHold = 2; // after this he lets go of the arrow and the string in any case

class DefenderArcherBTree : public UnitBTree<DefenderArcher> {
public:
    std::string_view name() const override { return "DefenderArcherBTree"; }
    std::string_view defaultState() const override { return ChangeCoverState; }

protected:
    // The second GoTo in the first state lets him shoot from where he is if the sequence before it
    // fails to get him to a cover.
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
                    Do("LockAtTarget", &My::LockAtTarget).AtLeast(0.2f),
                    Do("Fire", &My::Fire),
                    Again("StopLockingTarget"),
                    If("NeedChangeTarget", &My::NeedChangeTarget).NeverFails().Then(GoTo(ChangeCoverState)),
                    GoTo("Idle"),
                }),
            }),
            State("Idle").Of({
                If("HasTarget", &My::HasTarget).Then(GoTo("FireTarget")),
                Do("StayIdle", &My::StayIdle),
            }),
        };
        // clang-format on
    }
};

} // namespace

DefenderArcher::Tree DefenderArcher::TakeTree() { return TreePool<DefenderArcherBTree>::Create(*this); }

// ---- A life ----

void DefenderArcher::Reboot() {
    FootSoldier::Reboot();
    aimWatch_ = drawWatch_ = loosedWatch_ = {};
    draws_ = false;
    // Ends the arrow and string timers too, which the line with the other watches leaves out.
    PutArrowAway();
}

void DefenderArcher::SetUp(GameWeapon& bow) {
    bow.overrideFireSpeed = 1 + abilityShare(); // else the walker would set the usual speed when he begins to draw
    nock_ = bow.object().FindNamed(placeBoneName);
    // Kept as a local position, so it stays valid while the bow moves with his hand.
    if (nock_) nockAtRest_ = nock_->place().localPosition();
}

// Puts the string back, since the next owner of the pooled bow expects it at rest.
void DefenderArcher::HandleDie(EventManager::Sender sender) {
    FootSoldier::HandleDie(sender);
    // Must come before nock_ is cleared, since LetGoOfString needs it to put the string back.
    PutArrowAway();
    nock_ = nullptr;
}

void DefenderArcher::HandleCached(EventManager::Sender sender, const CacheEventArgs& args) {
    FootSoldier::HandleCached(sender, args);
    // If HandleDie has already run, nock_ is null and this only ends the timers and hides the
    // arrow.
    PutArrowAway();
    nock_ = nullptr;
}

// ---- Covers ----

DefenderArcher::Result DefenderArcher::SelectCover() {
    // From a cover he moves to a random one near it. Without one he tries the cover of his spawner
    // first, then one nearby or any other.
    if (const Cover* current = walker().currentCover()) return GoTo(current->GetRandomNearCovered(Posture::Crouched));
    Cover* cover = SpawnerCover(Posture::Crouched);
    return GoTo(cover ? cover : CoveredNearbyOrAny({.posture = Posture::Crouched}));
}

bool DefenderArcher::NeedChangeTarget() const {
    const Cover* cover = walker().currentCover();
    // He leaves about three times in ten with the default factor, but whenever his wall isn't a
    // low one. Without a cover he never asks to change.
    return cover && (Engine::Random::value() < changeCoverFactor || cover->posture != Posture::Crouched);
}

// ---- Aiming ----

bool DefenderArcher::NoTarget() const { return !Foes::AnybodyAlive(playerSide()); }

bool DefenderArcher::isAboutFiring() const { return IsNearlyOver(aimWatch_, WarningFrom); }

DefenderArcher::Result DefenderArcher::LockAtTarget(AI::Action& sender, bool begin) {
    input().setIsAim(true);
    if (!begin) return aimWatch_.isOver() ? Success : Running;
    // Decided once per aim, so Steer keeps to the same body part until the next one. A smartFactor
    // of 0.8 gives a chance of 0.6.
    isHeadshot_ = Engine::Random::value() < HeadshotChance * info().smartFactor;
    aimWatch_.Begin(BeginAiming(sender, lookDuration));
    return Running;
}

DefenderArcher::Result DefenderArcher::StopLockingTarget(AI::Action& sender, bool begin) {
    input().setIsAim(false);
    if (!begin) return ContinuePause();
    // Written back to the node so that its minimum time agrees with the pause. With the default 1
    // to 3 s, a locked ability waits 3 s, a factor of 0.25 waits 2.5 s and a factor of 1 waits 1
    // s.
    sender.minDuration = abilityInfo().isLocked ? fireInterval.max : fireInterval.Lerp(1 - abilityInfo().factor);
    return BeginPause(sender.minDuration);
}

void DefenderArcher::Steer() {
    input().setRunMode(true);
    const HitBone bone = isHeadshot_ ? HitBone::Head : HitBone::Chest;
    // Another point of the target will do if the chosen one is missing; without any point he keeps
    // his last aim.
    if (const ActorTarget* point = targetActor() ? targetActor()->GetTargetOrAny(bone) : nullptr) {
        AimAhead(*point, point->position());
    }
}

// ---- The shot ----

DefenderArcher::Result DefenderArcher::Fire(bool begin) {
    if (begin) {
        walker().animatorManager().fireSpeed->setValue(1 + abilityShare());
        // The watch of the previous arrow would otherwise already be over and end this shot on the
        // next call.
        loosedWatch_.End();
        drawWatch_.Begin(LongestDraw);
        input().setIsFiring(true);
        return Running;
    }
    // Either timer ends the shot. An arrow loosed after 0.8 s ends it at 1.3 s; if none leaves the
    // bow, it ends at 3 s.
    if (!drawWatch_.isOver() && !loosedWatch_.isEnabledAndOver()) return Running;
    input().setIsFiring(false);
    return Success;
}

void DefenderArcher::OnShot(GameWeapon&) {
    loosedWatch_.Begin(FollowThrough);
    PutArrowAway();
}

// ---- The arrow and the string, shown on both devices ----

void DefenderArcher::PickArrow() {
    // Ends a hold left from an earlier draw, so the string starts from rest.
    LetGoOfString();
    arrowWatch_.Begin(LongestHold);
    if (arrowPreview) arrowPreview->setActive(true);
}

void DefenderArcher::ArrowPlaced() { stringWatch_.Begin(LongestHold); }

void DefenderArcher::FrameStep() {
    FootSoldier::FrameStep();
    const bool draws = input().isFiring();
    // The exchange stores the new state and returns the old one, so the animator is told only when
    // it changes.
    if (std::exchange(draws_, draws) != draws) walker().animatorManager().isFiring->setValue(draws);
    // Takes the arrow away after 2 s if no shot has done so.
    if (arrowWatch_.isEnabledAndOver()) PutArrowAway();
}

void DefenderArcher::LateStep() {
    if (!stringWatch_.isEnabled()) return;
    // Tested before the string is moved, so an expired hold puts it back to rest instead of
    // pulling it once more.
    if (stringWatch_.isOver()) return LetGoOfString();
    if (nock_ && placePreview) nock_->place().setPosition(placePreview->place().position());
}

void DefenderArcher::LetGoOfString() {
    stringWatch_.End();
    // Runs even if no hold was active; a null nock_ only means that there is no string to move.
    if (nock_) nock_->place().setLocalPosition(nockAtRest_);
}

void DefenderArcher::PutArrowAway() {
    LetGoOfString();
    arrowWatch_.End();
    if (arrowPreview) arrowPreview->setActive(false);
}

} // namespace Olvex::Game
