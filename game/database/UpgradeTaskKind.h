// The timed upgrades of weapons, units and abilities.
#pragma once

#include <memory>
#include <string_view>

#include "framework/managers/Task.h"
#include "game/database/Economy.h"

namespace Olvex::Game {

using UpgradeTask = Framework::Managers::Database::Task;

// An upgrade is paid when it begins, and never ends by itself: when its time is over it waits for the player.
struct UpgradeTaskKind {
    std::string_view name;
    std::string_view shortName; // in the player's record
    std::string_view tag;

    void Create(const EntityUpgrade& upgrade) const; // of its next level
    std::shared_ptr<UpgradeTask> Find(const EntityUpgrade& upgrade) const;
    bool IsDue(const EntityUpgrade& upgrade) const; // it runs, and its time is over

    // Of all in the game's database.
    int Count() const;
    std::shared_ptr<UpgradeTask> First() const;
    EntityUpgrade* FirstIfDue() const;
};

inline constexpr UpgradeTaskKind AbilityUpgrades{"Upgrade Ability", "UA", "ABUpgrade"};
inline constexpr UpgradeTaskKind UnitUpgrades{"Upgrade Unit", "UU", "UNUpgrade"};
inline constexpr UpgradeTaskKind WeaponUpgrades{"Upgrade Weapon", "UW", "WPUpgrade"};
inline constexpr UpgradeTaskKind UpgradeTaskKinds[] = {AbilityUpgrades, UnitUpgrades, WeaponUpgrades};

} // namespace Olvex::Game
