/*
 * Counts the accolades of one side and turns them into a score. The Count methods look at the last
 * hit on a unit or commander and call Add for each deed they find in it, so one hit can earn
 * several. Add drops quick repeats, raises the count and announces the accolade through
 * GameEvents. The score isn't stored, but summed from the counts when asked for.
 */
#include "game/battle/flow/results/AccoladsState.h"

#include "engine/objects/Object.h"
#include "framework/core/battle/Health.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/commanders/HumanControllerBase.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/flow/GameEvents.h"

namespace Olvex::Game {

using namespace Framework;
using enum AccoladParameter;

namespace {

// Indexed by the value of the accolade, so the order has to match the enum.
constexpr int Points[] = {10, 2, 4, 6, 20, 10, 20, 6, 4, 10, 10, 20, 10}; // from Headshot to ArmyPlayerHit
constexpr float RepeatTime = 0.05f;                                       // seconds
constexpr float LongDistance = 12;                                        // metres

HitSource ArmyOf(bool player) { return player ? HitSource::PlayerFriend : HitSource::EnemyFriend; }

// An actor without a WalkerLocomotion never counts as running.
bool IsRunning(const Actor& actor) {
    const WalkerLocomotion* walker = actor.Find<WalkerLocomotion>();
    return walker && walker->bodyState().isRun;
}

bool IsHeadshot(const HitEventArgs& hit) { return hit.IntersectWith(HitType::Bullet) && hit.bone == HitBone::Head; }

} // namespace

int AccoladsState::GetScoreFactor(AccoladParameter accolade) {
    const auto index = static_cast<size_t>(accolade);
    // Values beyond the table, such as AllAccolads with 200, give 1.
    return index < std::size(Points) ? Points[index] : 1;
}

// Two headshots and a kill make 2 * 10 + 20 = 40.
int AccoladsState::score() const {
    int sum = 0;
    for (size_t i = 0; i < counts_.size(); ++i) sum += counts_[i] * GetScoreFactor(AccoladParameter(i));
    return sum;
}

void AccoladsState::Add(AccoladParameter accolade, int count) {
    // Only the latest accolade is remembered: a second Kill straight after a Kill is dropped, but
    // not if a Runner came between them.
    if (accolade == last_ && !repeatWatch_.isOver()) return;
    repeatWatch_.Begin(RepeatTime);
    last_ = accolade;
    counts_.at(static_cast<size_t>(accolade)) += count;
    GameEvents::RaiseAccolad(player_, accolade);
}

void AccoladsState::Remove(AccoladParameter accolade, int count) {
    // Taking 3 from 2 leaves 0. No event is raised for a removal.
    counts_.at(static_cast<size_t>(accolade)) = std::max(Read(accolade) - count, 0);
}

// ---- What earns them ----

void AccoladsState::CountDeath(const UnitActor& unit) {
    // A unit that died without a hit earns nothing.
    const HitEventArgs* hit = unit.lastHit();
    if (!hit) return;
    // These add up: a commander who blows up a vehicle earns at least 10 + 20 + 20 = 50 points,
    // for ExplosiveKill, VehicleDestroyed and Kill.
    if (hit->IntersectWith(HitType::Explosion)) Add(ExplosiveKill);
    if (unit.entity()->isVehicle) Add(VehicleDestroyed);
    if (hit->source == HitSource::Player || hit->source == HitSource::Enemy) {
        AddKill(unit);
    } else {
        Add(ArmyKill);
    }
    if (IsRevenge(unit)) Add(RevengeKill);
}

void AccoladsState::AddKill(const UnitActor& unit) {
    Add(Kill);
    // It is the victim who has to be running, not the one who shot.
    if (IsRunning(unit)) Add(Runner);
    const Engine::Object* hitter = unit.lastHit() ? unit.lastHit()->hitter.get() : nullptr;
    // Height doesn't count, so a shot from a roof straight down isn't a long one.
    if (hitter && MathHelper::HorizontalDistance(hitter->place().position(), unit.place().position()) > LongDistance) {
        Add(Longshot);
    }
    if (unit.health()->hitCount() <= 1) Add(OneHitKill);
}

// Whether a commander has killed the unit that hit him last.
bool AccoladsState::IsRevenge(const UnitActor& unit) const {
    // Relies on CountDeath having returned already if there is no last hit.
    const HitEventArgs& hit = *unit.lastHit();
    if ((hit.source != HitSource::Player && hit.source != HitSource::Enemy) || !Actor::FindHitter(&hit)) return false;
    const Actor* commander = GameActorManager::CommanderOf(hit.source == HitSource::Player);
    return commander && Actor::FindHitter(commander->health()->lastHit()) == &unit;
}

void AccoladsState::CountBulletHit(const UnitActor& unit) {
    const HitEventArgs* hit = unit.lastHit();
    if (hit && hit->source == CommanderSource(player_) && IsHeadshot(*hit)) Add(Headshot);
}

void AccoladsState::CountHit(const HumanControllerBase& commander) {
    const HitEventArgs* hit = commander.health()->lastHit();
    if (!hit) return;
    if (hit->source == ArmyOf(player_)) Add(ArmyPlayerHit);
    // A hit has one source, so what follows is only for the side's own commander, never for his
    // army.
    if (hit->source != CommanderSource(player_)) return;
    // Here too the commander who was hit has to be running. A bullet to his head then earns 4 + 6
    // + 10 = 20 points.
    if (IsRunning(commander)) Add(OnTheMove);
    if (hit->IntersectWith(HitType::Bullet)) Add(EnemyPlayerHit);
    if (IsHeadshot(*hit)) Add(Headshot);
}

} // namespace Olvex::Game
