// The timed upgrades of weapons, units and abilities.
#pragma once

#include <memory>
#include <string_view>

#include "framework/managers/Task.h"
#include "game/database/Economy.h"

namespace Olvex::Game {

using UpgradeTask = Framework::Managers::Database::Task;

// An upgrade is paid for when it begins. When its time is over it does not end by itself, but waits for the player.
struct UpgradeTaskKind {
    std::string_view name;
    std::string_view shortName; // used in the player's record
    std::string_view tag;

    void Create(const EntityUpgrade& upgrade) const; // begins the upgrade to the next level
    std::shared_ptr<UpgradeTask> Find(const EntityUpgrade& upgrade) const;
    bool IsDue(const EntityUpgrade& upgrade) const; // the upgrade runs, and its time is over

    // These look at all upgrades of this kind in the game's database.
    int Count() const;
    std::shared_ptr<UpgradeTask> First() const;
    EntityUpgrade* FirstIfDue() const;
};

inline constexpr UpgradeTaskKind AbilityUpgrades{"Upgrade Ability", "UA", "ABUpgrade"};
inline constexpr UpgradeTaskKind UnitUpgrades{"Upgrade Unit", "UU", "UNUpgrade"};
inline constexpr UpgradeTaskKind WeaponUpgrades{"Upgrade Weapon", "UW", "WPUpgrade"};
inline constexpr UpgradeTaskKind UpgradeTaskKinds[] = {AbilityUpgrades, UnitUpgrades, WeaponUpgrades};

} // namespace Olvex::Game
