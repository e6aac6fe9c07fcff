// The weapons of one class, and the limits to which the menus scale their bars.
#pragma once

#include <limits>
#include <string_view>

#include "game/database/equipment/WeaponContainer.h"

namespace Olvex::Game {

// The text keys of the classes' names, in the order of the enumeration. "Explosives" has its own key because the text
// "Explosive" names a kind of unit, and few languages have one word for both.
inline constexpr std::string_view WeaponClassTexts[] = {"Primary", "Special", "Explosives", "Handgun"};

class WeaponClass : public WeaponContainer {
public:
    WeaponClassType type = WeaponClassType::Primary;

    // The limits over all weapons that a player can have, known from Started on. Without any weapons the minimum is
    // above the maximum.
    int minAttack() const { return minAttack_; }
    int maxAttack() const { return maxAttack_; }
    int maxPower() const { return maxPower_; }
    int maxAmmo() const { return maxAmmo_; }
    int maxMagazine() const { return maxMagazine_; }
    float maxDamage() const { return maxDamage_; }
    float minReload() const { return minReload_; }
    float maxReload() const { return maxReload_; }

    void Started() override;

private:
    static constexpr int Lowest = std::numeric_limits<int>::min();
    static constexpr int Highest = std::numeric_limits<int>::max();

    int minAttack_ = Highest;
    int maxAttack_ = Lowest;
    int maxPower_ = Lowest;
    int maxAmmo_ = Lowest;
    int maxMagazine_ = Lowest;
    float maxDamage_ = std::numeric_limits<float>::lowest();
    float minReload_ = static_cast<float>(Highest);
    float maxReload_ = static_cast<float>(Lowest);
};

} // namespace Olvex::Game
