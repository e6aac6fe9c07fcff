// The record of a unit with the last level of its ability.
#pragma once

#include "game/database/army/Units.h"

inline Olvex::Game::UnitState WithBestAbility(Olvex::Game::UnitNames kind) {
    const auto& ability = *Olvex::Game::Units::instance()->GetUnit(kind)->ability();
    Olvex::Game::UnitState state;
    state.id = static_cast<uint8_t>(kind);
    state.tier = 10;
    state.abilityLevel = static_cast<uint8_t>(ability.upgrade().levelCount() - 1);
    return state;
}
