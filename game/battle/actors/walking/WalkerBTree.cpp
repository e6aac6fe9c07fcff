/*
 * Decides what a walker does next: wait, change cover, hide, aim and fire, or reload. CreateTree
 * arranges the functions above it into states. They read the input and the state that the body
 * reports, and give their orders through the walker and its animator's parameters. Idle leads only
 * to ChangeCover, which ends in HideInCover, and from there the walker aims, reloads or sets off
 * again. Actions that depend on the body keep Running until it reports the result.
 */
#include "game/battle/actors/walking/WalkerBTree.h"

#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/actors/weapons/GameWeapon.h"

namespace Olvex::Game {

using Framework::TimeWatch;
using Framework::AI::Action;
using Framework::AI::BehaviorResult;
using enum BehaviorResult;
using Parameters = Framework::AI::BehaviorParameterCollection;
using Walker = WalkerLocomotion;

namespace {

// With the walker's default distances, it is far from its cover beyond max(0.5, 1.5) + 0.5 = 2
// metres, so one that stops where a slide begins isn't sent off again.
constexpr float FarMargin = 0.5f;         // metres beyond the slide
constexpr float PostureChangeTime = 0.5f; // seconds
constexpr float ShortestFire = 0.2f;

BehaviorResult Until(bool done) { return done ? Success : Running; }

// ---- Changing cover ----

BehaviorResult StayIdle(Walker&) { return Success; }

BehaviorResult CancelReload(Walker& walker) {
    walker.CancelReload();
    return Success;
}

BehaviorResult StopFire(Walker& walker) {
    walker.StopFire();
    return Success;
}

BehaviorResult StandUp(Walker& walker, bool begin) {
    if (begin) walker.StandUp();
    // The first call can't succeed, because a run reported then may date from before the order.
    return Until(!begin && walker.bodyState().isRun);
}

BehaviorResult PrepareGoToCover(Walker& walker) {
    walker.PrepareGoToCover();
    return Success;
}

BehaviorResult GoToCover(Walker& walker, bool begin) {
    if (begin) walker.EnableCurve(false);
    walker.GoToCover();
    // Decided anew at each step, so fire on the way ends as soon as it is no longer wanted or the
    // clip is empty.
    walker.FireInMove() && walker.HasClipAmmo(1) ? walker.StartFire() : walker.StopFire();
    if (walker.isGoingToCover()) return Running;
    walker.StopFire();
    return Success;
}

// ---- Hiding ----

bool FarFromCover(Walker& walker) {
    // A figure that pauses on its way takes its posture there.
    const float reach = std::max(walker.coverStopDistance, walker.slipCoverStopDistance) + FarMargin;
    const bool isFar = !walker.input().isPaused() && walker.distanceToCover() > reach;
    if (!isFar) walker.animatorManager().run->setValue(false); // else it would run on the spot after it was pushed away
    return isFar;
}

// Says whether to enter the Reload state. An order counts only if the clip isn't full; without an
// order, only an empty clip with autoReload does. If the walker ignores its next reload, this
// function starts the reload itself.
bool CheckReload(Walker& walker) {
    const GameWeapon* weapon = walker.weapon();
    if (!weapon || !weapon->hasAmmo() || weapon->isReloading()) return false;
    const bool isOrdered = walker.input().reload() && !walker.isClipFull();
    const bool isDue = isOrdered || (walker.autoReload && !walker.HasClipAmmo(1));
    if (!isDue || !walker.ignoresNextReload()) return isDue;
    // Not before he is in cover: until then he may still get a free round for the same clip.
    if (walker.bodyState().isInCover) walker.Reload();
    // False even then, so he stays in hiding and the Reload state isn't entered.
    return false;
}

BehaviorResult CheckPosture(Walker& walker, Action& sender, bool) {
    // The action keeps its last value, so the wait is cleared first. Only the call that changes
    // the posture asks for time, and an unchanged posture passes at once.
    sender.minDuration = 0;
    if (walker.bodyState().isRun) return Success;
    Framework::IntegerParameter& shown = *walker.animatorManager().posture;
    const auto wanted = static_cast<int>(walker.posture());
    if (shown.value() != wanted) sender.minDuration = PostureChangeTime;
    shown.setValue(wanted);
    return Success;
}

// The parameter lets one check serve both ways: with true it leads to aiming, with false back into
// hiding.
bool IsAim(const Walker& walker, const Parameters& parameters) {
    return walker.input().isAim() == parameters.Get<bool>("aim");
}

bool HasClipAmmo(const Walker& walker, const Parameters& parameters) {
    return walker.HasClipAmmo(parameters.Get<int>("ammoCount"));
}

BehaviorResult StayHide(Walker& walker) {
    walker.CheckCoverDirection();
    // Never finishes by itself: the nodes listed before it in HideInCover are what end the hiding.
    return Running;
}

// ---- Aiming and firing ----

bool CoverChangeOrReload(const Walker& walker) {
    return walker.changeCoverRequest() || walker.input().reload() || !walker.HasClipAmmo(1);
}

// True only if the empty clip is the sole reason to come down. Then the firing animation ends at
// once, and the tree waits 0.2 seconds before he lowers the weapon; a cover change or a reload
// order skips that wait.
bool ClipIsEmpty(Walker& walker) {
    if (walker.changeCoverRequest() || walker.input().reload() || walker.HasClipAmmo(1)) return false;
    walker.animatorManager().isFiring->setValue(false);
    return true;
}

BehaviorResult Wait(const Walker& walker, TimeWatch& watch, bool begin, float duration) {
    if (begin) watch.Begin(duration);
    // A cover change or a reload order cuts the wait short, though not in the call that begins it.
    return Until(!begin && (watch.isOver() || walker.changeCoverRequest() || walker.input().reload()));
}

BehaviorResult AimDown(Walker& walker) {
    walker.EnableCurve(false);
    walker.AimDown();
    // The order is repeated at each call until the body reports that it no longer aims.
    return Until(!walker.bodyState().isAim);
}

BehaviorResult AimUp(Walker& walker) {
    // The failure ends FireInCover, which fails on one, and leaves the state to the StopFire after
    // it.
    if (!walker.weapon() || walker.isDead()) return Failure;
    walker.AimUp();
    return Until(walker.bodyState().isAim);
}

bool IsFiring(const Walker& walker) {
    const GameWeapon* weapon = walker.weapon();
    return walker.input().isFiring() && walker.bodyState().readyFire && !(weapon && weapon->isReloading());
}

BehaviorResult Fire(Walker& walker, TimeWatch& watch, bool begin) {
    // A tap of 0.05 seconds still fires for 0.2, and a longer press until it is released. An empty
    // clip isn't looked at here, since CoverChangeOrReload comes earlier in the state.
    if (!begin) return Until(!walker.input().isFiring() && watch.isOver());
    walker.StartFire();
    watch.Begin(ShortestFire);
    return Running;
}

BehaviorResult CheckCoverDir(Walker& walker) {
    walker.CheckCoverDirection();
    return Success;
}

// ---- Reloading ----

bool ReloadCancelRequest(Walker& walker) {
    // Leaves the reload order standing, so it can still be carried out in the new cover.
    if (walker.changeCoverRequest()) return true;
    // Aiming can't break off the reload of an empty clip, as there would be nothing to fire.
    if (!walker.input().isAim() || !walker.HasClipAmmo(1)) return false;
    walker.input().setReload(false); // else a reload that has not begun would bring him back here again and again
    return true;
}

BehaviorResult WaitForInCover(const Walker& walker) { return Until(walker.bodyState().isInCover); }

BehaviorResult Reloading(Walker& walker, bool begin) {
    if (!begin) return Until(!walker.bodyState().isReloading);
    // Clears an aim from before the reload, which ReloadCancelRequest would otherwise take as a
    // wish to break it off. Aiming anew during the reload still does so if the clip has a round.
    walker.input().setIsAim(false);
    walker.Reload();
    return Running;
}

} // namespace

// The order within a state is its priority: in HideInCover a cover change comes before the way
// back, that before a reload, and aiming last. Again takes up a node by the name it was given
// earlier in the tree, so a node and its repeats must be renamed together.
WalkerBTree::States WalkerBTree::CreateTree() {
    // Unlike the other actions, these two need a watch that lasts from call to call. It belongs to
    // this object, which therefore has to outlive the tree.
    const auto wait = [this](const My& walker, bool begin,
                             const Framework::AI::BehaviorParameterCollection& parameters) {
        return Wait(walker, waitWatch_, begin, parameters.Get<float>("Duration"));
    };
    const auto fire = [this](My& walker, bool begin) { return Fire(walker, fireWatch_, begin); };
    // clang-format off
    return {
        State(StateNames::Idle).Of({
            If("ChangeCoverRequest", &My::changeCoverRequest).Then(GoTo(StateNames::ChangeCover)),
            Do("StayIdle", StayIdle),
        }),
        State(StateNames::ChangeCover).AtLeast(1).Of({
            Sequence("ChangeCoverSq").Of({
                Do("CancelReload", CancelReload),
                Do("StopFire", StopFire),
                Do("StandUp", StandUp),
                Do("PrepareGoToCover", PrepareGoToCover),
                Do("GoToCover", GoToCover).UntilSuccess(),
                GoTo(StateNames::HideInCover),
            }),
        }),
        State(StateNames::HideInCover).AtLeast(0.5f).Of({
            Again("ChangeCoverRequest"),
            If("FarFromCover", FarFromCover).Then(Again("GoToCover")),
            If("CheckReload", CheckReload).Then(GoTo(StateNames::Reload)),
            Sequence("CheckAimSq").Of({
                Do("CheckPosture", CheckPosture),
                Check("IsAim", IsAim).With("aim", true),
                Check("HasClipAmmo", HasClipAmmo).With("ammoCount", 1),
                Again("CancelReload"),
                GoTo(StateNames::AimInCover),
            }),
            Do("StayHide", StayHide),
        }),
        State(StateNames::AimInCover).AtLeast(0.5f).Of({
            Sequence("CheckChangeCover").Of({
                Check("CoverChangeOrReload", CoverChangeOrReload),
                If("ClipIsEmpty", ClipIsEmpty).NeverFails().Then(Do("Wait", wait).With("Duration", 0.2f)),
                Again("StopFire"),
                Do("AimDown", AimDown),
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
                Do("AimUp", AimUp).UntilSuccess(),
                Sequence("FireSq").Of({
                    Again("CheckPosture"),
                    Again("HasClipAmmo").With("ammoCount", 1),
                    Check("IsFiring", IsFiring),
                    Do("Fire", fire),
                    Again("StopFire"),
                }),
                Do("CheckCoverDir", CheckCoverDir),
            }),
            Again("StopFire"),
        }),
        State(StateNames::Reload).AtLeast(1).Of({
            If("ReloadCancelRequest", ReloadCancelRequest).Then(GoTo(StateNames::HideInCover)),
            Again("CheckAimSq"),
            Sequence("ReloadSq").Of({
                Do("WaitForInCover", WaitForInCover),
                Do("Reloading", Reloading).AtLeast(1),
                GoTo(StateNames::HideInCover),
            }),
        }),
    };
    // clang-format on
}

} // namespace Olvex::Game
