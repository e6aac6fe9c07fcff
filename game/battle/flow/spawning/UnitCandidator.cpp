/*
 * Draws random groups of units for one side. The constructor fixes the army, from the equipped
 * units, the opponent's data or the boot camp's short list. Each GetCandidates call then asks
 * GetAvailableToSpawn how many of each kind still fit on the field, and draws from those kinds.
 */
#include "game/battle/flow/spawning/UnitCandidator.h"

#include "engine/time/Random.h"
#include "framework/core/Utility.h"
#include "framework/core/values/ArrayUtil.h"
#include "game/battle/flow/GameBoard.h"
#include "game/database/army/Units.h"
#include "game/state/BootcampState.h"
#include "game/state/UnitNames.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using Engine::Random;

namespace {

std::vector<UnitEntity*> OpponentsArmy() {
    const UserData& opponent = *GameBoard::opponent();
    std::vector<uint8_t> ids = opponent.selectedUnits();
    // The covert slot may also be among the selected units. Listing it twice would double its
    // chance in the draw.
    if (opponent.rank() >= Units::CovertSlotUnlockRank && std::ranges::count(ids, opponent.covertSlot()) == 0) {
        ids.push_back(opponent.covertSlot());
    }
    std::vector<UnitEntity*> army;
    for (const uint8_t id : ids) {
        if (UnitEntity* unit = Units::instance()->GetUnit(id)) army.push_back(unit);
    }
    return army;
}

std::vector<UnitEntity*> ArmyOf(bool player) {
    const Units& units = *Units::instance();
    const BootcampState camp = SaveGame::profile().bootcamp();
    if (camp >= BootcampState::Completed) return player ? units.GetEquippedUnits() : OpponentsArmy();
    std::vector<UnitEntity*> army{units.GetUnit(UnitNames::ShooterLMGSoldier)};
    if (camp == BootcampState::Camp3) army.push_back(units.GetUnit(UnitNames::DefenderRifleSoldier));
    return army;
}

} // namespace

void UnitCandidate::CheckSelectibility(int availableEnergy) {
    isSelectable = availableEnergy >= count * entity->energyCost;
}

UnitCandidator::UnitCandidator(bool fightForPlayer, int maxCount)
    : fightForPlayer_(fightForPlayer), maxCount_(maxCount) {
    for (UnitEntity* unit : ArmyOf(fightForPlayer)) availableUnits_.push_back(unit);
}

UnitCandidator::Candidates UnitCandidator::GetCandidates(int count) {
    // The counter rises even if the draw comes back empty, so an empty first draw uses up the one
    // without machines.
    const bool isFirst = ++counter_ == 1;
    Candidates pool; // each with the most that may come
    for (const Engine::Ref<UnitEntity>& unit : availableUnits_) {
        const int available = GetAvailableToSpawn(*unit, fightForPlayer_, MostMachines);
        if (available > 0 && !(isFirst && unit->isMechanical)) pool.push_back({unit, available});
    }
    // Must come before the padding, which fills the pool with copies of its own random entries.
    if (pool.empty()) return {};
    while (std::ssize(pool) < count) pool.push_back(UnitCandidate(Framework::Utility::Random(pool)));

    Candidates drawn;
    while (std::ssize(drawn) < count) {
        const UnitCandidate chosen = Framework::ArrayUtil::TakeAny(pool);
        // Only the cheapest come in groups.
        const int group = Random::Range(1, 4 / std::max(chosen.entity->energyCost, 1));
        // The group is bounded by the side's limit, by the room on the field and by the draw
        // above, whose upper bound is 4 for a cost of 1, 2 for a cost of 2 and 1 for 3 or 4.
        drawn.push_back({chosen.entity, std::min({maxCount_, chosen.count, group})});
    }
    return drawn;
}

// The more kinds the player has bought, the more units of each kind may come, on both sides.
int UnitCandidator::GetAvailableToSpawn(const UnitEntity& unit, bool fightForPlayer, int maxMechanical) {
    // With 7 kinds bought the limits are 6 and 3, so at most 3 come. With 1 bought they are 1 and
    // 2, so only 1 comes.
    const int bought = Units::instance()->numberOfUnlockedUnits();
    int most = std::min(
        {unit.maxAlive - unit.GetAlivesCount(fightForPlayer), std::max(bought - 1, 1), std::max((bought + 2) / 3, 2)});
    // A vehicle that is also mechanical has to pass both limits.
    if (unit.isVehicle) most = std::min(most, MostVehicles - UnitEntity::GetAlivesVehicleCount(fightForPlayer));
    if (unit.isMechanical) most = std::min(most, maxMechanical - UnitEntity::GetAlivesMechanicalCount(fightForPlayer));
    return std::max(most, 0);
}

} // namespace Olvex::Game
