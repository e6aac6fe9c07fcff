/*
 * Sets up a rigged battle by storing a callback that rewrites both armies when it runs. The
 * callback first removes the unit from the player's slots, then copies the player's selection and
 * unit states to the opponent, and at last puts the unit into a random slot of one side. Its
 * random choices come from one generator seeded by the caller, so the same seed and the same
 * player data give the same battle.
 */
#include "tests/battle/Trial.h"

#include <random>

#include "game/database/army/UnitEntity.h"
#include "game/database/army/Units.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "tests/battle/Practice.h"

using namespace Olvex::Game;

namespace {

// The new unit gets the training of the one that it replaces.
void Exchange(UserData& record, uint8_t& slot, uint8_t newcomer) {
    for (UnitState& state : record.info->units.Edit()) {
        if (state.id() == slot) state.id = newcomer;
    }
    slot = newcomer;
}

uint8_t IdleSiblingOf(const UnitEntity& unit, const UserData& record, std::mt19937& chance) {
    std::vector<const UnitEntity*> idle;
    for (const UnitEntity* each : Units::instance()->object().FindAllBelow<UnitEntity>()) {
        const bool isIdle = std::ranges::count(record.selectedUnits(), each->unitId) == 0;
        if (each->category == unit.category && isIdle) idle.push_back(each);
    }
    return idle.at(chance() % idle.size())->unitId;
}

} // namespace

bool PutOnTrial(uint8_t unitId, uint32_t seed) {
    const bool isPlayers = seed % 2 == 0;
    // Captures by value, because the callback outlives this call.
    Olvex::Content::Practice::prepare = [=](UserData& player, UserData& opponent) {
        std::mt19937 chance(seed);
        const UnitEntity& unit = *Engine::Ref(Units::instance()->GetUnit(unitId));
        // Without this step a player who already uses the unit would pass it on to both sides.
        for (uint8_t& slot : Units::SlotsOf(player, unit.category)) {
            if (slot == unitId) Exchange(player, slot, IdleSiblingOf(unit, player, chance));
        }
        opponent.selectedUnits = player.selectedUnits();
        opponent.info->units = player.info->units();

        UserData& holder = isPlayers ? player : opponent;
        const std::span<uint8_t> slots = Units::SlotsOf(holder, unit.category);
        Exchange(holder, slots[chance() % slots.size()], unitId);
        Units::instance()->UpdateStates(player.info->units()); // otherwise the next save would take his training away
    };
    return isPlayers;
}
