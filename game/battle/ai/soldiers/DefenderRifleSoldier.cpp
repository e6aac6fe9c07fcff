/*
 * Runs a foot soldier who moves to a cover, fires bursts at his target and reloads, all driven by
 * the states of one behaviour tree. Changing cover leads to firing; the firing loop leaves for
 * Reload when the clip runs low and for Idle when no target is left. Reload ends in a new cover or
 * in Idle, and Idle returns to firing once there is a target. The chosen cover travels through the
 * walker's input, which SelectCover must fill before WaitReachCover runs.
 */
#include "game/battle/ai/soldiers/DefenderRifleSoldier.h"

#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/ai/UnitBTree.h"

namespace Olvex::Game {

namespace {

constexpr int EnoughToGoOn = 3;           // rounds in the clip with which he doesn't reload
constexpr float PauseBeforeReload = 0.2f; // seconds

class DefenderRifleSoldierBTree : public UnitBTree<DefenderRifleSoldier> {
public:
    std::string_view name() const override { return "DefenderRifleSoldierBTree"; }
    std::string_view defaultState() const override { return ChangeCoverState; }

protected:
    // The target is selected once, before the loop, so he keeps it from burst to burst while the
    // loop runs. NoTarget is asked before NeedReload, so with nobody to shoot at he goes to Idle
    // even if his clip is low.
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
                GoTo("FireTarget"), // if there is no cover, he fights where he stands
            }),
            State("FireTarget").AtLeast(1).Of({
                Sequence("FireTargetSequence").Of({
                    Do("SelectTarget", &My::SelectTarget),
                    Loop("FireTargeLoop").Of({
                        If("NoTarget", &My::NoTarget).NeverFails().Then(GoTo("Idle")),
                        If("NeedReload", &My::NeedReload).NeverFails().Then(GoTo("Reload")),
                        Do("LockAtTarget", &My::LockAtTarget).AtLeast(1),
                        Do("Fire", &My::Fire),
                        Again("StopLockingTarget"),
                        Do("WaitFireInterval", &My::WaitFireInterval),
                    }),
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
                    If("NeedChangeCover", &My::NeedChangeCover).NeverFails().Then(GoTo(ChangeCoverState)),
                    GoTo("Idle"),
                }),
            }),
        };
        // clang-format on
    }
};

} // namespace

DefenderRifleSoldier::Tree DefenderRifleSoldier::TakeTree() {
    return TreePool<DefenderRifleSoldierBTree>::Create(*this);
}

// ---- Covers ----

DefenderRifleSoldier::Result DefenderRifleSoldier::SelectCover() {
    // One draw settles the kind of cover for both searches below.
    const bool covered = DrawAbility();
    if (const Cover* current = walker().currentCover()) {
        input().setChangeCover(covered ? current->GetRandomNearCovered() : current->GetRandomNearVisible());
    } else {
        input().setChangeCover(FindFirstCover(covered));
    }
    // A search without result is also written to the input as null. The failure then lets the
    // state take its second branch.
    return input().changeCover() ? Result::Success : Result::Failure;
}

Cover* DefenderRifleSoldier::FindFirstCover(bool covered) const {
    const bool side = playerSide();
    const Engine::Vector3 here = place().position();
    // The middle row is tried before the back row, and a cover counts only if its distance is
    // accepted. The random choice after the loop doesn't check the distance.
    for (const CoverPosition row : {CoverPosition::Middle, CoverPosition::Back}) {
        Cover* nearest = covered ? CoverHost::GetNearestCoveredToTarget(side, nullptr, here, {row})
                                 : CoverHost::GetNearestVisibleToTarget(side, nullptr, here, {row});
        if (ValidateChangeCoverDistance(nearest)) return nearest;
    }
    return covered ? CoverHost::GetRandomCovered(side, nullptr, {}) : CoverHost::GetRandomVisible(side, nullptr, {});
}

bool DefenderRifleSoldier::NeedChangeCover() const {
    const Cover* cover = walker().currentCover();
    // If another actor holds his cover, he leaves for certain and no random number is drawn.
    // Otherwise, even without a cover, chance decides: with a factor of 0.3, a draw of 0.25 sends
    // him off and 0.3 doesn't.
    const bool isTaken = cover && cover->actor && cover->actor.get() != &walker();
    return isTaken || Engine::Random::value() < changeCoverFactor;
}

// ---- Firing ----

DefenderRifleSoldier::Result DefenderRifleSoldier::Fire(bool begin) {
    return begin ? BeginBurst(DrawBurst(fireTime)) : ContinueBurst();
}

DefenderRifleSoldier::Result DefenderRifleSoldier::WaitFireInterval(bool begin) {
    // With an empty clip the long pause would be wasted, as the loop goes to Reload right after
    // it. With 1 or 2 rounds left he still waits the full interval first.
    return begin ? BeginPause(clipAmmo() > 0 ? fireInterval.Random() : PauseBeforeReload) : ContinuePause();
}

// With 3 rounds he fires another burst, with 2 he reloads.
bool DefenderRifleSoldier::NeedReload() const { return clipAmmo() < EnoughToGoOn; }

} // namespace Olvex::Game
