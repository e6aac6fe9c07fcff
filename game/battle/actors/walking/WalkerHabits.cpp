/*
 * Each component here looks up its neighbours once in Created and then works on them from
 * FrameStep: posture goes to the walker's input, acceleration to the navigation agent, and an
 * empty move to the character body. None of them calls another.
 */
#include "game/battle/actors/walking/WalkerHabits.h"

#include "engine/math/Ray.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/physics/CharacterBody.h"
#include "engine/physics/Physics.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/flow/BattleManager.h"

namespace Olvex::Game {

namespace {

// Metres.
constexpr float KneelingHeight = 1; // of a kneeling figure's weapon
constexpr float WallDistance = 4;   // a wall farther away doesn't stop the shots

} // namespace

void WalkerPosture::Created() {
    walker_ = Find<WalkerLocomotion>();
    if (!BattleManager::isServer()) setEnabled(false);
}

void WalkerPosture::FrameStep() {
    const bool stands = posture_ == Posture::Standing;
    // A standing figure waits out its interval, but a kneeling one gets up early as soon as a wall
    // comes between its weapon and its target.
    if (!watch_.isOver() && (stands || !HasWallBefore())) return;
    watch_.Begin(interval.Random());
    // A figure that stands before a wall stays up for another whole interval before it tries
    // again.
    posture_ = stands && !HasWallBefore() ? Posture::Crouched : Posture::Standing;
    const Cover* cover = walker_->currentCover();
    // In a cover that isn't visible the new posture is only remembered here, and the input isn't
    // told.
    if (!cover || cover->isVisible()) walker_->input().setForcePosture(posture_);
}

bool WalkerPosture::HasWallBefore() const {
    const Engine::Vector3 weapon = place().position() + Engine::Vector3::Up * KneelingHeight;
    // Measured at kneeling height even while the figure stands, because the question is whether it
    // could fire once it kneels. A wall 3 metres ahead counts, one at 5 doesn't.
    const Engine::Ray aim(weapon,
                          Framework::MathHelper::HorizontalDirectionNormalized(weapon, walker_->input().target()));
    return Engine::Physics::CastRay(aim, WallDistance, Layers::GroundAndCollision).has_value();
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
