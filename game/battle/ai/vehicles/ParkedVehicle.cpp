/*
 * Holds the tree shared by the parked vehicles: arrive, then select, lock, fire and rest, with
 * Idle while there is no target. The subclasses supply the steps and the lock time. That time
 * becomes the node's minimum duration, which BeginLock hands to the watch.
 */
#include "game/battle/ai/vehicles/ParkedVehicle.h"

namespace Olvex::Game {

ParkedVehicleBTree::States ParkedVehicleBTree::CreateTree() {
    // clang-format off
    return {
        State("ChangeCover").AtLeast(1).Of({
            Sequence("ChangeCoverSq").Of({
                Do("WaitReachPosition", &My::WaitReachPosition).AtLeast(2),
                GoTo("FireTarget"),
            }),
        }),
        State("FireTarget").AtLeast(1).Of({
            Sequence("FireTargetSequence").Of({
                Do("SelectTarget", &My::SelectTarget),
                If("NoTarget", &My::NoTarget).NeverFails().Then(GoTo("Idle")),
                Do("LockAtTarget", &My::LockAtTarget).AtLeast(lockTime_),
                Do("Fire", &My::Fire).AtLeast(1),
                Do(rest_, &My::Rest).AtLeast(1),
            }),
        }),
        State("Idle").Of({
            If("HasTarget", &My::HasTarget).Then(GoTo("FireTarget")),
            Do("StayIdle", &My::StayIdle),
        }),
    };
    // clang-format on
}

bool ParkedVehicle::isAboutFiring() const {
    // With a lock of 2 seconds this turns true for the last 0.4.
    return isFiring() || (!lockWatch_.isOver() && lockWatch_.percent() > 0.8f);
}

void ParkedVehicle::Reboot() {
    WithOneGun::Reboot();
    // A lock cut short in the last life must not count in this one.
    lockWatch_.End();
}

} // namespace Olvex::Game
