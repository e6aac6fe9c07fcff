#include "game/battle/actors/walking/WalkerBTree.h"

#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/actors/weapons/GameWeapon.h"

namespace Olvex::Game {

using Framework::AI::BehaviorResult;
using enum BehaviorResult;

WalkerBTree::States WalkerBTree::CreateTree() {
    // clang-format off
    return {
        State(StateNames::Idle).Of({
            If("ChangeCoverRequest", &My::changeCoverRequest).Then(GoTo(StateNames::ChangeCover)),
            Do("StayIdle", &My::StayIdle),
        }),
        State(StateNames::ChangeCover).AtLeast(1).Of({
            Sequence("ChangeCoverSq").Of({
                Do("CancelReload", &My::CancelReloadAction),
                Do("StopFire", &My::StopFireAction),
                Do("StandUp", &My::StandUpAction),
                Do("PrepareGoToCover", &My::PrepareGoToCoverAction),
                Do("GoToCover", &My::GoToCoverAction).UntilSuccess(),
                GoTo(StateNames::HideInCover),
            }),
        }),
        State(StateNames::HideInCover).AtLeast(0.5f).Of({
            Again("ChangeCoverRequest"),
            If("FarFromCover", &My::FarFromCover).Then(Again("GoToCover")),
            If("CheckReload", &My::CheckReload).Then(GoTo(StateNames::Reload)),
            Sequence("CheckAimSq").Of({
                Do("CheckPosture", &My::CheckPosture),
                Check("IsAim", &My::IsAim).With("aim", true),
                Check("HasClipAmmo", &My::HasClipAmmoCondition).With("ammoCount", 1),
                Again("CancelReload"),
                GoTo(StateNames::AimInCover),
            }),
            Do("StayHide", &My::StayHide),
        }),
        State(StateNames::AimInCover).AtLeast(0.5f).Of({
            Sequence("CheckChangeCover").Of({
                Check("CoverChangeOrReload", &My::CoverChangeOrReload),
                If("ClipIsEmpty", &My::ClipIsEmpty).NeverFails().Then(Do("Wait", &My::Wait).With("Duration", 0.2f)),
                Again("StopFire"),
                Do("AimDown", &My::AimDownAction),
                Again("ChangeCoverRequest"),
                GoTo(StateNames::HideInCover),
            }),
            Sequence("CheckNotAimSq").Of({
                Again("IsAim").With("aim", false),
                Again("StopFire"),
                Again("AimDown"),
                GoTo(StateNames::HideInCover),
            }),
            Concurrent("FireInCover").FailsOnOne().Of({
                Do("AimUp", &My::AimUp).UntilSuccess(),
                Sequence("FireSq").Of({
                    Again("CheckPosture"),
                    Again("HasClipAmmo").With("ammoCount", 1),
                    Check("IsFiring", &My::IsFiring),
                    Do("Fire", &My::Fire),
                    Again("StopFire"),
                }),
                Do("CheckCoverDir", &My::CheckCoverDir),
            }),
            Again("StopFire"),
        }),
        State(StateNames::Reload).AtLeast(1).Of({
            If("ReloadCancelRequest", &My::ReloadCancelRequest).Then(GoTo(StateNames::HideInCover)),
            Again("CheckAimSq"),
            Sequence("ReloadSq").Of({
                Do("WaitForInCover", &My::WaitForInCover),
                Do("Reloading", &My::Reloading).AtLeast(1),
                GoTo(StateNames::HideInCover),
            }),
        }),
    };
    // clang-format on
}

namespace {

constexpr float FarMargin = 0.5f;         // metres beyond the slide
constexpr float PostureChangeTime = 0.5f; // seconds
constexpr float ShortestFire = 0.2f;

BehaviorResult Until(bool done) { return done ? Success : Running; }

} // namespace

// ---- Changing cover ----

BehaviorResult WalkerLocomotion::StayIdle() { return Success; }

BehaviorResult WalkerLocomotion::CancelReloadAction() {
    CancelReload();
    return Success;
}

BehaviorResult WalkerLocomotion::StopFireAction() {
    StopFire();
    return Success;
}

BehaviorResult WalkerLocomotion::StandUpAction(bool begin) {
    if (begin) StandUp();
    return Until(!begin && bodyState_.isRun);
}

BehaviorResult WalkerLocomotion::PrepareGoToCoverAction() {
    PrepareGoToCover();
    return Success;
}

BehaviorResult WalkerLocomotion::GoToCoverAction(bool begin) {
    if (begin) EnableCurve(false);
    GoToCover();
    FireInMove() && HasClipAmmo(1) ? StartFire() : StopFire();
    if (isGoingToCover_) return Running;
    StopFire();
    return Success;
}

// ---- Hiding ----

bool WalkerLocomotion::FarFromCover() {
    // A figure that pauses on its way takes its posture there.
    const float reach = std::max(coverStopDistance, slipCoverStopDistance) + FarMargin;
    const bool isFar = !input_->isPaused() && distanceToCover() > reach;
    if (!isFar) animatorManager_->run->setValue(false); // else it would run on the spot after it was pushed away
    return isFar;
}

bool WalkerLocomotion::CheckReload() const {
    const GameWeapon* weapon = this->weapon();
    if (!weapon || !weapon->hasAmmo() || weapon->isReloading()) return false;
    return (input_->reload() && !isClipFull()) || (autoReload && !HasClipAmmo(1));
}

BehaviorResult WalkerLocomotion::CheckPosture(Framework::AI::Action& sender, bool) {
    sender.minDuration = 0;
    if (bodyState_.isRun) return Success;
    Framework::IntegerParameter& shown = *animatorManager_->posture;
    const auto wanted = static_cast<int>(posture());
    if (shown.value() != wanted) sender.minDuration = PostureChangeTime;
    shown.setValue(wanted);
    return Success;
}

bool WalkerLocomotion::IsAim(const Parameters& parameters) const {
    return input_->isAim() == parameters.Get<bool>("aim");
}

bool WalkerLocomotion::HasClipAmmoCondition(const Parameters& parameters) const {
    return HasClipAmmo(parameters.Get<int>("ammoCount"));
}

BehaviorResult WalkerLocomotion::StayHide() {
    CheckCoverDirection();
    return Running;
}

// ---- Aiming and firing ----

bool WalkerLocomotion::CoverChangeOrReload() const {
    return changeCoverRequest() || input_->reload() || !HasClipAmmo(1);
}

bool WalkerLocomotion::ClipIsEmpty() {
    if (changeCoverRequest() || input_->reload() || HasClipAmmo(1)) return false;
    animatorManager_->isFiring->setValue(false);
    return true;
}

BehaviorResult WalkerLocomotion::Wait(bool begin, const Parameters& parameters) {
    if (begin) waitWatch_.Begin(parameters.Get<float>("Duration"));
    return Until(!begin && (waitWatch_.isOver() || changeCoverRequest() || input_->reload()));
}

BehaviorResult WalkerLocomotion::AimDownAction() {
    EnableCurve(false);
    AimDown();
    return Until(!bodyState_.isAim);
}

BehaviorResult WalkerLocomotion::AimUp() {
    if (!weapon() || isDead()) return Failure;
    animatorManager_->aim->setValue(true);
    animatorManager_->visible->setValue(!IsHiddenByScope());
    EnableCurve(true);
    return Until(bodyState_.isAim);
}

bool WalkerLocomotion::IsFiring() const {
    return input_->isFiring() && bodyState_.readyFire && !(weapon() && weapon()->isReloading());
}

BehaviorResult WalkerLocomotion::Fire(bool begin) {
    if (!begin) return Until(!input_->isFiring() && fireWatch_.isOver());
    StartFire();
    fireWatch_.Begin(ShortestFire);
    return Running;
}

BehaviorResult WalkerLocomotion::CheckCoverDir() {
    CheckCoverDirection();
    return Success;
}

// ---- Reloading ----

bool WalkerLocomotion::ReloadCancelRequest() {
    if (changeCoverRequest()) return true;
    if (!input_->isAim() || !HasClipAmmo(1)) return false;
    input_->setReload(false); // else a reload that has not begun would bring him back here again and again
    return true;
}

BehaviorResult WalkerLocomotion::WaitForInCover() const { return Until(bodyState_.isInCover); }

BehaviorResult WalkerLocomotion::Reloading(bool begin) {
    if (!begin) return Until(!bodyState_.isReloading);
    input_->setIsAim(false);
    Reload();
    return Running;
}

} // namespace Olvex::Game
