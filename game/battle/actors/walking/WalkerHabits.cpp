#include "game/battle/actors/walking/WalkerHabits.h"

#include "engine/navigation/NavigationAgent.h"
#include "engine/physics/CharacterBody.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/flow/BattleManager.h"

namespace Olvex::Game {

void WalkerPosture::Created() {
    walker_ = Find<WalkerLocomotion>();
    if (!BattleManager::isServer()) setEnabled(false);
}

void WalkerPosture::FrameStep() {
    if (!watch_.isOver()) return;
    watch_.Begin(interval.Random());
    posture_ = posture_ == Posture::Standing ? Posture::Crouched : Posture::Standing;
    const Cover* cover = walker_->currentCover();
    if (!cover || cover->isVisible()) walker_->input().setForcePosture(posture_);
}

void WalkerAcceleration::Created() {
    walker_ = Find<WalkerLocomotion>();
    agent_ = Find<Engine::NavigationAgent>();
    acceleration_.Reset(minAcceleration);
}

void WalkerAcceleration::FrameStep() {
    if (walker_->isDead()) return;
    acceleration_.target = walker_->bodyState().isRun ? maxAcceleration : minAcceleration;
    agent_->acceleration = acceleration_.Update(smoothing);
}

void WalkerGravity::Created() { body_ = Find<Engine::CharacterBody>(); }

void WalkerGravity::FrameStep() { body_->SimpleMove(Engine::Vector3::Zero); }

} // namespace Olvex::Game
