// Chooses a unit's target, and the point at which it aims.
#include "engine/math/Plane.h"
#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "framework/core/Utility.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/ActorHelper.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/units/WalkerUnit.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Place;
using Engine::Vector3;

namespace {

// The nearest of the actors for which `measure` returns a distance.
template <class Measure>
Actor* Nearest(AliveActors actors, Measure measure) {
    // Each measured actor keeps its new distance, even if it loses; a skipped one keeps its old
    // value. The comparison is strict, so of two equally near actors the earlier one in the list
    // wins.
    Actor* nearest = nullptr;
    for (const Engine::Ref<Actor>& actor : actors) {
        const std::optional<float> distance = measure(*actor);
        if (!distance) continue;
        actor->distance = *distance;
        if (!nearest || actor->distance < nearest->distance) nearest = actor.get();
    }
    return nearest;
}

// Tests the ignore list first, then `counts`, and measures only what passes both. Height plays no
// part in the distance.
template <class Test>
Actor* NearestTo(const Place& from, AliveActors actors, UnitActor::Ignored ignore, Test counts) {
    return Nearest(actors, [&](Actor& actor) -> std::optional<float> {
        if (std::ranges::find(ignore, &actor) != ignore.end() || !counts(actor)) return {};
        return MathHelper::HorizontalDistance(from.position(), actor.place().position());
    });
}

// One shared flag is enough: a unit that is both Soldier and InAir passes a search for Soldier. An
// actor that isn't a UnitActor never passes.
bool FightsAs(const Actor& actor, UnitFightMode mode) {
    const auto* unit = dynamic_cast<const UnitActor*>(&actor);
    return unit && Intersect(unit->fightMode(), mode);
}

} // namespace

// The previous target is told before it is replaced, and setting the same target again tells it
// nothing. The walker and locomotion are looked up here once, so they must change together with
// `target_`; a null target clears all three.
void UnitActor::setTargetActor(Actor* target) {
    if (target == target_.get()) return;
    if (target_) target_->TargetOn(*this, false);
    target_ = target;
    targetWalker_ = target ? target->Find<WalkerUnit>() : nullptr;
    targetLocomotion_ = target ? target->Find<WalkerLocomotion>() : nullptr;
}

// A target that fights from cover, or whose body is in cover now, is aimed at by the head.
const Actor::ActorTarget* UnitActor::PickBestTarget() const {
    if (!target_) return nullptr;
    if (targetWalker_ && (targetWalker_->coverFight() || targetWalker_->walker().bodyState().isInCover)) {
        return target_->GetTargetOrAny(HitBone::Head);
    }
    return ActorHelper::GetNeckButChest(*target_, 0.8f);
}

// Whether the unit is smart is drawn anew in each call: with a smartFactor of 0.25, about one call
// in four aims at the cover. Two calls in a row can therefore return different points.
Vector3 UnitActor::GetTargetCover(const Vector3& currentTarget) const {
    const bool smart = Engine::Random::Range(0.0f, 1.0f) < info_.smartFactor;
    if (!targetLocomotion_) return currentTarget;
    // While the target aims, a point at a height of 1.6 comes down to 1.2.
    if (!smart) return targetLocomotion_->input().isAim() ? currentTarget - Vector3::Up * 0.4f : currentTarget;
    const Cover* cover = targetLocomotion_->currentCover();
    return cover ? Utility::Modify(cover->place().position(), {}, currentTarget.y) : currentTarget;
}

// The plane stands half a metre on this unit's side of the target and faces back to that side. If
// the unit fights towards +z and its target is at z = 20, the plane is at 19.5: at 19 the unit is
// still before it, at 19.7 it counts as past.
bool UnitActor::isBehindOfTarget() const {
    if (!target_) return false;
    const Engine::Plane line(enemyDirection(), target_->place().position() + enemyDirection() * 0.5f);
    return !line.isInFront(place().position());
}

// The player's commander is checked apart from the count of friends, so enemy units still have a
// target when he stands alone.
bool UnitActor::HasTarget() {
    if (disableAttack) return false;
    if (playerSide()) return ActorManager::enemyAliveCount() > 0 || ActorManager::enemyFriendAliveCount() > 0;
    const Actor* commander = ActorManager::mainPlayer();
    return ActorManager::playerFriendAliveCount() > 0 || (commander && !commander->isDead());
}

// ---- Whom to pick ----

Actor* UnitActor::SelectNearestTarget(AliveActors actors, Ignored ignore) const {
    return SelectNearestTarget(place(), actors, ignore);
}

// An actor that is in the list itself would be found at distance 0, so a caller that may be among
// `actors` has to pass itself in `ignore`.
Actor* UnitActor::SelectNearestTarget(const Place& from, AliveActors actors, Ignored ignore) {
    return NearestTo(from, actors, ignore, [](const Actor&) { return true; });
}

Actor* UnitActor::SelectNearestTarget(const Place& from, UnitFightMode mode, AliveActors actors) {
    return NearestTo(from, actors, {}, [mode](const Actor& actor) { return FightsAs(actor, mode); });
}

Actor* UnitActor::SelectNearestGroundTarget(AliveActors actors, UnitFightMode mode, Ignored ignore) const {
    return SelectNearestGroundTarget(place(), actors, mode, ignore);
}

// Being in the air excludes a unit even if another of its flags matches: Vehicle with InAir fails
// a search for Vehicle.
Actor* UnitActor::SelectNearestGroundTarget(const Place& from, AliveActors actors, UnitFightMode mode, Ignored ignore) {
    return NearestTo(from, actors, ignore, [mode](const Actor& actor) {
        return FightsAs(actor, mode) && !FightsAs(actor, UnitFightMode::InAir);
    });
}

// Measures along the plane's normal, so sideways offset doesn't count. With a minimum of 5, actors
// at 4, 7 and 9 give the one at 7.
Actor* UnitActor::SelectNearestTarget(const Engine::Plane& plane, float minDistance, AliveActors actors) {
    return Nearest(actors, [&](const Actor& actor) {
        const float distance = plane.signedDistance(actor.place().position());
        return distance > minDistance ? std::optional(distance) : std::nullopt;
    });
}

// Picks at random among the free covers, or among the occupied ones when none is free. Null means
// that no helicopter cover is visible to this side.
Cover* UnitActor::SelectHeliCover() const {
    std::vector<Cover*> all;
    std::vector<Cover*> free;
    for (const Engine::Ref<Cover>& cover : CoverHost::GetVisibles(playerSide())) {
        if (!cover->isHelicopter()) continue;
        all.push_back(cover.get());
        if (!cover->actor) free.push_back(cover.get());
    }
    return all.empty() ? nullptr : Utility::Random(free.empty() ? all : free);
}

} // namespace Olvex::Game
