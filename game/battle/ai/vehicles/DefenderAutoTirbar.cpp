/*
 * Drives the car between covers while it fires at the nearest foe. The tree runs the way to the
 * cover and the attack loop side by side, and each pass of the loop picks a target, turns the gun,
 * waits and fires a burst. Reboot starts a watch that holds back the first burst, whatever pause
 * was drawn.
 */
#include "game/battle/ai/vehicles/DefenderAutoTirbar.h"

#include "framework/gameplay/weapons/Weapon.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/ai/UnitBTree.h"

namespace Olvex::Game {

namespace {

constexpr float StartUpTime = 3; // seconds

class DefenderAutoTirbarBTree : public UnitBTree<DefenderAutoTirbar> {
public:
    std::string_view name() const override { return "DefenderAutoTirbarBTree"; }
    std::string_view defaultState() const override { return "Idle"; }

protected:
    // The Attack state takes over AttackLoop by its name, so both places must keep the same name.
    States CreateTree() override {
        // clang-format off
        return {
            State("ChangeCover").Of({
                Sequence("ChangeSequence").Of({
                    Do("SelectCover", &My::SelectCover),
                    Concurrent("ChangeSequenceConcurrent").Of({
                        Do("GotoCover", &My::WaitReachPosition).UntilSuccess(),
                        Loop("AttackLoop").Times(4).UntilSuccess().Of({
                            Do("SelectTarget", &My::SelectTarget),
                            Do("RotateTarget", &My::RotateTarget),
                            Do("WaitFireInterval", &My::WaitFireInterval),
                            Do("FireTarget", &My::FireTarget),
                        }),
                    }),
                    Do("StopFire", &My::StayIdle),
                    GoTo("Idle"),
                }),
            }),
            State("Attack").Of({ // entered only when it is asked for from outside
                Sequence("AttackSequence").Of({
                    Again("AttackLoop"),
                    GoTo("ChangeCover"),
                }),
                GoTo("Idle"),
            }),
            State("Idle").Of({
                If("HasTarget", &My::HasTarget).Then(GoTo("ChangeCover")),
                Do("StayIdle", &My::StayIdle),
            }),
        };
        // clang-format on
    }
};

} // namespace

DefenderAutoTirbar::Tree DefenderAutoTirbar::TakeTree() { return TreePool<DefenderAutoTirbarBTree>::Create(*this); }

void DefenderAutoTirbar::Reboot() {
    WithOneGun::Reboot();
    // This is the weapon's own interval, not the member fireInterval, which is the pause before a
    // burst. A share of 0.25 leaves three quarters of it.
    weapon->selectedProjectile().fireInterval *= 1 - abilityShare();
    startUpWatch_.Begin(StartUpTime);
}

DefenderAutoTirbar::Result DefenderAutoTirbar::SelectCover() {
    const Cover* held = currentCover();
    const CoverFilter rear{CoverPosition::Back | CoverPosition::Middle};
    // Only the first cover is limited to the back and middle rows; later ones are drawn near the
    // held cover.
    setCurrentCover(held ? held->GetRandomNearVisible() : CoverHost::GetRandomVisible(playerSide(), nullptr, rear));
    return Result::Success;
}

DefenderAutoTirbar::Result DefenderAutoTirbar::SelectTarget() {
    setTargetActor(NearestFoe());
    // Without a foe the target is cleared and the node still succeeds, so the pointer must be
    // checked here.
    if (targetActor()) targetActor()->TargetOn(*this, true);
    return Result::Success;
}

DefenderAutoTirbar::Result DefenderAutoTirbar::WaitFireInterval(Framework::AI::Action& sender, bool begin) {
    // The begin step must reach Pause even during start-up, so that Pause sees its begin. After
    // that the watch decides: a pause of 1 second begun right after Reboot still lasts until the 3
    // seconds are over.
    return begin || startUpWatch_.isOver() ? Pause(sender, begin, fireInterval) : Result::Running;
}

DefenderAutoTirbar::Result DefenderAutoTirbar::FireTarget(bool begin) {
    return begin ? BeginBurst(fireTime.Random()) : ContinueBurst();
}

} // namespace Olvex::Game
