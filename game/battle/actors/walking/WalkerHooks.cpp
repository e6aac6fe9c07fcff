/*
 * Passes the course of animator states on to the figure. Most hooks reach its WalkerLocomotion
 * through CheckActor, while the lean and menu hooks look for their own component and do nothing if
 * there is none.
 */
#include "game/battle/actors/walking/WalkerHooks.h"

#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/presentation/menus/MenuAnimators.h"

namespace Olvex::Game {

WalkerLocomotion& RefBehaviour::CheckActor() {
    if (!walker_) walker_ = Find<WalkerLocomotion>();
    return *walker_;
}

void BodyStateBehaviour::Entered() { CheckActor().ReportBodyState(state); }

// Repeated in each frame, so that the locomotion hears of the state even from a hook that was
// never entered.
void BodyStateBehaviour::Frame(float) { CheckActor().ReportBodyState(state); }

void ActorBeginReload::Entered() { CheckActor().BeginReload(); }

void ActorChangeDirection::Entered() { CheckActor().ChangeDirection(); }

void ActorSpeedFactor::Entered() { CheckActor().speedFactor = factor; }

void ActorVault::Entered() {
    finished_ = false;
    CheckActor().StartVault();
}

void ActorVault::Frame(float time) {
    if (finished_) return;
    CheckActor().UpdateVault();
    // With the default of 0.9, a time of 0.95 ends the vault here, and Left then finds finished_
    // set.
    if (time > percent) Finish();
}

void ActorVault::Finish() {
    if (!std::exchange(finished_, true)) CheckActor().EndVault();
}

void ActorLeanOffset::Entered() {
    if (auto* lean = Find<LeanOffset>()) enter ? lean->Enter(type) : lean->Exit();
}

void MenuStandToIdle::Entered() {
    if (auto* manager = Find<MenuIdleAnimatorManager>()) manager->ReDo();
}

} // namespace Olvex::Game
