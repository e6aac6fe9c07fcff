// The feats that earn a side points in a battle.
#pragma once

#include <cstdint>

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
    AllAccolads = 200 // stands for any
};

} // namespace Olvex::Game
