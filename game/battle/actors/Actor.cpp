/*
 * Answers where an actor can be aimed at and who caused a hit. Aim points are looked up by bone
 * with fallbacks, so that a shooter gets a position even from an actor without any points. The
 * hitter is found through the object that hit, or through the inventory that holds the weapon.
 */
#include "game/battle/actors/Actor.h"

#include "engine/objects/Object.h"
#include "framework/core/battle/Health.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/weapons/Weapon.h"
#include "framework/managers/Inventory.h"
#include "framework/managers/InventoryItem.h"

namespace Olvex::Game {

using namespace Framework::Managers;
using Framework::HitBone;

Engine::Vector3 Actor::ActorTarget::position() const {
    if (target) return target->place().position();
    return actor ? actor->place().position() : Engine::Vector3{};
}

float Actor::distanceToPlayer() const { return HorizontalDistanceTo(nullptr); }

float Actor::HorizontalDistanceTo(const Actor* other) const {
    if (!other) return std::numeric_limits<float>::max();
    return Framework::MathHelper::HorizontalDistance(place().position(), other->place().position());
}

// An actor without health is not dead, yet ActorManager::IsAlive doesn't count it as alive either.
bool Actor::isDead() const { return health() && health()->isDead(); }

const Actor::ActorTarget* Actor::GetTarget(HitBone bone) const {
    const auto found = std::ranges::find(targets, bone, &ActorTarget::bone);
    return found != targets.end() ? &*found : nullptr;
}

// Tries the exact bone, then a point for any bone, then the first in the list.
const Actor::ActorTarget* Actor::GetTargetOrAny(HitBone bone) const {
    if (const ActorTarget* exact = GetTarget(bone)) return exact;
    if (const ActorTarget* any = GetTarget(HitBone::AnyBone)) return any;
    return targets.empty() ? nullptr : &targets.front();
}

Engine::Vector3 Actor::GetTargetPosition(HitBone bone) const {
    const ActorTarget* point = GetTargetOrAny(bone);
    return point ? point->position() : place().position();
}

void Actor::Created() {
    Controller::Created();
    // position() falls back on this owner when a point has no object of its own.
    for (ActorTarget& point : targets) point.actor = this;
}

// The hitter's own surroundings come first, then the carrier of an item on it. The shooter is
// asked only if both lead to nobody.
Actor* Actor::FindHitter(const Framework::HitEventArgs* hit) {
    if (!hit) return nullptr;
    if (hit->hitter) {
        if (Actor* actor = hit->hitter->FindAbove<Actor>()) return actor;
        if (Actor* owner = FindHitter(hit->hitter->Find<InventoryItem>())) return owner;
    }
    return hit->shooter ? FindHitter(hit->shooter->Find<InventoryItem>()) : nullptr;
}

Actor* Actor::FindHitter(const InventoryItem* item) {
    const InventoryGroup* group = item ? item->group() : nullptr;
    const Inventory* inventory = group ? group->inventory() : nullptr;
    return inventory ? inventory->object().FindAbove<Actor>() : nullptr;
}

} // namespace Olvex::Game
