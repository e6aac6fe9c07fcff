/*
 * Adds up the power of rank, weapons and units. Missing units merely count as 0, so 200 for the
 * rank and 300 for the weapons still give 500.
 */
#include "game/database/army/AllPower.h"

#include "game/database/GameDatabase.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Weapons.h"

namespace Olvex::Game {

int AllPower() {
    if (!GameDatabase::instance() || !Weapons::instance()) return 0;
    const int ofUnits = Units::instance() ? Units::instance()->currentPower() : 0;
    return GameDatabase::instance()->GetRankPower() + Weapons::instance()->currentPower() + ofUnits;
}

} // namespace Olvex::Game
