/*
 * Keeps the actors of a battle in one list per ActorType, and finds, sorts, kills and clears them
 * away. The static methods reach the lists through instance_ and find them empty while there is no
 * manager. Dead actors stay listed until they are unregistered or the lists are cleared, so
 * whoever needs the living must filter with IsAlive. Register and UnRegister keep an actor in one
 * list at most.
 */
#include "game/battle/actors/ActorManager.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "framework/core/app/Global.h"
#include "framework/core/app/Settings.h"
#include "framework/core/battle/Health.h"
#include "framework/core/values/ArrayUtil.h"
#include "framework/core/values/MathHelper.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Ref;
using Engine::Vector3;

ActorManager::~ActorManager() {
    // Another manager may have taken the place already, and must keep it.
    if (instance_ == this) instance_ = nullptr;
}

// ---- Who is there ----

const ActorManager::Actors& ActorManager::ActorsOf(ActorType type) {
    static const Actors none;
    return instance_ ? instance_->actors_.at(static_cast<size_t>(type)) : none;
}

bool ActorManager::IsAlive(const Ref<Actor>& actor) { return actor && actor->health() && !actor->isDead(); }

// Searches by id only while no actor is remembered. UnRegister forgets a leaving one, so that the
// next call searches again.
Actor* ActorManager::Main::FindIn(const Actors& actors) {
    if (!actor) actor = GetActor(id, actors);
    return actor.get();
}

Actor* ActorManager::GetActor(uint16_t id) {
    using enum ActorType;
    // If two actors shared an id, the first in this order would be found, commanders before units.
    for (const ActorType type : {Player, Enemy, PlayerFriend, EnemyFriend, None}) {
        if (Actor* actor = GetActor(id, ActorsOf(type))) return actor;
    }
    return nullptr;
}

Actor* ActorManager::GetActor(uint16_t id, const Actors& actors) {
    for (const Ref<Actor>& actor : actors) {
        if (actor && actor->controllerId == id) return actor.get();
    }
    return nullptr;
}

int ActorManager::GetAliveCount(const Actors& actors) {
    return static_cast<int>(std::ranges::count_if(actors, &IsAlive));
}

Actor* ActorManager::GetRandomAlive(const Actors& actors) {
    const int count = GetAliveCount(actors);
    // With nobody alive there would be no element to step to below.
    if (count == 0) return nullptr;
    AliveActors alive = Alive(actors);
    // The offset counts the living only: with five actors, two of them dead, it chooses among
    // three.
    return std::ranges::next(alive.begin(), Engine::Random::Range(0, count))->get();
}

// Reorders the manager's own list, so later callers of ActorsOf see the new order too. The
// distances stay stored in the actors, and equal ones keep their order.
void ActorManager::Sort(ActorType type, const Vector3& relativeTo, bool horizontal) {
    if (!instance_) return;
    Actors& actors = instance_->actors_.at(static_cast<size_t>(type));
    for (const Ref<Actor>& actor : actors) {
        const Vector3 way = actor->place().position() - relativeTo;
        actor->distance = horizontal ? MathHelper::HorizontalMagnitude(way) : way.length();
    }
    std::ranges::stable_sort(actors, IDistanceComparer{});
}

// ---- Clearing the field ----

void ActorManager::KillAll(Actors actors, bool silent) {
    // The list is taken by value, because a death may change the manager's list during the loop.
    Settings* muted = silent && Global::instance() ? &Global::instance()->settings() : nullptr;
    const float volume = muted ? muted->masterVolume() : 0;
    if (muted) muted->masterVolume = 0;
    for (const Ref<Actor>& actor : Alive(actors)) {
        Health& health = *actor->health();
        HitEventArgs hit;
        // One more than health and armour together: 80 and 50 give 131.
        hit.setDamage(health.currentHealth() + health.kevlar() + 1);
        if (!health.events()) continue;
        // If a handler throws, the others must still be killed and the volume restored.
        Engine::Log::Contain("killing", actor.get(), [&] { health.events()->RaiseHit(nullptr, hit); });
    }
    if (muted) muted->masterVolume = volume;
}

void ActorManager::KillAllEnemies(bool silent) {
    KillAll(Enemies(), silent);
    KillAllEnemyFriends(silent);
}

// Destroys the dead that come first in the given order until maxDeadBody are left. Dead commanders
// of the player's side and actors of type None are not touched. A single body stays, even if the
// maximum is 0.
void ActorManager::CleanScene(int maxDeadBody, GoesFirst goesFirst) {
    std::vector<Actor*> dead;
    for (const ActorType type : {ActorType::Enemy, ActorType::EnemyFriend, ActorType::PlayerFriend}) {
        for (const Ref<Actor>& actor : ActorsOf(type)) {
            if (actor->isDead()) dead.push_back(actor.get());
        }
    }
    if (dead.size() < 2) return;
    std::ranges::stable_sort(dead, goesFirst, [](const Actor* actor) -> const Actor& { return *actor; });
    // Seven dead and a maximum of five give two to destroy. Three dead would give -2, which is
    // raised to 0.
    const auto surplus = std::max<ptrdiff_t>(std::ssize(dead) - maxDeadBody, 0);
    for (Actor* actor : dead | std::views::take(surplus)) actor->DestroySelf();
}

void ActorManager::CleanSceneRelativeToDeadTime(int maxDeadBody) {
    CleanScene(maxDeadBody,
               [](const Actor& a, const Actor& b) { return a.health()->deadTime() < b.health()->deadTime(); });
}

void ActorManager::CleanSceneRelativeToPlayer(int maxDeadBody) {
    // The farthest bodies go first.
    CleanScene(maxDeadBody, [](const Actor& a, const Actor& b) { return a.distanceToPlayer() > b.distanceToPlayer(); });
}

void ActorManager::Clear() {
    if (instance_) instance_->actors_ = {};
}

// ---- Coming and going ----

void ActorManager::Register(Controller& controller) {
    auto* actor = dynamic_cast<Actor*>(&controller);
    if (!actor) return;
    Actors& side = actors_.at(static_cast<size_t>(actor->actorType()));
    // An actor already in the right list keeps its place there.
    if (ArrayUtil::Contains(side, actor)) return;
    // Must come before the insertion, since it removes the actor from every list.
    UnRegister(controller); // the actor may stand in another side's list
    side.push_back(actor);
}

bool ActorManager::UnRegister(Controller& controller) {
    auto* actor = dynamic_cast<Actor*>(&controller);
    if (!actor) return false;
    for (Actors& side : actors_) ArrayUtil::Remove(side, actor);
    for (Main* main : {&mainPlayer_, &mainEnemy_}) {
        // Otherwise FindIn would go on returning an actor who has left.
        if (main->actor == actor) main->actor = nullptr;
    }
    return false;
}

} // namespace Olvex::Game
