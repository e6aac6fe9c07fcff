/*
 * Builds the behaviour tree that both gunners share and times the pause between their bursts. Idle
 * leads to Attack once there is a target; Attack picks one, then alternates burst and pause for as
 * long as it lives. The tree holds no gun logic: it calls the virtual handlers of Gunner.
 */
#include "game/battle/ai/crews/Gunner.h"

#include "game/battle/ai/UnitBTree.h"

namespace Olvex::Game {

namespace {

class HelicopterGunnerBTree : public UnitBTree<Gunner> {
public:
    std::string_view name() const override { return "HelicopterGunnerBTree"; }
    std::string_view defaultState() const override { return "Idle"; }

protected:
    // EndBurst hangs on both reset and finish, so a burst cut short by the target's death releases
    // the trigger too.
    States CreateTree() override {
        // clang-format off
        return {
            State("Idle").Of({
                If("HastTarget", &My::HastTarget).Then(GoTo("Attack")),
                Do("StayIdle", &My::StayIdle),
            }),
            State("Attack").Of({
                Sequence("AttackSequence").Of({
                    Do("SelectTarget", &My::SelectTarget),
                    Concurrent("AttackSequenceConcurrent").BreaksOnCondition().FailsOnOne().Of({
                        Check("TargetExist", &My::TargetExist),
                        Loop("AttackLoop").Of({
                            Do("FireTarget", &My::FireTarget).OnReset(&My::EndBurst).OnFinish(&My::EndBurst),
                            Do("WaitFireInterval", &My::WaitFireInterval),
                        }),
                    }),
                    Do("StopFire", &My::StopFire),
                    GoTo("Idle"),
                }),
                Again("StopFire"),
            }),
        };
        // clang-format on
    }
};

} // namespace

// Later calls succeed at once, so the pause rests on the minDuration that the first call has
// drawn.
Gunner::Result Gunner::WaitFireInterval(Framework::AI::Action& sender, bool begin) const {
    if (begin) sender.minDuration = DrawPause();
    return begin ? Result::Running : Result::Success;
}

std::shared_ptr<Framework::AI::IBehaviorTree> Gunner::TakeGunnerTree() {
    return TreePool<HelicopterGunnerBTree>::Create(*this);
}

} // namespace Olvex::Game
