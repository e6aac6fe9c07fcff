/*
 * Turns a walker toward the chest of its unit's current target, asked for anew at each call;
 * without a unit or a target the base class decides.
 */
#include "game/battle/actors/walking/DirectWalkerLocomotion.h"

#include "game/battle/actors/units/WalkerUnit.h"

namespace Olvex::Game {

void DirectWalkerLocomotion::GetReferences() {
    WalkerLocomotion::GetReferences();
    unit_ = Find<WalkerUnit>();
}

void DirectWalkerLocomotion::RotateTowardCover() {
    const Actor* target = unit_ ? unit_->targetActor() : nullptr;
    if (!target) return WalkerLocomotion::RotateTowardCover();
    TurnToward(target->GetTargetPosition(Framework::HitBone::Chest));
}

} // namespace Olvex::Game
