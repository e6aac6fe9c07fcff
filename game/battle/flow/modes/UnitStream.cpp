/*
 * Chooses the next unit for the enemy and hands it to a spawner. SendNext takes the grenadier if
 * one is needed, or else the next kind in turn that may still come, and passes it to Send. Callers
 * check hasRoom first, as SendNext doesn't.
 */
#include "game/battle/flow/modes/UnitStream.h"

#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/flow/spawning/SceneSpawners.h"
#include "game/battle/flow/spawning/UnitCandidator.h"
#include "game/battle/flow/spawning/UnitSpawner.h"
#include "game/database/army/Units.h"

namespace Olvex::Game {

namespace {

bool ReachesBehindCover(const UnitActor* unit) {
    using enum UnitNames;
    constexpr UnitNames Kinds[] = {ExplosiveGrenadeSoldier, GreateGrenader,         ISISExplosiveGrenadeSoldier,
                                   ExplosiveRpgSoldier,     ExplosiveRocketSoldier, ISISExplosiveRpgSoldier,
                                   ExplosiveGrenadeLauncher};
    return std::ranges::count(Kinds, unit->unitId()) > 0;
}

} // namespace

void UnitStream::SetKinds(std::span<const uint8_t> unitIds) {
    units_.clear();
    unitIndex_ = 0;
    for (const uint8_t id : unitIds) {
        if (UnitEntity* unit = Units::instance()->GetUnit(id)) units_.push_back(unit);
    }
}

bool UnitStream::hasRoom() const { return ActorManager::enemyFriendAliveCount() < maxAlive; }

UnitStream::Outcome UnitStream::SendNext() {
    UnitEntity* unit = needsGrenadier() ? Units::instance()->GetUnit(*grenadier) : TurnToNextKind();
    if (!unit) return Outcome::NoKind;
    // The turn moves on even if no spawner takes the unit, and a grenadier uses up a turn too.
    if (++unitIndex_ >= units_.size()) unitIndex_ = 0;
    return Send(unit) ? Outcome::Queued : Outcome::NoSpawner;
}

bool UnitStream::Send(UnitEntity* unit) {
    const SceneSpawners* spawners = SceneSpawners::instance();
    UnitSpawner* spawner = unit && spawners ? spawners->GetSpawner(unit->unitId, false) : nullptr;
    return spawner && spawner->SpawnUnit(*unit, ActorType::EnemyFriend, 1) > 0;
}

// With a limit of 3 this can only be true while exactly 2 are alive and neither of them is of the
// kinds listed above.
bool UnitStream::needsGrenadier() const {
    return grenadier && ActorManager::enemyFriendAliveCount() == maxAlive - 1 &&
           std::ranges::none_of(ActorManager::GetEnemyFriends<UnitActor>(true), &ReachesBehindCover);
}

// Tries each kind once, beginning with the one whose turn it is. With 4 kinds and index 3, a full
// kind 3 leads on to (3 + 1) % 4 = 0. An empty list gives none.
UnitEntity* UnitStream::TurnToNextKind() {
    for (size_t tried = 0; tried < units_.size(); ++tried) {
        const size_t index = (unitIndex_ + tried) % units_.size();
        if (UnitCandidator::GetAvailableToSpawn(*units_[index], false, maxMechanical) < 1) continue;
        // Stored so that SendNext moves on from the kind chosen, not from the ones skipped.
        unitIndex_ = index;
        return units_[index].get();
    }
    return nullptr;
}

} // namespace Olvex::Game
