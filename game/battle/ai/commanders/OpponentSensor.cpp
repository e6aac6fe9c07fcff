/*
 * Keeps lists of grounded grenades, near enemies and units that aim at a commander, and answers
 * questions from them. Events add grenades and hunters as soon as they are reported, while the
 * Watch routine drops those that no longer count. Between two turns an answer can therefore rest
 * on slightly old distances. Queries by category keep nothing: they search the living actors at
 * each call and measure distances only if asked to sort. Queries about his enemies or friends
 * dereference controller_, so Started must have found it.
 */
#include "game/battle/ai/commanders/OpponentSensor.h"

#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/weapons/bullets/GrenadeBullet.h"
#include "game/battle/ai/Foes.h"
#include "game/battle/ai/commanders/OpponentController.h"
#include "game/battle/flow/GameEvents.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Ref;

namespace {

constexpr double Turn = 0.2; // seconds between two updates
constexpr size_t ClosestCount = 3;

bool CountsAs(const UnitEntity& kind, UnitCategory category) {
    return kind.category == category || (kind.category == UnitCategory::Extra && kind.subCategory == category);
}

bool IsWorthAnExplosive(const UnitEntity& kind) {
    return CountsAs(kind, UnitCategory::Explosive) || kind.isMechanical || kind.isVehicle;
}

// Actors that aren't units, and units without an entity, are left out, so a test can take the
// entity for granted. The result holds plain pointers that keep nothing alive, so use it at once
// rather than store it.
template <class Test>
OpponentSensor::Units Select(AliveActors actors, Test fits) {
    OpponentSensor::Units found;
    for (const Ref<Actor>& actor : actors) {
        auto* unit = dynamic_cast<UnitActor*>(actor.get());
        if (unit && unit->entity() && fits(*unit->entity())) found.push_back(unit);
    }
    return found;
}

OpponentSensor::Units Select(AliveActors actors, UnitCategory category) {
    return Select(actors, [category](const UnitEntity& kind) { return CountsAs(kind, category); });
}

// An emptied reference counts as burst too, so that each entry left by RefreshGrenades can be
// dereferenced.
bool HasBurst(const Ref<GrenadeBullet>& grenade) { return !grenade || grenade->isDead() || !grenade->running(); }

} // namespace

void OpponentSensor::Started() {
    controller_ = Find<OpponentController>();
    if (!controller_) return;
    GameEvents::grenadeGrounded.Add(this, &OpponentSensor::OnGrenadeGrounded);
    controller_->targeted.Add(this, &OpponentSensor::OnTargeted);
    Start(Watch());
}

// Grenades are refreshed at 0 seconds, enemies at 0.2, hunters at 0.4, and grenades again at 0.6.
// So closestEnemies stays empty for the first 0.2 seconds.
Engine::Routine OpponentSensor::Watch() {
    while (controller_) {
        RefreshGrenades();
        co_await Engine::Seconds(Turn);
        RefreshClosestEnemies();
        co_await Engine::Seconds(Turn);
        RefreshHunters();
        co_await Engine::Seconds(Turn);
    }
}

// All distances are written before the sorting begins, so the comparer sees fresh values. The
// method is const, yet it changes the measured objects.
template <class List>
void OpponentSensor::SortByDistance(List& list) const {
    for (const auto& each : list) {
        each->distance = MathHelper::HorizontalDistance(place().position(), each->place().position());
    }
    std::ranges::sort(list, IDistanceComparer());
}

// A commander on the player's side measures to the opponent and falls back on the player if there
// is none. With nobody to measure to, the greatest float makes a test for nearness fail. Somebody
// 20 metres ahead and 5 to the side is 20 away.
float OpponentSensor::distanceToOpponent() const {
    const Actor* other = controller_ && controller_->playerSide() ? GameActorManager::opponent() : nullptr;
    if (!other) other = GameActorManager::player();
    return other ? std::abs(other->place().position().z - place().position().z) : std::numeric_limits<float>::max();
}

// ---- Grenades ----

GrenadeBullet* OpponentSensor::GetClosestGrenade() {
    // Only the front entry is checked, since it is the one returned; a burst grenade further back
    // waits for the next refresh. Afterwards the list is either empty or led by a live grenade.
    if (!grenades_.empty() && HasBurst(grenades_.front())) RefreshGrenades();
    return grenades_.empty() ? nullptr : grenades_.front().get();
}

GrenadeBullet* OpponentSensor::GetGrenadeAtFeet() {
    GrenadeBullet* grenade = GetClosestGrenade();
    return grenade && grenade->distance < GrenadeReach ? grenade : nullptr;
}

// Measures it at once: a pooled grenade still has the distance of an earlier throw.
void OpponentSensor::OnGrenadeGrounded(GrenadeBullet& grenade) {
    // A grenade that is reported again while still listed gets no second entry.
    if (std::ranges::find(grenades_, &grenade, &Ref<GrenadeBullet>::get) == grenades_.end()) {
        grenades_.emplace_back(&grenade);
    }
    RefreshGrenades();
}

void OpponentSensor::RefreshGrenades() {
    // Erasing has to come first, because sorting dereferences each entry.
    std::erase_if(grenades_, HasBurst);
    SortByDistance(grenades_);
}

// ---- Units ----

AliveActors OpponentSensor::enemies() const { return Foes::Units(controller_->playerSide()); }

AliveActors OpponentSensor::friends() const { return ActorManager::FriendsAlive(controller_->playerSide()); }

OpponentSensor::Units OpponentSensor::Sorted(Units units) const {
    SortByDistance(units);
    return units;
}

// Unsorted units keep the order of the actors and are not measured, so a caller must not rely on
// their `distance` then.
OpponentSensor::Units OpponentSensor::GetUnits(UnitCategory category, AliveActors actors, bool sort) const {
    return sort ? Sorted(Select(actors, category)) : Select(actors, category);
}

int OpponentSensor::GetUnitCount(UnitCategory category, AliveActors actors) {
    return static_cast<int>(Select(actors, category).size());
}

OpponentSensor::Units OpponentSensor::GetExpWeaponTargetUnits(bool sort) const {
    return sort ? Sorted(Select(enemies(), IsWorthAnExplosive)) : Select(enemies(), IsWorthAnExplosive);
}

int OpponentSensor::GetExpWeaponTargetCount() const { return static_cast<int>(GetExpWeaponTargetUnits(false).size()); }

void OpponentSensor::RefreshClosestEnemies() {
    const ActorType side = controller_->playerSide() ? ActorType::EnemyFriend : ActorType::PlayerFriend;
    // The loop below takes the first units it meets, so it relies on enemies() coming in the order
    // made here.
    ActorManager::Sort(side, place().position(), true);
    closestEnemies.clear();
    for (const Ref<Actor>& actor : enemies()) {
        if (closestEnemies.size() == ClosestCount) return;
        // Actors that aren't units take up no place: if the second of five is none, the first,
        // third and fourth are kept.
        if (auto* unit = dynamic_cast<UnitActor*>(actor.get())) closestEnemies.emplace_back(unit);
    }
}

// ---- Hunters ----

void OpponentSensor::OnTargeted(Actor& hunter, bool isTargeted) {
    auto* unit = dynamic_cast<UnitActor*>(&hunter);
    // The end of a targeting is ignored here, as RefreshHunters drops the unit at its next turn.
    // The search by address keeps a unit that targets him again from being listed twice.
    if (!isTargeted || !unit || GetHunter([unit](const UnitActor& known) { return &known == unit; })) return;
    hunters_.emplace_back(unit);
}

void OpponentSensor::RefreshHunters() {
    // The remaining hunters keep their order, so GetHunter still finds the one that began first.
    std::erase_if(hunters_, [this](const Ref<UnitActor>& hunter) { return !IsStillHunting(hunter.get()); });
}

// Units that fire single heavy shots are dangerous only while they aim.
bool OpponentSensor::IsStillHunting(const UnitActor* hunter) const {
    if (!Foes::IsAlive(hunter) || hunter->targetActor() != controller_.get()) return false;
    // An ordinary unit remains a hunter as long as it lives and targets him. A sniper, or a unit
    // with a rocket time, is dropped when it stops aiming and is listed again only when `targeted`
    // reports it anew.
    if (!hunter->isSniper() && !hunter->timeToFireRocket()) return true;
    const WalkerInput* input = hunter->Find<WalkerInput>();
    return input && input->isAim();
}

} // namespace Olvex::Game
