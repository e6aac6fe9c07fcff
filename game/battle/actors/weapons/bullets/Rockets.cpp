/*
 * Adds stages and extra endings to the flight of the base bullets. The two-stage rockets store
 * their target at launch, head elsewhere first, and turn to the stored point when a watch is over.
 * Their StartJourney ends the watches before it may return for want of a target, so no stage is
 * left over from an earlier flight.
 */
#include "game/battle/actors/weapons/bullets/Rockets.h"

#include "engine/objects/Object.h"
#include "game/battle/flow/GameEvents.h"

namespace Olvex::Game {

using namespace Engine;

namespace {

constexpr float ClimbTime = 0.5f;
constexpr float ClimbHeight = 100; // height of the point that it climbs towards
constexpr float FirstCheck = 1;    // seconds after the climb; until then the rocket turns round
constexpr float CheckInterval = 0.1f;

} // namespace

void RpgBullet::StartJourney() {
    AutoTargetBullet::StartJourney();
    GameEvents::RaiseRPGSpawned(*this);
}

// ---- Artillery ----

void KatyushaBullet::FrameStep() {
    AutoTargetBullet::FrameStep();
    if (!isDead() && place().position().y < 0) Kill();
}

Object* KatyushaBullet::GetExplosion(Collider* struck) {
    Object* explosion = AutoTargetBullet::GetExplosion(struck);
    // Falls back on the first explosion in the list if the base class has none for what was
    // struck; with an empty list the result stays null.
    return explosion || explosions.empty() ? explosion : explosions.front().get();
}

// ---- Two stages ----

void CerberusBullet::StartJourney() {
    RpgBullet::StartJourney();
    upTargetWatch_.End();
    checkWatch_.End();
    if (!target) return;
    firstTarget_ = *target;
    // Only the height changes, so the rocket already nears the target while it climbs.
    target->y = ClimbHeight;
    upTargetWatch_.Begin(ClimbTime);
}

void CerberusBullet::FrameStep() {
    if (upTargetWatch_.isEnabledAndOver()) {
        Dive();
    } else if (checkWatch_.isEnabledAndOver()) {
        CheckApproach();
    }
    // Comes after the change of stage, so that the base class steers by the new target in the same
    // frame.
    RpgBullet::FrameStep();
}

void CerberusBullet::Dive() {
    upTargetWatch_.End();
    target = firstTarget_;
    distanceToTarget_ = Vector3::Distance(place().position(), firstTarget_);
    checkWatch_.Begin(FirstCheck);
}

void CerberusBullet::CheckApproach() {
    checkWatch_.Begin(CheckInterval);
    // Stores the new distance and yields the old one. Checks that find 7, 3 and then 4 metres end
    // the flight at 4, just past the nearest point; an unchanged distance ends it too.
    const float before = std::exchange(distanceToTarget_, Vector3::Distance(place().position(), firstTarget_));
    if (distanceToTarget_ >= before) Kill();
}

// ---- From above ----

void JavelinBullet::StartJourney() {
    StraightLineBullet::StartJourney();
    targetWatch_.End();
    if (!target) return;
    firstTarget_ = *target;
    targetWatch_.Begin(delay);
    direction = Vector3::Up;
}

void JavelinBullet::FrameStep() {
    StraightLineBullet::FrameStep();
    if (isDead() || !targetWatch_.isEnabledAndOver()) return;
    targetWatch_.End();
    // Moves sideways in one jump and keeps its height, so that a vertical fall ends on the target.
    place().setPosition({firstTarget_.x, place().position().y, firstTarget_.z});
    direction = Vector3::Down;
}

} // namespace Olvex::Game
