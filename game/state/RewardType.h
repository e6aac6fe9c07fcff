// The kinds of rewards.
#pragma once

#include <cstdint>

namespace Olvex::Game {

enum class RewardType : uint8_t {
    Cash,
    Gold,
    XP,
    Warcard,
    HealthPowerBand,
    DamagePowerband,
    ReloadPowerband,
    VIP,
    Lootbox,
    BronzeWarcardPack,
    SilverWarcardPack,
    GoldWarcardPack
};

} // namespace Olvex::Game
