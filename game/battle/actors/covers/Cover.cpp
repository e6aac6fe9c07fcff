/*
 * Tells whether a cover is free and fits a filter, and finds the next one to go on to. The
 * GetRandomNear variants only fill in a filter; SearchNear does the work, following links from
 * cover to cover and turning to the CoverHost when they lead nowhere. Created derives planes and
 * angles from the cover's place once, so they don't follow a cover that is moved or turned later.
 */
#include "game/battle/actors/covers/Cover.h"

#include "engine/objects/Object.h"
#include "framework/core/Utility.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/covers/CoverLink.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Vector3;

void Cover::Leave(const Controller& occupant) {
    if (actor.get() == &occupant) actor = nullptr;
}

bool Cover::Suits(const CoverFilter& filter) const {
    // Without a wanted posture the cover's own is compared with itself, which lets any pass.
    return !actor && ai == filter.ai && CheckPosition(filter.position) && filter.posture.value_or(posture) == posture &&
           place().position().y < filter.maxY;
}

CoverLink* Cover::link() const { return Find<CoverLink>(); }

Vector3 Cover::center() const { return place().position() + Vector3::Up * (posture == Posture::Standing ? 1 : 0.5f); }

Vector3 Cover::top() const { return place().position() + Vector3::Up * (posture == Posture::Standing ? 2.0f : 1.0f); }

// ---- Neighbours ----

Cover* Cover::GetRandomNearCovered(float maxY) const { return GetRandomNearCovered(position, ai, maxY); }

Cover* Cover::GetRandomNearCovered(Posture wanted, float maxY) const {
    return GetRandomNear(false, {position, ai, wanted, maxY});
}

Cover* Cover::GetRandomNearCovered(CoverPosition depth, AIType user, float maxY) const {
    return GetRandomNear(false, {depth, user, {}, maxY});
}

Cover* Cover::GetRandomNearVisible(float maxY) const { return GetRandomNearVisible(position, ai, maxY); }

Cover* Cover::GetRandomNearVisible(CoverPosition depth, AIType user, float maxY) const {
    return GetRandomNear(true, {depth, user, {}, maxY});
}

Cover* Cover::GetRandomNear(bool visible, const CoverFilter& filter) const {
    // One list serves the whole recursion, so links that form a circle can't trap the search.
    std::vector<const Cover*> visited;
    return SearchNear(visible, filter, visited);
}

// Searches the links depth first. At the first dead end it asks the CoverHost, which nearly always has a free cover.
Cover* Cover::SearchNear(bool visible, const CoverFilter& filter, std::vector<const Cover*>& visited) const {
    visited.push_back(this);
    const auto isNew = [&](const Cover* cover) { return cover && std::ranges::find(visited, cover) == visited.end(); };

    std::vector<Cover*> candidates;
    std::vector<Cover*> onward;
    if (const CoverLink* links = link()) {
        for (const CoverLink::LinkAngle& sector : links->links) {
            Cover* near = sector.GetCover(visible);
            // Suits accepts any shared flag, but here the depth must be equal: a filter of Back
            // and Middle together (3) wouldn't match a cover at Back (1).
            if (isNew(near) && near->position == filter.position && near->Suits(filter)) candidates.push_back(near);
            // Both covers of a sector serve as ways onward, even occupied or unsuitable ones,
            // since the search only passes through them.
            for (Cover* each : {sector.visible.get(), sector.covered.get()}) {
                if (isNew(each)) onward.push_back(each);
            }
        }
    }
    if (!candidates.empty()) return Utility::Random(candidates);

    while (!onward.empty()) {
        if (Cover* found = Utility::Random(onward)->SearchNear(visible, filter, visited)) return found;
        // The failed branch has marked at least its own cover as visited, so the list shrinks on
        // each pass and the loop ends.
        std::erase_if(onward, std::not_fn(isNew));
    }

    // The height limit is left out on purpose of this filter, which keeps only depth, user and
    // posture.
    CoverFilter anywhere{filter.position, filter.ai, filter.posture};
    if (Cover* found = CoverHost::GetRandomVisible(playerSide, this, anywhere)) return found;
    // The CoverHost widens the depth by itself only for Back, so this second try helps a search
    // for Front that found nothing.
    anywhere.position = CoverPosition::Back | CoverPosition::Middle;
    return CoverHost::GetRandomVisible(playerSide, this, anywhere);
}

// ---- Steps ----

void Cover::Created() {
    const Vector3 here = place().position();
    const Vector3 rear = place().forward();
    // With the cover at the origin and its forward axis along z, the front plane is positive
    // beyond z = 1 and the back plane below z = -1.
    sidePlane_ = {place().right(), here};
    frontPlane_ = {rear, here + rear};
    backPlane_ = {-rear, here - rear};

    // The direction from `rear` to zero is its reverse, towards the enemy, with the height left
    // out.
    actorDirection_ = MathHelper::HorizontalDirectionNormalized(rear, Vector3::Zero);
    actorRotation_ = Engine::Quaternion::LookRotation(actorDirection_);
    actorAngle_ = MathHelper::HorizontalAngle(actorDirection_);
    // He faces against the forward axis, so the cover's right is his left. A left angle of 90
    // makes the right one 270, which wraps to -90.
    leftAngle_ = MathHelper::HorizontalAngle(place().right());
    rightAngle_ = MathHelper::ClampAngle180(leftAngle_ + 180);

    if (!target) target = object().Child("Target");
}

void Cover::Destroyed() { CoverHost::Unregister(*this); }

} // namespace Olvex::Game
