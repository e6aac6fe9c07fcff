#include "game/battle/ai/soldiers/ShooterCyborg.h"

#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/machines/FastLocomotion.h"
#include "game/battle/actors/walking/WalkerHabits.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/ai/UnitBTree.h"

namespace Olvex::Game {

namespace {

class ShooterCyborgBTree : public UnitBTree<ShooterCyborg> {
public:
    std::string_view name() const override { return "ShooterCyborgBTree"; }
    std::string_view defaultState() const override { return ChangeCoverState; }

protected:
    States CreateTree() override {
        // clang-format off
        return {
            State(ChangeCoverState).AtLeast(1).Of({
                Sequence("ChangeCoverSq").Of({
                    If("IsAim", &My::IsAim).NeverFails()
                        .Then(Do("StopLockingTarget", &My::StopLockingTarget).AtLeast(1)),
                    Do("SelectCover", &My::SelectCover),
                    Do("WaitReachCover", &My::WaitReachCover).AtLeast(2),
                    GoTo("FireTarget"),
                }),
                GoTo("FireTarget"),
            }),
            State("FireTarget").AtLeast(1).Of({
                Sequence("FireTargetSequence").Of({
                    Do("SelectTarget", &My::SelectTarget),
                    Do("LockAtTarget", &My::LockAtTarget).AtLeast(1),
                    If("NoTarget", &My::NoTarget).NeverFails().Then(GoTo("Idle")),
                    Do("Fire", &My::Fire),
                    GoTo(ChangeCoverState),
                }),
            }),
            State("Idle").Of({
                If("HasTarget", &My::HasTarget).Then(GoTo("FireTarget")),
                Do("StayIdle", &My::StayIdle),
            }),
            // No node leads to this state: the walker reloads an empty clip by itself while he hides.
            State("Reload").AtLeast(1).Of({
                Sequence("ReloadSequence").Of({
                    Again("StopLockingTarget"),
                    Do("ReloadWeapon", &My::ReloadWeapon),
                    GoTo(ChangeCoverState),
                }),
            }),
        };
        // clang-format on
    }
};

} // namespace

ShooterCyborg::Tree ShooterCyborg::TakeTree() { return TreePool<ShooterCyborgBTree>::Create(*this); }

// ---- A life ----

void ShooterCyborg::GetReferences() {
    BurstShooter::GetReferences();
    dash_ = &object().Need<FastLocomotion>();
}

void ShooterCyborg::Reboot() {
    BurstShooter::Reboot();
    next_ = nullptr;
    dashes_ = false;
    object().Need<WalkerAcceleration>().maxAcceleration = maxAcceleration.Lerp(info().smartFactor);
}

void ShooterCyborg::HandleDie(Framework::EventManager::Sender sender) {
    BurstShooter::HandleDie(sender);
    dash_->Stop();
}

// The dash begins only once the walker has taken the order: a cyborg who still reloads would dash on his knees, and be
// drawn back. He never dashes over a wall: he would land beside his path and run back to the wall's end.
void ShooterCyborg::FrameStep() {
    BurstShooter::FrameStep();
    if (!isFighting() || isParalyzed()) return;
    if (Cover* ordered = input().changeCover(); ordered != next_.get()) {
        next_ = ordered;
        dashes_ = ordered && DrawAbility(ordered->coverId);
    }
    if (dashes_ && !walker().changeCoverRequest() && !walker().isVaulting()) {
        dashes_ = false;
        dash_->GoTo(walker().destination());
    }
}

// ---- Covers ----

ShooterCyborg::Result ShooterCyborg::SelectCover() { return GoTo(FindCover()); }

// If the back row has no free cover, CoverHost goes on with the other rows.
Cover* ShooterCyborg::FindCover() const {
    const bool side = playerSide();
    const Cover* current = walker().currentCover();
    const CoverPosition drawn = Engine::Random::value() < 0.5f ? CoverPosition::Back : CoverPosition::Middle;
    for (const CoverPosition row : {drawn, CoverPosition::Back}) {
        if (Cover* cover = CoverHost::GetRandomCovered(side, current, {row})) return cover;
    }
    return CoverHost::GetRandomVisible(side, current, {CoverPosition::Back});
}

} // namespace Olvex::Game
