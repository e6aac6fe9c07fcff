/*
 * Keeps the registered covers in four lists, by side and by visibility, and answers searches for a
 * free one. A search picks a list, lets Suitable filter it, may widen the depth or cut the result
 * at a plane, and ends with a random or the nearest cover. Finding a cover doesn't reserve it:
 * until its `actor` is set, the next search may return the same one.
 */
#include "game/battle/actors/covers/CoverHost.h"

#include <array>
#include <ranges>

#include "engine/objects/Object.h"
#include "framework/core/Utility.h"
#include "framework/core/values/MathHelper.h"

namespace Olvex::Game::CoverHost {

using Engine::Plane;
using Engine::Vector3;

namespace {

using Found = std::vector<Cover*>;

// The player's visible covers, his covered ones, and then the same two of the enemy.
std::array<Covers, 4> lists;

// The player's covered list is 0 + 1 = 1, the enemy's visible one 2 + 0 = 2. The order must match
// that of `lists`.
Covers& ListOf(bool playerSide, bool visible) { return lists[(playerSide ? 0u : 2u) + (visible ? 0u : 1u)]; }

Found Suitable(const Covers& covers, const Cover* ignore, const CoverFilter& filter) {
    Found found;
    for (const Engine::Ref<Cover>& cover : covers) {
        // Suits also rejects occupied covers, so all searches built on this return free ones only.
        if (cover.get() != ignore && cover->Suits(filter)) found.push_back(cover.get());
    }
    return found;
}

Found SuitableOrFurther(const Covers& covers, const Cover* ignore, CoverFilter filter) {
    Found found = Suitable(covers, ignore, filter);
    // Only a search for exactly Back is widened; any other depth, combined flags included, is
    // taken as it stands.
    if (filter.position != CoverPosition::Back) return found;
    for (const CoverPosition further : {CoverPosition::Middle, CoverPosition::Front}) {
        filter.position = further;
        // Stops at the first depth that has something: with no free cover at Back, two at Middle
        // and one at Front, the two at Middle are returned.
        if (found.empty()) found = Suitable(covers, ignore, filter);
    }
    return found;
}

Found SuitableBeyond(const Covers& covers, const Cover* ignore, const Plane& plane, const CoverFilter& filter) {
    Found found = Suitable(covers, ignore, filter);
    // Unlike SuitableOrFurther this never widens the depth, so the result may be empty although
    // covers further on are free.
    std::erase_if(found, [&](const Cover* cover) { return !plane.isInFront(cover->place().position()); });
    return found;
}

Cover* Any(const Found& covers) { return covers.empty() ? nullptr : Framework::Utility::Random(covers); }

// These two overloads let Nearest measure from a plane or from a point. From a point height is
// ignored: a cover 3 m away and 4 m higher counts as 3 m.
float DistanceOf(const Vector3& point, const Plane& from) { return from.signedDistance(point); }
float DistanceOf(const Vector3& point, const Vector3& from) {
    return Framework::MathHelper::HorizontalDistance(point, from);
}

Cover* Nearest(const Found& covers, const auto& to) {
    // The distance is stored in the cover itself, so it holds only until the next search that
    // measures the same cover.
    for (Cover* cover : covers) cover->distance = DistanceOf(cover->place().position(), to);
    // The minimum of an empty range is undefined, hence the check before it.
    return covers.empty() ? nullptr : std::ranges::min(covers, Framework::IDistanceComparer{});
}

} // namespace

void Register(Cover& cover) {
    // Removing it first prevents duplicates and moves a cover whose side or direction has changed
    // to its new list. One that is no longer registrable is just taken out.
    Unregister(cover);
    if (cover.registrable) ListOf(cover.playerSide, cover.isVisible()).push_back(&cover);
}

// Searches all lists, since the cover may have changed sides. Also removes covers that are gone without unregistering:
// objects that were never active don't do it.
void Unregister(const Cover& cover) {
    for (Covers& list : lists) {
        std::erase_if(list, [&](const Engine::Ref<Cover>& each) { return !each || each.get() == &cover; });
    }
}

Cover* GetCover(uint16_t coverId) {
    // Covers without a number also carry 0, and the loop would return the first of them.
    if (coverId == 0) return nullptr;
    for (const Engine::Ref<Cover>& cover : lists | std::views::join) {
        if (cover->coverId == coverId) return cover.get();
    }
    return nullptr;
}

// This is the live list, occupied covers included. Don't register or unregister covers while
// iterating over it.
const Covers& GetVisibles(bool playerSide) { return ListOf(playerSide, true); }

const Covers& GetCovereds(bool playerSide) { return ListOf(playerSide, false); }

// Returns a new vector of free covers, which later registrations don't change.
Found GetVisibles(bool playerSide, const CoverFilter& filter) {
    return Suitable(GetVisibles(playerSide), nullptr, filter);
}

Found GetCovereds(bool playerSide, const CoverFilter& filter) {
    return Suitable(GetCovereds(playerSide), nullptr, filter);
}

Found GetVisiblesOrFurther(bool playerSide, const CoverFilter& filter) {
    return SuitableOrFurther(GetVisibles(playerSide), nullptr, filter);
}

Cover* GetRandomVisible(bool playerSide, const Cover* ignore, const CoverFilter& filter) {
    // The result is null if even the wider search finds nothing.
    return Any(SuitableOrFurther(GetVisibles(playerSide), ignore, filter));
}

Cover* GetRandomCovered(bool playerSide, const Cover* ignore, const CoverFilter& filter) {
    return Any(SuitableOrFurther(GetCovereds(playerSide), ignore, filter));
}

Cover* GetNearestVisibleToTarget(bool playerSide, const Cover* ignore, const Vector3& target,
                                 const CoverFilter& filter) {
    return Nearest(SuitableOrFurther(GetVisibles(playerSide), ignore, filter), target);
}

Cover* GetNearestCoveredToTarget(bool playerSide, const Cover* ignore, const Vector3& target,
                                 const CoverFilter& filter) {
    return Nearest(SuitableOrFurther(GetCovereds(playerSide), ignore, filter), target);
}

Cover* GetNearestVisible(bool playerSide, const Cover* ignore, const Plane& beyond, const CoverFilter& filter) {
    // The plane serves twice, as limit and as origin of the distance: of covers 2 m and 5 m in
    // front of it the first wins, and one behind it doesn't count.
    return Nearest(SuitableBeyond(GetVisibles(playerSide), ignore, beyond, filter), beyond);
}

Cover* GetNearestCovered(bool playerSide, const Cover* ignore, const Plane& beyond, const CoverFilter& filter) {
    return Nearest(SuitableBeyond(GetCovereds(playerSide), ignore, beyond, filter), beyond);
}

Cover* GetNearestVisibleToTarget(bool playerSide, const Cover* ignore, const Plane& beyond, const Vector3& target,
                                 const CoverFilter& filter) {
    // Here the plane only decides which covers count; the nearest is measured from `target`.
    return Nearest(SuitableBeyond(GetVisibles(playerSide), ignore, beyond, filter), target);
}

Cover* GetNearestCoveredToTarget(bool playerSide, const Cover* ignore, const Plane& beyond, const Vector3& target,
                                 const CoverFilter& filter) {
    return Nearest(SuitableBeyond(GetCovereds(playerSide), ignore, beyond, filter), target);
}

} // namespace Olvex::Game::CoverHost
