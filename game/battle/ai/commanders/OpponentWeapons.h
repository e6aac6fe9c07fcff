// Chooses which of his four weapons a computer-led commander takes.
#pragma once

#include <optional>

#include "framework/core/TimeWatch.h"
#include "game/battle/ai/commanders/OpponentStrategy.h"
#include "game/database/equipment/WeaponType.h"

namespace Olvex::Game {

class GameWeapon;

class OpponentWeapons {
public:
    using Strategy = OpponentStrategy::StrategyType;

    explicit OpponentWeapons(SmartCommander& commander) : commander_(&commander) {}

    // Whether he lets a reload go on before he changes the weapon. `begin` is true in the first call of each choice.
    bool WaitsForReload(bool begin);
    WeaponClassType Choose(Strategy strategy, bool isShootingBox) const;

private:
    bool mustUseHandgun() const;
    std::optional<WeaponClassType> ChooseFor(Strategy strategy, const GameWeapon& special,
                                             const GameWeapon& explosive) const;
    std::optional<WeaponClassType> ChooseAgainstUnit(const GameWeapon& special, const GameWeapon& explosive) const;

    Engine::Ref<SmartCommander> commander_;
    Framework::TimeWatch reloadDelayWatch_;
};

} // namespace Olvex::Game
