// What crates hold.
#pragma once

#include <cstdint>
#include <string_view>

namespace Olvex::Game {

enum class BonusType : uint8_t {
    BoobyTrap,
    Ammo,
    Gold,
    Health,
    Cash,
    BronzeCard,
    SilverCard,
    GoldCard,
    GrenadeShower,
    Kevlar,
    SlowMotion,
    Turret,
    Buddy,
    Max
};
inline constexpr std::string_view BonusTypeNames[] = {"BoobyTrap",  "Ammo",       "Gold",     "Health",        "Cash",
                                                      "BronzeCard", "SilverCard", "GoldCard", "GrenadeShower", "Kevlar",
                                                      "SlowMotion", "Turret",     "Buddy"};

struct Bonus {
    BonusType type = BonusType::BoobyTrap;
    int32_t value = 0; // an amount of gold or cash; a percentage of ammunition, health or kevlar
};

} // namespace Olvex::Game
