// The accolades: deeds that earn a side points in a battle.
#pragma once

#include <cstdint>
#include <string_view>

namespace Olvex::Game {

enum class AccoladParameter : int32_t {
    Headshot,
    Runner,
    Longshot,
    OneHitKill,
    VehicleDestroyed,
    RevengeKill,
    Kill,
    EnemyPlayerHit,
    OnTheMove,
    ExplosiveKill,
    ArmyKill,
    TankDestroyed,
    ArmyPlayerHit,
    AllAccolads = 200 // stands for any accolade
};

// The name is also the key of its text.
constexpr std::string_view NameOf(AccoladParameter accolade) {
    constexpr std::string_view names[] = {
        "Headshot",       "Runner",    "Longshot",      "OneHitKill", "VehicleDestroyed", "RevengeKill",  "Kill",
        "EnemyPlayerHit", "OnTheMove", "ExplosiveKill", "ArmyKill",   "TankDestroyed",    "ArmyPlayerHit"};
    return accolade == AccoladParameter::AllAccolads ? "AllAccolads" : names[static_cast<size_t>(accolade)];
}

} // namespace Olvex::Game
