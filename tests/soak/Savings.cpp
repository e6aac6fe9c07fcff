/*
 * Flattens a profile into plain numbers, so that two snapshots can be compared value by value and
 * each drop put into words.
 */
#include "tests/soak/Savings.h"

#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"

namespace Olvex::Soak {

Savings Savings::Of(const Game::Profile& profile) {
    const Game::UserInfo& info = *profile.playerInfo();
    Savings savings{
        .played = info.stats.timePlayed(), .xp = profile.player()->xp(), .cash = info.cash(), .gold = info.golds()};
    // Tier 2 at level 7 gives 207, so a new tier outweighs a level that starts again, as long as
    // levels stay below 100. An id above 255 throws.
    for (const Game::UnitState& unit : info.units()) savings.units.at(unit.id()) = 100 * unit.tier() + unit.level();
    for (const Game::WeaponState& weapon : info.weapons()) savings.weapons.at(weapon.id()) = weapon.upgradeLevel();
    return savings;
}

// Growth passes silently, and `played` is not compared here.
std::string Savings::LossIn(const Savings& later) const {
    std::string loss;
    const auto compare = [&](const std::string& what, int64_t before, int64_t after) {
        if (after < before) loss += what + " " + std::to_string(before) + " -> " + std::to_string(after) + "; ";
    };
    compare("XP", xp, later.xp);
    compare("cash", cash, later.cash);
    compare("gold", gold, later.gold);
    // What a player lacks stays 0, so a vanished unit shows up as "unit 4 207 -> 0; ".
    for (size_t id = 0; id < units.size(); ++id) {
        compare("unit " + std::to_string(id), units[id], later.units[id]);
        compare("weapon " + std::to_string(id), weapons[id], later.weapons[id]);
    }
    return loss;
}

} // namespace Olvex::Soak
