/*
 * Watches the battle from outside and collects whatever breaks the rules of the game as a list of
 * faults. Watch is called after each frame: while the battle is on it checks the energy, and every
 * few frames it inspects all living fighters; while it is off it judges the picture of the fallen
 * commander. Messages in the log that aren't plain become faults, too. Inspect compares each
 * fighter with the sign it kept of him earlier, and it also feeds places and health into a
 * checksum. All findings go through Note, which keeps only the first of each kind.
 */
#include "tests/battle/Referee.h"

#include <bit>
#include <iomanip>

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/actors/commanders/HumanControllerBase.h"
#include "game/battle/actors/covers/CoverLink.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/ai/commanders/BuddyController.h"
#include "game/battle/ai/crews/HelicopterGunner.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/BattleTimer.h"
#include "game/battle/flow/spawning/SceneUnitState.h"
#include "tests/player/LastPicture.h"

using namespace Engine;
using namespace Olvex::Game;
using Olvex::Framework::Weapons::Weapon;

namespace {

constexpr float LongestRest = 30; // seconds
constexpr uint64_t FramesBetweenInspections = 5;
// Distances from the origin: x runs from -20 to 20 and z from -34 to 34, while y is only the
// ceiling.
constexpr Vector3 MapReach{20, 4, 34};

// Commanders, squad mates and units, without decoys.
std::vector<const Actor*> LivingFighters() {
    using enum ActorType;
    std::vector<const Actor*> fighters;
    for (const ActorType type : {Player, Enemy, PlayerFriend, EnemyFriend}) {
        for (const Ref<Actor>& actor : ActorManager::ActorsOf(type)) {
            const bool fights =
                dynamic_cast<UnitActor*>(actor.get()) || dynamic_cast<HumanControllerBase*>(actor.get());
            // The casts sort out actors that are neither units nor commanders.
            if (fights && !actor->isDead()) fighters.push_back(actor.get());
        }
    }
    return fighters;
}

// Also true if one of his crew is firing.
bool IsFiring(const Actor& fighter) {
    // Judges by the state that a shot leaves behind, Refill or reloading, rather than by the
    // trigger.
    return std::ranges::any_of(fighter.object().FindAllBelow<Weapon>(), [](const Weapon* weapon) {
        return weapon->enabled() &&
               (weapon->state() == Olvex::Framework::Weapons::WeaponState::Refill || weapon->isReloading());
    });
}

bool HasEnemy(const Actor& fighter) {
    const bool isPlayers = fighter.actorType() == ActorType::Player || fighter.actorType() == ActorType::PlayerFriend;
    const int commanders = isPlayers ? ActorManager::enemyAliveCount() : ActorManager::playerAliveCount();
    // Counts the other side, its commanders as well as their friends.
    return commanders + ActorManager::FriendAliveCount(!isPlayers) > 0;
}

// Whether all covers next to his own are taken.
bool WaitsForACover(const Actor& commander) {
    const Cover* cover = commander.object().Need<WalkerLocomotion>().currentCover();
    // A commander without a cover isn't waiting for one. Links that lead nowhere or to a cover not
    // meant for players don't count as free.
    return cover && std::ranges::none_of(cover->link()->links, [](const CoverLink::LinkAngle& link) {
               return link.covered && link.covered->playerCover && !link.covered->actor;
           });
}

bool CommanderMayRest(const Actor& commander) {
    if (!commander.enabled()) return true; // disabled by a test
    // A squad mate's commander acts only in ranked battles.
    if (dynamic_cast<const BuddyController*>(&commander) && BattleManager::isDailyMissionOrInvasion()) return true;
    if (WaitsForACover(commander)) return true;
    // With no ammunition in any weapon he can't be expected to fire.
    return std::ranges::none_of(commander.object().FindAllBelow<Weapon>(true), &Weapon::hasAmmo);
}

bool MayRest(const Actor& fighter) {
    if (!HasEnemy(fighter)) return true;
    const auto* unit = dynamic_cast<const UnitActor*>(&fighter);
    return unit ? unit->disableAttack : CommanderMayRest(fighter); // a warcard may prevent it from attacking
}

bool IsOffTheMap(const Actor& fighter) {
    const auto* unit = dynamic_cast<const UnitActor*>(&fighter);
    // Units in the air may pass over the edges and above the ceiling, and so may a gunner while he
    // has his helicopter.
    if (unit && (Intersect(unit->fightMode(), UnitFightMode::InAir) || unit->isAirborne())) return false;
    if (const auto* gunner = dynamic_cast<const HelicopterGunner*>(unit); gunner && gunner->helicopter) return false;
    const Vector3 place = fighter.place().position();
    const bool isDropped = unit && unit->entity()->isMechanical && !unit->entity()->isVehicle; // dropped from the air
    // A fighter at z = -35 is off the map. A little sinking, down to -0.5, is tolerated.
    return std::abs(place.x) > MapReach.x || std::abs(place.z) > MapReach.z || place.y < -0.5f ||
           (place.y > MapReach.y && !isDropped);
}

std::string NameOf(const Actor& fighter) {
    // The id tells units of the same name apart; without it, Note would take their faults for one.
    return fighter.object().tag() + "'s " + fighter.object().name + " " + std::to_string(fighter.controllerId);
}

// Handed to Note as a detail and not as part of the fault, because a changing place would make
// each repetition look new.
std::string PlaceOf(const Actor& fighter) {
    const Vector3 place = fighter.place().position();
    std::ostringstream text;
    text << std::fixed << std::setprecision(1) << ", at " << place.x << " " << place.y << " " << place.z;
    return text.str();
}

} // namespace

Referee::Referee() {
    Log::setEcho(false);
    Log::Listen([this](const LogEntry& entry) {
        // Errors in the game's own code thus fail a test that expects no faults.
        if (entry.kind != LogKind::Plain) Note("logged: " + entry.message + " " + entry.stack);
    });
}

// The listener holds this object's address and must not outlive it.
Referee::~Referee() { Log::Listen(nullptr); }

// Forgets the findings of one battle before the next. The checksum isn't reset and goes on over
// all battles.
void Referee::TurnPage() {
    faults_.clear();
    battleSeconds_ = 0;
    hitsToKill_.reset();
    sawOvertime_ = false;
}

void Referee::Note(const std::string& fault, const std::string& detail) {
    // Compares only the beginning, because the time and the detail follow it. "the energy does not
    // add up" at 13 s is dropped if it was already noted at 12 s.
    if (std::ranges::any_of(faults_, [&](const std::string& known) { return known.starts_with(fault); })) return;
    faults_.push_back(fault + " (after " + std::to_string(std::lround(battleSeconds_)) + " s" + detail + ")");
}

// Works on the exact bits and depends on the order of the values, so the slightest difference
// between two runs changes the result.
void Referee::Sum(float value) { checksum_ = (checksum_ ^ std::bit_cast<uint32_t>(value)) * 0x100000001b3; }

void Referee::CountHits() {
    for (const UnitActor* unit : ActorManager::GetEnemyFriends<UnitActor>(false)) {
        const bool isRifleman = unit->unitId() == UnitNames::DefenderRifleSoldier;
        const auto* hit = isRifleman && unit->isDead() ? unit->health()->lastHit() : nullptr;
        const WeaponEntity* weapon = hit ? GameWeapon::EntityOf(*hit) : nullptr;
        // Without damage there is nothing to divide by.
        if (!weapon || weapon->type != WeaponType::AssaultRifle || hit->damage() <= 0) continue;
        // How many such hits a rifleman with full health takes, not how many he got: 100 health
        // and 30 damage give 4. A later find replaces an earlier one.
        hitsToKill_ = static_cast<int>(std::ceil(unit->health()->maxHealth / hit->damage()));
    }
}

void Referee::CountEnergy() {
    const SceneUnitState& energy = *SceneUnitState::instnace();
    const int sum =
        energy.playerUnits() + energy.opponentUnits() + energy.playerUnitsAlive() + energy.opponentUnitsAlive();
    // Energy only moves between the two sides and their living units: 4 + 3 unspent and 2 + 3 in
    // the field make 12.
    if (sum != 12) Note("the energy does not add up");
}

void Referee::Inspect() {
    // Built anew each time, so that fighters who are dead or gone drop out and their addresses
    // aren't mistaken for those of later ones.
    std::map<const void*, Sign> signs;
    for (const Actor* fighter : LivingFighters()) {
        const Sign now{fighter->place().position(), Time::now()};
        for (const float value : {now.place.x, now.place.y, now.place.z, fighter->health()->currentHealth()})
            Sum(value);
        if (IsOffTheMap(*fighter)) Note(NameOf(*fighter) + " has left the map", PlaceOf(*fighter));
        if (!fighter->object().activeInTree()) Note(NameOf(*fighter) + " is gone, but counts as alive");

        const auto last = signs_.find(fighter);
        const bool rests = last != signs_.end() && Vector3::Distance(now.place, last->second.place) < 1 &&
                           !IsFiring(*fighter) && !MayRest(*fighter);
        // A resting fighter keeps his old sign with its place and time. If it dates from 40 s, he
        // is reported once 70 s have passed. As the old place stays too, slow steps add up until
        // they count as movement.
        const Sign& sign = signs[fighter] = rests ? last->second : now;
        if (now.time - sign.time > LongestRest) Note(NameOf(*fighter) + " neither moves nor fires", PlaceOf(*fighter));
    }
    signs_ = std::move(signs);
}

// Called once a second while the banner is shown, after the fallen commander has come to rest.
void Referee::JudgeLastPicture() {
    constexpr float BannerTime = 6;
    const Actor* fallen = ActorManager::mainPlayer();
    // The player's commander comes first; the enemy's is looked at only if the player's lives or
    // is missing.
    if (!fallen || !fallen->isDead()) fallen = ActorManager::mainEnemy();
    if (!BattleManager::instance() || !fallen || !fallen->isDead()) return;
    // Uses real time, so a changed time scale doesn't stretch the wait.
    const float before = std::exchange(secondsOfDeath_, secondsOfDeath_ + Time::realFrameTime());
    // Lets through only the frame in which a full second is passed: from 6.99 to 7.01 it judges,
    // from 7.01 to 7.03 it doesn't.
    if (secondsOfDeath_ < BannerTime || std::floor(before) == std::floor(secondsOfDeath_)) return;
    const std::string fault = Olvex::Testing::FaultOfLastPicture(fallen->object());
    if (!fault.empty()) Note("the last picture: " + fault);
}

void Referee::Watch() {
    if (!BattleManager::battleEnable) {
        // Signs from a finished battle must not be compared with the fighters of the next.
        signs_.clear();
        return JudgeLastPicture();
    }
    // Makes the count for the next banner begin at 0.
    secondsOfDeath_ = 0;
    battleSeconds_ += Time::frameTime();
    if (!BattleManager::isDailyMissionOrInvasion()) {
        // Stays true once the timer has reached 0, even if the battle goes on.
        sawOvertime_ |= BattleTimer::instance()->timeLeft() == 0;
        CountEnergy();
    }
    if (Time::frame() % FramesBetweenInspections != 0) return;
    CountHits();
    Inspect();
}
