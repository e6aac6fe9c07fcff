/*
 * Keeps three directions apart: the rotation of the figure, the heading of its body and the side
 * to which it leans. The figure is turned directly through its agent's place, while the body gets
 * a target heading that Update smooths and passes to the animator relative to the figure. The lean
 * has no field here but lives in the animator's coverDir, from which the body's target can be
 * taken. FindParts must run before Reset, which reads the agent.
 */
#include "game/battle/actors/walking/WalkerFacing.h"

#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Object.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"

namespace Olvex::Game {

using namespace Engine;
using namespace Framework::MathHelper;
using enum CoverDirection;

namespace {

// Degrees of the aim beyond which it leans to that side.
constexpr float LeanAngle = 15;
constexpr float CenterCoverLeanAngle = 9;

constexpr float WidestAim = 80; // degrees from straight ahead

// The threshold itself still counts as Center: with 15, an aim of -20 gives Left, and one of
// exactly 15 gives Center.
CoverDirection SideOf(float aim, float threshold) { return aim < -threshold ? Left : aim > threshold ? Right : Center; }

float AngleOfLean(const Cover& cover, CoverDirection side) {
    return side == Left ? cover.leftAngle() : side == Right ? cover.rightAngle() : cover.actorAngle();
}

} // namespace

void WalkerFacing::FindParts(const Component& walker) {
    agent_ = walker.Find<NavigationAgent>();
    input_ = walker.Find<WalkerInput>();
    animatorManager_ = walker.Find<WalkerAnimatorManager>();
}

void WalkerFacing::Reset() { bodyAngle_.Reset(HorizontalAngle(agent_->place().forward())); }

// ---- The figure ----

void WalkerFacing::TurnToward(const Quaternion& rotation) {
    Place& place = agent_->place();
    if (place.rotation() == rotation) return;
    // The step is scaled by the frame time, so a turn speed of 120 allows at most 6 degrees in a
    // frame of 0.05 seconds.
    place.setRotation(Quaternion::RotateTowards(place.rotation(), rotation, agent_->turnSpeed * Time::frameTime()));
}

void WalkerFacing::TurnToward(const Vector3& point) {
    const Vector3 way = HorizontalDirection(agent_->place().position(), point);
    // A point straight above, below or at the figure gives no horizontal direction, so the figure
    // keeps its rotation.
    if (way != Vector3::Zero) TurnToward(Quaternion::LookRotation(way));
}

// In run mode he faces ahead. For a target that has got past him he turns round, since his weapon doesn't reach that
// far.
void WalkerFacing::TurnInTheOpen(const Cover& cover, bool aims) {
    const Vector3 way = input_->target() - agent_->place().position();
    const bool aimsBack = aims && HorizontalAngle(cover.actorDirection(), way) > WidestAim;
    input_->runMode() && !aimsBack ? TurnToward(cover.actorRotation()) : TurnToward(input_->target());
}

// ---- The body ----

void WalkerFacing::TurnBodyToLean(const Cover& cover, bool followsAim) {
    CoverDirection side = followsAim ? SideOf(input_->aimH(), LeanAngle) : Center;
    if (side == Center) side = lean();
    // In a visible cover without a lean, the body keeps the target it had.
    if (side != Center || !cover.isVisible()) bodyAngle_.target = AngleOfLean(cover, side);
}

// Measured from the target heading, not the smoothed one, so the result does not depend on how far
// the body has already turned.
float WalkerFacing::DegreesToLean(const Cover& cover) const {
    return Math::DeltaAngle(bodyAngle_.target, AngleOfLean(cover, lean()));
}

void WalkerFacing::Update(float smoothing) {
    const float ahead = HorizontalAngle(agent_->place().forward());
    // The wrap keeps the difference on the short way round: a body at 170 and a figure at -170 are
    // 340 apart, which becomes -20.
    animatorManager_->angle->setValue(ClampAngle180(bodyAngle_.Update(smoothing) - ahead));
}

// ---- The lean ----

CoverDirection WalkerFacing::lean() const { return static_cast<CoverDirection>(animatorManager_->coverDir->value()); }

void WalkerFacing::setLean(CoverDirection side) { animatorManager_->coverDir->setValue(static_cast<int>(side)); }

void WalkerFacing::Lean(const Cover& cover, Posture posture) {
    const CoverDirection side = LeanOfAim(cover, posture);
    setLean(side != Center ? side : cover.direction);
}

void WalkerFacing::FollowAim(const Cover& cover, Posture posture) {
    // Center leaves the earlier side in place, so a crouched figure that leaned right at 20
    // degrees still does when its aim comes back to 5.
    if (const CoverDirection side = LeanOfAim(cover, posture); side != Center) setLean(side);
}

// Behind a high wall a figure can lean out on one side only, unless the cover is narrow.
CoverDirection WalkerFacing::LeanOfAim(const Cover& cover, Posture posture) const {
    if (cover.isVisible() || (posture != Posture::Crouched && !cover.centerCover)) return Center;
    // An aim of 12 degrees leans right in a narrow cover, but decides nothing in another, where it
    // must pass 15.
    return SideOf(input_->aimH(), cover.centerCover ? CenterCoverLeanAngle : LeanAngle);
}

} // namespace Olvex::Game
