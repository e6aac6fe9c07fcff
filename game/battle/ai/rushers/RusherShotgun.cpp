/*
 * Moves a soldier from wall to wall towards his target and holds his fire until no hop is left.
 * After each arrival the tree asks NotPermitFire: while allowFire_ is false he pauses briefly and
 * returns for another cover, otherwise he enters the loop of aiming, firing and waiting.
 * GetNextCover both chooses the cover and sets allowFire_, so the choice of a wall is also what
 * opens fire. CheckChangeCover calls it again during the fight to learn whether a better wall
 * exists.
 */
#include "game/battle/ai/rushers/RusherShotgun.h"

#include "engine/objects/Object.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/ai/UnitBTree.h"
#include "game/presentation/sounds/HumanSounds.h"

namespace Olvex::Game {

using Engine::Vector3;

namespace {

constexpr int EnoughToGoOn = 2; // rounds in the clip with which he doesn't reload

// Metres from the commander.
constexpr float HopDistance = 8; // if he is farther away, he moves on to another wall
constexpr float PointBlank = 5;  // if he is nearer, he stays behind no wall

// Seconds.
constexpr float ShotTime = 0.3f;
constexpr float Breath = 0.1f;

class RusherShotgunBTree : public UnitBTree<RusherShotgun> {
public:
    std::string_view name() const override { return "RusherShotgunBTree"; }
    std::string_view defaultState() const override { return ChangeCoverState; }

protected:
    // States and repeated nodes are referred to by their names, so a name changed here must also
    // change in the GoTo and Again entries that use it.
    States CreateTree() override {
        // clang-format off
        return {
            State(ChangeCoverState).AtLeast(1).Of({
                Sequence("ChangeCoverSq").Of({
                    Do("SelectCover", &My::SelectCover),
                    Do("WaitReachCover", &My::WaitReachCover).AtLeast(2),
                    GoTo("FireTarget"),
                }),
            }),
            State("FireTarget").AtLeast(1).Of({
                Sequence("FireTargetSequence").Of({
                    If("NotPermitFire", &My::NotPermitFire).NeverFails().Then(
                        Sequence("NotPermitFireSq").Of({
                            Do("WaitFireInterval", &My::WaitFireInterval),
                            GoTo(ChangeCoverState),
                        })),
                    Loop("FireTargeLoop").Of({
                        Do("SelectTarget", &My::SelectTarget),
                        If("NoTarget", &My::NoTarget).NeverFails().Then(GoTo("Idle")),
                        If("NeedReload", &My::NeedReload).NeverFails().Then(GoTo("Reload")),
                        Do("LockAtTarget", &My::LockAtTarget).AtLeast(1),
                        Do("Fire", &My::Fire),
                        Do("StopLockingTarget", &My::StopLockingTarget),
                        Again("WaitFireInterval"),
                        Sequence("CheckChangeCover").StartsIf(&My::CheckChangeCover).Of({
                            Again("StopLockingTarget"),
                            GoTo(ChangeCoverState),
                        }),
                    }),
                }),
                Again("CheckChangeCover"),
            }),
            State("Idle").AtLeast(1).Of({
                If("HasTarget", &My::HasTarget).Then(GoTo("FireTarget")),
                Do("StayIdle", &My::StayIdle),
            }),
            State("Reload").AtLeast(1).Of({
                Sequence("ReloadSequence").Of({
                    Again("StopLockingTarget"),
                    Do("ReloadWeapon", &My::ReloadWeapon),
                    GoTo("Idle"),
                }),
            }),
        };
        // clang-format on
    }
};

} // namespace

RusherShotgun::Tree RusherShotgun::TakeTree() { return TreePool<RusherShotgunBTree>::Create(*this); }

// ---- Covers ----

Cover* RusherShotgun::GetNextCover() {
    // Beyond 8 m he tries another hop. At 8 m or less, or when Hop gives none, he looks for his
    // last cover and may fire from then on, even if that search finds nothing.
    Cover* next = distanceToPlayer() > HopDistance ? Hop() : nullptr;
    if (!next) {
        next = FindLastCover();
        allowFire_ = true;
    }
    const Cover& current = *walker().currentCover();
    // Only an open current cover is weighed against the next one. From a covered wall he accepts
    // whatever was found, even if it is farther from the target.
    if (!next || !current.isVisible()) return next;

    const auto distanceOf = [target = targetActor()->place().position()](const Cover& cover) {
        return Framework::MathHelper::HorizontalDistance(cover.place().position(), target);
    };
    // Null means that he stays. If his wall is 4 m from the target, one at 6 m is refused, while
    // one at 3 m or at exactly 4 m is accepted.
    return distanceOf(*next) > distanceOf(current) ? nullptr : next;
}

Cover* RusherShotgun::FindLastCover() const {
    const CoverFilter rows{CoverPosition::Middle | CoverPosition::Front};
    const Vector3 target = targetActor()->place().position();
    const Cover* current = walker().currentCover();
    return DrawAbility() ? CoverHost::GetNearestCoveredToTarget(playerSide(), current, targetsPlane(), target, rows)
                         : CoverHost::GetNearestVisibleToTarget(playerSide(), current, targetsPlane(), target, rows);
}

void RusherShotgun::OnMovingOn() { Say(HumanSoundType::StartFire); }

bool RusherShotgun::CheckChangeCover() {
    if (!targetActor()) return false;
    const Cover* cover = walker().currentCover();
    // A missing cover has to return here, because GetNextCover dereferences the current one. Being
    // closer than 5 m drives him out only from a covered wall; at an open one he goes on to the
    // search below.
    if (!cover || isBehindOfTarget() || (!cover->isVisible() && distanceToPlayer() < PointBlank)) return true;
    // This is more than a question: the call can set allowFire_ on its way.
    return GetNextCover() != nullptr;
}

// ---- Firing ----

RusherShotgun::Result RusherShotgun::Fire(bool begin) { return begin ? BeginBurst(ShotTime) : ContinueBurst(); }

// Until he may fire, the wait is only the 0.1 s between two hops; afterwards it is a random 1 to 2
// s with the default interval.
float RusherShotgun::GetFireInterval() const { return allowFire_ ? fireInterval.Random() : Breath; }

RusherShotgun::Result RusherShotgun::WaitFireInterval(bool begin) {
    return begin ? BeginPause(GetFireInterval()) : ContinuePause();
}

// The comparison is strict: 2 rounds still let him fire, 1 or 0 send him to the Reload state.
bool RusherShotgun::NeedReload() const { return clipAmmo() < EnoughToGoOn; }

} // namespace Olvex::Game
