// Units that fight like another kind. Each has its own id, by which bosses are found and living units are counted.
#pragma once

#include "game/state/UnitNames.h"

namespace Olvex::Game {

// Players can't train this unit: it has the level and the ability that its owner has reached with the base kind.
template <class Base, UnitNames Id>
class VeteranOf : public Base {
public:
    UnitNames unitId() const override { return Id; }
    uint8_t GetStateUnitId() const override { return static_cast<uint8_t>(Base::unitId()); }
};

template <class Base, UnitNames Id>
class InvaderOf : public Base {
public:
    UnitNames unitId() const override { return Id; }
};

} // namespace Olvex::Game
