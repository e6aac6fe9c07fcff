// The machine gunner's behaviour tree. Kinds that derive from him may add states.
#pragma once

#include "game/battle/ai/UnitBTree.h"

namespace Olvex::Game {

// Controller is the concrete soldier, so the handlers are bound to his own type and a derived kind
// can reuse the tree. It must offer each handler named below. The using declarations are needed
// because names from a base that depends on a template parameter aren't found without them.
template <class Controller>
class ShooterLMGSoldierBTree : public UnitBTree<Controller> {
public:
    std::string_view name() const override { return "ShooterLMGSoldierBTree"; }
    std::string_view defaultState() const override { return ChangeCoverState; }

protected:
    using Words = UnitBTree<Controller>;
    using My = Controller;
    using States = typename Words::States;
    using Words::Again, Words::Do, Words::GoTo, Words::If, Words::Loop, Words::Sequence, Words::State;

    // The loop checks the target and then the belt before each pause, so a dead target or an empty
    // belt leads out of the state before another burst begins. The pause stands ahead of the fire
    // node, which is why it also delays the first burst. Reload lowers the weapon first and then
    // goes back to the cover state. States are found by name, so a renamed state needs the same
    // change in each GoTo.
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
                    Loop("FireTargeLoop").Of({
                        If("NoTarget", &My::NoTarget).NeverFails().Then(GoTo("Idle")),
                        If("NeedReload", &My::NeedReload).NeverFails().Then(GoTo("Reload")),
                        Do("WaitFireInterval", &My::WaitFireInterval),
                        Do("Fire", &My::Fire),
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
                    GoTo(ChangeCoverState),
                }),
            }),
        };
        // clang-format on
    }
};

} // namespace Olvex::Game
