/*
 * Chooses the next cover for a soldier who follows the links between covers. SelectCover makes
 * sure of a target, finds a first cover if he has none, and otherwise leaves the choice to the
 * derived class, which can use Hop or the static search. Both of these need a target, and Hop also
 * needs a current cover.
 */
#include "game/battle/ai/rushers/HoppingRusher.h"

#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/covers/CoverLink.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"

namespace Olvex::Game {

using Engine::Plane;
using Engine::Vector3;

namespace {

constexpr float SingleHopChance = 0.4f;

// Metres.
constexpr float CoverMargin = 0.2f; // by which his covers lie in front of his target
constexpr float HighestGround = 1;
constexpr float TooNear = 3; // to the target; he goes to no cover within this distance

} // namespace

Cover* HoppingRusher::GetNextCover(const Plane& plane, const Cover& current, const Vector3& target) {
    const auto distanceOf = [&](const Cover& cover) {
        const Vector3 spot = cover.place().position();
        // A cover behind the plane counts as infinitely far. So it is never chosen, and a soldier
        // who stands behind the plane accepts any usable neighbour in front of it.
        return plane.isInFront(spot) ? Framework::MathHelper::HorizontalDistance(spot, target) : Engine::Math::Infinity;
    };
    if (!current.link()) return nullptr;

    Cover* best = nullptr;
    float least = distanceOf(current);
    for (const CoverLink::LinkAngle& sector : current.link()->links) {
        Cover* neighbour = sector.covered.get();
        if (!neighbour || neighbour->actor || neighbour->place().position().y >= HighestGround) continue;
        // An equal distance is not enough, or he could hop to and fro between two covers.
        if (const float distance = distanceOf(*neighbour); distance < least) {
            best = neighbour;
            least = distance;
        }
    }
    // The nearest cover decides alone: with neighbours at 6 and 2.5 metres the result is none, not
    // the one at 6.
    return least < TooNear ? nullptr : best;
}

Plane HoppingRusher::targetsPlane() const { return ApproachPlane(targetActor()->place().position(), CoverMargin); }

Cover* HoppingRusher::Hop() const {
    const Vector3 target = targetActor()->place().position();
    Cover* first = GetNextCover(targetsPlane(), *walker().currentCover(), target);
    // In about 60 of 100 cases he goes one link further, passing the first cover by.
    return first && Engine::Random::value() > SingleHopChance ? GetNextCover(targetsPlane(), *first, target) : first;
}

HoppingRusher::Result HoppingRusher::SelectCover() {
    if (!EnsureTarget()) return GoTo(nullptr);
    if (!walker().currentCover()) {
        // His own position stands in for the target here, so he gets the cover nearest to himself.
        return GoTo(CoverHost::GetNearestCoveredToTarget(playerSide(), nullptr, place().position(), {}));
    }
    OnMovingOn();
    return GoTo(GetNextCover());
}

} // namespace Olvex::Game
