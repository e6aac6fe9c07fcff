/*
 * Chooses a commander's next cover among those linked to his present one. A grenade at his feet
 * outweighs everything else and leaves only covers out of its reach; otherwise his travel mode
 * sets a preference. LeadOn asks beforehand whether that mode has a free cover to offer.
 */
#include "game/battle/ai/commanders/OpponentCovers.h"

#include "engine/objects/Object.h"
#include "framework/core/Utility.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/covers/CoverLink.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/bullets/GrenadeBullet.h"
#include "game/battle/ai/commanders/OpponentSensor.h"
#include "game/battle/ai/commanders/SmartCommander.h"

namespace Olvex::Game {

using namespace Framework;
using TravelMode = OpponentStrategy::CoverTravelMode;

namespace {

// In the order of the cover's links.
std::vector<Cover*> FreeNeighboursOf(const Cover& cover) {
    std::vector<Cover*> free;
    if (!cover.link()) return free;
    for (const CoverLink::LinkAngle& link : cover.link()->links) {
        // A link may lead nowhere, to a cover that isn't a playerCover, or to one that somebody
        // holds.
        if (link.covered && link.covered->playerCover && !link.covered->actor) free.push_back(link.covered.get());
    }
    return free;
}

// Taken covers count too: what matters is that every link leads to one. A cover without a
// CoverLink isn't surrounded, so there he stays.
bool IsSurrounded(const Cover& cover) {
    const auto leadsToACover = [](const CoverLink::LinkAngle& link) { return bool(link.covered); };
    return cover.link() && std::ranges::all_of(cover.link()->links, leadsToACover);
}

bool LiesOnTheWay(const Cover& cover, const Cover& current, TravelMode mode) {
    // Covers with the same `position` lie in one row.
    if (mode == TravelMode::Near) return cover.position == current.position;
    // Backward measures from the front plane, the remaining modes from the back plane.
    return (mode == TravelMode::Backward ? current.frontPlane() : current.backPlane()).isInFront(cover.center());
}

std::optional<Cover*> FleeFrom(const GrenadeBullet& grenade, const Cover& current) {
    std::vector<Cover*> safe = FreeNeighboursOf(current);
    std::erase_if(safe, [&](const Cover* cover) {
        // A cover exactly at the limit of the reach is still dropped.
        return MathHelper::HorizontalDistance(cover->place().position(), grenade.place().position()) <=
               OpponentSensor::GrenadeReach;
    });
    // No cover is safe at the moment, so the caller gets no order and may ask again.
    if (safe.empty()) return {};
    const auto inHisRow = std::ranges::find(safe, current.position, &Cover::position);
    // Prefers the first safe cover in his own row, else takes any safe one.
    return inHisRow != safe.end() ? *inHisRow : Utility::Random(safe);
}

} // namespace

bool OpponentCovers::LeadOn(const SmartCommander& commander, TravelMode mode) {
    const Cover* current = commander.walker().currentCover();
    return current && std::ranges::any_of(FreeNeighboursOf(*current),
                                          [&](const Cover* cover) { return LiesOnTheWay(*cover, *current, mode); });
}

std::optional<Cover*> OpponentCovers::ChooseNext(const SmartCommander& commander, TravelMode mode) {
    // The caller must make sure that he has a current cover, as SelectCover does.
    const Cover& current = *commander.walker().currentCover();
    if (const GrenadeBullet* grenade = commander.sensor().GetGrenadeAtFeet()) return FleeFrom(*grenade, current);

    const std::vector<Cover*> free = FreeNeighboursOf(current);
    if (free.empty()) {
        if (IsSurrounded(current)) return {}; // ask again: somebody may leave one of them
        return nullptr;                       // stay
    }
    std::vector<Cover*> preferred = free;
    std::erase_if(preferred, [&](const Cover* cover) { return !LiesOnTheWay(*cover, current, mode); });
    // The mode is only a wish: of three free covers with one on the way he takes that one, and
    // with none on the way any of the three.
    return Utility::Random(preferred.empty() ? free : preferred);
}

} // namespace Olvex::Game
