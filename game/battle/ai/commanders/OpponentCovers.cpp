// Which cover a computer-led commander takes next, and his arrival there.
#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "framework/core/Utility.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/covers/CoverLink.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/bullets/GrenadeBullet.h"
#include "game/battle/ai/commanders/OpponentController.h"
#include "game/battle/ai/commanders/OpponentSensor.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Random;
using enum AI::BehaviorResult;

namespace {

constexpr float GrenadeReach = 3; // metres
constexpr float Breath = 3;       // seconds

// In the order of the cover's links.
std::vector<Cover*> FreeNeighboursOf(const Cover& cover) {
    std::vector<Cover*> free;
    if (!cover.link()) return free;
    for (const CoverLink::LinkAngle& link : cover.link()->links) {
        if (link.covered && link.covered->playerCover && !link.covered->actor) free.push_back(link.covered.get());
    }
    return free;
}

bool IsSurrounded(const Cover& cover) {
    const auto leadsToACover = [](const CoverLink::LinkAngle& link) { return bool(link.covered); };
    return cover.link() && std::ranges::all_of(cover.link()->links, leadsToACover);
}

} // namespace

// ---- Arriving ----

// Draws anew for each cover which dangers he avoids, so that the player can't count on them. While he runs, the times
// of his stay and of his rest begin again.
void OpponentController::NoticeArrival() {
    if (walker().isGoingToCover()) {
        stayWatch_.Begin(stayWatch_.length());
        breathWatch_.Begin(Breath);
    }
    Cover* cover = walker().currentCover();
    if (cover == reachedCover_.get() || !walker().bodyState().isInCover) return;
    reachedCover_ = cover;

    avoidsRpg_ = Random::value() < rpgAvoidance.Lerp(smartFactor_);
    avoidsGrenade_ = Random::value() < grenadeAvoidance.Lerp(smartFactor_);
    avoidsHit_ = Random::value() < hitAvoidance.Lerp(smartFactor_);
    waitInCoverWatch_.Begin(waitInCover.Random());
    const float longestStay = coverInterval.Lerp(inverseSmartFactor());
    stayWatch_.Begin(Random::Range(0.8f * longestStay, longestStay));
}

// When he is told to go, his body still reports the old cover for a moment.
OpponentController::Result OpponentController::WaitUntileCoverChanged() {
    if (walker().changeCoverRequest() || walker().isGoingToCover()) return Running;
    return walker().bodyState().isInCover ? Success : Running;
}

bool OpponentController::isInStartCover() const { return walker().currentCover() == startCover(); }

// ---- Choosing ----

OpponentController::Result OpponentController::SelectCover() {
    const Cover* current = walker().currentCover();
    if (!current) return Failure;
    input().setWeaponLaser(false);
    if (const GrenadeBullet* grenade = FindGrenadeAtFeet()) return FleeFrom(*grenade, *current);

    const std::vector<Cover*> free = FreeNeighboursOf(*current);
    if (free.empty()) {
        if (IsSurrounded(*current)) return Failure; // until somebody leaves one of the neighbours
        input().setChangeCover(nullptr);
        stayWatch_.Begin(stayWatch_.length()); // else he would only go on trying to leave
        return Success;
    }

    std::vector<Cover*> preferred = free;
    std::erase_if(preferred, [&](const Cover* cover) { return !LiesOnHisWay(*cover, *current); });
    input().setChangeCover(Utility::Random(preferred.empty() ? free : preferred));
    return Success;
}

bool OpponentController::LiesOnHisWay(const Cover& cover, const Cover& current) const {
    if (coverTravelMode_ == CoverTravelMode::Near) return cover.position == current.position;
    const bool backward = coverTravelMode_ == CoverTravelMode::Backward;
    return (backward ? current.frontPlane() : current.backPlane()).isInFront(cover.center());
}

GrenadeBullet* OpponentController::FindGrenadeAtFeet() const {
    GrenadeBullet* grenade = sensor_->GetClosestGrenade();
    return grenade && grenade->distance < GrenadeReach ? grenade : nullptr;
}

OpponentController::Result OpponentController::FleeFrom(const GrenadeBullet& grenade, const Cover& current) {
    std::vector<Cover*> safe = FreeNeighboursOf(current);
    std::erase_if(safe, [&](const Cover* cover) {
        return MathHelper::HorizontalDistance(cover->place().position(), grenade.place().position()) <= GrenadeReach;
    });
    if (safe.empty()) return Failure;

    const auto inHisRow = std::ranges::find(safe, current.position, &Cover::position);
    input().setChangeCover(inHisRow != safe.end() ? *inHisRow : Utility::Random(safe));
    return Success;
}

} // namespace Olvex::Game
