/*
 * Gives the rushers their choice of target, their aim and their search for cover. ChooseTarget is
 * the one place that picks a target, and derived classes can replace it; SelectTarget and
 * EnsureTarget both go through it. Steer then aims at that target, and ApproachPlane supplies
 * planes that limit a search for covers to one side.
 */
#include "game/battle/ai/rushers/Rusher.h"

#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/ActorHelper.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/ai/Foes.h"

namespace Olvex::Game {

using Engine::Plane;
using Engine::Vector3;
using enum Framework::AI::BehaviorResult;

// ---- His target ----

Rusher::Result Rusher::SelectTarget() {
    ChooseTarget();
    return Success;
}

bool Rusher::NoTarget() const { return Foes::Commanders(playerSide()).empty(); }

void Rusher::ChooseTarget() {
    if (!isTargetAlive()) setTargetActor(RandomCommanderOrUnit());
    // Drawn on every call, even if the target stays, so his aim may change between neck and chest
    // from one choice to the next.
    neckRnd_ = Engine::Random::value();
}

Actor* Rusher::EnsureTarget() {
    if (!isTargetAlive()) ChooseTarget();
    return targetActor();
}

Rusher::Result Rusher::StopLockingTarget(Framework::AI::Action& sender, bool begin) {
    input().setIsFiring(false);
    return FootSoldier::StopLockingTarget(sender, begin);
}

void Rusher::Steer() {
    if (!targetActor()) return;
    // If the target offers no such point, his aim stays where it was.
    if (const ActorTarget* point = ActorHelper::GetNeckButChest(*targetActor(), neckRnd_)) {
        input().setTarget(point->position());
    }
}

// ---- Covers ----

Plane Rusher::ApproachPlane(const Vector3& point, float before) const {
    // The normal points to the front side. With an enemyDirection of (0, 0, -1), a point at z = 10
    // and 0.2 metres, the plane lies at z = 9.8 and its front is everything below that.
    return {enemyDirection(), point + enemyDirection() * before};
}

Cover* Rusher::FindCoverBefore(const Plane& plane, const Vector3& point) const {
    const auto nearestOf = [&](CoverPosition row) {
        return CoverHost::GetNearestVisibleToTarget(playerSide(), walker().currentCover(), plane, point, {row});
    };
    Cover* front = nearestOf(CoverPosition::Front);
    return front ? front : nearestOf(CoverPosition::Middle);
}

float Rusher::DistanceTo(const Engine::Component& other) const {
    return Framework::MathHelper::HorizontalDistance(place().position(), other.place().position());
}

} // namespace Olvex::Game
